// The three tools of the construction table.
#include "engine/core/SceneObject.h"
#include "nature/AppleTreeCraft.h"
#include "nature/Scarecrow.h"
#include "puzzles/QuestCreatures.h"
#include "puzzles/ConstructionTable.h"
#include "puzzles/Observatory.h"

REGISTER_COMPONENT(PickAxe);
REGISTER_COMPONENT(Scythe);
REGISTER_COMPONENT(BoneSaw);

void QuestTool::Activate()
{
    // A tool that is already out is left alone, so Setup doesn't run again on it. Otherwise the
    // object is switched on before it is set up and made touchable.
    if (Object().IsActiveSelf())
        return;
    Object().SetActive(true);
    Setup();
    EnableCollider();
    EnablePOI();
}

std::span<const Field> PickAxe::Fields()
{
    static constexpr Field fields[] = {BASE_FIELDS(InteractiveObject), FIELD(PickAxe, "appleTree", appleTree)};
    return fields;
}

std::string PickAxe::DecidePlan(const Villager*, Refusal& refusal) const
{
    refusal = {};
    // The root is the pickaxe's only work here; without one, or without a tree, the villager is
    // merely confused.
    if (appleTree && appleTree->HasRoot())
        return "pickaxeRoot";
    refusal = {"eSayConfused", "confused"};
    return {};
}

std::span<const Field> Scythe::Fields()
{
    static constexpr Field fields[] = {BASE_FIELDS(InteractiveObject), FIELD(Scythe, "scarecrow", scarecrow), FIELD(Scythe, "hayPlant", hayPlant)};
    return fields;
}

std::string Scythe::DecidePlan(const Villager*, Refusal& refusal) const
{
    refusal = {};
    // Grass is cut only when the hay plant holds straw and the scarecrow has its branches but
    // still lacks straw. With 0 branches and 2 straws needed the plan is given; with 1 branch
    // needed it is refused as scarecrowNotBuilt, and so is a scarecrow that needs no more straw.
    const bool hasGrown = hayPlant && hayPlant->Keeps("straw");
    if (hasGrown && scarecrow && scarecrow->GetDeadBranchesNeeded() == 0 && scarecrow->GetStrawsNeeded() > 0)
        return "scytheCutGrass";
    refusal = {hasGrown ? "scarecrowNotBuilt" : "scarecrowHayNotGrown", "bad_action"};
    return {};
}

std::span<const Field> BoneSaw::Fields()
{
    static constexpr Field fields[] = {BASE_FIELDS(InteractiveObject), FIELD(BoneSaw, "observatory", observatory), FIELD(BoneSaw, "bear", bear)};
    return fields;
}

std::string BoneSaw::DecidePlan(const Villager*, Refusal& refusal) const
{
    refusal = {};
    // A bear that isn't set counts as present, so carving is refused. Once it is away, the trunk
    // must also be in its normal state, or the refusal changes from the bear to confusion.
    const bool isAlone = bear && bear->GetIsAway();
    if (isAlone && observatory && observatory->GetTreeTrunkState() == TreeTrunkState::normal)
        return "observatoryWoodCarve";
    refusal = isAlone ? Refusal{"eSayConfused", "confused"} : Refusal{"observatoryWoodBearPresent", "bad_action"};
    return {};
}

// Which work a villager chooses, and where it goes for it.
#include "buildings/CraftHut.h"
#include "data/EnumConvert.h"
#include "data/GameSettings.h"
#include "foundation/DebugTool.h"
#include "nature/CoconutTree.h"
#include "nature/Farm.h"
#include "persistence/GameSaveResearch.h"
#include "puzzles/Observatory.h"
#include "survival/DisableInteractionEffect.h"
#include "villagers/Villager.h"
#include "villagers/VillagerChoices.h"
#include "villagers/VillagerManager.h"
#include "world/BuildingSites.h"
#include "world/Island.h"
#include "world/IslandExtension.h"

using namespace Choices;

namespace
{
// ---- Food. What the village has learnt decides where farmers go.

bool Fish(Villager& villager)
{
    // The result says whether the choice is settled, not whether anybody walks: without a pole on
    // the island nobody is sent and it is still true.
    if (DisableInteractionEffect::fishingDisabled)
        return false;
    if (InteractiveObject* pole = Island::GetTarget("fishingpole"))
        SendTo(&villager, pole);
    return true;
}

// Hands the refusal back as false, so that GoFarming can return it as its own result. The object
// isn't checked here, so callers rule out a null farm or tree first.
bool UseUnless(bool disabled, Villager& villager, InteractiveObject* object)
{
    if (!disabled)
        SendTo(&villager, object);
    return !disabled;
}

bool GoFarming(Villager& villager)
{
    // The cast gives null both for a missing target and for one of another type. Without a tree
    // the answer is false at every level, fishing included.
    CoconutTree* tree = dynamic_cast<CoconutTree*>(Island::GetTarget("coconuttree"));
    if (!tree)
        return false;
    Farm* farm = dynamic_cast<Farm*>(Island::GetTarget("farm"));
    const int level = GameSave::GetResearchState(SkillType::farming);
    // A missing farm counts as one without crops, so the number can be read before the farm itself
    // is checked.
    const int coconuts = tree->CoconutsRemaining(), crops = farm ? farm->CropsRemaining() : 0;
    const std::string& place = villager.GetStatus()->predisposed;
    const auto useTree = [&] { return UseUnless(DisableInteractionEffect::coconutDisabled, villager, tree); };
    const auto useFarm = [&] { return UseUnless(DisableInteractionEffect::farmDisabled, villager, farm); };

    if (level == 0)
    {
        // Asked before the coconuts are counted, so that a tree closed to villagers isn't taken
        // for a bare one. A bare tree ends in a thought and true, a closed one in false.
        if (DisableInteractionEffect::coconutDisabled)
            return false;
        if (coconuts >= 1)
            return useTree();
        villager.ForgetPlans();
        GiveUp(&villager, CoconutTree::BareThought());
        return true;
    }
    if (level == 1)
    {
        if (!farm)
            return true;
        // Whoever waits for the field to ripen lets the village go hungry.
        const bool prefersTree = coconuts >= GameSettings::enoughCoconutsToPick
            && (crops == 0 || (place != "farm" && (place == "coconuttree" || Roll(100) <= 49)));
        // The farm is what remains when the tree isn't preferred, so too few coconuts send people
        // there even without crops. With enough of both, a predisposition decides; without one,
        // rolls 0 to 49 go to the tree, half of the hundred.
        return prefersTree ? useTree() : useFarm();
    }
    if (level > 5)
        return true;
    if (!farm)
        return Fish(villager);
    // From here the order decides: farm, tree, then fishing. Who is predisposed to neither, with
    // crops and enough coconuts, farms on 15 rolls of 100, picks on 10 of 100 of the rest (8.5
    // percent) and fishes otherwise (76.5 percent). A place that is chosen but disabled gives
    // false and doesn't fall through to fishing.
    if (crops >= 1 && (place == "farm" || Roll(100) <= 14))
        return useFarm();
    if (coconuts >= GameSettings::enoughCoconutsToPick && (place == "coconuttree" || Roll(100) <= 9))
        return useTree();
    return Fish(villager);
}

bool GoResearching(Villager& villager)
{
    // The null check has to stay in front, as the conditions after it read the observatory. The
    // roll comes last: it counts only when the observatory can be used and the villager isn't
    // predisposed to it, and then 10 rolls of 100 lead there.
    const Observatory* observatory = IslandExtension::GetTargetType<Observatory>();
    const bool looksAtTheSky = observatory && observatory->ActiveForChapter() && observatory->GetFinished()
        && (villager.GetStatus()->predisposed == "observatory" || Roll(100) <= 9);
    TakeUp(&villager, looksAtTheSky ? "observatoryResearch" : "researchtable-plan");
    return true;
}

bool GoBuilding(Villager& villager)
{
    std::string plan;
    // Id and plan come from a single draw and belong together. Asking a second time could name
    // another site, since the choice is random.
    const std::string id = villager.GetBuildingPlan(plan);
    villager.ForgetPlans();
    if (id.empty())
    {
        GiveUp(&villager, "eSayNoValidBuilding");
        return true;
    }
    // An empty id means that no site is open and was answered above. An id without an object is a
    // different case: it is logged and gives false.
    InteractiveObject* building = Island::GetTarget(id);
    if (!building)
    {
        DebugTool::LogError("setting build object to null?? {}", id);
        return false;
    }
    // Without the object's own start of the plan: a second one would go on when the object is let go.
    villager.SetCurrentObject(building, {.doPlan = false});
    DoFirst(&villager, plan);
    return true;
}

bool GoBreeding(Villager& villager)
{
    Villager* partner = VillagerManager::Exists() ? VillagerManager::Instance()->GetRandomBreedableVillager(&villager) : nullptr;
    if (partner)
        PairWith(villager, *partner, "goto_embrace");
    return partner != nullptr;
}

bool GoHealing(Villager& villager)
{
    Villager* patient = VillagerManager::Exists() ? VillagerManager::Instance()->GetRandomSickVillager(&villager) : nullptr;
    // Only one patient is drawn. If that one is busy with the player's plan or has its hands full,
    // the healer gets false, even when somebody else is sick too.
    if (!patient || patient->IsDoingUserPlan() || patient->IsCarryingObjects())
        return false;
    PairWith(villager, *patient, "goto_healing");
    return true;
}

// ---- Building

bool MayBuild(Villager& villager, const BuildingSite& site, InteractiveObject& building)
{
    // MeetsRequirement wants somewhere to put its reason; the text is dropped here, and only the
    // yes or no counts.
    std::string failure;
    if (!building.ActiveForChapter() || (site.needsRequirement && !building.MeetsRequirement(&villager, failure, true)))
        return false;
    // The hut is the one building with a condition of its own: without plans there is nothing to
    // do in it. For other buildings the cast gives null and the test is passed over.
    if (const CraftHut* hut = dynamic_cast<const CraftHut*>(&building); hut && !hut->HasPlans())
        return false;
    // A Progress of 0 rules a site out whatever its flags say. A fixed building stays in the
    // choice unless its site is marked onlyUnfinished.
    return building.Progress() > 0 && !(site.onlyUnfinished && building.IsFixed());
}

// The lookup is left to the caller, who may search the island or a cache; a null from it skips the
// site. A predisposed site wins as soon as the loop meets it, ahead of the preference for
// unfinished ones.
template <class Find>
InteractiveObject* ChooseBuilding(Villager& villager, Find find)
{
    std::vector<InteractiveObject*> sites;
    for (const BuildingSite& site : buildingSites)
        if (InteractiveObject* building = find(site.id); building && MayBuild(villager, site, *building))
        {
            if (villager.GetStatus()->predisposed == site.id)
                return building;
            sites.push_back(building);
        }
    // What is half built comes before the broom.
    if (const auto isOpen = [](InteractiveObject* site) { return !site->IsFixed(); }; std::ranges::any_of(sites, isOpen))
        std::erase_if(sites, std::not_fn(isOpen));
    // With two unfinished and three fixed sites only the two are left, and Roll(2) picks between
    // them. The fixed ones take part only if nothing is unfinished. Roll's result is used as an
    // index, so it has to lie below the size, and an empty list must not reach it.
    return sites.empty() ? nullptr : sites[static_cast<size_t>(Roll(static_cast<int>(sites.size())))];
}
}

std::string Villager::GetBuildingForConstruction()
{
    // Only who is sent to a site says why it can't work there.
    Thought unsaid;
    const InteractiveObject* building = AskQuietly(unsaid, [this] {
        return ChooseBuilding(*this, [](std::string_view id) { return Island::GetTarget(std::string(id)); });
    });
    return building ? building->Identifier() : "";
}

// Looks only into the cache, so an id that isn't in it is passed over like a building that doesn't
// exist. Thoughts aren't held back here as they are in the overload above.
InteractiveObject* Villager::GetBuildingForConstruction(const BuildingCache& cache)
{
    return ChooseBuilding(*this, [&](std::string_view id) {
        const auto found = cache.find(std::string(id));
        return found == cache.end() ? nullptr : found->second;
    });
}

std::string Villager::GetBuildingPlan(std::string& plan)
{
    const std::string id = GetBuildingForConstruction();
    plan = id.empty() ? "" : id + "-plan";
    return id;
}

// Passes several gates in turn: the mood for work, the dislike of it, the best skill, the
// preferred skill and at last a roll against the skill's value. Each gate that stops the villager
// leaves its reason in SetLastDecision.
SkillType Villager::DecideOnWork()
{
    if (Roll(100) < GameSettings::chanceOfNotWorking)
    {
        SetLastDecision("Decides not to work");
        return SkillType::none;
    }
    if (Dislikes(VillagerLikes::work) && Roll(100) < GameSettings::chanceOfWorkDislike)
    {
        SetLastDecision("Decides not to work due to dislike");
        return SkillType::none;
    }
    SkillType chosen = SkillType::none;
    int value = 0;
    // Farming must stay first, because it is accepted whatever its value and would otherwise
    // overwrite a better skill. A later skill has to be strictly higher: with farming 30, healing
    // 30 and research 45, healing never replaces farming, but research does unless its roll skips
    // it.
    for (const SkillType skill : {SkillType::farming, SkillType::breeding, SkillType::construction, SkillType::healing, SkillType::research, SkillType::crafting})
    {
        // Whoever can do nothing else farms.
        const bool isBetter = skill == SkillType::farming || GetSkill(skill) > value;
        if (!isBetter || (skill == SkillType::breeding && !m_status->autoBreed) || Roll(100) <= GameSettings::chanceOfNotUsingSkills)
            continue;
        chosen = skill;
        value = GetSkill(skill);
    }
    // The preferred skill may displace a stronger one, and its own value then goes into the tests
    // below.
    if (const SkillType preferred = PreferedSkill();
        preferred != SkillType::none && preferred != chosen && Roll(100) <= GameSettings::chanceOfUsingPreferredSkill)
    {
        chosen = preferred;
        value = PreferedSkillValue();
    }
    // Also catches the case that every skill was skipped, as value is then still 0.
    if (value < 2)
    {
        SetLastDecision("skills not strong enough");
        return SkillType::none;
    }
    // The better the skill, the likelier the work: with a value of 40 and a modifier of 10, rolls
    // below 50 go to work and the others stay.
    if (Roll(100) >= value + GameSettings::motivatorModifier)
    {
        SetLastDecision("not going to do work");
        return SkillType::none;
    }
    SetLastDecision("Doing work of " + EnumConvert::ToStringName(chosen));
    return chosen;
}

bool Villager::InitiateWorkPlan(SkillType skill)
{
    SetLastDecision("Initiate work of type " + EnumConvert::ToStringName(skill));
    switch (skill)
    {
    case SkillType::farming: return GoFarming(*this);
    case SkillType::breeding: return GoBreeding(*this);
    case SkillType::research: return GoResearching(*this);
    case SkillType::construction: return GoBuilding(*this);
    case SkillType::healing: return GoHealing(*this);
    // Crafting and none end here, so a villager who decided on crafting gets false from this
    // method.
    default: return false;
    }
}

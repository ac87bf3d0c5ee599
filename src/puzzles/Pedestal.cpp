/*
 * Rules who may repair a pedestal and who may stand on it once it is whole, and sends events when
 * a villager steps on or off. A broken one is mended through its Takings row, which ties IsBroken
 * and Repair to one resource. For a repaired one without an occupant, DecidePlan hands over to
 * DecideStanding; AdvanceState then notes the villager in currentVillager and InteractionAborted
 * clears it. AfflictionController is asked first when a plan, a requirement or a trigger is
 * settled, and the pedestal's own rules follow.
 */
#include "puzzles/Pedestal.h"

#include "data/GameSettings.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "foundation/events/VillagerEvents.h"
#include "foundation/Utils.h"
#include "persistence/QuestSaves.h"
#include "puzzles/KrakenStatue.h"
#include "puzzles/PondCover.h"
#include "survival/AfflictionController.h"
#include "villagers/People.h"
#include "world/Taking.h"

REGISTER_COMPONENT(StonePedestal);
REGISTER_COMPONENT(MetalPedestal);

std::span<const Field> PedestalBase::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(PedestalBase, "pondCover", pondCover),
        FIELD(PedestalBase, "krakenStatue", krakenStatue),
    };
    return fields;
}

std::span<const Reading> PedestalBase::Readings()
{
    static constexpr Reading readings[] = {
        READING(PedestalBase, "repaired", GetRepaired),
    };
    return readings;
}

void PedestalBase::OnSaveLoaded()
{
    SetZ(0.04f); // whoever stands on it is seen
    UpdateState();
}

bool PedestalBase::GetRepaired() const { return save->repaired; }

void PedestalBase::UpdateState()
{
    // Only the repaired look is set here; a broken pedestal keeps the sprite it already has.
    if (GetRepaired() && mySprite)
        mySprite->sprite = m_kind.repairedSprite;
}

void PedestalBase::Repair()
{
    // The flag goes first, because both the save and UpdateState read it.
    save->repaired = true;
    Save();
    UpdateState();
}

std::span<const Taking> StonePedestal::Takings() const
{
    static constexpr Taking rows[] = {Takes<&StonePedestal::IsBroken, &StonePedestal::Repair>("stone_resource", "pedestalFix")};
    return rows;
}

std::span<const Taking> MetalPedestal::Takings() const
{
    static constexpr Taking rows[] = {Takes<&MetalPedestal::IsBroken, &MetalPedestal::Repair>("metal_resource", "pedestalFix")};
    return rows;
}

const char* PedestalBase::NotYet() const
{
    // A missing reference counts as a closed pond. Past this check both references are known to be
    // set, so the lines below use krakenStatue without asking again.
    if (!pondCover || !krakenStatue || !pondCover->KrakenActive())
        return krakenStatue && krakenStatue->IsFullyRepaired() ? "pedestalRockStanding" : "pedestalBrokenStatue";
    if (!krakenStatue->GetHasOil() || !krakenStatue->GetOilFire())
        return "pedestalMissingFire";
    return krakenStatue->RevealedStatues() ? "eSayNoReasonToStandHere" : nullptr;
}

std::string PedestalBase::Introduction() const
{
    if (IsBroken())
        return InteractiveObject::Introduction();
    Refusal ignored;
    // When this is false, NotYet has given a reason, so the text below never localizes a null.
    const bool isWanted = !NotYet() || !AfflictionController::HandlePedestalPlan(nullptr, ignored, this).empty();
    return isWanted ? Utils::Localize("pedestalWanted") : Utils::Localize("pedestalObs") + " " + Utils::Localize(NotYet());
}

// ---- Villagers

std::string PedestalBase::DecideStanding(const Villager* source, Refusal& refusal) const
{
    const auto refuse = [&refusal](const char* reason, const char* icon) {
        refusal = {reason, icon};
        return std::string();
    };
    if (VillagerInteractingCount() >= 2)
        return refuse("eSayTooManyVillagersStandingHere", "bad_action");
    // A plan or a reason from the affliction settles the matter. Only when both are empty do the
    // statue's state and the research skill count.
    const std::string plan = AfflictionController::HandlePedestalPlan(source, refusal, this);
    if (!plan.empty() || !refusal.reason.empty())
        return plan;
    if (const char* reason = NotYet())
        return refuse(reason, "confused");
    // Without a source no skill can be read, so the answer is the skill refusal below.
    if (source && SkillOf(source, SkillType::research) >= GameSettings::adeptSkillLevel)
        return Identifier() + "villager";
    return refuse("eSayNotEnoughResearchSkill", "bad_action");
}

std::string PedestalBase::DecidePlan(const Villager* source, Refusal& refusal) const
{
    refusal = {};
    // A broken pedestal never yields a plan here: even a skilled builder gets an empty one, with
    // "pedestalFixFeedback" as the reason. A repaired one with an occupant refuses whoever asks.
    if (GetRepaired() && !currentVillager)
        return DecideStanding(source, refusal);
    if (GetRepaired())
        refusal = {"eSayTooManyVillagersStandingHere", "bad_action"};
    else
        refusal = CanRepair(source) ? Refusal{"pedestalFixFeedback", ""} : Refusal{"eSayNotEnoughConstructionSkill", "bad_action"};
    return {};
}

bool PedestalBase::CanRepair(const Villager* villager) { return villager && SkillOf(villager, SkillType::construction) >= GameSettings::traineeSkillLevel; }

bool PedestalBase::AdvanceState(Villager* source)
{
    // The event is left out when the affliction has dealt with the trigger, but the occupant is
    // noted either way.
    if (!AfflictionController::HandlePedestalsTriggered())
        EventManager::Game::OnPedestalActivated(source);
    currentVillager = RefTo(source);
    return true;
}

void PedestalBase::InteractionAborted(InteractiveObject* other)
{
    Villager* villager = AsVillager(other);
    if (!villager)
        return;
    EventManager::Game::OnPedestalDeactivated(villager);
    currentVillager.Clear();
}

bool PedestalBase::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    // Cleared first, since the last line takes any text in here, including one from the
    // affliction's handler, as a refusal. Without a villager, skill and age are passed over and
    // defaultTrue decides.
    failure.clear();
    if (AfflictionController::HandlePedestalRequirement(villager, failure, this))
        return true;
    if (villager && WantedFrom(*villager) && !CanRepair(villager))
        return Refuse(villager, failure, "constructionSkill", "eSayNotEnoughConstructionSkill");
    return failure.empty() && (!villager || IsOfAge(*villager, failure)) && defaultTrue;
}

/*
 * Builds a scarecrow out of delivered parts that are counted in its save: dead branches, straw,
 * ropes and a pumpkin head. Takings tells what is still wanted, and Add counts a delivery, saves
 * and refreshes the looks. The sprite, the touch report and the reason for a refusal all come from
 * the same counts, by asking what is lacking in the order branches, straw, ropes, head. Ropes also
 * need crafting research and construction skill, which the two Meets methods check through
 * WhyNoRopes.
 */
#include "nature/Scarecrow.h"

#include "data/GameSettings.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/Utils.h"
#include "nature/AppleTreeCraft.h"
#include "nature/Farm.h"
#include "persistence/GameSaveResearch.h"
#include "persistence/NatureSaves.h"
#include "puzzles/ConstructionTable.h"
#include "villagers/People.h"
#include "villagers/PeopleAtWork.h"
#include "villagers/VillagerManager.h"
#include "world/Island.h"
#include "world/Taking.h"

REGISTER_COMPONENT(Scarecrow);

namespace
{
constexpr const char* rope = "rope_resource";
constexpr int ropesResearch = 4; // of crafting
}

std::span<const Field> Scarecrow::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(Scarecrow, "pumpkin", pumpkin),
        FIELD(Scarecrow, "farm", farm),
        FIELD(Scarecrow, "appleTreeCraft", appleTreeCraft),
        FIELD(Scarecrow, "table", table),
    };
    return fields;
}

std::span<const Reading> Scarecrow::Readings()
{
    static constexpr Reading readings[] = {
        READING(Scarecrow, "straw", GetStraws),
        READING(Scarecrow, "straw needed", GetStrawsNeeded),
        READING(Scarecrow, "ropes", GetRopes),
        READING(Scarecrow, "ropes needed", GetRopesNeeded),
        READING(Scarecrow, "dead branches", GetDeadBranches),
        READING(Scarecrow, "dead branches needed", GetDeadBranchesNeeded),
        READING(Scarecrow, "pumpkin head", GetPumpkin),
        OTHER_READINGS_ARE_ZERO,
    };
    return readings;
}

void Scarecrow::OnSaveLoaded()
{
    UpdateState();
}

int Scarecrow::GetDeadBranches() const { return save->deadBranches; }
int Scarecrow::GetStraws() const { return save->straw; }
int Scarecrow::GetRopes() const { return save->ropes; }
// More than is needed gives 0 and not a negative number, so the tests for > 0 and == 0 can rely on
// it: 5 branches with a need of 4 leave 0 lacking.
int Scarecrow::GetDeadBranchesNeeded() const { return std::max(0, GameSettings::scarecrowBranchesNeeded - GetDeadBranches()); }
int Scarecrow::GetStrawsNeeded() const { return std::max(0, GameSettings::scarecrowStrawsNeeded - GetStraws()); }
int Scarecrow::GetRopesNeeded() const { return std::max(0, GameSettings::scarecrowRopesNeeded - GetRopes()); }
bool Scarecrow::GetPumpkin() const { return save->pumpkinHead; }

std::string Scarecrow::ObserveString(Villager*)
{
    return GetPumpkin() ? "scarecrowTouched" : GetDeadBranchesNeeded() > 0 ? "scarecrowObsSticks" : WhyNoWork();
}

// ---- Looks

std::string Scarecrow::Sprite() const
{
    if (GetDeadBranchesNeeded() > 0)
    {
        static constexpr const char* sticks[] = {"Scarcrow_Stick", "Scarcrow_Stick2", "Scarcrow_Stick3", "Scarcrow_Stick4"};
        // One branch gives index 0. More branches than there are pictures end at the pile, and so
        // would none at all, since -1 becomes a huge size_t. UpdateState asks for a sprite only
        // from the first branch on.
        const size_t index = static_cast<size_t>(GetDeadBranches()) - 1;
        return index < std::size(sticks) ? sticks[index] : "Scarcrow_StickPile";
    }
    // The share of straw is rounded: with a need of 4, one straw is 0.25 and still shows the
    // clothing, three are 0.75 and show the first filling. Exactly half goes to the even number,
    // 0, in the default rounding mode.
    if (GetStrawsNeeded() > 0)
        return std::nearbyint(static_cast<float>(GetStraws()) / GameSettings::scarecrowStrawsNeeded) == 0 ? "Scarcrow_Clothing" : "Scarcrow_Fill1";
    return GetRopesNeeded() > 0 ? "Scarcrow_Fill2" : "Scarcrow_Fill3";
}

void Scarecrow::UpdateState()
{
    SetShown(pumpkin, GetPumpkin());
    const bool stands = GetDeadBranches() > 0;
    if (mySprite)
    {
        mySprite->SetEnabled(stands);
        if (stands)
            mySprite->sprite = Sprite();
    }
    // Returning here keeps the lines below from making a finished scarecrow usable again.
    if (GetPumpkin())
        return BecomeSight();
    if (!stands)
        return SetUsable(false);
    SetUsable(true);
    if (appleTreeCraft && VillagerManager::IsReady())
        appleTreeCraft->UpdateState();
    SetZ(0);
}

const char* Scarecrow::WhereHeadIs()
{
    // The cast gives null both if there is no such target and if it is of another type; either way
    // the head is told as still needed.
    const auto* pumpkin = dynamic_cast<ScarecrowPumpkin*>(Island::GetTarget("scarecrowpumpkin"));
    return pumpkin && pumpkin->GetPlanted() ? "scarecrowPumpkinWaits" : "scarecrowPumpkinNeeded";
}

void Scarecrow::TouchStart(GameInputControl* handler)
{
    const auto needs = [](const char* key, int count) { return Utils::Localize(key, {std::to_string(count)}); };
    Report(GetDeadBranchesNeeded() > 0                  ? needs("scarecrowBranchesNeeded", GetDeadBranchesNeeded())
            : GetStrawsNeeded() > 0 && GetStraws() == 0 ? Utils::Localize("scarecrowStrawFirst")
            : GetStrawsNeeded() > 0                     ? needs("scarecrowStrawNeeded", GetStrawsNeeded())
            : GetRopesNeeded() > 0                      ? needs("scarecrowRopesNeeeded", GetRopesNeeded())
                                                        : Utils::Localize(GetPumpkin() ? "scarecrowTouched" : WhereHeadIs()));
    InteractiveObject::TouchStart(handler);
}

// ---- Work

std::span<const Taking> Scarecrow::Takings() const
{
    // Ropes wait for the straw through RopesWanted. The head's row has no such condition:
    // ScarecrowPumpkin::DecidePlan keeps that order, as it offers the carrying only when no ropes
    // are lacking.
    static constexpr Taking rows[] = {
        Takes<&Scarecrow::GetDeadBranchesNeeded, &Scarecrow::Add>("deadbranches"),
        Takes<&Scarecrow::GetStrawsNeeded, &Scarecrow::Add>("straw"),
        Takes<&Scarecrow::RopesWanted, &Scarecrow::Add>(rope, "scarecrowGiveRope"),
        Takes<&Scarecrow::LacksPumpkin, &Scarecrow::Add>("scarecrowpumpkin"),
    };
    return rows;
}

void Scarecrow::Add(const std::string& item)
{
    // Whatever is not the head, rope or straw counts as a dead branch, so a new row in Takings
    // that uses Add needs its own case here.
    if (item == "scarecrowpumpkin")
        save->pumpkinHead = true;
    else
        ++(item == rope ? save->ropes : item == "straw" ? save->straw : save->deadBranches);
    // The new count is stored before the looks and the neighbours are refreshed. Table and farm
    // may be unset, and each is told only of the part that concerns it.
    Save();
    UpdateState();
    if (item == "straw" && table)
        table->UpdateObjectStatus();
    if (item == "scarecrowpumpkin" && farm)
        farm->UpdateState();
}

// The plan is always empty, as the scarecrow offers no work of its own; the reason names the first
// part that is lacking.
std::string Scarecrow::DecidePlan(const Villager*, Refusal& refusal) const
{
    refusal = {};
    const char* reason = GetDeadBranchesNeeded() > 0 ? "scarecrowNotEnoughWood"
        : GetStrawsNeeded() > 0                      ? GetStraws() > 0 ? "scarecrowStrawUnfinished" : "scarecrowStrawFirst"
        : GetRopesNeeded() > 0                       ? "scarecrowNeedsRope"
                                                     : WhereHeadIs();
    refusal = {reason, "bad_action"};
    return {};
}

const char* Scarecrow::WhyNoRopes(const Villager* villager) const
{
    // Research comes first, so a skilled villager is still refused without it. With no villager
    // given, research alone decides.
    if (GameSave::GetResearchState(SkillType::crafting) < ropesResearch)
        return "eSayNotEnoughCraftingTech";
    return villager && SkillOf(villager, SkillType::construction) < GameSettings::masterSkillLevel ? "eSayNotEnoughConstructionSkill" : nullptr;
}

bool Scarecrow::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    // Research and skill matter only at the rope stage; before and after it the base class alone
    // decides.
    const char* why = GetRopesNeeded() > 0 && GetStrawsNeeded() == 0 ? WhyNoRopes(villager) : nullptr;
    // The icon is chosen by the ending of the key, so a research reason from WhyNoRopes must go on
    // ending in "Tech", or it gets the skill icon.
    if (why)
        return Refuse(villager, failure, std::string_view(why).ends_with("Tech") ? "craftingTech" : "constructionSkill", why);
    return InteractiveObject::MeetsRequirement(villager, failure, defaultTrue);
}

bool Scarecrow::MeetsCraftedObjectRequirement(Villager* villager, const std::string& item, std::string& message)
{
    const char* why = WhyNoRopes(villager);
    if (!InteractiveObject::MeetsCraftedObjectRequirement(villager, item, message) || !why)
        return !why && Wants(item, villager) > 0;
    // Reached only if the base check let the item through and the ropes are what fails; other
    // refusals leave without a thought from here.
    Think(villager, why);
    return false;
}

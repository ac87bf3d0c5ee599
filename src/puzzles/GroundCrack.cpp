/*
 * Runs a crack that is open for activeFor seconds after the time stamped in its save record.
 * SubUpdate calls UpdateState again and again, which compares the age of that stamp with the limit
 * and switches sprite and usability when the answer changes. PerformEffect plays the opening as a
 * routine of smoke and fading in. A villager with a rope is let through by MeetsRequirement, and
 * Takings leads to Search, which draws the prize.
 */
#include "puzzles/GroundCrack.h"

#include "data/CrackDefinitions.h"
#include "data/DataStorage.h"
#include "data/ObjectProperties.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/time/Time.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/GameSystem.h"
#include "foundation/RandomExtensions.h"
#include "persistence/QuestSaves.h"
#include "screen/GameController.h"
#include "world/Taking.h"
#include "world/VolcanoController.h"

REGISTER_COMPONENT(GroundCrack);

std::span<const Field> GroundCrack::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(GroundCrack, "spriteList", spriteList),
        FIELD(GroundCrack, "smoke1", smoke1),
        FIELD(GroundCrack, "smoke2", smoke2),
        FIELD(GroundCrack, "activeRope", activeRope),
        FIELD(GroundCrack, "failString", failString),
        FIELD(GroundCrack, "failIcon", failIcon),
    };
    return fields;
}

std::span<const Reading> GroundCrack::Readings()
{
    static constexpr Reading readings[] = {
        READING(GroundCrack, "last shown", GetLastShown),
        READING(GroundCrack, "open", CanCollect),
    };
    return readings;
}

void GroundCrack::OnPropertiesLoaded()
{
    // The crack's own rule goes before the general recharge time. With neither, activeFor stays 0.
    if (const auto rule = DataStorage::GetCrackObject(identifier))
        activeFor = rule->activeFor;
    else if (properties)
        activeFor = properties->rechargeTime;
}

void GroundCrack::OnSaveLoaded()
{
    // The island rolls for the records, so each crack needs one.
    if (save->listIndex < 0)
        Save();
    UpdateState();
}

// ---- Open and closed

float GroundCrack::GetLastShown() const
{
    // An unset stamp gives -1, but one that has run out still gives its age, so CanCollect has to
    // test both. With activeFor at 60, an age of 60 is open and 61 is closed.
    return save->lastShown.IsSet() ? static_cast<float>((GameSystem::GetVillageDateTime() - save->lastShown).TotalSeconds()) : -1;
}

bool GroundCrack::CanCollect() const
{
    const float age = GetLastShown();
    return age != -1 && age <= activeFor;
}

void GroundCrack::SubUpdate()
{
    InteractiveObject::SubUpdate();
    UpdateState();
}

void GroundCrack::UpdateState()
{
    // Must run before the early returns, as it carries the prize over from one poll to the next.
    // If time runs out while a visitor is on the way, the old value keeps it true; once nobody is
    // left it turns false.
    m_hasPrize = HasPrize();
    if (!mySprite)
        return;
    // Nobody is shut in.
    const bool shouldBeOpen = CanCollect() || VillagerInteractingCount() > 0;
    // The sprite's enabled flag is the memory of the last state. Without this test each poll would
    // hide the rope and pick another random sprite.
    if (shouldBeOpen == mySprite->IsEnabled())
        return;
    mySprite->SetEnabled(shouldBeOpen);
    SetUsable(shouldBeOpen);
    SetShown(activeRope, false);
    if (shouldBeOpen && !spriteList.empty())
        mySprite->sprite = RandomExtensions::GetRandom(spriteList);
}

void GroundCrack::ShowActiveRope()
{
    SetShown(activeRope, true);
}

void GroundCrack::PerformEffect(bool quickly)
{
    VolcanoController::DoMinorTremor();
    UpdateState();
    if (effect.IsRunning())
        return;
    effect = StartRoutine(DoEffect(quickly));
    GameController::UpdateGameState(false, false);
}

void GroundCrack::SetSmoke(float rate)
{
    for (ParticleSystem* smoke : {smoke1.Get(), smoke2.Get()})
        if (smoke)
            smoke->rate = rate;
}

Routine GroundCrack::DoEffect(bool quickly)
{
    constexpr float duration = 15;
    if (!mySprite)
        co_return;
    // Taken before the alpha is cleared, so the end of the routine can restore it.
    const Colour colour = mySprite->colour;
    mySprite->colour.a = 0;
    if (!quickly)
        co_await Seconds(25);
    SetShown(smoke1, true);
    for (float time = 0; time < duration && mySprite; time += Time::DeltaTime())
    {
        // Smoke thins out as the crack fades in: at 7.5 of 15 seconds the rate is 5 and the alpha
        // 0.5. The sprite is tested each round because it may be gone after a wait.
        SetSmoke((1 - time / duration) * 10);
        mySprite->colour = {colour.r, colour.g, colour.b, time / duration};
        co_await NextFrame();
    }
    if (mySprite)
        mySprite->colour = colour;
    SetSmoke(0);
    SetShown(smoke1, false);
    GameController::UpdateGameState(false, false);
}

// ---- Villagers with a rope

std::string GroundCrack::DecidePlan(const Villager*, Refusal& refusal) const
{
    refusal = {failString, failIcon};
    return {};
}

bool GroundCrack::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    if (villager && HasPrize() && !WantedFrom(*villager))
        return Refuse(villager, failure, "needRope", "eSayNeedRope");
    return InteractiveObject::MeetsRequirement(villager, failure, defaultTrue);
}

std::span<const Taking> GroundCrack::Takings() const
{
    static constexpr Taking rows[] = {Takes<&GroundCrack::HasPrize, &GroundCrack::Search>("rope_resource", "crackFinish").EverMore()};
    return rows;
}

bool GroundCrack::AdvanceState(Villager*)
{
    ShowActiveRope();
    return true;
}

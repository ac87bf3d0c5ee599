/*
 * Passes named events on to the calls bound to them in the template, and decides when to invite
 * the player to survival or offer the starter pack. OnStartGame leaves both to Stage, which runs
 * them when there is room for news. CheckForInvitation asks for the invitation alone, and only if
 * the stage is free at that moment.
 */
#include "store/SwrvePopupTriggers.h"

#include "foundation/events/TriggerEvents.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveProfile.h"
#include "persistence/GameSavePuzzles.h"
#include "persistence/GameSaveSurvival.h"
#include "presentation/TutorialController.h"
#include "screen/GameController.h"
#include "screen/Owed.h"
#include "screen/Stage.h"
#include "store/StarterPackOfferMenu.h"
#include "survival/TrySurvivalMenu.h"
#include "world/InteractiveObject.h"
#include "world/Island.h"

#include <algorithm>

REGISTER_COMPONENT(SwrvePopupTriggers);

std::span<const Field> SwrvePopupTrigger::Fields()
{
    static constexpr Field fields[] = {FIELD(SwrvePopupTrigger, "name", name), FIELD(SwrvePopupTrigger, "calls", calls)};
    return fields;
}

std::span<const Field> SwrvePopupTriggers::Fields()
{
    static constexpr Field fields[] = {FIELD(SwrvePopupTriggers, "triggers", m_triggers)};
    return fields;
}

std::span<const Operation> SwrvePopupTriggers::Operations()
{
    static constexpr Operation operations[] = {OPERATION(SwrvePopupTriggers, OnStartGame)};
    return operations;
}

void SwrvePopupTriggers::OnEnable() { EventManager::System::EventTriggered.Subscribe(this, &SwrvePopupTriggers::HandleEvent); }
void SwrvePopupTriggers::OnDisable() { EventManager::System::EventTriggered.Unsubscribe(this, &SwrvePopupTriggers::HandleEvent); }

void SwrvePopupTriggers::HandleEvent(const std::string& name, std::map<std::string, std::string>&)
{
    // The first trigger of that name wins; a second with the same name is never reached, and an
    // unknown event does nothing.
    const auto trigger = std::ranges::find(m_triggers, name, &SwrvePopupTrigger::name);
    if (trigger != m_triggers.end())
        BoundCall::RunAll(Object(), trigger->calls);
}

namespace
{
bool EarnsInvitation() { return !VillageInPlay::IsSurvival() && !GameSave::SurvivalUnlocked() && GameSave::CheckPuzzleChapterDone(2); }

void InviteToSurvival()
{
    // The last riddle's feast and story come first, and whoever swings the hammer just now opens the door with it.
    const InteractiveObject* hammer = Island::GetTarget("survivalhammer");
    // Asked again because Stage may run this well after OnStartGame handed it over, and survival
    // may have been unlocked since.
    if (EarnsInvitation() && Owed::All().empty() && !(hammer && hammer->VillagerInteractingCount() > 0))
        TrySurvivalMenu::SurvivalUnlocked();
}
}

void SwrvePopupTriggers::OnStartGame()
{
    if (VillageInPlay::IsSurvival())
        return;
    if (EarnsInvitation())
        Stage::WhenFree(Act::News, InviteToSurvival);
    // Compares whole product ids, so each pack has to be named below.
    const auto isBought = [](const char* pack) { return std::ranges::find(GameSave::IAPs(), pack) != GameSave::IAPs().end(); };
    // Who is being shown around, or is about to be asked, has no eyes for the shop.
    const bool isFree = GameSave::HasTriggeredOnce("TutorialDisable")
        || (!Tutorial::TutorialController::AnyTutorialActive() && !GameController::OwesTutorialQuestion());
    // Not in the first session, and not once either pack is bought or the prompt has been
    // triggered. With "TutorialDisable" triggered, isFree holds whatever the tutorial does.
    if (GameSave::Sessions() > 1 && isFree && !isBought("com.kxr.hfsg.starter1") && !isBought("com.kxr.hfsg.starter4")
        && !GameSave::HasTriggeredOnce("StarterPackPrompt"))
        Stage::WhenFree(Act::News, StarterPackOfferMenu::Display);
}

void SwrvePopupTriggers::CheckForInvitation()
{
    // Nothing is queued here: if the stage is busy, the invitation waits for another call or the
    // next start.
    if (EarnsInvitation() && Stage::IsFreeFor(Act::News))
        InviteToSurvival();
}

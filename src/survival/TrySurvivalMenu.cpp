/*
 * Offers the journey to the survival villages and keeps the lock on the play button in step with
 * the saved unlock. The unlock is saved first, then the button is refreshed, then the menu
 * appears.
 */
#include "survival/TrySurvivalMenu.h"

#include "engine/ui/OptionalParts.h"
#include "persistence/GameSaveSurvival.h"
#include "screen/GameController.h"
#include "screen/MenuController.h"
#include "survival/SurvivalPlayButton.h"
#include "survival/SurvivalSaveSelectMenu.h"

REGISTER_COMPONENT(TrySurvivalMenu);
REGISTER_COMPONENT(SurvivalPlayButton);

std::span<const Operation> TrySurvivalMenu::Operations()
{
    static constexpr Operation operations[] = {BASE_OPERATIONS(MenuBase), OPERATION(TrySurvivalMenu, PlaySurvival)};
    return operations;
}

void TrySurvivalMenu::SurvivalUnlocked()
{
    SurvivalPlayButton::Unlock();
    MenuController::Show("TrySurvivalMenu");
}

void TrySurvivalMenu::PlaySurvival()
{
    Hide();
    // From a running game the screen itself changes over; elsewhere the player first chooses a
    // saved game.
    if (GameController* screen = GameController::Instance(); screen && screen->Active())
        screen->GotoSurvival();
    else
        SurvivalSaveSelectMenu::SelectSaveMenuScreen(0);
}

// ---- The button

std::span<const Field> SurvivalPlayButton::Fields()
{
    static constexpr Field fields[] = {FIELD(SurvivalPlayButton, "lock", m_lock)};
    return fields;
}

void SurvivalPlayButton::Awake() { s_instance = this; }

void SurvivalPlayButton::Unlock()
{
    GameSave::UnlockSurvival();
    // The button may not exist yet. The unlock is saved all the same, and Init reads it from
    // there.
    if (s_instance)
        s_instance->Init();
}

void SurvivalPlayButton::Init()
{
    // It can be tapped while it is locked, and then says what opens it.
    SetShown(m_lock, !GameSave::SurvivalUnlocked());
}

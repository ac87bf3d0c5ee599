/*
 * Shows the scenarios as cards, four a page, and leads from an open one to its details. The menu
 * keeps the slot it was opened for and passes it on with the chosen scenario. A card knows nothing
 * of what follows a tap: it calls the Choice it was given, so the same card also serves for
 * choosing a leaderboard. Whether a scenario is locked is worked out from the milestone records
 * each time it is asked.
 */
#include "survival/SurvivalScenarioSelectMenu.h"

#include "data/DataStorage.h"
#include "engine/draw/Sprite.h"
#include "engine/text/PlainText.h"
#include "engine/ui/Image.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/events/TriggerEvents.h"
#include "foundation/Utils.h"
#include "persistence/GameSaveSurvival.h"
#include "screen/MenuController.h"
#include "survival/SurvivalGameDefinition.h"
#include "survival/SurvivalScenarioDetailMenu.h"
#include "survival/Trophies.h"

REGISTER_COMPONENT(SurvivalScenarioCard);
REGISTER_COMPONENT(SurvivalScenarioSelectMenu);

namespace
{
constexpr size_t cardsAPage = 4;

// Puts the ranks on the same scale as the milestone records they are compared with. Any other name
// gives 0.
int RankOf(const std::string& name) { return name == "Bronze" ? 1 : name == "Silver" ? 2 : name == "Gold" ? 3 : 0; }
}

// ---- A card

std::span<const Field> SurvivalScenarioCard::Fields()
{
    static constexpr Field fields[] = {
        FIELD(SurvivalScenarioCard, "name", m_name),
        FIELD(SurvivalScenarioCard, "description", m_description),
        FIELD(SurvivalScenarioCard, "unlockText", m_unlockText),
        FIELD(SurvivalScenarioCard, "picture", m_picture),
        FIELD(SurvivalScenarioCard, "trophy", m_trophy),
        FIELD(SurvivalScenarioCard, "overlay", m_overlay),
        FIELD(SurvivalScenarioCard, "lockedIcon", m_lockedIcon),
        FIELD(SurvivalScenarioCard, "newIcon", m_newIcon),
    };
    return fields;
}

std::span<const Operation> SurvivalScenarioCard::Operations()
{
    static constexpr Operation operations[] = {OPERATION(SurvivalScenarioCard, ChooseScenario)};
    return operations;
}

// Locked while the record in the required scenario is below the required rank: if "Silver" is
// asked for, a record of 1 keeps it locked and 2 opens it. A scenario that requires no other is
// open, and so is one without a definition.
bool SurvivalScenarioCard::IsLocked(const std::string& scenario)
{
    const auto definition = DataStorage::GetScenario(scenario);
    return definition && !definition->unlockScenario.empty()
        && GameSave::GetMilestoneRecord(definition->unlockScenario) < RankOf(definition->unlockRank);
}

// Fills the card for the scenario at this position, which must be less than the number of
// definitions, as it isn't checked. The two Init methods differ only in the picture they ask for
// and in the new mark.
void SurvivalScenarioCard::Fill(size_t position, const char* pictureEnd)
{
    const auto& scenario = *DataStorage::SurvivalGameDefs()[position];
    m_scenario = Object().name = scenario.id;
    SetText(m_name, Utils::TryLocalize(scenario.id + "_name", scenario.id));
    // The variant with the ending is used only if such a sprite exists; otherwise the plain
    // picture is. With an empty ending both names are the same.
    if (m_picture)
        m_picture->SetSprite(Sprite::Exists(scenario.detailsImage + pictureEnd) ? scenario.detailsImage + pictureEnd : scenario.detailsImage);
    const bool isLocked = IsLocked(scenario.id);
    // A locked scenario counts as 0, so it shows no trophy. A record can also be negative, which
    // the new mark below takes as no result yet.
    const int best = isLocked ? 0 : GameSave::GetMilestoneRecord(scenario.id);
    SetShown(m_overlay, isLocked);
    SetShown(m_lockedIcon, isLocked);
    // New means open, without a result and never played. A village that was begun but has earned
    // nothing yet is therefore not new.
    SetShown(m_newIcon, !isLocked && best < 0 && !GameSave::WasPlayed(scenario.id));
    ShowTrophy(m_trophy, best);
    SetShown(m_trophy, best > 0);
    SetText(m_description, isLocked ? "" : Utils::TryLocalize(scenario.detailsText, scenario.detailsText));
    // The required rank completes the key, so "Silver" looks up "Survival_MilestonesSilver" for
    // [0]; the name of the required scenario replaces [1].
    SetText(m_unlockText, !isLocked ? "" : ReplaceAll(ReplaceAll(Utils::TryLocalize("Survival_SlotUnlock", "[0] in [1] opens this story."), "[0]",
        Utils::Localize("Survival_Milestones" + scenario.unlockRank)), "[1]", Utils::Localize(scenario.unlockScenario + "_name")));
}

void SurvivalScenarioCard::InitScenarioSelect(size_t position, Choice choice)
{
    m_choice = std::move(choice);
    Fill(position, "");
}

void SurvivalScenarioCard::InitLeaderboardSelect(size_t position, Choice choice)
{
    m_choice = std::move(choice);
    Fill(position, "_sm");
    // Has to come after Fill, which may have turned the mark on.
    SetShown(m_newIcon, false);
}

void SurvivalScenarioCard::ChooseScenario()
{
    if (m_choice)
        m_choice(*this);
}

// Uses the same overlay as the lock does, so call it after the card has been filled, or Fill
// overwrites it.
void SurvivalScenarioCard::Select(bool select) { SetShown(m_overlay, !select); }

// ---- All of them

std::span<const Field> SurvivalScenarioSelectMenu::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(MenuBase),
        FIELD(SurvivalScenarioSelectMenu, "scenarioTable", m_scenarioTable),
        FIELD(SurvivalScenarioSelectMenu, "next", m_next),
        FIELD(SurvivalScenarioSelectMenu, "previous", m_previous),
    };
    return fields;
}

std::span<const Operation> SurvivalScenarioSelectMenu::Operations()
{
    static constexpr Operation operations[] = {
        BASE_OPERATIONS(MenuBase),
        OPERATION(SurvivalScenarioSelectMenu, NextPage),
        OPERATION(SurvivalScenarioSelectMenu, PreviousPage),
    };
    return operations;
}

void SurvivalScenarioSelectMenu::SelectScenarios(const SurvivalSlot& slot)
{
    MenuController::Show<SurvivalScenarioSelectMenu>({.slot = slot});
}

void SurvivalScenarioSelectMenu::Showing(const MenuParameters& parameters)
{
    // The slot is kept for Choose, which runs only when a card is tapped.
    if (const auto* given = Given<Parameters>(parameters))
        m_slot = given->slot;
    m_page = 0;
    // A turn by 0 pages draws the first page.
    Turn(0);
    EventManager::Game::OnFlagTriggered("SurvivalFirstTime3", false);
}

void SurvivalScenarioSelectMenu::Turn(int pages)
{
    m_page += pages;
    m_cards.ShowPage(m_scenarioTable, "SurvivalScenarioCard", DataStorage::SurvivalGameDefs().size(), {m_page, cardsAPage, m_previous, m_next},
        [this](SurvivalScenarioCard& card, size_t i) {
            // The card hands itself to the callback, so the scenario is read when it is tapped and
            // not when the page is drawn.
            card.InitScenarioSelect(i, [this](SurvivalScenarioCard& chosen) { Choose(chosen.Scenario()); });
        });
}

void SurvivalScenarioSelectMenu::Choose(const std::string& scenario)
{
    // A tap on a locked card does nothing. The card itself doesn't stop it, so this test is what
    // keeps locked scenarios from being played.
    if (!SurvivalScenarioCard::IsLocked(scenario))
        SurvivalScenarioDetailMenu::ScenarioDetails(m_slot, scenario);
}

/*
 * Shows the state of the tree of lights in a menu with a card for each present, and in a button
 * that leads there. Everything is read from ChristmasLightbulbs::Instance(), which is null out of
 * season, so each user checks it first. The menu is filled once each time it is shown, while the
 * button reads the tree anew at every update. Collecting goes from a card to the tree, which does
 * the work and then hides the menu.
 */
#include "store/ChristmasEventMenu.h"

#include "engine/ui/Image.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/AssetLoader.h"
#include "foundation/Utils.h"
#include "foundation/VillageInPlay.h"
#include "screen/MenuController.h"
#include "screen/ProgressBar.h"
#include "store/ChristmasSeason.h"

REGISTER_COMPONENT(ChristmasPrize);
REGISTER_COMPONENT(ChristmasEventMenu);
REGISTER_COMPONENT(ChristmasEventButton);

// ---- A present

std::span<const Field> ChristmasPrize::Fields()
{
    static constexpr Field fields[] = {
        FIELD(ChristmasPrize, "picture", m_picture),
        FIELD(ChristmasPrize, "requirement", m_requirement),
        FIELD(ChristmasPrize, "collect", m_collect),
        FIELD(ChristmasPrize, "checkmark", m_checkmark),
    };
    return fields;
}

std::span<const Operation> ChristmasPrize::Operations()
{
    static constexpr Operation operations[] = {OPERATION(ChristmasPrize, Collect)};
    return operations;
}

void ChristmasPrize::Setup(const ChristmasLightbulbs& tree, const ChristmasLightbulbs::Prize& prize)
{
    // The pointer may be kept because the menu passes rows of a constant table that lives as long
    // as the program.
    m_prize = &prize;
    const int requirement = ChristmasLightbulbs::GetRequirement(prize);
    if (m_picture)
        m_picture->SetSprite(AssetLoader::GetSprite(prize.picture, this));
    SetText(m_requirement, Utils::NumberFormat(requirement));
    // Never both: a present that waits isn't collected yet. With too few lights neither is shown.
    SetShown(m_collect, tree.IsWaiting(prize));
    SetShown(m_checkmark, tree.IsCollected(prize));
    // The card stands where the bar will be when the present is reached: 20 of 80 lights give
    // 0.25. The title data can ask for more than 80, hence the clamp.
    const Vector2 place{std::clamp(static_cast<float>(requirement) / static_cast<float>(ChristmasLightbulbs::GetMaxLightCount()), 0.0f, 1.0f), 0.5f};
    if (auto* rectangle = Object().Get<LayoutRect>())
        rectangle->SetAnchors(place, place);
}

void ChristmasPrize::Collect()
{
    // The tree may have gone since the card was filled. It also checks for itself that the present
    // still waits, so a second tap gives nothing more.
    if (ChristmasLightbulbs* tree = ChristmasLightbulbs::Instance(); tree && m_prize)
        tree->Collect(*m_prize);
}

// ---- The menu

std::span<const Field> ChristmasEventMenu::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(MenuBase),
        FIELD(ChristmasEventMenu, "lightCount", m_lightCount),
        FIELD(ChristmasEventMenu, "timeLeft", m_timeLeft),
        FIELD(ChristmasEventMenu, "about", m_about),
        FIELD(ChristmasEventMenu, "progress", m_progress),
        FIELD(ChristmasEventMenu, "prizes", m_prizeHolder),
    };
    return fields;
}

void ChristmasEventMenu::ShowMenu() { MenuController::Show("ChristmasEventMenu"); }

void ChristmasEventMenu::DoHide()
{
    // Set when the menu awakes; before that there is nothing to hide.
    if (s_instance)
        s_instance->Hide();
}

void ChristmasEventMenu::Showing(const MenuParameters&)
{
    const ChristmasLightbulbs* tree = ChristmasLightbulbs::Instance();
    if (!tree)
        return;
    const int count = tree->GetLightCount(), most = ChristmasLightbulbs::GetMaxLightCount();
    // Rounded up, so 1.2 days read as 2, and the last hours still as 1, which takes the singular
    // text.
    const int days = static_cast<int>(std::ceil(ChristmasSeason::GetTimeLeft().TotalDays()));
    SetText(m_lightCount, Utils::Localize("ChristmasEvent_LightCount", {std::to_string(count), std::to_string(most)}));
    SetText(m_timeLeft, Utils::Localize(days == 1 ? "ChristmasEvent_DayLeft" : "ChristmasEvent_DaysLeft", {std::to_string(days)}));
    SetText(m_about, Utils::Localize(count < most ? "ChristmasEvent_About" : "ChristmasEvent_AllLit"));
    if (m_progress)
        m_progress->SetPercent(static_cast<float>(count) / static_cast<float>(most));
    const auto prizes = ChristmasLightbulbs::Prizes();
    m_prizes.Show(m_prizeHolder, "ChristmasPrize", prizes.size(), [&](ChristmasPrize& card, size_t i) { card.Setup(*tree, prizes[i]); });
}

// ---- The button

std::span<const Field> ChristmasEventButton::Fields()
{
    static constexpr Field fields[] = {
        FIELD(ChristmasEventButton, "button", m_button),
        FIELD(ChristmasEventButton, "counterHolder", m_counterHolder),
        FIELD(ChristmasEventButton, "counter", m_counter),
    };
    return fields;
}

std::span<const Operation> ChristmasEventButton::Operations()
{
    static constexpr Operation operations[] = {OPERATION(ChristmasEventButton, HandleTap)};
    return operations;
}

void ChristmasEventButton::Update()
{
    // In a survival village the button stays hidden even in season.
    const ChristmasLightbulbs* tree = !VillageInPlay::IsSurvival() ? ChristmasLightbulbs::Instance() : nullptr;
    SetShown(m_button, tree != nullptr);
    if (!tree)
        return;
    // Counted afresh each time, so the number falls after a present is collected without anyone
    // telling the button.
    const auto waiting = std::ranges::count_if(ChristmasLightbulbs::Prizes(), [tree](const auto& prize) { return tree->IsWaiting(prize); });
    SetShown(m_counterHolder, waiting > 0);
    SetText(m_counter, std::to_string(waiting));
}

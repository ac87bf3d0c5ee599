/*
 * Shows the wait of one volcano and passes a tap on to its Collect. The menu is opened with an
 * identifier, Showing turns that into the object, and Update reads its state anew at each call, so
 * the wait itself isn't stored here. The volcano closes the menu through ForceHide when its last
 * use is gone.
 */
#include "store/LavastoneGeneratorMenu.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Image.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/Utils.h"
#include "screen/MenuController.h"
#include "screen/ProgressBar.h"
#include "store/LavastoneGenerator.h"
#include "world/Island.h"

REGISTER_COMPONENT(LavastoneGeneratorMenu);

std::span<const Field> LavastoneGeneratorMenu::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(MenuBase),
        FIELD(LavastoneGeneratorMenu, "picture", m_picture),
        FIELD(LavastoneGeneratorMenu, "progress", m_progress),
        FIELD(LavastoneGeneratorMenu, "progressText", m_progressText),
        FIELD(LavastoneGeneratorMenu, "daysLeft", m_daysLeft),
        FIELD(LavastoneGeneratorMenu, "tap", m_tap),
    };
    return fields;
}

std::span<const Operation> LavastoneGeneratorMenu::Operations()
{
    static constexpr Operation operations[] = {OPERATION(LavastoneGeneratorMenu, Hide), OPERATION(LavastoneGeneratorMenu, HandleTap)};
    return operations;
}

void LavastoneGeneratorMenu::ShowGeneratorMenu(const LavastoneGenerator& generator)
{
    MenuController::Show<LavastoneGeneratorMenu>({.generator = generator.Identifier()});
}

void LavastoneGeneratorMenu::ForceHide()
{
    if (s_instance)
        s_instance->Hide();
}

void LavastoneGeneratorMenu::Showing(const MenuParameters& parameters)
{
    // A target of another type becomes null by the cast, and Update and HandleTap then do nothing.
    if (const auto* given = Given<Parameters>(parameters))
        m_generator = dynamic_cast<LavastoneGenerator*>(Island::GetTarget(given->generator));
    if (const auto* volcano = m_generator ? m_generator->Object().Get<SpriteRenderer>() : nullptr; volcano && m_picture)
        m_picture->SetSprite(volcano->sprite);
    // Fills in the bar and the texts at once, without waiting for the next regular call.
    Update();
}

void LavastoneGeneratorMenu::Update()
{
    if (!m_generator || !m_generator->IsOwned())
        return;
    constexpr float day = 86400;
    const float seconds = m_generator->SecondsToWait();
    // With 21600 of 86400 seconds left the bar stands at 0.75, and with none left at 1.
    if (m_progress)
        m_progress->SetPercent(1 - seconds / day);
    SetText(m_progressText, seconds > 0 ? Utils::Localize("LavastoneGenerator_ReadyIn", {Utils::SecondsToString(static_cast<int>(seconds))})
                                        : Utils::Localize("LavastoneGenerator_Ready"));
    SetText(m_daysLeft, Utils::Localize("LavastoneGenerator_DaysLeft", {std::to_string(m_generator->DaysLeft())}));
    // The same limit as in Collect, so the button isn't offered while Collect would turn the tap
    // down.
    SetShown(m_tap, seconds <= 0);
}

void LavastoneGeneratorMenu::HandleTap()
{
    if (m_generator)
        m_generator->Collect();
}

/*
 * Brings up the tech menu by its name, sets off a one-time trigger when it is shown and reports
 * its closing, unless it is still queued.
 */
#include "buildings/TechMenu.h"

#include "engine/core/SceneObject.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/GameSaveFlags.h"
#include "screen/MenuController.h"
#include "screen/MenuWindow.h"

REGISTER_COMPONENT(TechMenu);

std::span<const Field> TechMenu::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(MenuBase),
        FIELD(TechMenu, "windows", m_windows),
    };
    return fields;
}

void TechMenu::ShowTech()
{
    MenuController::Show("TechMenu");
}

void TechMenu::BeingShown(const MenuParameters& parameters)
{
    MenuBase::BeingShown(parameters);
    GameSave::TriggerOnce("TechCenter");
}

void TechMenu::Hiding(bool stillQueued)
{
    if (!stillQueued)
        AnalyticSystem::ReportEvent("HFSG.UI.TECH_CLOSED");
}

void TechMenu::HandleBackButton()
{
    // One press closes only the first open window in the list; the menu itself gets the press when
    // none is open.
    for (const Ref<MenuWindow>& window : m_windows)
        if (window && window->IsOpen())
            return window->Close();
    MenuBase::HandleBackButton();
}

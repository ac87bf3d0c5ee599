#include "buildings/TechMenu.h"

#include "buildings/TechInfoPopup.h"
#include "engine/core/SceneObject.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/GameSaveFlags.h"
#include "screen/MenuController.h"

REGISTER_COMPONENT(TechMenu);

std::span<const Field> TechMenu::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(MenuBase),
        FIELD(TechMenu, "infoPop", m_infoPop),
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
    if (m_infoPop && m_infoPop->IsOpen())
        m_infoPop->Close();
    else
        MenuBase::HandleBackButton();
}

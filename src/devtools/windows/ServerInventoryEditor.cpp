#include "devtools/windows/ServerInventoryEditor.h"

#include "devtools/toolkit/Controls.h"
#include "devtools/windows/CheatsMain.h"
#include "foundation/EventManager.h"
#include "foundation/Utils.h"
#include "persistence/GameSave.h"

REGISTER_COMPONENT(ServerInventoryEditor);

namespace
{
constexpr const char* revokeScript = "RevokeInventoryItem";
}

void ServerInventoryEditor::HandleDelete(const std::string& instanceId)
{
    CheatsMain::Confirm("Are you sure you want to delete this item?", [window = Ref(this), instanceId] {
        if (window)
            window->StartDelete(instanceId);
    });
}

void ServerInventoryEditor::StartDelete(const std::string& instanceId)
{
    EndWait();
    m_alert = CheatsMain::SShowAlert("Deleting Item...", "Please wait while item is being removed", true, Scopix::AlertWindow::usualSize, {}, nullptr);
    EventManager::Cloud::CloudScriptResponse.Subscribe(this, &ServerInventoryEditor::HandleResponse);
    EventManager::Cloud::CloudScriptFailed.Subscribe(this, &ServerInventoryEditor::HandleFailure);
    EventManager::Cloud::OnCloudScriptRequest(revokeScript, instanceId);
}

void ServerInventoryEditor::HandleResponse(const std::string& function, const Json&)
{
    if (function != revokeScript)
        return;
    EndWait();
    EventManager::Cloud::OnCurrenciesAndServerInventoryRequest();
}

void ServerInventoryEditor::HandleFailure(const std::string& function)
{
    if (function == revokeScript)
        EndWait();
}

void ServerInventoryEditor::EndWait()
{
    EventManager::Cloud::CloudScriptResponse.Unsubscribe(this, &ServerInventoryEditor::HandleResponse);
    EventManager::Cloud::CloudScriptFailed.Unsubscribe(this, &ServerInventoryEditor::HandleFailure);
    if (m_alert)
        m_alert->ButtonTapped(0);
    m_alert.Clear();
}

void ServerInventoryEditor::OnDisable()
{
    EndWait();
}

void ServerInventoryEditor::DrawContent()
{
    const auto items = GameSave::ServerInventory();
    for (const auto& item : items)
    {
        if (Controls::Button(fmt::format("Delete##{}", item->ItemInstanceId)))
            HandleDelete(item->ItemInstanceId);
        Controls::SameLine();
        Controls::Text(item->ItemId.empty() ? "<color=yellow>new item</color>" : Utils::Localize(item->ItemId));
    }
}

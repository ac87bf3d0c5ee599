/*
 * Lists the items the backend has given the player and asks it to revoke one after a confirmation.
 * The list isn't changed here; a fresh request brings it up to date.
 */
#include "devtools/windows/ServerInventoryEditor.h"

#include "data/StoreItemDefinition.h"
#include "devtools/toolkit/Controls.h"
#include "devtools/windows/CheatsMain.h"
#include "foundation/events/InventoryEvents.h"
#include "foundation/Utils.h"
#include "persistence/BackendRequest.h"
#include "persistence/GameSaveInventory.h"

REGISTER_COMPONENT(ServerInventoryEditor);

void ServerInventoryEditor::HandleDelete(const std::string& instanceId)
{
    CheatsMain::Confirm("Are you sure you want to delete this item?", [window = Ref(this), instanceId] {
        // The window may be gone by the time of the answer, and then nothing is revoked.
        if (window)
            BackendRequest::Ask(*window, "RevokeInventoryItem", instanceId,
                [](const Json&) { EventManager::Cloud::OnCurrenciesAndServerInventoryRequest(); });
    });
}

void ServerInventoryEditor::DrawContent()
{
    const auto items = GameSave::ServerInventory();
    for (const auto& item : items)
    {
        // The instance's id tells apart the buttons of items of the same kind.
        if (Controls::Button(fmt::format("Delete##{}", item->ItemInstanceId)))
            HandleDelete(item->ItemInstanceId);
        Controls::SameLine();
        Controls::Text(item->ItemId.empty() ? "<color=yellow>new item</color>" : Utils::Localize(item->ItemId));
    }
}

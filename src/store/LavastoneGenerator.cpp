/*
 * Runs one volcano from its saved times and from the uses left in the server inventory. SubUpdate
 * starts the first wait, shows or hides the object and lets UpdateState show the stones once the
 * wait is over. Collect only sends a request; the record moves on when ItemsConsumed reaches
 * HandleConsumed, which ends with SubUpdate again.
 */
#include "store/LavastoneGenerator.h"

#include "data/StoreItemDefinition.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/events/InventoryEvents.h"
#include "foundation/GameSystem.h"
#include "foundation/VillageInPlay.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/BackendRequest.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/QuestSaves.h"
#include "persistence/ScriptArguments.h"
#include "screen/RewardMenu.h"
#include "store/LavastoneGeneratorMenu.h"
#include "store/LavastoneKind.h"
#include "world/CollisionPrintShape.h"

REGISTER_COMPONENT(LavastoneGenerator);

std::span<const Field> LavastoneGenerator::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(LavastoneGenerator, "m_catalogueItemID", m_catalogueItemID),
        FIELD(LavastoneGenerator, "m_lavastonesImage", m_lavastonesImage),
    };
    return fields;
}

namespace
{
constexpr float day = 86400;
}

void LavastoneGenerator::Awake()
{
    InteractiveObject::Awake();
    EventManager::Cloud::ItemsConsumed.Subscribe(this, &LavastoneGenerator::HandleConsumed);
    EventManager::Cloud::ServerInventoryUpdated.Subscribe(this, &LavastoneGenerator::HandleInventory);
}

void LavastoneGenerator::OnSaveLoaded()
{
    SetZ();
    SubUpdate();
}

bool LavastoneGenerator::IsOwned() const { return !VillageInPlay::IsSurvival() && GameSave::IsServerInventoryItemAcquired(m_catalogueItemID); }

float LavastoneGenerator::SecondsToWait() const
{
    // Without a start time there is nothing to count from, so a whole day is reported and nothing
    // can be taken.
    if (!save->boughtTime.IsSet())
        return day;
    // An hour before ReadyAt gives 3600; an hour after it gives 0, not -3600.
    return std::max(static_cast<float>((save->ReadyAt() - GameSystem::GetGameDateTime()).TotalSeconds()), 0.0f);
}

int LavastoneGenerator::DaysLeft() const { return GameSave::GetServerInventoryItemCount(m_catalogueItemID); }

// ---- Coming and going

void LavastoneGenerator::SubUpdate()
{
    const bool isOwned = IsOwned();
    // Only an unset time is filled in, otherwise each pass would push the start forward.
    if (isOwned && !save->boughtTime.IsSet())
    {
        // The first day begins when the village sees it.
        save->boughtTime = GameSystem::GetGameDateTime();
        Save();
    }
    Object().SetActive(isOwned);
    if (isOwned && collisionPrintShape)
        collisionPrintShape->PrintShape(); // it may stand here for the second time
    UpdateState();
}

void LavastoneGenerator::UpdateState() { SetShown(m_lavastonesImage, IsOwned() && SecondsToWait() <= 0); }

void LavastoneGenerator::TouchStart(GameInputControl*)
{
    WhenTapped([this] { LavastoneGeneratorMenu::ShowGeneratorMenu(*this); });
}

// ---- Taking lavastones

void LavastoneGenerator::Collect()
{
    // Neither time nor count is changed here, so a request that fails leaves the volcano ready for
    // another try.
    if (IsOwned() && SecondsToWait() <= 0 && !BackendRequest::IsOut(*this))
        BackendRequest::Ask(*this, "ConsumeItem", ScriptArguments::ForUse(*GameSave::GetServerInventoryItem(m_catalogueItemID)), {});
}

// Also of what was paid for while nobody could take it.
void LavastoneGenerator::HandleConsumed(std::vector<std::shared_ptr<ServerInventoryItem>>& items)
{
    const LavastoneKind* kind = LavastoneKind::Of(m_catalogueItemID);
    // The event carries a list of consumed items, and without this volcano's item in it nothing
    // here changes.
    if (!kind || std::ranges::find(items, m_catalogueItemID, &ServerInventoryItem::ItemId) == items.end())
        return;
    save->lastCollected = GameSystem::GetGameDateTime();
    ++save->daysUsed;
    // After the last use the old start has to go, or SubUpdate would keep it for the next volcano.
    if (!IsOwned())
    {
        // It is used up. Another one begins anew.
        save->boughtTime = save->lastCollected = {};
        save->daysUsed = 0;
    }
    Save();
    RewardMenu::ShowReward(true, "ls", kind->PerDay());
    AnalyticSystem::ReportEvent("HFSG.LAVASTONEGENERATOR.COLLECT", "type", kind->number);
    // Left open, the menu would keep its last texts, as its Update stops once nothing is owned.
    if (!IsOwned())
        LavastoneGeneratorMenu::ForceHide();
    SubUpdate();
}

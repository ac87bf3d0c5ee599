/*
 * Static helpers without state of their own: they draw amounts and times from an item's row, book
 * gains in the save, and put things into the scene. PopUpOrPicture tries PopUp with the item's own
 * template first, then with a shared one that shows the item's picture. IsNewItem reads the
 * inventory, and CheckAllResources asks it row by row.
 */
#include "nature/Gathering.h"

#include "data/DataStorage.h"
#include "data/ObjectProperties.h"
#include "engine/assets/Assets.h"
#include "engine/core/SceneObject.h"
#include "foundation/RandomController.h"
#include "liveops/AnalyticSystem.h"
#include "nature/CollectedResource.h"
#include "nature/CollectiblesManager.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveInventory.h"
#include "villagers/People.h"
#include "world/Island.h"

bool Gathering::HasCraftHut()
{
    InteractiveObject* hut = Island::GetInteractiveObjectFromId("crafthut");
    return hut && hut->IsFixed();
}

int Gathering::Yield(const ObjectProperties& row)
{
    // GetInt leaves its upper bound out, hence the + 1: an amount of 2 with a random part of 3
    // gives 2 to 5.
    return row.rechargeAmount + RandomController::GetInt(row.rechargeAmountRand + 1);
}

float Gathering::DrawGrowingTime(const ObjectProperties* row)
{
    // Without a row the time is 0, which Growth counts as done once it has begun.
    return row ? row->rechargeTime + RandomController::GetFloat(row->rechargeTimeRand) : 0;
}

void Gathering::Gain(const std::string& item, const std::string& type, int count)
{
    GameSave::GainItem(item, type, count);
    CollectiblesManager::ItemAcquired(item);
}

CollectedResource* Gathering::PopUp(const std::string& item, Villager* villager)
{
    SceneObject* thing = Island::CreatePrefab(item, "CraftingResources", "", villager ? &ObjectOf(*villager) : nullptr);
    if (!thing)
        return nullptr;
    // Up to 16 units off on each axis; without a villager the thing stays where it was created.
    if (villager)
        thing->SetPosition(ObjectOf(*villager).Position() + Vector3(RandomController::GetVec2(16, -16)));
    return thing->Get<CollectedResource>();
}

CollectedResource* Gathering::PopUpOrPicture(const std::string& item, Villager* villager)
{
    // Few items have one, so its absence is no fault to be told.
    if (Assets::FindByName("templates", item))
        if (CollectedResource* own = PopUp(item, villager))
        {
            own->Object().SetLocalScale({1, 1, 1});
            return own;
        }
    CollectedResource* generic = PopUp("genericCollected", villager);
    if (generic)
        generic->ShowAs(item);
    return generic;
}

bool Gathering::IsNewItem(const std::string& item)
{
    return !GameSave::InventoryItems().HasObjectKey(item);
}

void Gathering::CheckAllResources(const std::string& event)
{
    if (GameSave::HasTriggeredOnce("AllResources"))
        return;
    // The first known resource that is still new ends the check.
    for (const auto& row : DataStorage::ObjectProps())
        // Some things are known, and grow, only while an affliction needs them.
        if (row->rechargeItemType == "resource" && IsNewItem(row->rechargeItem) && DataStorage::GetCraftingItem(row->rechargeItem))
            return;
    // Once this is stored, later calls return at the top, so the event goes out once.
    GameSave::TriggerOnce("AllResources");
    AnalyticSystem::ReportEvent(event);
}

void Gathering::ReportGathered(const std::string& item, Villager* villager)
{
    AnalyticSystem::ReportEvent("HFSG.GATHERING.RESOURCE_GATHERED", {{"itemID", item}, {"villagerStatus", StatusForReports(villager)}});
}

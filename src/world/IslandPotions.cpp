// Potions: bought in the store, used up by the backend, and only then at work on the whole village.
#include "world/Island.h"

#include "data/DataStorage.h"
#include "data/StoreItemDefinition.h"
#include "foundation/DebugTool.h"
#include "foundation/events/InventoryEvents.h"
#include "foundation/Utils.h"
#include "nature/ResourceGatheringSpot.h"
#include "nature/ResourceGeneratingSpot.h"
#include "persistence/BackendRequest.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/ScriptArguments.h"
#include "presentation/EffectsController.h"
#include "screen/PotionUsedMenu.h"
#include "store/GoodRules.h"
#include "villagers/Villager.h"
#include "villagers/VillagerManager.h"

namespace
{
// Takes potions from the purchase to their effect. HandleItemPurchased asks the backend to use
// each one up, HandlePotionConsumed applies those that come back as consumed, and ApplyPotion
// finds the effect and shows the popup. Potions still in the inventory are sought again by
// FindPotionsLeft, which runs as one routine held in m_usingPotions. The same functions that ripen
// resources also tell whether any are still growing, and pets are refreshed when the inventory
// changes.
constexpr int fullHealth = 100;
constexpr double seconds = 2; // between the effect and the popup

bool Heal(Villager& villager)
{
    // Whoever gains nothing answers false, and so gets no effect and isn't counted in the popup.
    if (!villager.IsAlive() || villager.Health() >= fullHealth)
        return false;
    villager.SetHealth(fullHealth);
    return true;
}

bool Cure(Villager& villager)
{
    if (!villager.IsAlive() || !villager.IsSick())
        return false;
    villager.SetSick(false);
    return true;
}

// What a potion does to one villager; false when it does nothing for this one.
struct VillagerPotion
{
    const char* id;
    const char* effect;
    const char* text; // the stem of its texts
    bool (*drink)(Villager&);
};
// The first entry matches the item's id. The stem "Potions_Health" leads to the texts
// "Potions_Health_Title" and "Potions_Health_Msg".
constexpr VillagerPotion villagerPotions[] = {
    {"PotionHealth", "GreenPotionEffect", "Potions_Health", Heal},
    {"PotionAging", "PurplePotionEffect", "Potions_Aging", [](Villager& villager) { return villager.AgingPotionUsed(); }},
    {"PotionCuring", "CyanPotionEffect", "Potions_Curing", Cure},
};
constexpr const char* gatherPotion = "PotionGather";

int Drink(const VillagerPotion& potion)
{
    int count = 0;
    const VillagerManager* roster = VillagerManager::Instance();
    // Goes by index and asks for the size at each turn, so the loop holds even if a potion changes
    // the roster. Without a roster the count is 0.
    for (size_t i = 0; roster && i < roster->villagers.size(); ++i)
        if (Villager* villager = roster->villagers[i].Get(); villager && potion.drink(*villager))
        {
            EffectsController::SpawnOn(potion.effect, villager->Object());
            ++count;
        }
    return count;
}

// True when the object was still growing something; `ripen` makes it ready.
bool HurryOn(InteractiveObject* object, bool ripen)
{
    // A gathering spot that can't take the potion now isn't refused yet: the object is still tried
    // as a generating spot below.
    if (auto* spot = dynamic_cast<ResourceGatheringSpot*>(object); spot && spot->CanApplyGatherPotion())
    {
        if (spot->CanCollect())
            return false;
        // With ripen false nothing is changed, which lets AnyGatherableResourcesRegenerating ask
        // the same question without using a potion.
        if (ripen)
            spot->MakeCollectable();
        return true;
    }
    auto* source = dynamic_cast<ResourceGeneratingSpot*>(object);
    if (!source || !source->CanApplyGatherPotion() || source->CanGenerate())
        return false;
    if (ripen)
        source->MakeAvailable();
    return true;
}
}

// ---- From the purchase to the effect

void Island::HandleItemPurchased(std::vector<std::shared_ptr<ServerInventoryItem>>& items)
{
    // Walks through a copy, so that changes to the caller's list during the requests don't disturb
    // the loop.
    for (const auto& item : std::vector(items))
        if (item->ItemClass == "potion" && !item->ItemId.starts_with("com."))
            UsePotion(item);
}

void Island::UsePotion(std::shared_ptr<ServerInventoryItem> potion)
{
    // Both callbacks do the same: whichever is called, the inventory is searched again 30 seconds
    // later, so a potion that is still there gets another try.
    const auto goOn = [this](const auto&) { UsePotionsLeft(30); };
    BackendRequest::Ask(*this, "ConsumeItem", ScriptArguments::ForUse(*potion), goOn, goOn);
}

// They were paid for, so they are tried until they work, even if the game has ended meanwhile. Where nobody is ill, what
// heals is kept.
void Island::UsePotionsLeft(double after)
{
    // Ends the wait that is under way, so several answers in a row lead to one search, counted
    // from the last of them.
    m_usingPotions.Stop();
    m_usingPotions = StartRoutine(FindPotionsLeft(after));
}

Routine Island::FindPotionsLeft(double after)
{
    EventManager::Cloud::OnCurrenciesAndServerInventoryRequest(); // some may have been used unheard
    co_await RealSeconds(after);
    const auto isInVain = [](const auto& item) {
        // Anything that isn't a potion, or that the store doesn't know, gives null and so isn't
        // held back here.
        const auto good = item->ItemClass == "potion" ? DataStorage::GetStoreItem(item->ItemId) : nullptr;
        return good && !GoodRules::WhyNot(*good).empty();
    };
    auto potions = GameSave::ServerInventory();
    // Erases from a local copy; the potions held back remain in the inventory.
    const bool areSomeKept = std::erase_if(potions, isInVain) > 0;
    HandleItemPurchased(potions);
    // Has to stay last, because UsePotionsLeft stops the very routine that is running here. If
    // nothing was held back, it is the answers to the requests that start the next search.
    if (areSomeKept)
        UsePotionsLeft(30);
}

void Island::HandlePotionConsumed(std::vector<std::shared_ptr<ServerInventoryItem>>& items)
{
    for (const auto& item : std::vector(items))
        if (item->ItemClass == "potion")
            ApplyPotion(*item);
}

// ---- The effects

void Island::ApplyPotion(const ServerInventoryItem& item)
{
    for (const VillagerPotion& potion : villagerPotions)
        if (item.ItemId == potion.id)
        {
            // The potion is drunk first, as the message tells how many villagers it helped. The
            // popup comes even when that is 0.
            const int count = Drink(potion);
            const std::string text = potion.text;
            StartRoutine(ShowPotionUsedMenu(item.ItemId, Utils::Localize(text + "_Title"), Utils::Localize(text + "_Msg", {std::to_string(count)})));
            return;
        }
    if (item.ItemId == gatherPotion)
        ApplyGatherPotion();
    else
        DebugTool::LogError("Tried to apply an unknown potion");
}

void Island::ApplyGatherPotion()
{
    Island* island = Instance();
    if (!island)
        return;
    // Copied because ripening an object may change the island's list during the loop.
    for (const ObjectList all = island->interactiveObjs; const Ref<InteractiveObject>& object : all)
        if (HurryOn(object.Get(), true))
            EffectsController::Spawn("RedPotionEffect", object->Object().Position());
    island->StartRoutine(island->ShowPotionUsedMenu(gatherPotion, Utils::Localize("Potions_Gather_Title"), Utils::Localize("Potions_Gather_Msg")));
}

// The texts are taken by value: the routine waits before it uses them, when the caller's strings
// are already gone.
Routine Island::ShowPotionUsedMenu(std::string id, std::string title, std::string message)
{
    co_await Seconds(seconds);
    PotionUsedMenu::Show(id, title, message);
}

bool Island::AnyGatherableResourcesRegenerating()
{
    const ObjectList& all = GetInteractiveObjects();
    return std::any_of(all.begin(), all.end(), [](const Ref<InteractiveObject>& object) { return HurryOn(object.Get(), false); });
}

// ---- Pets

// They take up the new inventory without waiting for their turn.
void Island::HandleServerInventoryUpdated()
{
    // An empty reference gets an empty id, which matches none of the pets, so it is never
    // followed.
    for (const ObjectList all = subUpdatedObjects; const Ref<InteractiveObject>& object : all)
        if (const std::string id = object ? object->Identifier() : ""; id == "heron" || id == "lemur" || id.starts_with("flyingsquirrel"))
            object->SubUpdate();
}

#include "buildings/CraftingVillagerMenu.h"

#include "buildings/CraftingElementHolder.h"
#include "buildings/CraftingMenu.h"
#include "data/CraftingDefinitions.h"
#include "data/DataStorage.h"
#include "foundation/Utils.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/GameSave.h"
#include "presentation/TutorialController.h"
#include "screen/MenuController.h"
#include "villagers/CarriedItem.h"
#include "villagers/Villager.h"
#include "world/Island.h"

REGISTER_COMPONENT(CraftingVillagerMenu);

std::span<const Field> CraftingVillagerMenu::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(MenuBase),
        FIELD(CraftingVillagerMenu, "elementHolder", elementHolder),
    };
    return fields;
}

// ---- The menu

void CraftingVillagerMenu::ShowCrafting(Villager* villager)
{
    MenuController::Show("CraftingVillagerMenu", {Ref<Villager>(villager)});
}

void CraftingVillagerMenu::Showing(const MenuParameters& parameters) { m_villager = Parameter<Ref<Villager>>(parameters, 0); }

void CraftingVillagerMenu::BeingShown(const MenuParameters& parameters)
{
    MenuBase::BeingShown(parameters);
    if (m_villager)
        GameSave::TriggerOnce("CraftHutVillager");
    SetupGrid();
}

InteractiveObject* CraftingVillagerMenu::TargetFor(const std::string& item, Villager* villager)
{
    std::string message;
    return MixingTable::Available(item) > 0 ? Island::GetInteractibleObjectForCraftedObject(item, villager, message) : nullptr;
}

void CraftingVillagerMenu::SetupGrid()
{
    std::vector<std::pair<std::shared_ptr<CraftingItemDefinition>, std::string>> items;
    for (const auto& owned : GameSave::InventoryItemsOfType("resource"))
    {
        const InteractiveObject* target = TargetFor(owned->id, m_villager.Get());
        if (auto item = DataStorage::GetCraftingItem(owned->id); item && target)
            items.emplace_back(std::move(item), target->Identifier());
    }
    m_elements.Show(elementHolder, "CraftingElement", items.size(), [&items](CraftingElementHolder& element, size_t i) {
        const auto& [item, target] = items[i];
        element.Object().name = item->id;
        element.Setup(item, [](const CraftingItemDefinition& tapped) {
            if (!CraftingMenu::TapWasForLesson())
                SendOut(tapped.id);
        });
        element.ShowStatus(Utils::Localize("Crafting_Villager_Target", {Utils::Localize(target)}));
    });
}

void CraftingVillagerMenu::Hiding(bool stillQueued)
{
    m_elements.Clear();
    if (stillQueued)
        return;
    m_villager.Clear();
    AnalyticSystem::ReportEvent("HFSG.UI.CRAFTING_CLOSED");
}

// ---- On the way

namespace
{
void PickUp(Villager& villager, const std::string& item)
{
    villager.ForgetPlans();
    villager.SetCarrying("CraftingItem", false, false, item);
    const auto definition = DataStorage::GetCraftingItem(item);
    CarriedItem* carried = dynamic_cast<CarriedItem*>(villager.GetCarryingObject(item));
    if (carried && definition)
        carried->ShowPicture(definition->gameSprite);
}

// What was needed a moment ago may be no more.
void BringBack(Villager& villager, const std::string& item)
{
    villager.SetCurrentObject(villager.GetCarryingObject(item), {.byPlayer = true, .doPlan = false, .keepCarrying = true});
    villager.SetIdlePlan("return_crafthut", false);
    villager.ShowBubble("bad_action");
}

// False when the villager refuses.
bool Bring(Villager& villager, InteractiveObject& target)
{
    if (!villager.SetCurrentObject(&target, {.byPlayer = true, .keepCarrying = true}))
    {
        villager.SendCurrentThought();
        return false;
    }
    Refusal refusal;
    const std::string plan = target.DecidePlan(&villager, refusal, true);
    if (!plan.empty())
    {
        villager.ForgetPlans(false, true);
        villager.SetCurrentObject(&target, {.byPlayer = true, .forgetPlans = false, .triggerAbort = false, .doPlan = false, .keepCarrying = true});
        villager.SetIdlePlan(plan, false, false);
    }
    return true;
}
}

void CraftingVillagerMenu::SendOut(const std::string& item)
{
    Villager* villager = s_instance ? s_instance->m_villager.Get() : nullptr;
    if (!villager || !GameSave::UseItem(item, 1))
        return;
    s_instance->Hide();
    PickUp(*villager, item);
    std::string message;
    InteractiveObject* target = Island::GetInteractibleObjectForCraftedObject(item, villager, message);
    if (!target)
        BringBack(*villager, item);
    else if (!Bring(*villager, *target))
        return;
    AnalyticSystem::ReportEvent("HFSG.GATHERING.USE_RESOURCE", {{"itemID", item}, {"objectID", target ? target->Identifier() : "invalid"}});
    if (!message.empty())
    {
        villager->SetCurrentThought(message, villager->Identifier());
        villager->SendCurrentThought();
    }
    if (Tutorial::TutorialController::IsListeningForFlag("OilFail"))
        GameSave::TriggerOnce("OilFail");
}

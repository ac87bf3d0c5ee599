/*
 * Lists the crafting items in stock that are wanted somewhere just now, and sends a villager off
 * with the one that is tapped. The villager travels in the menu parameters, is kept by Showing,
 * and decides which errands SetupGrid finds. A tap calls the static SendOut, which reaches the
 * villager through s_instance, puts the item in their hand and looks for the errand again before
 * they set off.
 */
#include "buildings/CraftingVillagerMenu.h"

#include "buildings/CraftingElementHolder.h"
#include "buildings/CraftingMenu.h"
#include "data/CraftingDefinitions.h"
#include "data/DataStorage.h"
#include "foundation/Utils.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveInventory.h"
#include "presentation/TutorialController.h"
#include "screen/MenuController.h"
#include "villagers/CarriedItem.h"
#include "villagers/People.h"
#include "villagers/PeopleAtWork.h"
#include "world/Island.h"
#include "world/Taking.h"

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
    MenuController::Show<CraftingVillagerMenu>({.villager = RefTo(villager)});
}

void CraftingVillagerMenu::Showing(const MenuParameters& parameters)
{
    const auto* given = Given<Parameters>(parameters);
    // Parameters that aren't this menu's own leave it without a villager, and also drop the one
    // from an earlier showing.
    m_villager = given ? given->villager : Ref<Villager>();
}

void CraftingVillagerMenu::BeingShown(const MenuParameters& parameters)
{
    MenuBase::BeingShown(parameters);
    if (m_villager)
        GameSave::TriggerOnce("CraftHutVillager");
    SetupGrid();
}

bool CraftingVillagerMenu::IsOfUse(const std::string& item, Villager* villager)
{
    return MixingTable::Available(item) > 0 && !Island::GetErrands(item, villager).empty();
}

// A card for every place that wants something; a thing that several want has its name on the first.
void CraftingVillagerMenu::SetupGrid()
{
    struct Card
    {
        std::shared_ptr<const CraftingItemDefinition> item;
        std::string place;
        bool isFirst;
        bool isCovered;
    };
    std::vector<Card> cards;
    for (const auto& owned : GameSave::InventoryItemsOfType("resource"))
    {
        // Things without a crafting definition get no card, and neither do those of which none is
        // available.
        const auto item = DataStorage::GetCraftingItem(owned->id);
        if (!item || MixingTable::Available(owned->id) <= 0)
            continue;
        // Stays true until the item has a card. Of three errands where the first and the third are
        // covered, the first gets a card for being first, the second for not being covered, and
        // the third gets none.
        bool isFirst = true;
        // A place that others are on their way to is only told when there is no better one.
        for (const Island::Errand& errand : Island::GetErrands(owned->id, m_villager.Get()))
            if (isFirst || !errand.isCovered)
                cards.push_back({item, errand.place->Identifier(), std::exchange(isFirst, false), errand.isCovered});
    }
    m_elements.Show(elementHolder, "CraftingElement", cards.size(), [&cards](CraftingElementHolder& element, size_t i) {
        const Card& card = cards[i];
        // Further cards of an item carry the place in their object's name, which tells them apart
        // from the first.
        element.Object().name = card.isFirst ? card.item->id : card.item->id + " " + card.place;
        // The tap handler keeps its own copy of the place, because it outlives the local list of
        // cards.
        element.Setup(card.item, [place = card.place](const CraftingItemDefinition& tapped) {
            if (!CraftingMenu::TapWasForLesson())
                SendOut(tapped.id, place);
        });
        if (!card.isFirst)
            element.ShowTitle(Utils::Localize("Crafting_Villager_Or"));
        element.ShowStatus(Utils::Localize(card.isCovered ? "Crafting_Villager_OnItsWay" : "Crafting_Villager_Target", {Utils::Localize(card.place)}));
    });
}

void CraftingVillagerMenu::Hiding(bool stillQueued)
{
    // The cards can go in either case, since BeingShown builds them anew. A menu that is still
    // queued comes back, so it keeps its villager and isn't reported as closed.
    m_elements.Clear();
    if (stillQueued)
        return;
    m_villager.Clear();
    AnalyticSystem::ReportEvent("HFSG.UI.CRAFTING_CLOSED");
}

// ---- On the way

namespace
{
InteractiveObject* PickUp(Villager* villager, const std::string& item)
{
    ForgetPlans(villager);
    InteractiveObject* thing = PutInHand(villager, "CraftingItem", item);
    const auto definition = DataStorage::GetCraftingItem(item);
    CarriedItem* carried = dynamic_cast<CarriedItem*>(thing);
    // The picture needs both a CarriedItem and a definition; otherwise the thing is handed back as
    // it is.
    if (carried && definition)
        carried->ShowPicture(definition->gameSprite);
    return thing;
}

// What was needed a moment ago may be no more.
void BringBack(Villager* villager, InteractiveObject* thing)
{
    // The target is the carried thing itself. No plan is made on the way there, because the next
    // line sets the one to follow.
    SendTo(villager, thing, {.byPlayer = true, .doPlan = false, .keepCarrying = true});
    DoFirst(villager, "return_crafthut");
    ShowBubble(villager, "bad_action");
}

Island::Errand ChooseErrand(const std::string& item, Villager* villager, const std::string& place)
{
    // The place on the card is preferred. If it no longer asks for the item, the first errand in
    // the list takes over; with no errands at all the result has no place, which SendOut tests
    // for.
    const std::vector<Island::Errand> errands = Island::GetErrands(item, villager);
    const auto chosen = std::ranges::find_if(errands, [&place](const Island::Errand& errand) { return errand.place->Identifier() == place; });
    return chosen != errands.end() ? *chosen : errands.empty() ? Island::Errand{}
                                                               : errands.front();
}
}

void CraftingVillagerMenu::SendOut(const std::string& item, const std::string& place)
{
    // Fetched before the menu hides, since Hiding can clear m_villager.
    Villager* villager = s_instance ? s_instance->m_villager.Get() : nullptr;
    if (!villager || GameSave::GetItemCount(item) < 1)
        return;
    s_instance->Hide();
    InteractiveObject* thing = PickUp(villager, item);
    // Looked up only now, as a place may have stopped asking since the cards were built.
    const Island::Errand errand = ChooseErrand(item, villager, place);
    if (!errand.place)
        BringBack(villager, thing);
    else if (errand.isCovered)
    {
        // One more, should the other one be stopped.
        SendTo(villager, errand.place.Get(), {.byPlayer = true, .doPlan = false, .keepCarrying = true});
        // The villager was sent without a plan, so the one that uses the item at this place is
        // given by hand.
        DoFirst(villager, errand.place->FindTaking(item)->PlanAt(errand.place->Identifier()));
    }
    else if (!SendTo(villager, errand.place.Get(), {.byPlayer = true}))
        return TellThought(villager); // it refuses
    // A villager who refused has already left this method. "invalid" marks an item that is being
    // brought back.
    AnalyticSystem::ReportEvent("HFSG.GATHERING.USE_RESOURCE", {{"itemID", item}, {"objectID", errand.place ? errand.place->Identifier() : "invalid"}});
    if (!errand.message.empty())
    {
        Think(villager, errand.message);
        TellThought(villager);
    }
    if (Tutorial::TutorialController::IsListeningForFlag("OilFail"))
        GameSave::TriggerOnce("OilFail");
}

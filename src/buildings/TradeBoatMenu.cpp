/*
 * Shows the boat's offers and carries out the trades. The menu picks the offers and gives each to
 * a row, which shows the items asked for and the award. A trade takes the items, gives the award,
 * marks the offer as done and comes back to the menu through CheckTrades, which either rebuilds
 * the rows or sends the boat off and closes. During the dock lesson a single fixed offer takes the
 * place of the usual ones, as long as the player can pay it.
 */
#include "buildings/TradeBoatMenu.h"

#include "buildings/Docks.h"
#include "buildings/TradeBoat.h"
#include "data/CraftingDefinitions.h"
#include "data/DataStorage.h"
#include "data/GameSettings.h"
#include "data/StoreItemDefinition.h"
#include "data/TradeDefinitions.h"
#include "engine/core/SceneObject.h"
#include "engine/text/PlainText.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/AssetLoader.h"
#include "foundation/DebugTool.h"
#include "foundation/Utils.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/GameSaveResearch.h"
#include "persistence/IslandRecords.h"
#include "presentation/tutorial/TutorialInstance.h"
#include "presentation/TutorialController.h"
#include "screen/ItemPicture.h"
#include "screen/MenuController.h"
#include "screen/RewardMenu.h"
#include "store/Deeds.h"
#include "world/IslandExtension.h"

REGISTER_COMPONENT(TradeItem);
REGISTER_COMPONENT(TradeHolder);
REGISTER_COMPONENT(TradeBoatMenu);

using Tutorial::TutorialController;

namespace
{
void SendBoatOff()
{
    if (TradeBoat* boat = IslandExtension::GetTargetType<TradeBoat>())
        boat->TradesDone();
}

// Whoever trades it would get nothing for it.
bool IsWorthNothing(const TradeDefinition& def)
{
    // A single item without worth is enough to rule out the whole offer. Items without a
    // definition don't count here.
    return std::any_of(def.items.begin(), def.items.end(), [](const std::string& id) {
        const auto item = DataStorage::GetCraftingItem(id);
        return item && item->tradeWorth <= 0;
    });
}
}

// ---- One thing

std::span<const Field> TradeItem::Fields()
{
    static constexpr Field fields[] = {
        FIELD(TradeItem, "image", m_image),
        FIELD(TradeItem, "count", m_count),
        FIELD(TradeItem, "name", m_name),
        FIELD(TradeItem, "plus", m_plus),
    };
    return fields;
}

void TradeItem::Setup(const std::string& item, int count, bool isLocked, bool isLast)
{
    const auto def = DataStorage::GetCraftingItem(item);
    if (!def)
        return DebugTool::LogError("Bad item? {}", item);
    if (m_image)
    {
        m_image->SetSprite(AssetLoader::TryToGetSprite(def->sprite));
        // A locked offer still shows the picture, but in another colour and without count and
        // name.
        m_image->colour = isLocked ? unknownThing : Colour::White();
    }
    SetShown(m_count, !isLocked);
    SetShown(m_name, !isLocked);
    // The first number is what the village has, the second what the offer takes.
    SetText(m_count, Utils::Localize("Trade_ItemCount", {std::to_string(GameSave::GetItemCount(item)), std::to_string(count)}));
    SetText(m_name, Utils::Localize(def->name.empty() ? "Resource_" + item : def->name));
    SetShown(m_plus, !isLast);
}

// ---- One offer

std::span<const Field> TradeHolder::Fields()
{
    static constexpr Field fields[] = {
        FIELD(TradeHolder, "itemHolders", itemHolders),
        FIELD(TradeHolder, "rewardSprite", rewardSprite),
        FIELD(TradeHolder, "valueText", valueText),
        FIELD(TradeHolder, "tradeButton", tradeButton),
        FIELD(TradeHolder, "lockHolder", lockHolder),
        FIELD(TradeHolder, "holder", holder),
    };
    return fields;
}

std::span<const Operation> TradeHolder::Operations()
{
    static constexpr Operation operations[] = {OPERATION(TradeHolder, DoTrade)};
    return operations;
}

// Adds up repeated items and keeps the order in which they first appear: a, b, a becomes a 2, b 1.
// HasAll relies on these sums, since checking each entry alone would let one a in stock pass for
// two.
TradeHolder::Counts TradeHolder::CountItems(const TradeDefinition& def)
{
    Counts counts;
    for (const std::string& item : def.items)
    {
        const auto known = std::find_if(counts.begin(), counts.end(), [&item](const auto& other) { return other.first == item; });
        if (known == counts.end())
            counts.emplace_back(item, 1);
        else
            ++known->second;
    }
    return counts;
}

bool TradeHolder::HasAll(const Counts& items)
{
    return std::all_of(items.begin(), items.end(), [](const auto& item) { return GameSave::GetItemCount(item.first) >= item.second; });
}

int TradeHolder::GetDefAwardCount(const TradeDefinition& def)
{
    if (def.valueOverride > 0)
        return def.valueOverride;
    const float factors[] = {GameSettings::tradeTechOne, GameSettings::tradeTechTwo, GameSettings::tradeTechThree, GameSettings::tradeTechFour};
    // The research level picks the factor: 0 takes the first, 3 and all above it the last, so the
    // index stays inside the array.
    const float factor = factors[std::clamp(GameSave::GetResearchState(SkillType::crafting), 0, 3)];
    int sum = 0;
    for (const std::string& id : def.items)
        if (const auto item = DataStorage::GetCraftingItem(id))
            sum += static_cast<int>(static_cast<float>(item->tradeWorth) * factor);
    // Each item is cut to a whole number before it is added: two items worth 3 at a factor of 1.5
    // give 4 + 4 = 8, not 9. An item listed twice counts twice, and one without a definition adds
    // nothing.
    return sum;
}

void TradeHolder::Setup(TradeBoatMenu& itsMenu, std::shared_ptr<const TradeDefinition> offer)
{
    menu = itsMenu;
    def = std::move(offer);
    UpdateView();
}

void TradeHolder::UpdateView()
{
    // A row without an offer switches its object off, and everything below may rely on def.
    Object().SetActive(def != nullptr);
    if (!def)
        return;
    const bool isLocked = GameSave::GetResearchState(SkillType::crafting) < def->techRequirement;
    SetShown(lockHolder, isLocked);
    SetShown(holder, !isLocked);
    SetShown(tradeButton, !isLocked);
    // The length of the award decides its kind: two letters, such as LS, are a currency. Longer
    // ones are either an item, marked by "item:", or the id of a store item. DoTrade and Pay tell
    // them apart in the same way, so a new kind has to be added in all these places.
    ShowAward(def->award.size() == 2);
    const Counts items = CountItems(*def);
    m_items.Show(itemHolders, "TradeItem", items.size(),
        [&](TradeItem& cell, size_t i) { cell.Setup(items[i].first, items[i].second, isLocked, i + 1 == items.size()); });
    if (tradeButton)
        tradeButton->SetInteractable(HasAll(items));
}

void TradeHolder::ShowAward(bool isCurrency)
{
    const int count = GetDefAwardCount(*def);
    if (isCurrency)
    {
        SetText(valueText, Utils::NumberFormat(count));
        if (rewardSprite)
            rewardSprite->ShowSprite(def->award == "LS" ? "lavastone_resource" : def->award == "FD" ? "food_resource" : "icon_tech");
        return;
    }
    if (def->award.starts_with("item:"))
    {
        // Takes the part between the first two colons: in "item:rope:tool" the second colon is at
        // 9, so 4 characters from 5 on give "rope". Without a second colon the length becomes huge
        // and substr stops at the end of the string.
        const std::string item = def->award.substr(5, def->award.find(':', 5) - 5);
        const auto crafted = DataStorage::GetCraftingItem(item);
        SetText(valueText, fmt::format("{} {}", count, Utils::Localize(crafted && !crafted->name.empty() ? crafted->name : "Resource_" + item)));
        if (rewardSprite)
            rewardSprite->ShowSprite(crafted ? AssetLoader::TryToGetSprite(crafted->sprite) : SpriteRef());
        return;
    }
    const auto item = DataStorage::GetStoreItem(def->award);
    SetText(valueText, item ? Utils::Localize(item->name) : Utils::Localize("Trade_Unknown"));
    if (rewardSprite)
        rewardSprite->ShowSprite("icon_store");
}

void TradeHolder::DoTrade()
{
    // Asks again whether the items are there, because the button's state dates from the last
    // UpdateView and the stock may have changed since.
    if (!def || !CanPay(*def))
        return;
    const bool isStoreItem = def->award.size() != 2 && !def->award.starts_with("item:");
    // What can't be given takes nothing.
    if (isStoreItem && !DataStorage::GetStoreItem(def->award))
        return DebugTool::LogError("No reward {}", def->award);
    for (const auto& [item, count] : CountItems(*def))
        GameSave::UseItem(item, count);
    if (!isStoreItem)
        return Pay();
    // A unique award that the inventory already holds isn't owed a second time.
    if (!def->uniqueAward || GameSave::GetServerInventoryItemCount(def->award) == 0)
        Deeds::Owe({.kind = "trade", .name = Deeds::Dated("trade " + def->id), .gives = {def->award}});
    ClearTrade();
}

void TradeHolder::Pay()
{
    const int amount = GetDefAwardCount(*def);
    if (def->award.size() == 2)
    {
        GameSave::GainCurrency(def->award, amount, "Trade_" + def->id, rewardSprite ? &rewardSprite->Object() : nullptr);
        // The reward screen is left out when nothing was gained, and during a tutorial, where it
        // would come on top of the lesson.
        if (amount > 0 && !TutorialController::AnyTutorialActive())
            RewardMenu::ShowReward(true, ToLower(def->award), amount);
    }
    else
    {
        // "item:rope:tool" leaves "rope:tool", so the item is rope and its kind tool. Without a
        // second colon the kind is "resource".
        const std::string gain = def->award.substr(5);
        const size_t colon = gain.find(':');
        GameSave::GainItem(gain.substr(0, colon), colon == std::string::npos ? "resource" : gain.substr(colon + 1), amount);
    }
    ClearTrade();
}

void TradeHolder::ClearTrade()
{
    TradesSave& trades = GameSave::Trades();
    trades.TradesDone(def->id);
    if (TutorialController::IsListeningForFlag("TradeDone"))
    {
        // Emptying the offers ends the lesson's visit: CheckTrades below then finds none and sends
        // the boat off. They are saved before the trigger is set off.
        trades.activeId.clear();
        trades.SendToSave(VillageInPlay::prefix);
        GameSave::TriggerOnce("TradeDone");
    }
    // Has to stay the last step. CheckTrades may set up the rows again, and def may then be a
    // different offer.
    if (menu)
        menu->CheckTrades();
}

// ---- The menu

std::span<const Field> TradeBoatMenu::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(MenuBase),
        FIELD(TradeBoatMenu, "tradeHolder", tradeHolder),
        FIELD(TradeBoatMenu, "leavesIn", leavesIn),
    };
    return fields;
}

void TradeBoatMenu::ShowTrades()
{
    MenuController::Show("TradeBoatMenu");
}

void TradeBoatMenu::Showing(const MenuParameters&)
{
    docks = IslandExtension::GetTargetType<Docks>();
    UpdateView();
}

void TradeBoatMenu::BeingShown(const MenuParameters& parameters)
{
    MenuBase::BeingShown(parameters);
    GameSave::TriggerOnce("TradeOpen");
    // The lesson that may have begun just now brings its own offer.
    UpdateView();
}

void TradeBoatMenu::UpdateView()
{
    const auto offersNow = [] {
        DefinitionList<TradeDefinition> offers;
        // Ids without a definition are passed over, so there may be fewer rows than active ids.
        for (const std::string& id : GameSave::Trades().activeId)
            if (const auto offer = DataStorage::GetTrade(id))
                offers.push_back(offer);
        return offers;
    };
    DefinitionList<TradeDefinition> offers;
    const bool isLesson = TutorialController::TutorialActive("TradeDock") && !VillageInPlay::IsSurvival();
    const auto lesson = isLesson ? DataStorage::GetTrade("coal_resource;coal_resource") : nullptr;
    const bool canLearn = lesson && TradeHolder::CanPay(*lesson);
    // Whoever has used what it was to be learnt with finds the usual offers.
    if (isLesson && !canLearn)
        TutorialController::GetTutorialInstance("TradeDock")->GiveUp();
    if (canLearn)
        offers.push_back(lesson);
    else
    {
        offers = offersNow();
        const auto isWorthNothing = [](const auto& offer) { return IsWorthNothing(*offer); };
        if (std::any_of(offers.begin(), offers.end(), isWorthNothing))
        {
            SendBoatOff();
            // TradesDone has drawn new offers by now, so they are read again. The new ones may
            // hold a worthless offer too, or there was no boat to draw them, so what is left of
            // that sort is taken out.
            offers = offersNow();
            std::erase_if(offers, isWorthNothing);
        }
    }
    m_rows.Show(tradeHolder, "TradeRow", offers.size(), [&](TradeHolder& row, size_t i) {
        // The index in the name follows the order of the offers and changes when an earlier one is
        // used up.
        row.Object().name = fmt::format("Holder_{}", i);
        row.Setup(*this, offers[i]);
    });
}

void TradeBoatMenu::CheckTrades()
{
    // While offers are left the rows are just rebuilt; the boat sails only after the last one.
    if (!GameSave::Trades().activeId.empty())
        return UpdateView();
    SendBoatOff();
    Hide();
}

void TradeBoatMenu::Update()
{
    if (!docks)
        return;
    const float left = GameSettings::tradeShown - docks->GetTimeSinceShown();
    // Rounded up, so that 0.2 seconds still show as 1 and the label doesn't reach 0 while the boat
    // is here.
    if (left > 0)
        return SetText(leavesIn, Utils::Localize("Trade_LeavesIn", {Utils::SecondsToString(static_cast<int>(std::ceil(left)))}));
    // A lesson that still waits for the menu to be opened keeps it from closing, even though the
    // time is up.
    if (!IsOpened() || TutorialController::IsListeningForFlag("TradeOpen"))
        return;
    // Makes the boat sail now instead of at its next own update, so that it doesn't lie there
    // tappable after the menu has closed.
    if (TradeBoat* boat = IslandExtension::GetTargetType<TradeBoat>())
        boat->UpdateState();
    Hide();
}

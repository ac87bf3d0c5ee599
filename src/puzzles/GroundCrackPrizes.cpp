// What somebody finds down there.
#include "puzzles/GroundCrack.h"

#include "data/CrackDefinitions.h"
#include "data/DataStorage.h"
#include "engine/assets/Assets.h"
#include "engine/core/SceneObject.h"
#include "foundation/events/VillagerEvents.h"
#include "foundation/RandomExtensions.h"
#include "foundation/VillageInPlay.h"
#include "liveops/AnalyticSystem.h"
#include "nature/CollectedResource.h"
#include "nature/Gathering.h"
#include "nature/LemurEntity.h"
#include "nature/Scarecrow.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/GameSaveSummary.h"
#include "persistence/GameSaveVillages.h"
#include "persistence/QuestSaves.h"
#include "persistence/StatusReport.h"
#include "puzzles/QuestItems.h"
#include "puzzles/Reservoir.h"
#include "screen/RewardMenu.h"
#include "villagers/Celebration.h"
#include "villagers/People.h"
#include "world/Island.h"

// The default stands for an empty crack, so DrawPrize can return {} when nothing is drawn.
struct GroundCrack::Prize
{
    std::string id = "fail";
    int amount = 1;
    bool isUnique = false;

    bool IsNothing() const { return id == "fail" || id == "magic"; }
};

namespace
{
struct CurrencyPrize
{
    std::string_view id;
    const char* pickup;
    const char* word;
};
// Id of the currency, the pickup dropped for it, and the word for reports: 50 of "TP" are reported
// as "techPoints50".
constexpr CurrencyPrize currencyPrizes[] = {
    {"TP", "techpoints_resource", "techPoints"}, {"LS", "lavastone_resource", "lavastones"}, {"FD", "food_resource", "food"}};

// Parts of quests: the object that waits for one gets it.
struct QuestPrize
{
    std::string_view id;
    const char* object;
    void (*give)(InteractiveObject& object);
};
// Wraps a member function as a plain function, so that owners of different types fit in one table.
// An object of another type than Owner is left alone.
template <class Owner, void (Owner::*gain)()>
void GiveTo(InteractiveObject& object)
{
    if (Owner* owner = dynamic_cast<Owner*>(&object))
        (owner->*gain)();
}
constexpr QuestPrize questPrizes[] = {
    {"pumpkinseed", "scarecrowpumpkin", GiveTo<ScarecrowPumpkin, &ScarecrowPumpkin::HandleSeedGained>},
    {"goldpan", "goldpan", GiveTo<Goldpan, &Goldpan::HandlePanGained>},
    {"orepiece", "reservoir", GiveTo<Reservoir, &Reservoir::HandleOreGained>},
    {"necklacePart1", "labstorage", GiveTo<LabStorage, &LabStorage::HandleGetNecklacePart1>},
    {"necklacePart2", "labstorage", GiveTo<LabStorage, &LabStorage::HandleGetNecklacePart2>},
    {"necklacePart3", "labstorage", GiveTo<LabStorage, &LabStorage::HandleGetNecklacePart3>},
};

const QuestPrize* FindQuestPrize(const std::string& id)
{
    const auto found = std::find_if(std::begin(questPrizes), std::end(questPrizes), [&id](const QuestPrize& prize) { return prize.id == id; });
    return found == std::end(questPrizes) ? nullptr : found;
}

// None while the island has nobody who waits for it.
InteractiveObject* TakerOf(const QuestPrize& prize)
{
    // DrawPrize uses this to leave out parts that nobody waits for, and Give to find who receives
    // one.
    InteractiveObject* object = Island::GetTarget(prize.object);
    return object && object->ActiveForChapter() ? object : nullptr;
}

struct PickupLook
{
    bool isAnnounced = false; // the first of them, in a popup
    bool isPlain = false;     // none of them, ever
};

void DropPickups(InteractiveObject& finder, const std::string& id, int count, PickupLook look)
{
    // Caps the objects on the ground, not the gain: Give has already booked the full amount. A
    // prize of 50 drops 5 pickups, one of 3 drops 3, and 0 drops none.
    constexpr int most = 5;
    const bool isLemur = dynamic_cast<LemurEntity*>(&finder) != nullptr;
    // An id without a template of its own uses the generic pickup, which ShowAs then makes look
    // like it.
    const bool hasTemplate = Assets::FindByName("templates", id).has_value();
    for (int i = 0; i < std::min(count, most); ++i)
    {
        SceneObject* thing = Island::CreatePrefab(hasTemplate ? id : "genericCollected", "CraftingResources");
        if (!thing)
            return;
        thing->SetPosition(finder.Object().Position() + Vector3(RandomController::GetVec2(16, -16)));
        CollectedResource* pickup = thing->Get<CollectedResource>();
        if (!pickup)
            continue;
        if (!hasTemplate)
            pickup->ShowAs(id);
        pickup->FromLemur = isLemur;
        // Only the first of a batch is announced, so a prize of several pieces doesn't bring a
        // popup for each.
        pickup->AlwaysShowCollected = look.isAnnounced && i == 0;
        pickup->ForceNotShow = look.isPlain;
    }
}
}

std::string GroundCrack::Give(InteractiveObject& finder, const std::string& id, int amount)
{
    const bool isLemur = dynamic_cast<LemurEntity*>(&finder) != nullptr;
    // Nobody watches while the time away passes: its summary tells.
    const bool isAway = isLemur && GameSave::IsSimulating();
    // Only a lemur's find during simulation goes to the summary; the gain below is booked all the
    // same, and just the drops and messages are left out.
    if (isAway)
        GameSave::AddLemurSummaryStat(id, amount);
    // An id is tried as a currency, then as a quest part, and whatever is left counts as a
    // resource or collectible by its ending. A new currency or quest part needs a row in its
    // table, or it ends up in that last group.
    for (const CurrencyPrize& currency : currencyPrizes)
        if (currency.id == id)
        {
            GameSave::GainCurrency(id, amount);
            AnalyticSystem::VirtualCurrencyGiven(id, amount);
            if (!isAway)
            {
                DropPickups(finder, currency.pickup, amount, {.isPlain = true});
                RewardMenu::ShowReward(false, id, amount, isLemur);
            }
            return currency.word + std::to_string(amount);
        }
    if (const QuestPrize* prize = FindQuestPrize(id))
    {
        // Looks for the taker again, as Give can also be called by derived classes without a draw.
        // Without a taker the find is still reported and its id returned.
        if (InteractiveObject* object = TakerOf(*prize))
            prize->give(*object);
        if (!isAway)
            EventManager::Game::OnStatusUpdate(StatusReport{.id = Celebration::reportId, .message = "Found_" + id, .important = true});
        return id;
    }
    Gathering::Gain(id, id.ends_with("_resource") ? "resource" : "collectible", amount);
    if (!isAway)
        DropPickups(finder, id, amount, {.isAnnounced = true});
    return id + std::to_string(amount);
}

GroundCrack::Prize GroundCrack::DrawPrize(bool mayFail) const
{
    auto prizes = DataStorage::GetCurrentCrackWinnings();
    // Filters before the weights are collected, so that both lists match index by index. The
    // lemur's draw drops "fail", but "magic" stays in and also counts as nothing.
    std::erase_if(prizes, [mayFail](const auto& prize) {
        const QuestPrize* part = FindQuestPrize(prize->id);
        return (!mayFail && prize->id == "fail") || (part && !TakerOf(*part));
    });
    std::vector<float> weights;
    for (const auto& prize : prizes)
        weights.push_back(prize->weight);
    const auto drawn = RandomExtensions::GetRandomWeighted(prizes, weights);
    if (!drawn)
        return {};
    // A prize without listed amounts counts as one piece.
    return {drawn->id, drawn->amounts.empty() ? 1 : RandomExtensions::GetRandom(drawn->amounts), drawn->unique};
}

void GroundCrack::EndVisit(const Prize& prize, const std::string& reward, const char* report)
{
    if (prize.isUnique)
    {
        GameSave::IslandGeneric().crackWinnings.push_back(prize.id);
        GameSave::IslandGeneric().SendToSave(VillageInPlay::prefix);
    }
    AnalyticSystem::ReportEvent(report, {{"reward", reward}, {"crackID", identifier}});
    // Clearing the stamp ends the opening, whatever time was left. m_hasPrize must be cleared as
    // well before UpdateState: the finder still counts as a visitor, so HasPrize would otherwise
    // stay true and a second villager could draw again.
    save->lastShown = {};
    m_hasPrize = false;
    Save();
    UpdateState();
}

void GroundCrack::Search(Villager* villager)
{
    if (!villager)
        return;
    // An empty find also ends the visit and closes the crack. Give runs while the arguments of
    // EndVisit are built, so the prize is handed over before the crack's record is reset.
    const Prize prize = DrawPrize(true);
    if (prize.IsNothing())
        ShowRefusal(villager, "bad_action", "crackEmptyMessage");
    EndVisit(prize, prize.IsNothing() ? "none" : Give(*AsObject(villager), prize.id, prize.amount), "HFSG.ECONOMY.VOLCANO_CRACK_VILLAGER");
}

void GroundCrack::LemurAdvanceState(LemurEntity* lemur)
{
    if (!lemur)
        return;
    const Prize prize = DrawPrize(false);
    EndVisit(prize, prize.IsNothing() ? "none" : Give(*lemur, prize.id, prize.amount), "HFSG.ECONOMY.VOLCANO_CRACK_LEMUR");
}

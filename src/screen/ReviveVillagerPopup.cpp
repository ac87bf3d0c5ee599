/*
 * Offers a village its dead back, free or for lavastones, or new people instead, and carries out
 * the choice. ShowRevivePopUp reads the saved number of revivals and hands over isFree; Showing
 * turns that into the visible option. Both ways of reviving end in DoRevive, which raises that
 * number, so it also decides what the next offer costs. The choice for new people leaves the dead
 * alone and passes on to GameController.
 */
#include "screen/ReviveVillagerPopup.h"

#include "data/GameSettings.h"
#include "engine/core/Log.h"
#include "engine/ui/Label.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/DebugTool.h"
#include "foundation/Utils.h"
#include "liveops/AnalyticSystem.h"
#include "nature/CoconutTree.h"
#include "persistence/GameSaveProfile.h"
#include "persistence/GameSaveSummary.h"
#include "persistence/GameSaveVillagers.h"
#include "persistence/SaveController.h"
#include "screen/GameController.h"
#include "screen/MenuController.h"
#include "screen/Owed.h"
#include "screen/SummaryStatMenu.h"
#include "villagers/MausoleumMenu.h"
#include "villagers/Villager.h"
#include "villagers/VillagerManager.h"
#include "world/Island.h"

REGISTER_COMPONENT(ReviveVillagerPopup);

namespace
{
constexpr int price = 100; // lavastones
constexpr int smallestTribe = 5;

void Report(const char* choice)
{
    AnalyticSystem::ReportEvent("HFSG.VILLAGE.ALL_VILLAGERS_DEAD", "reviveVillagers", choice);
}

// Who died last; graves without a date don't count.
std::shared_ptr<TombStoneSave> TakeLatest(std::vector<std::shared_ptr<TombStoneSave>>& graves)
{
    auto latest = graves.end();
    VillageTime date;
    // Only a strictly later date replaces the one found, so of two graves with the same date the
    // first in the list wins.
    for (auto grave = graves.begin(); grave != graves.end(); ++grave)
        if ((*grave)->deathDate > date)
        {
            latest = grave;
            date = (*grave)->deathDate;
        }
    if (latest == graves.end())
        return nullptr;
    // The pointer is copied before erase makes the iterator invalid. The caller's list gets
    // shorter, so the next call finds the next latest grave.
    const auto taken = *latest;
    graves.erase(latest);
    return taken;
}

// The dead may still stand in the roster or already have a grave, so both are searched. Undated
// graves are left out just as in TakeLatest: a yes on account of a grave means that there is one
// to take.
bool IsAnybodyDead()
{
    const VillagerManager* roster = VillagerManager::Instance();
    const auto& graves = GameSave::TombStones().GetObjects();
    return (roster && std::ranges::any_of(roster->villagers, [](const Ref<Villager>& villager) { return villager && villager->IsDead(); }))
        || std::ranges::any_of(graves, [](const auto& grave) { return grave->deathDate.IsSet(); });
}
}

std::span<const Field> ReviveVillagerPopup::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(MenuBase),
        FIELD(ReviveVillagerPopup, "freeOption", m_freeOption),
        FIELD(ReviveVillagerPopup, "paidOption", m_paidOption),
        FIELD(ReviveVillagerPopup, "freeText", m_freeVillagerLabel),
        FIELD(ReviveVillagerPopup, "paidText", m_paidVillagerLabel),
        FIELD(ReviveVillagerPopup, "warning", m_warningLabel),
        FIELD(ReviveVillagerPopup, "cost", m_cost),
    };
    return fields;
}

std::span<const Operation> ReviveVillagerPopup::Operations()
{
    static constexpr Operation operations[] = {
        BASE_OPERATIONS(MenuBase),
        OPERATION(ReviveVillagerPopup, FreeReviveButton),
        OPERATION(ReviveVillagerPopup, PaidReviveButton),
        OPERATION(ReviveVillagerPopup, NewVillagersButton),
    };
    return operations;
}

void ReviveVillagerPopup::ShowRevivePopUp()
{
    DebugTool::Log("show revive pop");
    Owed::StrikeOffAll("death"); // this is told now
    if (SummaryStatMenu::CheckOpen())
    {
        GameSave::ClearSummaryStat();
        SummaryStatMenu::ForceHide();
    }
    // With 0 revivals in the save the offer is free; DoRevive makes it 1, and from then on the
    // paid option comes.
    MenuController::Show<ReviveVillagerPopup>({.isFree = GameSave::NumRevives() <= 0});
}

void ReviveVillagerPopup::Showing(const MenuParameters& parameters)
{
    const bool isPossible = IsAnybodyDead();
    const auto* given = parameters.Find<Parameters>();
    // Opened without parameters, the popup falls back to the paid option. With nobody dead both
    // options are hidden.
    const bool isFree = isPossible && given && given->isFree;
    SetShown(m_freeOption, isFree);
    SetShown(m_paidOption, isPossible && !isFree);
    const VillagerManager* roster = VillagerManager::Instance();
    // The number in the paid text never falls below smallestTribe: a roster count of 3, or no
    // roster, gives 5, while 12 gives 12.
    const int people = std::max(smallestTribe, roster ? roster->TotalVillagersCount() : 0);
    SetText(m_freeVillagerLabel, Utils::Localize("Revive_Free_VillagerLabel"));
    SetText(m_paidVillagerLabel, Utils::Localize("Revive_Paid_VillagerLabel", {std::to_string(people)}));
    SetText(m_warningLabel, isFree ? Utils::Localize("Revive_Free_WarningLabel") : "");
    SetText(m_cost, std::to_string(price));
}

// ---- Buttons

void ReviveVillagerPopup::FreeReviveButton()
{
    DoRevive();
    DebugTool::LogWarning("hid on free revive villagers button");
    Hide();
    Report("freeRevive");
    GameController::ResetTimerCheck();
}

void ReviveVillagerPopup::PaidReviveButton()
{
    // A second tap finds everybody alive.
    if (!IsAnybodyDead())
        return;
    // Reporting, reviving and hiding all stand in the callback, so none of it happens unless
    // m_payment calls it.
    m_payment.Ask(*this, price, [this] {
        Report("paidRevive");
        AnalyticSystem::VirtualCurrencyPurchase("paidRevive", "LS", price, 1);
        DoRevive();
        Hide();
        GameController::ResetTimerCheck();
    });
}

void ReviveVillagerPopup::NewVillagersButton()
{
    Hide();
    GameController::ShowNewVillagerPopup();
    DebugTool::LogWarning("hid on new villagers button");
    Report("newVillagers");
    GameController::ResetTimerCheck();
}

// ---- Back to life

void ReviveVillagerPopup::DoRevive()
{
    VillagerManager* roster = VillagerManager::Instance();
    if (!roster)
        return;
    std::vector<Ref<Villager>> arriving;
    std::string ages;
    // The loop walks a copy of the list, so a change to the roster during a revival can't
    // invalidate its iterators.
    for (const Ref<Villager>& villager : std::vector(roster->villagers))
        if (villager && villager->IsDead() && !villager->IsAlive())
        {
            villager->Revive();
            // Gives a list such as "31,8". Only villagers revived from the roster are in it, not
            // those who come from graves.
            ages += (ages.empty() ? "" : ",") + std::to_string(villager->Age());
            arriving.push_back(villager);
        }
    // The youngest graves fill the village up.
    std::vector<std::shared_ptr<TombStoneSave>> graves = GameSave::TombStones().GetObjects();
    // Two villagers revived above leave three places, so up to three graves are taken, the latest
    // death first. A pass counts even when no grave is left or Reincarnate returns null, so fewer
    // than five may arrive. With five or more revived the loop doesn't run. The list of graves is
    // a copy, and taking from it leaves the saved list untouched.
    for (int missing = smallestTribe - static_cast<int>(arriving.size()); missing > 0; --missing)
        if (const auto grave = TakeLatest(graves))
            if (Villager* villager = MausoleumMenu::Reincarnate(grave))
                arriving.emplace_back(villager);
    Island::GhostBoat(arriving);
    if (auto* tree = dynamic_cast<CoconutTree*>(Island::GetTarget("coconuttree")))
        tree->SetCoconutsRemaining(GameSettings::coconutStartingAmount);
    // Raised before the save is forced and the event is sent, so that both carry the new number.
    GameSave::SetNumRevives(GameSave::NumRevives() + 1);
    SaveController::ForceSave();
    AnalyticSystem::ReportEvent("HFSG.ECONOMY.REVIVE_VILLAGERS",
        {{"count", GameSave::NumRevives()}, {"cost", std::to_string(price)}, {"villagerAges", ages}});
}

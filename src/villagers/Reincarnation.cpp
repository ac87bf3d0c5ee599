// Somebody comes back from a grave of the mausoleum.
#include "villagers/MausoleumMenu.h"

#include "data/DataStorage.h"
#include "foundation/DebugTool.h"
#include "foundation/Utils.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/GameSaveVillagers.h"
#include "screen/AlertPop.h"
#include "survival/SurvivalGameDefinition.h"
#include "villagers/DeceasedVillager.h"
#include "villagers/People.h"
#include "villagers/VillagerManager.h"
#include "world/Island.h"

namespace
{
// Both the amount asked for and the one reported after the purchase.
constexpr int price = 20;      // lavastones
constexpr int mostReturns = 4; // of one soul
constexpr float ageOfReturn = 4;

// Somebody and all of its later lives count as one.
int SourceOf(const TombStoneSave& tomb) { return tomb.sourceId >= 0 ? tomb.sourceId : tomb.uniqueId; }

// Packs necklace and skills into one text for reports: no necklace, farming 10 and construction 5
// give "NnoneF10H0B5R0G0". B stands before construction and G before crafting.
std::string StatusOf(const TombStoneSave& tomb)
{
    const SkillSet& skills = tomb.skills;
    return fmt::format("N{}F{}H{}B{}R{}G{}", tomb.necklace.empty() ? "none" : tomb.necklace, skills.farming, skills.healing, skills.construction,
        skills.research, skills.crafting);
}
}

// Refusals come before the payment is asked for, so nobody pays for a soul that has used up its
// returns or finds no room.
void MausoleumMenu::ReincarnateShown()
{
    if (SurvivalStartingState::IsReincarnationDisabled())
        return DebugTool::Log("Reincarnation is disabled!");
    // Kept until the answer comes: the panel may show somebody else by then.
    const std::shared_ptr<TombStoneSave> tomb = m_deceasedPreview ? m_deceasedPreview->Tomb() : nullptr;
    // A second tap finds the grave empty.
    if (!tomb || !GameSave::TombStones().HasObjectKey(tomb->Key()))
        return;
    // Holds the tomb by reference, which is enough because it is called only before this method
    // returns.
    const auto refuse = [&tomb](const char* id, const std::string& text) {
        const std::string name = DataStorage::GetNameForVillager(tomb->name, tomb->reincarnation);
        AlertPop::ShowAlert(id, Utils::Localize(text + "_Title", {name}), text + "_Msg");
    };
    // Counted by source and not by tomb, so dying again doesn't start a new count: with 0 to 3
    // returns behind it a soul may come back, with 4 it is refused.
    if (GameSave::GetReincarnationCount(SourceOf(*tomb)) >= mostReturns)
        return refuse("tooManyReincarnation", "AP_Reincarnation_Max");
    const VillagerManager* roster = VillagerManager::Instance();
    if (!roster || roster->RoomForVillagers() <= 0)
        return refuse("notEnoughRoom", "AP_Reincarnation_Capacity");
    // The tomb is captured by value here: this runs when the payment is through, and the shared
    // pointer keeps the tomb alive until then.
    m_payment.Ask(*this, price, [this, tomb] {
        Island::GhostBoat({RefTo(Reincarnate(tomb))});
        Hide();
        AnalyticSystem::VirtualCurrencyPurchase("reincarnate", "LS", price, 1);
    });
}

// Turns the tomb into a villager with a new record, without asking for payment or room;
// ReincarnateShown has done that. Null when there is no tomb or no roster.
Villager* MausoleumMenu::Reincarnate(const std::shared_ptr<TombStoneSave>& tomb)
{
    VillagerManager* roster = VillagerManager::Instance();
    if (!tomb || !roster)
        return nullptr;
    AnalyticSystem::ReportEvent("HFSG.MAUSOLEUM.REINCARNATE",
        {{"villagerStatus", StatusOf(*tomb)}, {"villagerSex", tomb->gender == VillagerGender::female ? "female" : "male"},
            {"villagerAge", static_cast<int>(tomb->Age())}});
    // The chief's coat stays behind, and so does the necklace.
    const auto keep = [](const std::string& skin) { return skin == "GoldenCoat" ? "" : skin; };
    const auto record = VillagerSave::Reincarnated(tomb->name, tomb->skills, tomb->gender,
        {"", tomb->headSkin, keep(tomb->torsoSkin), keep(tomb->legSkin), tomb->hatSkin, tomb->hairSkin}, ageOfReturn);
    const int source = SourceOf(*tomb);
    // Hands the source on to the new life, so that SourceOf can lead its later tomb back to the
    // same soul.
    record->sourceId = source;
    GameSave::TombStones().RemoveObject(*tomb);
    // Raised before it is read for the record, so the first return is number 1 and not 0.
    GameSave::IncreaseReincarnationCount(source);
    record->reincarnation = GameSave::GetReincarnationCount(source);
    Villager* villager = roster->CreateVillager(record, false);
    SaveNow(villager);
    // Asked after the villager was created; the report goes out when at most one place is left.
    if (roster->RoomForVillagers() <= 1)
        AnalyticSystem::ReportEvent("HFSG.VILLAGE.MAX_POPULATION_REACHED", "populationMax", roster->MaxVillageSize());
    return villager;
}

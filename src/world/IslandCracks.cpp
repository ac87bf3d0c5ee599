// Cracks open in the ground now and then; the lemur looks into those that opened while nobody played.
#include "world/Island.h"

#include "data/CrackDefinitions.h"
#include "data/DataStorage.h"
#include "engine/core/SceneObject.h"
#include "foundation/GameSystem.h"
#include "foundation/RandomController.h"
#include "foundation/VillageInPlay.h"
#include "liveops/AnalyticSystem.h"
#include "nature/LemurEntity.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveObjects.h"
#include "persistence/GameSaveVillages.h"
#include "persistence/QuestSaves.h"
#include "puzzles/GroundCrack.h"
#include "world/CameraScene.h"
#include "world/IslandExtension.h"

namespace
{
// Null when nothing is saved under the identifier, and also when the record is of another kind.
std::shared_ptr<CrackObjectSave> Record(const std::string& id)
{
    return std::dynamic_pointer_cast<CrackObjectSave>(GameSave::InteractiveObjects().GetObject(id));
}

// In survival cracks need no flag; elsewhere "cracks" must have been triggered once.
bool CracksCanOpen()
{
    return VillageInPlay::IsSurvival() || GameSave::HasTriggeredOnce("cracks");
}

// Asks each crack that is due. At most one opens; the others wait for their next turn.
// Answers the crack that opened, or an empty text.
std::string Roll(std::initializer_list<const char*> cracks, VillageTime now)
{
    std::string opened;
    // Time that is simulated has its own waiting time and its own chance in the rule.
    const bool isAway = GameSave::IsSimulating();
    for (const char* id : cracks)
    {
        const std::shared_ptr<CrackObjectSave> crack = Record(id);
        if (!crack)
            continue;
        // A crack that was never asked starts its wait now. No time has passed for it then, so
        // with a waiting time above 0 it is not due in this call.
        if (!crack->lastChecked.IsSet())
        {
            crack->lastChecked = now;
            GameSave::InteractiveObjects().SetObject(crack);
        }
        const std::shared_ptr<const CrackObjectDefinition> rule = DataStorage::GetCrackObject(id);
        // The waiting time is in seconds, and a crack is due once it has fully passed: with 3600
        // it is skipped after 3599 seconds and asked after 3600. A crack without a rule never
        // opens.
        if (!rule || (isAway ? rule->simTime : rule->time) > (now - crack->lastChecked).TotalSeconds())
            continue;
        // Once one has opened, no number is drawn for the others, so the order of the list decides
        // who is asked first.
        if (opened.empty() && RandomController::GetInt(100, 0) < (isAway ? rule->simChance : rule->chance))
        {
            crack->lastShown = now;
            opened = id;
        }
        // Also for a crack that lost the draw or came after the one that opened: it waits its
        // whole time again.
        crack->lastChecked = now;
        GameSave::InteractiveObjects().SetObject(crack);
    }
    return opened;
}
}

GroundCrack* Island::GetActiveCrack()
{
    // The first one that can be collected, in the order in which the targets are listed.
    for (GroundCrack* crack : IslandExtension::GetTargetsType<GroundCrack>())
        if (crack->CanCollect())
            return crack;
    return nullptr;
}

bool Island::IsShowingCrack()
{
    const std::vector<GroundCrack*> cracks = IslandExtension::GetTargetsType<GroundCrack>();
    return std::any_of(cracks.begin(), cracks.end(), [](const GroundCrack* crack) { return crack->IsOpening(); });
}

void Island::CheckForIslandCracks()
{
    // Outside survival the flag is not enough; the game must be in its normal state too.
    if (!CracksCanOpen() || !(VillageInPlay::IsSurvival() || VillageInPlay::HasState(GameState::Normal)))
        return;
    const std::string opened = Roll({"crack_1", "crack_2", "crack_3"}, GameSystem::GetVillageDateTime());
    // While time away is simulated the records change all the same; only the effect is left out.
    if (GroundCrack* crack = GameSave::IsSimulating() ? nullptr : IslandExtension::GetTargetType<GroundCrack>(opened))
        crack->PerformEffect(false);
}

void Island::LemurCrackSimulation(VillageTime currentTime, TimeSpan span)
{
    constexpr int hoursPerStep = 4;
    if (!CracksCanOpen())
        return;
    std::vector<std::string> opened;
    // Steps lie strictly inside the span. For 12 hours that end at 20:00 the draws are at 12:00
    // and 16:00, and a span of 4 hours or less has none. As Roll opens at most one crack, a step
    // yields at most one.
    for (VillageTime time = (currentTime - span).AddHours(hoursPerStep); time < currentTime; time = time.AddHours(hoursPerStep))
    {
        // In survival the magical crack stands first and so is drawn for before the others.
        const std::string id = VillageInPlay::IsSurvival() ? Roll({"magicalcrack", "crack_1", "crack_2", "crack_3"}, time)
                                                           : Roll({"crack_1", "crack_2", "crack_3"}, time);
        if (!id.empty())
            opened.push_back(id);
    }
    // Only who has a lemur gets what it finds.
    LemurEntity* lemur = IslandExtension::GetTargetType<LemurEntity>();
    // Comes after the draws, so the cracks' records have moved on through the time away even when
    // there is no lemur.
    if (!lemur || !lemur->Object().IsActive())
        return;
    // A crack that opened in two steps is listed twice, and the lemur looks into it twice.
    for (const std::string& id : opened)
        if (GroundCrack* crack = IslandExtension::GetTargetType<GroundCrack>(id))
            crack->LemurAdvanceState(lemur);
}

// The first crack is shown to the player.
Routine Island::CrackAppear()
{
    // Both times are set to now, so that Roll counts a whole waiting time from this showing before
    // it asks the crack again.
    if (const std::shared_ptr<CrackObjectSave> record = Record("crack_1"))
        record->lastShown = record->lastChecked = GameSystem::GetVillageDateTime();
    if (GroundCrack* crack = IslandExtension::GetTargetType<GroundCrack>("crack_1"))
    {
        crack->Save();
        crack->PerformEffect(true);
        CameraScene::LookAt(crack->Object().Position());
    }
    // Present has already taken the turn and the camera when it awaits this. The three seconds
    // count from the arrival.
    co_await UntilCameraArrives();
    co_await Seconds(3);
    AnalyticSystem::ReportEvent("HFSG.VILLAGE.FIRST_CRACK");
}

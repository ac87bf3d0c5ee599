/*
 * Keeps the puzzles' progress by name, and reads and writes it as one JSON text under the
 * village's prefix. Load also brings former names up to date. Text it can't read sets
 * m_isUnreadable, and SendToSave then writes nothing, so that the stored text isn't replaced by an
 * empty one.
 */
#include "persistence/PuzzleProgressSave.h"

#include "foundation/DebugTool.h"
#include "foundation/VillageInPlay.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/GameSaveKeys.h"
#include "persistence/SaveReading.h"

namespace
{
// Puzzles that older saves know by another name. Some of them are two puzzles today.
constexpr std::pair<const char*, const char*> renamed[] = {
    {"safe_harbour", "dock"},
    {"wake_the_statue", "worship"},
    {"garden_of_plenty", "garden"},
    {"good_soup", "rhubarb_pie"},
    {"nest_egg", "antidote"},
    {"water_wheel", "waterwheel"},
    {"blue_statue", "statue"},
    {"red_statue", "krakendefeat"},
    {"yellow_statue", "clayhut"},
    {"out_of_the_ashes", "rebuildingcivilization"},
    {"clear_water", "reservoir"},
    {"farewell_to_crows", "scarecrow"},
    {"kraken_garden", "flowergarden"},
    {"the_mural", "towncentermural"},
    {"healers_and_teachers", "hospital"},
    {"healers_and_teachers", "school"},
    {"eyes_on_the_sky", "demolition"},
    {"eyes_on_the_sky", "observatory"},
    {"bear_necessities", "unwantedguard"},
};

// Keeps the order of first arrival: adding 3, 1 and 3 again leaves 3, 1.
void AddOnce(std::vector<int>& numbers, int number)
{
    if (std::ranges::find(numbers, number) == numbers.end())
        numbers.push_back(number);
}
}

std::span<const Field> PuzzleProgress::Fields()
{
    static constexpr Field fields[] = {
        FIELD(PuzzleProgress, "st", st),
        FIELD(PuzzleProgress, "fi", fi),
        FIELD(PuzzleProgress, "r", r),
        FIELD(PuzzleProgress, "step", step),
        FIELD(PuzzleProgress, "events", events),
    };
    return fields;
}

std::span<const Field> PuzzleProgressSave::Fields()
{
    static constexpr Field fields[] = {
        FIELD(PuzzleProgressSave, "d", d),
    };
    return fields;
}

// ---- One puzzle

std::shared_ptr<PuzzleProgress> PuzzleProgress::Start()
{
    auto progress = std::make_shared<PuzzleProgress>();
    progress->st = true;
    return progress;
}

void PuzzleProgress::Finish()
{
    st = fi = true;
    step.clear();
}

void PuzzleProgress::SetStep(int number) { AddOnce(step, number); }

void PuzzleProgress::SendEvent(int number, const std::string& eventName)
{
    // A longer list means that the number was new; only then is the event reported.
    const size_t before = events.size();
    AddOnce(events, number);
    if (events.size() > before)
        AnalyticSystem::ReportEvent(eventName);
}

// ---- All of a village

std::shared_ptr<PuzzleProgress> PuzzleProgressSave::Find(const std::string& id) const
{
    const auto found = d.find(id);
    return found == d.end() ? nullptr : found->second;
}

// Changes to a puzzle reach the save only through this call.
void PuzzleProgressSave::SendToSave(const std::string& prefix) const
{
    if (!m_isUnreadable)
        GameSave::SendStringToSave(prefix + "puzzleProgress", ToJson(*this).Dump());
}

void PuzzleProgressSave::Load(const std::string& prefix, const SaveData& data)
{
    // Without a stored entry, what is in memory stays untouched.
    const SaveValue* stored = SaveReading::Find(data, prefix + "puzzleProgress");
    if (!stored)
        return;
    const Json json = Json::TryParse(stored->GetString());
    // The text "null" is no object either, but it counts as readable and so doesn't block later
    // saves.
    m_isUnreadable = !json.IsObject() && stored->GetString() != "null";
    if (m_isUnreadable)
        return DebugTool::LogError("The puzzles' progress can't be read; it is kept as it is.");
    FromJson(json, *this);
    // Each present name gets a copy of its own, so that hospital and school don't share one
    // record. Progress already stored under the present name wins, since emplace leaves it alone.
    for (const auto& [former, present] : renamed)
        if (const auto progress = Find(former))
        {
            // Its steps had other numbers.
            const auto copy = std::make_shared<PuzzleProgress>(*progress);
            copy->step.clear();
            copy->events.clear();
            d.emplace(present, copy);
        }
    // Erased in a loop of its own: "healers_and_teachers" is listed twice, and erasing it after
    // hospital would leave nothing for school.
    for (const auto& [former, present] : renamed)
        d.erase(former);
    // Find answers null for an unknown puzzle; an empty entry would look the same but still be
    // saved.
    std::erase_if(d, [](const auto& entry) { return !entry.second; });
}

void PuzzleProgressSave::SendEvent(const std::string& id, int step, const std::string& eventName)
{
    // For a puzzle without progress nothing is reported or saved.
    if (const auto progress = Find(id))
    {
        progress->SendEvent(step, eventName);
        SendToSave(VillageInPlay::prefix);
    }
}

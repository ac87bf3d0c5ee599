// How scripts look into the open village's save and bring it as far as they need it. Nothing of this is a way to play.
#include "data/DataStorage.h"
#include "engine/core/Log.h"
#include "engine/driver/Driver.h"
#include "foundation/GameSystem.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/GameSaveObjects.h"
#include "persistence/GameSavePuzzles.h"
#include "persistence/GameSaveResearch.h"
#include "persistence/GameSaveVillagers.h"
#include "persistence/GameSaveVillages.h"
#include "persistence/SaveController.h"
#include "puzzles/PuzzleLogicDefinition.h"

namespace
{
// Marks a puzzle as done in the open village and saves that at once, whether or not it was ever
// begun. The id isn't compared with the definitions.
void FinishPuzzle(const std::string& id)
{
    // It would take the place of all that is saved.
    if (!VillageInPlay::loaded)
        throw Driver::Failure("no village is open");
    // A reference into the map: an unknown id gets an empty entry here, which the next lines fill
    // in place.
    std::shared_ptr<PuzzleProgress>& progress = GameSave::PuzzleProgress().d[id];
    if (!progress)
        progress = std::make_shared<PuzzleProgress>();
    // These are the three flags that AskPuzzle reports. The list of steps stays as it was, so a
    // puzzle of 4 steps with none recorded then reads "0/4 started finished claimed".
    progress->st = progress->fi = progress->r = true;
    GameSave::PuzzleProgress().SendToSave(VillageInPlay::prefix);
}

void FinishPuzzles(std::string_view chapter)
{
    // The chapter is compared as text: "2" finds chapter 2, while "02" finds none. A chapter
    // without puzzles changes nothing and isn't a failure.
    for (const auto& puzzle : DataStorage::PuzzleSteps())
        if (std::to_string(puzzle->chapter) == chapter)
            FinishPuzzle(puzzle->puzzleId);
}

// "setup_camp": "2/4 started"; "setup_camp finished": one of them.
std::string AskPuzzle(std::string_view words)
{
    const auto [name, asked] = Driver::TakeWord(words);
    const std::string id(name);
    // Looked up before the record, so that a misspelt id fails instead of passing for a puzzle
    // that nobody has begun.
    const auto definition = DataStorage::GetPuzzleSteps(id);
    if (!definition)
        throw Driver::Failure(fmt::format("there is no puzzle \"{}\"", id));
    const auto record = GameSave::PuzzleProgress().Find(id);
    // A puzzle without a record is answered from a fresh one.
    const PuzzleProgress progress = record ? *record : PuzzleProgress();
    const std::pair<const char*, bool> flags[] = {{"started", progress.st}, {"finished", progress.fi}, {"claimed", progress.r}};
    std::string all = fmt::format("{}/{}", progress.step.size(), definition->steps.size());
    if (asked == "steps")
        return std::to_string(progress.step.size());
    // One pass serves both forms of the question: it returns at the word that was asked for, and
    // otherwise gathers the words that hold for the summary.
    for (const auto& [word, holds] : flags)
    {
        if (asked == word)
            return holds ? "true" : "false";
        all += holds ? fmt::format(" {}", word) : "";
    }
    // A word that gets this far matched nothing. Without this check a misspelt question would be
    // answered with the summary.
    if (!asked.empty())
        throw Driver::Failure("known are steps, started, finished, claimed");
    return all;
}

// Turns a change that takes a name and a number into an arrangement that reads both from one text:
// "wood 20" calls change("wood", 20).
template <class Change>
Driver::Arrangement Amount(Change change)
{
    // The change is captured by value because the returned function is called after this one has
    // ended.
    return [change](std::string_view text) {
        const auto [name, amount] = Driver::TakeWord(text);
        if (amount.empty())
            throw Driver::Failure(fmt::format("how much of \"{}\"?", name));
        // A string_view needn't end with a zero, which atoi relies on, hence the copy. Text that
        // doesn't begin with a number counts as 0.
        change(std::string(name), std::atoi(std::string(amount).c_str()));
    };
}

void SetChapter(std::string_view chapter)
{
    // Written to the field and saved in two steps, so the save follows the new value.
    GameSave::IslandGeneric().chapter = std::atoi(std::string(chapter).c_str());
    GameSave::IslandGeneric().SendToSave(VillageInPlay::prefix);
}

void SetAge(std::string_view days)
{
    // Moves the founding date back from where it stands, so the days add to the present age: "3"
    // given twice makes the village six days older. Fractions count, "0.5" being twelve hours.
    GameSave::SetVillageStartedDate(GameSave::VillageStartedDate().AddDays(-std::atof(std::string(days).c_str())));
}

// "huta progress": what the village's save holds of an object.
std::string MemberOfRecord(std::string_view words)
{
    const auto [id, member] = Driver::TakeWord(words);
    const auto record = GameSave::InteractiveObjects().GetObject(std::string(id));
    // Nobody has worked there yet.
    if (!record && Driver::FindObject(id))
        return "none";
    // Reached without a record only when no such object exists either. An object that has no
    // record yet has answered "none" above, whatever member was asked for.
    if (!record || !FindField(record->FieldTable(), member))
        throw Driver::Failure(fmt::format("no object has a record of \"{}\"", words));
    // The member is taken from the written form of the record, so scripts see it as it would be
    // saved. A text comes back without quotation marks, anything else as JSON.
    const Json value(WriteFields(record->FieldTable(), record.get())[member]);
    return value.IsText() ? value.AsText() : value.Dump();
}

// What has changed since it was last handed to the save would be forgotten after a restart. `read` makes a record of its
// stored form, since an older version may have written other words for the same.
template <class Records, class Read, class Write>
void TellUnsaved(const Records& records, Read read, Write write)
{
    std::set<std::string> saved, batches;
    // The integer division gives the batch in which a record lies: with 5 records to a batch, list
    // index 7 belongs to batch 1. The set keeps a batch that several records share from being read
    // more than once.
    for (const auto& record : records.GetObjects())
        batches.insert(SaveBatches::BatchKey(records.Prefix(), record->listIndex / records.BatchCount()));
    // Both sides of the comparison pass through the same writer, so only a difference in content
    // counts, not one in wording.
    for (const std::string& batch : batches)
        for (const Json& stored : Json::TryParse(SaveController::LastText(batch)).Items())
            if (const auto record = read(stored))
                saved.insert(write(*record));
    // The whole text of a record is looked up, so one changed member is enough for a warning.
    // Records that were removed since aren't noticed.
    for (const auto& record : records.GetObjects())
        if (!saved.contains(write(*record)))
            Log::Warning("{}: what has changed of {} was never saved", records.Prefix(), record->id);
}

// This and WriteRecord serve the records that lie in their batch as plain JSON; interactive
// objects bring functions of their own.
template <class Record>
std::optional<Record> ReadRecord(const Json& stored) { return FromJson<Record>(stored); }
template <class Record>
std::string WriteRecord(const Record& record) { return ToJson(record).Dump(); }

// Runs before a script ends and only writes warnings; it neither saves nor fails.
void CheckSaved()
{
    // Who leaves while the village catches up with an absence finds it to be lived through again.
    if (!VillageInPlay::loaded || GameSave::IsSimulating())
        return;
    // Each of these lies in its batch as a text that holds JSON itself, so the text is taken out
    // before it is read.
    TellUnsaved(GameSave::InteractiveObjects(), [](const Json& stored) { return InteractiveObjectSave::CreateFromJson(stored.AsText()); }, std::mem_fn(&InteractiveObjectSave::ToJson));
    TellUnsaved(GameSave::Villagers(), ReadRecord<VillagerSave>, WriteRecord<VillagerSave>);
    TellUnsaved(GameSave::InventoryItems(), ReadRecord<InventoryItem>, WriteRecord<InventoryItem>);
}

// "the docks": "2.5 hours: the docks", for scripts that tell how long their parts take.
std::string TellPart(std::string_view name)
{
    // The time is the village's age, set to six places with one decimal so that the lines of a log
    // stand in columns.
    return fmt::format("{:6.1f} hours: {}", GameSave::VillageAge().TotalHours(), name);
}

// Registers the words while static objects are initialised; the variable exists only for that. The
// chain stops at the first call that returns false, which would leave the words after it unknown.
// "research" names the level to reach and passes on the difference: level 3 asked for at level 1
// raises it by 2. "item" takes its type from the id, where the ending "_resource" makes a resource
// and all else is a collectible.
[[maybe_unused]] const bool registered = Driver::Answer("part", TellPart) && Driver::BeforeEnd(CheckSaved) && Driver::Answer("record", MemberOfRecord) && Driver::Answer("puzzle", AskPuzzle)
    && Driver::Answer("unsolved", [](std::string_view chapter) { return std::to_string(GameSave::CheckPuzzleLeftForChapter(std::atoi(std::string(chapter).c_str()))); })
    && Driver::Answer("research", [](std::string_view skill) { return std::to_string(GameSave::GetResearchState(std::string(skill))); })
    && Driver::Answer("item", [](std::string_view id) { return std::to_string(GameSave::GetItemCount(std::string(id))); })
    && Driver::Given("currency", Amount(&GameSave::SetCurrency))
    && Driver::Given("earned", Amount([](const std::string& currency, int amount) { GameSave::GainCurrency(currency, amount); }))
    && Driver::Given("item", Amount([](const std::string& id, int count) { GameSave::SetItem(id, id.ends_with("_resource") ? "resource" : "collectible", count); }))
    && Driver::Given("research", Amount([](const std::string& skill, int level) { GameSave::IncreaseResearchState(skill, level - GameSave::GetResearchState(skill)); }))
    && Driver::Given("flag", [](std::string_view flag) { GameSave::TriggerOnce(std::string(flag)); })
    && Driver::Given("puzzle", [](std::string_view id) { FinishPuzzle(std::string(id)); }) && Driver::Given("puzzles", FinishPuzzles)
    && Driver::Given("chapter", SetChapter) && Driver::Given("age", SetAge);
}

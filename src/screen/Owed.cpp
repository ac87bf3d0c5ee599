/*
 * Tells the player news that is also kept in written records, sorted by kind. Promise writes a
 * record and then hands it to the teller its kind has in a table; TellAll sends what the records
 * still hold down the same path. Here only deaths are struck off, in the callback of their alert.
 */
#include "screen/Owed.h"

#include "engine/driver/Driver.h"
#include "engine/text/TextLayout.h"
#include "foundation/Utils.h"
#include "presentation/CutsceneController.h"
#include "puzzles/PuzzleCompletedMenu.h"
#include "screen/AlertPop.h"
#include "screen/Stage.h"
#include "world/Island.h"

namespace
{
void CelebrateRiddle(const std::string& id)
{
    Stage::WhenFree(Act::News, [id] { PuzzleCompletedMenu::ShowPuzzleComplete(id); });
}

// All who died while nobody looked, in one alert. Who has read the summary of that time knows them already.
void TellDeaths(const std::string&)
{
    // The names are read when the stage comes free, not when this is queued, so deaths written
    // down meanwhile join the same alert. A later call that finds none left shows nothing.
    Stage::WhenFree(Act::News, [] {
        std::vector<std::string> names;
        for (const std::string& name : Owed::AllOf("death"))
            names.push_back(TextLayout::Escape(name));
        if (!names.empty())
            AlertPop::ShowAlert("deaths", "AP_Deaths_Title", Utils::Localize("AP_Deaths_Msg", {fmt::format("{}", fmt::join(names, ", "))}),
                [](const std::string&, int) { Owed::StrikeOffAll("death"); });
    });
}

const struct
{
    std::string_view kind;
    void (*tell)(const std::string& what);
} kinds[] = {
    {"story", CutsceneController::PlayCutscene},
    {"feast", CelebrateRiddle},
    {"sight", Island::ShowSight},
    {"death", TellDeaths},
};

void Tell(const std::string& kind, const std::string& what)
{
    // A kind without a row is told to nobody, though Promise has already written it down.
    for (const auto& row : kinds)
        if (row.kind == kind)
            row.tell(what);
}

[[maybe_unused]] const bool toldToDriver = Driver::Answer("owed", [](std::string_view) {
    const std::vector<std::string> debts = Owed::All();
    return debts.empty() ? std::string("none") : fmt::format("{}", fmt::join(debts, ", "));
}) && Driver::Given("promise", [](std::string_view words) {
    const auto [kind, what] = Driver::TakeWord(words);
    Owed::Promise(std::string(kind), std::string(what));
});
}

void Owed::Promise(const std::string& kind, const std::string& what)
{
    // Written before it is told, so the record exists even if the telling has to wait.
    WriteDown(kind, what);
    Tell(kind, what);
}

void Owed::TellAll()
{
    for (const std::string& debt : All())
    {
        // "feast abc" splits at 5 into "feast" and "abc". Without a space, end is the whole length
        // and the second min keeps substr within the text, so what is empty.
        const size_t end = std::min(debt.find(' '), debt.size());
        Tell(debt.substr(0, end), debt.substr(std::min(end + 1, debt.size())));
    }
}

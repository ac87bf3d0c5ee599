#include "screen/Owed.h"

#include "engine/driver/Driver.h"
#include "engine/text/TextLayout.h"
#include "foundation/Utils.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/SaveController.h"
#include "presentation/CutsceneController.h"
#include "puzzles/PuzzleCompletedMenu.h"
#include "screen/AlertPop.h"
#include "screen/Stage.h"
#include "world/Island.h"

namespace
{
constexpr std::string_view mark = "owed ";

std::vector<std::string> Debts()
{
    std::vector<std::string> debts;
    for (const std::string& flag : GameSave::TriggerOnces().GetObjects())
        if (flag.starts_with(mark))
            debts.push_back(flag.substr(mark.size()));
    return debts;
}

std::vector<std::string> DebtsOf(const std::string& kind)
{
    std::vector<std::string> debts;
    for (const std::string& debt : Debts())
        if (debt.starts_with(kind + " "))
            debts.push_back(debt.substr(kind.size() + 1));
    return debts;
}

void CelebrateRiddle(const std::string& id)
{
    Stage::WhenFree(Act::News, [id] { PuzzleCompletedMenu::ShowPuzzleComplete(id); });
}

// All who died while nobody looked, in one alert. Who has read the summary of that time knows them already.
void TellDeaths(const std::string&)
{
    Stage::WhenFree(Act::News, [] {
        std::vector<std::string> names;
        for (const std::string& name : DebtsOf("death"))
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
    for (const auto& row : kinds)
        if (row.kind == kind)
            row.tell(what);
}

[[maybe_unused]] const bool toldToDriver = Driver::Answer("owed", [](std::string_view) {
    const std::vector<std::string> debts = Debts();
    return debts.empty() ? std::string("none") : fmt::format("{}", fmt::join(debts, ", "));
}) && Driver::Given("promise", [](std::string_view words) {
    const auto [kind, what] = Driver::TakeWord(words);
    Owed::Promise(std::string(kind), std::string(what));
});
}

std::string Owed::FlagOf(const std::string& kind, const std::string& what)
{
    return std::string(mark) + kind + (what.empty() ? "" : " " + what);
}

void Owed::WriteDown(const std::string& kind, const std::string& what)
{
    if (const std::string flag = FlagOf(kind, what); !GameSave::HasTriggeredOnce(flag))
        GameSave::TriggerOnces().Add(flag);
}

void Owed::StrikeOff(const std::string& kind, const std::string& what)
{
    const std::string flag = FlagOf(kind, what);
    if (!GameSave::HasTriggeredOnce(flag))
        return;
    GameSave::TriggerOnces().Remove(flag);
    // At once, or a kill has it told again.
    SaveController::ForceSave(true);
}

void Owed::StrikeOffAll(const std::string& kind)
{
    for (const std::string& what : DebtsOf(kind))
        StrikeOff(kind, what);
}

bool Owed::IsOwed(const std::string& kind, const std::string& what) { return GameSave::HasTriggeredOnce(FlagOf(kind, what)); }

bool Owed::IsAnyOwed(const std::string& kind) { return !DebtsOf(kind).empty(); }

void Owed::Promise(const std::string& kind, const std::string& what)
{
    WriteDown(kind, what);
    Tell(kind, what);
}

void Owed::TellAll()
{
    for (const std::string& debt : Debts())
    {
        const size_t end = std::min(debt.find(' '), debt.size());
        Tell(debt.substr(0, end), debt.substr(std::min(end + 1, debt.size())));
    }
}

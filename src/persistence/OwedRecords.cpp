/*
 * Keeps debts as marked entries among the village's trigger flags. FlagOf builds such a flag and
 * All and AllOf take it apart, so they must agree on its form: kind "story" with what "rain" is
 * stored as "owed story rain".
 */
#include "persistence/OwedRecords.h"

#include "persistence/GameSaveFlags.h"
#include "persistence/SaveController.h"

namespace
{
constexpr std::string_view mark = "owed ";
}

std::vector<std::string> OwedRecords::All()
{
    std::vector<std::string> debts;
    for (const std::string& flag : GameSave::TriggerOnces().GetObjects())
        if (flag.starts_with(mark))
            debts.push_back(flag.substr(mark.size()));
    return debts;
}

std::vector<std::string> OwedRecords::AllOf(const std::string& kind)
{
    std::vector<std::string> debts;
    for (const std::string& debt : All())
        if (debt.starts_with(kind + " "))
            debts.push_back(debt.substr(kind.size() + 1));
    return debts;
}

std::string OwedRecords::FlagOf(const std::string& kind, const std::string& what)
{
    return std::string(mark) + kind + (what.empty() ? "" : " " + what);
}

void OwedRecords::WriteDown(const std::string& kind, const std::string& what)
{
    if (const std::string flag = FlagOf(kind, what); !GameSave::HasTriggeredOnce(flag))
        GameSave::TriggerOnces().Add(flag);
}

void OwedRecords::StrikeOff(const std::string& kind, const std::string& what)
{
    const std::string flag = FlagOf(kind, what);
    if (!GameSave::HasTriggeredOnce(flag))
        return;
    GameSave::TriggerOnces().Remove(flag);
    // At once, or a kill has it told again.
    SaveController::ForceSave(true);
}

void OwedRecords::StrikeOffAll(const std::string& kind)
{
    // AllOf returns a list of its own, so removing flags does not disturb the loop.
    for (const std::string& what : AllOf(kind))
        StrikeOff(kind, what);
}

bool OwedRecords::IsOwed(const std::string& kind, const std::string& what) { return GameSave::HasTriggeredOnce(FlagOf(kind, what)); }

bool OwedRecords::IsAnyOwed(const std::string& kind) { return !AllOf(kind).empty(); }

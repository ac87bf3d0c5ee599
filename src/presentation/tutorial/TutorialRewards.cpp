/*
 * Turns the action text of a step into currency or items for the player. GiveReward() picks the
 * reader by the step's type, and text that can't be read gives nothing.
 */
#include "presentation/tutorial/TutorialRewards.h"

#include "data/TutorialDefinition.h"
#include "engine/text/PlainText.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveInventory.h"

namespace
{
// "TP_150"
void GiveCurrency(const std::string& action)
{
    const std::string code = action.substr(0, 2);
    // "TP_150" gives 150; "TP_" or "TP150" gives 0 and is turned away below.
    const int count = action.size() > 3 && action[2] == '_' ? ParseWhole(action.substr(3)).value_or(0) : 0;
    const bool isCurrency = code == "LS" || code == "TP" || code == "FD";
    // Lavastones only help out who has none.
    if (!isCurrency || count < 1 || (code == "LS" && GameSave::GetCurrency(code) != 0))
        return;
    GameSave::GainCurrency(code, count, "from_tutorial");
    AnalyticSystem::VirtualCurrencyGiven(code, count);
}

// "coal_resource_2", or a word alone for one of it.
void GiveItem(const std::string& action)
{
    // The last underscore parts name and count: "coal_resource_2" is two of "coal_resource". With
    // "coal_resource" alone, "resource" would be read as the count, which fails, so nothing is
    // given.
    const size_t end = action.rfind('_');
    const int count = end == action.npos ? 1 : ParseWhole(action.substr(end + 1)).value_or(0);
    if (count > 0)
        GameSave::GainItem(action.substr(0, end), "resource", count);
}
}

void Tutorial::GiveReward(const TutorialStepDefinition& step)
{
    if (step.type == "Give")
        GiveCurrency(step.action);
    else if (step.type == "Resource")
        GiveItem(step.action);
}

void Tutorial::GiveRewards(const TutorialDefinition& definition, int firstStep)
{
    for (size_t number = static_cast<size_t>(firstStep); number < definition.steps.size(); ++number)
        GiveReward(*definition.steps[number]);
}

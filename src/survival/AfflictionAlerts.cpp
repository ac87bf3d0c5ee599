// What the player is told of afflictions: in play by alerts, of the time away in its summary.
#include "data/StatDefinition.h"
#include "engine/text/PlainText.h"
#include "foundation/Utils.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSave.h"
#include "screen/AlertPop.h"
#include "survival/AfflictionController.h"
#include "survival/BaseAffliction.h"

namespace
{
bool NobodyPlays() { return VillageInPlay::simulating && !VillageInPlay::simulatingInPlay; }

std::string Title(const char* key, const BaseAffliction& affliction)
{
    return ReplaceAll(Utils::TryLocalize(key, "[0]"), "[0]", Utils::Localize(affliction.AfflictionID + "_name"));
}
}

void AfflictionController::TellStart(const BaseAffliction& affliction)
{
    if (m_startingState && m_untold.empty())
        m_startingState->EndEffects(false);
    // Whoever is away, or busy with something else, hears of it later.
    if (!VillageInPlay::HasState(GameState::Normal))
    {
        m_untold = affliction.AfflictionID;
        return;
    }
    m_untold.clear();
    Announce(affliction);
}

void AfflictionController::Announce(const BaseAffliction& affliction)
{
    AlertPop::ShowCatastropheStart("AfflcitionStart", Title("AP_ScenarioStarted", affliction), Utils::Localize(affliction.AfflictionID + "_popup"),
        affliction.Definition().thumbnail);
}

void AfflictionController::TellEnd(const BaseAffliction& affliction)
{
    const bool isSolved = std::exchange(solutionTriggered, false);
    m_untold.clear();
    if (NobodyPlays())
        GameSave::SetSummaryStat(StatDefinition(isSolved ? "Stat_AfflictionSolved" : "Stat_AfflictionPassed", 1));
    else
        AlertPop::ShowCatastropheEnd("AfflcitionEnd", Title("AP_ScenarioEnded", affliction),
            Utils::Localize(isSolved ? affliction.AfflictionID + "_end" : "ScenarioEnd_NoSolution"), affliction.Definition().thumbnail, isSolved);
    if (m_startingState)
        m_startingState->StartEffects();
}

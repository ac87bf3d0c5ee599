// What the player is told of afflictions: in play by alerts, of the time away in its summary.
#include "data/DataStorage.h"
#include "data/StatDefinition.h"
#include "engine/text/PlainText.h"
#include "foundation/Utils.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSaveObjects.h"
#include "persistence/GameSaveSummary.h"
#include "persistence/GameSaveSurvival.h"
#include "persistence/VillagerSave.h"
#include "screen/AlertPop.h"
#include "screen/GameController.h"
#include "screen/MenuController.h"
#include "survival/AfflictionController.h"
#include "survival/BaseAffliction.h"
#include "survival/SurvivalBaseEffect.h"
#include "villagers/MausoleumMenu.h"
#include "villagers/People.h"
#include "villagers/VillagerManager.h"

namespace
{
// Nothing more is told of a village where everybody is dead.
bool IsLost() { return VillagerManager::Exists() && VillagerManager::Instance()->allDead; }

// Decides in TellEnd between the summary and an alert. A simulation that runs during play still
// counts as played.
bool NobodyPlays() { return VillageInPlay::simulating && !VillageInPlay::simulatingInPlay; }

std::string Title(const char* key, const std::string& affliction)
{
    return ReplaceAll(Utils::TryLocalize(key, "[0]"), "[0]", Utils::Localize(affliction + "_name"));
}
}

// The standing effects of a scenario rest while an affliction runs; its weather only where that brings some of its own,
// or crabs would end the long winter.
void AfflictionController::TellStart(const BaseAffliction& affliction)
{
    const auto isWeather = [](const auto& effect) { return effect->id == "WeatherEffect"; };
    const bool bringsWeather = std::ranges::any_of(affliction.Effects(), isWeather);
    // Only effects that are active are ended. TellEnd starts them again through StartEffects.
    if (m_startingState)
        for (const auto& effect : m_startingState->startingEffects)
            if (effect->Active && (bringsWeather || !isWeather(effect)))
                effect->EndEffect(false);
}

// Until it has been read, and only to somebody who looks on and has nothing else to do. The state of the village learns
// of a menu a moment later.
void AfflictionController::TellRunning()
{
    if (!m_schedule || !VillageInPlay::HasState(GameState::Normal) || MenuController::IsShowing())
        return;
    // An end that is still unread goes before the start of the next affliction. TellUntoldEnd sets
    // m_tellsEnd, which keeps this from opening the same alert on every call.
    if (!m_tellsEnd && !m_save->untold.affliction.empty())
        return TellUntoldEnd(); // the game had ended before
    const BaseAffliction* running = ActiveAffliction();
    // m_save->told means that the alert has been read, m_announces that it is still open. Without
    // the second, each call before the reading would announce it anew.
    if (running && !m_save->told && !m_announces)
        Tell(*running);
}

void AfflictionController::Tell(const BaseAffliction& affliction)
{
    m_announces = true;
    // The start time tells which affliction this alert was about. If it began at 100 and another
    // that began at 200 is running when the player reads it, told stays false, and TellRunning
    // announces the newer one. The controller may be gone by then, hence the check of self.
    Announce(affliction, [self = Ref<AfflictionController>(this), began = m_save->startTime] {
        if (!self)
            return;
        self->m_announces = false;
        // The next one may have come meanwhile.
        self->m_save->told = self->m_save->startTime == began;
        self->m_save->SendToSave();
    });
}

// It may have gone on for hours before anybody hears of it, or hears of it again.
void AfflictionController::Announce(const BaseAffliction& affliction, std::function<void()> whenRead)
{
    std::string message = affliction.TaskText();
    // Work that hasn't begun isn't mentioned, nor is a toll without losses.
    if (const auto [done, needed] = affliction.NextWork(); done > 0)
        message += " " + Utils::Localize("Survival_WorkDone", {std::to_string(done), std::to_string(needed)});
    if (const std::string toll = s_instance ? TollText(s_instance->m_save->toll) : ""; !toll.empty())
        message += "\n\n" + Utils::Localize("Toll_SoFar", {toll});
    AlertPop::ShowCatastropheStart("AfflcitionStart", Title("AP_ScenarioStarted", affliction.AfflictionID), message,
        affliction.Definition().thumbnail, [whenRead = std::move(whenRead)](const std::string&, int) {
            if (whenRead)
                whenRead();
        });
}

namespace
{
// "the cosy hut and the food hut"
std::string HutsOf(const AfflictionToll& toll)
{
    // Without names only the number can be told. With them, two are joined by the word for "and",
    // and any other number by commas.
    if (toll.ruins.empty())
        return toll.huts == 1 ? Utils::Localize("Toll_Hut") : Utils::Localize("Toll_Huts", {std::to_string(toll.huts)});
    std::vector<std::string> names;
    for (const std::string& hut : toll.ruins)
        names.push_back(Utils::Localize("Toll_NamedHut", {ToLower(Utils::Localize(hut))}));
    return Utils::ArrayToStringList(names, names.size() == 2 ? Utils::Localize("List_And") : ", ");
}

// A village has only one hut in which children come about.
std::string WhatIsMissing(const AfflictionToll& toll)
{
    constexpr const char* cosyHut = "breedinghut";
    // A hut that has been rebuilt by the time of telling is no longer missed, even though the toll
    // still lists it.
    const bool isLost = std::ranges::find(toll.ruins, cosyHut) != toll.ruins.end() && !GameSave::HutCompleted(cosyHut);
    return isLost ? Utils::Localize("Toll_NoChildren") : "";
}
}

std::string AfflictionController::TollText(const AfflictionToll& toll)
{
    std::vector<std::string> lost;
    // One or two dead are named; from three on only their number is given. When nothing was lost
    // the result is empty, and callers then leave out the sentence about the toll.
    if (const size_t dead = toll.dead.size(); dead > 0)
        lost.push_back(dead <= 2 ? Utils::ArrayToStringList(toll.dead, Utils::Localize("List_And")) : Utils::Localize("Toll_People", {std::to_string(dead)}));
    if (toll.huts > 0)
        lost.push_back(HutsOf(toll));
    if (toll.food > 0)
        lost.push_back(Utils::Localize("Toll_Food", {Utils::NumberFormat(toll.food)}));
    return Utils::ArrayToStringList(lost, ", ");
}

void AfflictionController::TellEnd(const BaseAffliction& affliction)
{
    // Reset before any return, so that a solution doesn't count for the next affliction as well.
    const bool isSolved = std::exchange(solutionTriggered, false);
    // Comes before the checks below, because the standing effects must return even when nobody is
    // told of the end.
    if (m_startingState)
        m_startingState->StartEffects();
    if (IsLost())
        return;
    if (NobodyPlays())
    {
        // An end during the time away goes into the summary and never into untold, so no alert
        // follows for it.
        const std::string toll = TollText(m_save->toll);
        const std::string name = Utils::Localize(affliction.AfflictionID + "_name");
        StatDefinition news(toll.empty() ? Utils::Localize("News_AfflictionPassed", {name}) : Utils::Localize("News_AfflictionCost", {name, toll}), 1);
        news.isNews = true;
        return GameSave::SetSummaryStat(news);
    }
    // Saved before the alert opens. If the game is closed before it has been read, TellRunning
    // finds it here and tells it the next time. The toll is copied along, so the text doesn't
    // depend on what m_save->toll holds later.
    m_save->untold = {affliction.AfflictionID, isSolved, m_save->toll};
    m_save->SendToSave();
    TellUntoldEnd();
}

void AfflictionController::TellUntoldEnd()
{
    m_tellsEnd = true;
    const auto& [affliction, isSolved, lost] = m_save->untold;
    std::string message = Utils::Localize(isSolved ? affliction + "_end" : "ScenarioEnd_NoSolution");
    if (const std::string toll = TollText(lost); !toll.empty())
        message += "\n\n" + Utils::Localize("Toll_Lost", {toll});
    if (const std::string missing = WhatIsMissing(lost); !missing.empty())
        message += " " + missing;
    const auto definition = DataStorage::GetSurvivalAfflictionDef(affliction);
    // The id is captured as a copy, since the name above refers into the save, which is cleared
    // here. If another end has taken its place meanwhile, reading this one doesn't clear it.
    const auto whenRead = [self = Ref<AfflictionController>(this), affliction](const std::string&, int) {
        if (!self || self->m_save->untold.affliction != affliction)
            return;
        self->m_save->untold = {};
        self->m_save->SendToSave();
    };
    AlertPop::ShowCatastropheEnd("AfflcitionEnd", Title("AP_ScenarioEnded", affliction), message, definition ? definition->thumbnail : "", isSolved, whenRead);
}

// ---- The end of a village

namespace
{
std::shared_ptr<VillagerSave> LastOfAll()
{
    // Of several who died on the same last day, the one furthest down the roster is taken. Null
    // when nobody is dead or there is no manager, and the sentence about the last one is then left
    // out.
    std::shared_ptr<VillagerSave> last;
    if (const VillagerManager* roster = VillagerManager::Instance())
        for (const Ref<Villager>& villager : roster->villagers)
            if (const auto record = RecordOf(villager.Get()); IsDead(villager.Get()) && (!last || record->deathDay >= last->deathDay))
                last = record;
    return last;
}

std::string WhatItWas(const std::string& village, const std::string& untold)
{
    // A rank of 1 is told as bronze, 2 as silver and anything higher as gold; without a rank
    // nothing is said of it.
    const int days = GameSave::GetDays(village), rank = GameSave::GetSaveMilestoneRank(village);
    std::string text = Utils::Localize("AP_NoVillagers_Msg") + "\n\n";
    text += days == 1 ? Utils::Localize("Survival_LostOnFirstDay") : Utils::Localize("Survival_LostAfter", {std::to_string(days)});
    if (rank > 0)
        text += " " + Utils::Localize("Survival_LostRank", {Utils::Localize(std::string("Survival_Milestones") + (rank == 1 ? "Bronze" : rank == 2 ? "Silver"
                                                                                                                                                   : "Gold"))});
    if (const auto last = LastOfAll())
        text += " " + Utils::Localize("Survival_LostLast", {last->name, MausoleumMenu::CauseOfDeath(last->causeOfDeath)});
    return text + untold + "\n\n" + Utils::Localize("Survival_LostPlace");
}
}

void AfflictionController::TellLoss(const std::string& reason)
{
    // The routine runs on the instance, so without one nothing is told and the game isn't
    // completed from here.
    if (s_instance)
        s_instance->StartRoutine(s_instance->TellLossOnceRecorded(reason));
}

// What somebody died of is recorded after the death.
Routine AfflictionController::TellLossOnceRecorded(std::string reason)
{
    co_await NextFrame();
    // These are hidden first because the wait below lasts as long as any alert is showing.
    for (const char* outdated : {"AfflcitionStart", "AfflcitionEnd"})
        AlertPop::Hide(outdated);
    // A cup that is being praised needs no second word.
    co_await Until([] { return !AlertPop::IsShowing(); });
    // The text is put together only after the waits, when the cause of death can be read from the
    // record. The game is completed once the player has answered the alert; the reason is copied
    // into the callback because this routine has ended by then.
    AlertPop::ShowAlert("noVillagers", "AP_NoVillagers_Title", WhatItWas(VillageInPlay::prefix, m_goals->WhatIsUntold().text), [reason](const std::string&, int) {
        CompleteGame(reason);
        if (GameController* screen = GameController::Instance())
            screen->GotoSurvival();
    });
}

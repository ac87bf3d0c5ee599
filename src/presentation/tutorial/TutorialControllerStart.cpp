// Which tutorials begin, and when.
#include "data/DataStorage.h"
#include "data/TutorialDefinition.h"
#include "engine/text/PlainText.h"
#include "engine/time/Time.h"
#include "foundation/DebugTool.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveTutorials.h"
#include "presentation/tutorial/TutorialInstance.h"
#include "presentation/tutorial/TutorialStates.h"
#include "presentation/TutorialController.h"
#include "screen/GameController.h"
#include "screen/Owed.h"
#include "screen/Stage.h"
#include "survival/AfflictionController.h"
#include "villagers/VillagerManager.h"

using Tutorial::TutorialController;

namespace
{
// The player wants none in this village, or has yet to say.
bool AreDisabled() { return GameSave::HasTriggeredOnce("TutorialDisable") || GameController::OwesTutorialQuestion(); }

// The id alone decides. Check and Resume use this to keep lessons for survival apart from the
// others.
bool IsForSurvival(const std::string& id) { return id.find("Survival") != id.npos; }

bool IsHeldOffNow(const TutorialDefinition& definition)
{
    return Tutorial::HoldsAnyNow(definition.haltOnStates) || !Tutorial::AllowsAllNow(definition.allowedStates);
}

// The step that it has come to must not begin now.
bool IsStepHeldOff(const TutorialDefinition& definition, const TutorialSave* progress)
{
    // Without progress the first step counts. A saved step beyond the end isn't held off, so that
    // TutorialInstance::Begin gets the chance to complete the tutorial.
    const size_t number = progress ? static_cast<size_t>(progress->step) : 0;
    if (number >= definition.steps.size())
        return false;
    const TutorialStepDefinition& step = *definition.steps[number];
    // The step's window has to be shown in either case. Its own haltOnStates matter only to a
    // tutorial that is already under way; a new one is judged by the definition's lists in
    // IsHeldOffNow.
    return !Tutorial::IsMenuShown(step.window) || (progress && Tutorial::HoldsAnyNow(step.haltOnStates));
}

bool Contains(const std::vector<std::string>& list, const std::string& word) { return std::ranges::find(list, word) != list.end(); }
}

void TutorialController::HandleGameLoaded()
{
    // This runs again for each loaded game, and without clearing, the definitions would stand in
    // the lists twice.
    for (Definitions* list : {&m_eventTutorials, &m_triggerTutorials, &m_autoTutorials, &m_otherTutorials})
        list->clear();
    for (const std::shared_ptr<const TutorialDefinition>& definition : DataStorage::Tutorials())
    {
        const std::string& type = definition->triggerType;
        // Whatever is none of the four plain words lands in m_otherTutorials, where
        // CheckThresholds takes types such as "FD_less" apart.
        Definitions& list = type == "event"            ? m_eventTutorials
            : type == "trigger" || type == "retrigger" ? m_triggerTutorials
            : type == "auto"                           ? m_autoTutorials
                                                       : m_otherTutorials;
        list.push_back(definition);
    }
    Check();
}

// ---- Once a second

void TutorialController::PerformCheck()
{
    // Static, so that TutorialInstance::Leave can ask for the next lesson at once. Without a
    // controller nothing happens.
    if (s_instance)
        s_instance->Check();
}

// Lessons that were broken off come first, then the automatic ones and the retriggers whose flag
// has been raised. A plain "trigger" isn't a candidate here; HandleFlagTriggered offers it when
// its flag comes.
void TutorialController::Check()
{
    // What a solved riddle earns goes before the lesson that builds on it.
    if (AreDisabled() || !Stage::IsFreeFor(Act::Lesson) || Owed::IsAnyOwed("feast"))
        return;
    const std::vector<std::string> halted = Resume();
    Definitions candidates;
    const auto consider = [&](const std::shared_ptr<const TutorialDefinition>& definition) {
        // While an AfflictionController exists, only lessons for survival pass; without one both
        // kinds do. What Resume has just held back must not be started by StartThose in the same
        // round.
        if ((IsForSurvival(definition->id) || !AfflictionController::Exists()) && !Contains(halted, definition->id))
            candidates.push_back(definition);
    };
    std::ranges::for_each(m_autoTutorials, consider);
    // The saved flag is asked for in each round, so a retrigger that was refused when its flag
    // came gets further chances.
    for (const std::shared_ptr<const TutorialDefinition>& definition : m_triggerTutorials)
        if (definition->triggerType == "retrigger" && GameSave::HasTriggeredOnce(definition->triggerFrom))
            consider(definition);
    // Another village counts its delays anew.
    std::erase_if(m_triggered, [&](const auto& one) { return std::ranges::find(candidates, one.first, &TutorialDefinition::id) == candidates.end(); });
    StartThose(candidates);
    // What had run out before the village was entered doesn't change any more. A lesson that was broken off goes on first.
    if (m_looksAtStocks && !AnyTutorialActive() && Stage::IsFreeFor(Act::Scene))
    {
        // Has to be cleared before the loop, since HandleCurrencyUpdated returns at once while it
        // is set.
        m_looksAtStocks = false;
        for (const char* code : {"FD", "TP", "LS"})
            HandleCurrencyUpdated(code, GameSave::GetCurrency(code));
    }
}

// What began before goes on, unless the game is in a state that forbids it: those ids are the answer.
std::vector<std::string> TutorialController::Resume()
{
    std::vector<std::string> halted;
    // The loop walks a list of its own because CreateInstance may save, which writes to
    // GameSave::Tutorials().
    const std::vector<std::shared_ptr<TutorialSave>> records = GameSave::Tutorials().GetObjects();
    for (const std::shared_ptr<TutorialSave>& record : records)
    {
        const std::shared_ptr<const TutorialDefinition> definition = DataStorage::GetTutorial(record->id);
        // Here the two kinds must match exactly: under an affliction only survival lessons go on,
        // and otherwise only the rest. Records without a definition and lessons already running
        // are passed over.
        if (!record->active || record->done || !definition || HasTutorial(record->id)
            || AfflictionController::Exists() != IsForSurvival(record->id))
            continue;
        if (IsStepHeldOff(*definition, record.get()) || IsHeldOffNow(*definition))
            halted.push_back(record->id);
        else
            TutorialInstance::CreateInstance(record->id, *this);
    }
    return halted;
}

bool TutorialController::CanPerformTutorial(const TutorialDefinition& definition, const std::vector<std::string>& aboutToTrigger)
{
    const std::string& id = definition.id;
    if (AreDisabled())
        return false;
    const bool isCompleted = GameSave::TutorialCompleted(id);
    // A survival lesson that isn't completed skips all conditions below, its flags, states and
    // required tutorials included.
    if (id.find("Survival_") != id.npos && !isCompleted)
        return true;
    const std::shared_ptr<TutorialSave> progress = GameSave::GetTutorial(id);
    // A record that isn't active counts as no progress, so the first step is judged instead of the
    // saved one.
    if (isCompleted || VillageInPlay::IsSurvival() || IsStepHeldOff(definition, progress && progress->active ? progress.get() : nullptr)
        || IsHeldOffNow(definition))
        return false;
    // Those chosen earlier in this round don't run yet, but count as if they did. If A and B each
    // ignore the other and A stands first, A is chosen and B refused.
    const auto isActiveSoon = [&](const std::string& other) { return Contains(aboutToTrigger, other) || TutorialActive(other); };
    return std::ranges::all_of(definition.flagInclude, GameSave::HasTriggeredOnce)
        && std::ranges::none_of(definition.flagExclude, GameSave::HasTriggeredOnce)
        && std::ranges::all_of(definition.tutorialRequired, GameSave::TutorialCompleted)
        && std::ranges::none_of(definition.tutorialIgnored, isActiveSoon);
}

// All are chosen before the first one starts: starting it may change what the others ask for.
void TutorialController::StartThose(const Definitions& candidates)
{
    std::vector<std::string> aboutToTrigger;
    // IsDue is asked first, and that starts the clock of a delay even while CanPerformTutorial
    // would still refuse.
    for (const std::shared_ptr<const TutorialDefinition>& definition : candidates)
        if (IsDue(*definition) && CanPerformTutorial(*definition, aboutToTrigger))
            aboutToTrigger.push_back(definition->id);
    // Asked just before each start, because a lesson may be running already, or may have been
    // started by the one before: a tutorial that completes in Begin calls PerformCheck.
    for (const std::string& id : aboutToTrigger)
        if (!HasTutorial(id))
            TutorialInstance::CreateInstance(id, *this);
}

// Stories and feasts that the same event brings about go first.
bool TutorialController::IsDue(const TutorialDefinition& definition)
{
    const double now = Time::SinceStartup();
    // emplace keeps the time of the first question and later ones don't move it. With a delay of 5
    // and a first question at 100, the answer is no until 105. Check forgets the time once the
    // tutorial is no longer a candidate.
    return definition.delay <= 0 || now - m_triggered.emplace(definition.id, now).first->second >= definition.delay;
}

// ---- When something happens

void TutorialController::HandleEventTriggered(const std::string& name, std::map<std::string, std::string>&)
{
    Definitions candidates;
    // Only the event's name counts; what came with it is not looked at.
    std::ranges::copy_if(m_eventTutorials, std::back_inserter(candidates), [&](const auto& definition) { return definition->triggerFrom == name; });
    StartThose(candidates);
}

void TutorialController::HandleFlagTriggered(const std::string& flag, bool)
{
    Definitions candidates;
    // "trigger" and "retrigger" are alike here; they differ in Check.
    std::ranges::copy_if(m_triggerTutorials, std::back_inserter(candidates), [&](const auto& definition) { return definition->triggerFrom == flag; });
    if (!candidates.empty())
        DebugTool::Log("{}", flag);
    StartThose(candidates);
}

void TutorialController::HandleCurrencyUpdated(const std::string& code, int)
{
    // Until Check has looked at the stocks, changes are passed over. It then calls this for all
    // three codes itself, so nothing is lost by waiting.
    if (m_looksAtStocks)
        return;
    // The amount is read from the save, not from the event's own number.
    CheckThresholds(code, code == "LS" || code == "FD" || code == "TP" ? static_cast<float>(GameSave::GetCurrency(code)) : 0);
}

void TutorialController::HandleVillagersUpdated()
{
    const VillagerManager* roster = VillagerManager::Instance();
    // Without a manager the count is 0, which passes "Villager_less" for any threshold from 0 up.
    CheckThresholds("Villager", roster ? static_cast<float>(roster->VillagersCount()) : 0);
}

// "FD_less" from "30": with so much food or less. A threshold that is no number is always passed.
void TutorialController::CheckThresholds(const std::string& quantity, float value)
{
    Definitions candidates;
    for (const std::shared_ptr<const TutorialDefinition>& definition : m_otherTutorials)
    {
        if (!definition->triggerType.starts_with(quantity))
            continue;
        const std::vector<std::string> words = SplitText(definition->triggerType, '_');
        // A type without an underscore has no comparison, so it can get through only where the
        // threshold is no number.
        const std::string comparison = words.size() > 1 ? words[1] : "";
        const std::optional<float> threshold = ParseFraction(definition->triggerFrom);
        // Both comparisons include the limit: with "30", a value of 30 passes "less" and "more",
        // while 31 passes only "more".
        if (!threshold || (comparison == "less" && value <= *threshold) || (comparison == "more" && value >= *threshold))
            candidates.push_back(definition);
    }
    StartThose(candidates);
}

/*
 * Grants the player's attention to one act at a time. A Turn joins the line when it is built and
 * leaves it when it is destroyed; while it waits, Take is asked again until it is the first whose
 * act no rule delays. The line and the holder are shared by all turns, and as long as there is a
 * holder IsFreeFor refuses everyone.
 */
#include "screen/Stage.h"

#include "engine/core/SceneObject.h"
#include "engine/driver/Driver.h"
#include "foundation/GameInputControl.h"
#include "foundation/SceneLoadControl.h"
#include "foundation/VillageInPlay.h"
#include "liveops/AdPop.h"
#include "persistence/GameSaveVillages.h"
#include "presentation/CutsceneController.h"
#include "presentation/TutorialController.h"
#include "screen/AlertPop.h"
#include "screen/GameController.h"
#include "screen/MenuController.h"
#include "villagers/VillagerManager.h"
#include "world/CameraController.h"
#include "world/Island.h"

namespace
{
// In the order in which they came, the one that has the stage among them.
// Never destroyed: when the program ends in the middle of a story, its turn still leaves the line.
std::vector<const Turn*>& s_line = *new std::vector<const Turn*>;
// Null while the stage is free. It owns nothing; the destructor of the Turn clears it, so it
// doesn't outlive what it points to.
const Turn* s_holder = nullptr;

// The question is a template argument, so each use is a plain function without captures, as
// Rule::holds needs. Without a roster the answer is no.
template <bool (VillagerManager::*question)() const>
bool AskRoster()
{
    const VillagerManager* roster = VillagerManager::Instance();
    return roster && (roster->*question)();
}

bool NobodyLooks()
{
    return (GameController::Exists() && !GameController::Ready()) || VillageInPlay::closing || SceneLoadControl::IsActive();
}

// The variable exists for its initializer, which registers the answer when the program starts.
[[maybe_unused]] const bool toldToDriver = Driver::Answer("stage", [](std::string_view) {
    return std::string(s_holder ? "taken" : s_line.empty() ? "free"
                                                           : "awaited");
});
}

namespace
{
const GameInputControl* Fingers()
{
    const GameController* village = GameController::Instance();
    return village ? village->Object().Get<GameInputControl>() : nullptr;
}

// Whose finger is down on a thing may want what that opens.
bool IsPlayerTouching() { return Fingers() && (Fingers()->IsDragging() || Fingers()->IsAnswerDue()); }
}

bool Stage::IsSomebodyInHand() { return Fingers() && Fingers()->HoldsSomething(); }

std::span<const Stage::Rule> Stage::Rules()
{
    static constexpr Rule rules[] = {
        {GameState::Tutorial, Tutorial::TutorialController::AnyTutorialActive, true, Act::News},
        {GameState::NewVillage, GameSave::IsNewVillage, true, Act::News},
        {GameState::SimulatingAway, GameSave::IsSimulating, true, Act::Lesson},
        {GameState::Cutscene, [] { return CutsceneController::currentCutscene != nullptr; }, true, Act::Lesson},
        {GameState::Menu, MenuController::IsShowing, true, Act::Scene},
        {GameState::Presentation, [] { return Island::IsShowingCrack() || CameraController::IsCameraLocked() || Island::BoatsActive(); }, true, Act::News},
        {GameState::NoVillagers, AskRoster<&VillagerManager::AllVillagersDead>, true, Act::News},
        {GameState::NoAdults, AskRoster<&VillagerManager::NoAdultVillagers>},
        {GameState::AllMale, AskRoster<&VillagerManager::VillagersAllMale>},
        {GameState::AllFemale, AskRoster<&VillagerManager::VillagersAllFemale>},
        {GameState::CantBreed, [] { return VillagerManager::Exists() && VillagerManager::Instance()->UnbreedableVillage(true); }},
        // No states of the village, yet nothing else can show.
        {.holds = NobodyLooks, .delays = Act::Lesson},
        {.holds = AlertPop::IsShowing, .delays = Act::Lesson},
        {.holds = AdPop::IsShowing, .delays = Act::Lesson},
        {.holds = MenuController::IsAnimating, .delays = Act::Scene},
        {.holds = IsPlayerTouching, .delays = Act::Scene},
    };
    return rules;
}

bool Stage::IsFreeFor(Act act)
{
    // Acts compare by their place in the enum: a rule that delays Scene (1) holds back Scene and
    // News (2), but not Lesson (0). None (3) lies above all three and delays none of them. The
    // comparison comes first, so holds is asked only where it matters.
    return !s_holder && std::ranges::none_of(Rules(), [act](const Rule& rule) { return rule.delays <= act && rule.holds(); });
}

namespace
{
Routine Begin(Act act, std::function<void()> begin)
{
    // Lives in the routine's frame, so it keeps its place in line across the wait. It ends once
    // begin has returned; a menu opened there then blocks others through the rule for menus.
    Turn turn(act);
    co_await turn.Comes();
    begin();
}
}

void Stage::WhenFree(Act act, std::function<void()> begin)
{
    // The routine belongs to the GameController; without one, begin is dropped.
    if (GameController* village = GameController::Instance())
        village->StartRoutine(Begin(act, std::move(begin)));
}

// ---- The line

Turn::Turn(Act act) : m_act(act) { s_line.push_back(this); }

Turn::~Turn()
{
    std::erase(s_line, this);
    if (s_holder == this)
        s_holder = nullptr;
}

Wait Turn::Comes()
{
    // The wait holds this Turn's address, as the line does, so the Turn must outlive it and stay
    // in place.
    return Until([this] { return Take(); });
}

bool Turn::Take()
{
    // Asking again is harmless for the holder. Without this test it would be refused, because
    // IsFreeFor is false as long as anyone holds the stage.
    if (s_holder == this)
        return true;
    // One that can't show yet lets those behind it go first.
    const auto next = std::ranges::find_if(s_line, [](const Turn* turn) { return Stage::IsFreeFor(turn->m_act); });
    // With a menu open and News standing before a Lesson, the search passes over the News and
    // finds the Lesson; only that Turn may go on.
    if (next == s_line.end() || *next != this)
        return false;
    s_holder = this;
    GameController::UpdateGameState(false, false);
    return true;
}

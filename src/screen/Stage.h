#pragma once
#include "engine/core/Routine.h"
#include "foundation/GameState.h"

#include <span>

// What may show without the player having asked for it. What the player opens never asks: it is there at once, and
// these wait for it.
enum class Act
{
    Lesson, // words and arrows; they may speak of a menu, so a menu doesn't hold them back
    Scene,  // a story, something on the island that the view goes to, a question that can't wait
    News,   // whatever else opens by itself: a feast, an event, an offer, a message
    None
};

// The one stage. Whoever wants the player's eyes stands in line and gets a turn; meanwhile nobody else does.
//
//     Routine Island::CreatePincher()
//     {
//         Turn turn(Act::Scene);
//         co_await turn.Comes();        // from here to the end of the block the stage is ours
//         const CameraScene scene(turn);
//         ...
//     }
//
//     Stage::WhenFree(Act::News, [] { StarterPackOfferMenu::Display(); });   // a menu holds the stage as long as it is open
//     if (Stage::IsFreeFor(Act::Lesson)) ...                                  // for who asks again anyway
//
// What waits or shows ends with the village. What has to be told all the same is promised: see screen/Owed.h.
class Turn
{
public:
    explicit Turn(Act act);
    ~Turn();
    Turn(const Turn&) = delete;

    // It is taken in the moment in which it is granted: two who ask in one frame don't both get it.
    Wait Comes();
    bool Take();

private:
    friend class Stage;
    Act m_act;
};

class Stage
{
public:
    static bool IsFreeFor(Act act);
    static bool IsSomebodyInHand(); // of the player
    // Nothing, when the village is left before.
    static void WhenFree(Act act, std::function<void()> begin);

    // What can stand in the way, of normal play and of acts.
    struct Rule
    {
        GameState flag = GameState::None; // as others are told of it
        bool (*holds)() = nullptr;
        bool blocksPlay = false;
        Act delays = Act::None; // and all that stand below it in the list of acts
    };
    static std::span<const Rule> Rules();
};

#pragma once
#include <string>
#include <string_view>

class InteractiveObject;
class Villager;
struct Vector3;

// What villagers do, think and have in hand, for everybody else; see People.h.

// How a villager takes up an object.
struct Approach
{
    bool byPlayer = false;     // who dropped it there
    bool forgetPlans = true;   // what it was about
    bool triggerAbort = true;  // the object that it leaves hears that its work was broken off
    bool doPlan = true;        // the one that belongs to the object
    bool keepCarrying = false; // though it forgets its plans
};

// ---- What it does
bool IsDoing(const Villager* villager, std::string_view plan);
bool IsBusyAt(const Villager* villager, const InteractiveObject& place);
bool WorksForPlayer(Villager* villager); // who has put it to what it does
bool IsHidden(const Villager* villager);
bool IsDragged(const Villager* villager);
void TakeUp(Villager* villager, const std::string& plan);  // in place of all plans
void DoFirst(Villager* villager, const std::string& plan); // and then what it was about
// False when it refuses, or has nothing to do there.
bool SendTo(Villager* villager, InteractiveObject* place, const Approach& approach = {});
// Its plans make way for this one, and the object that it leaves doesn't hear of it. Who stays there rejoins it then.
void TakeUpQuietly(Villager* villager, const std::string& plan);
void Rejoin(Villager* villager, InteractiveObject* place);
void ForgetPlans(Villager* villager);
void DecideAnew(Villager* villager);
void SettleAt(Villager* villager, const std::string& place); // where it goes by itself from now on; empty: nowhere
void PutAt(Villager* villager, const Vector3& place);

// ---- What it thinks
void Think(Villager* villager, const std::string& message, const std::string& about = "");
std::string ThoughtOf(const Villager* villager);
void TellThought(Villager* villager); // to the player, though somebody else may be selected
void ShowBubble(Villager* villager, const std::string& icon);
// Shakes its head and says why, in place of what it was about.
void GiveUp(Villager* villager, const std::string& reason, const std::string& about = "");

// ---- What it has in hand
bool Carries(const Villager* villager, std::string_view thing);
bool HasFullHands(const Villager* villager);
InteractiveObject* CarriedBy(const Villager* villager); // what it took first
// A new thing from a template; carried under the name.
InteractiveObject* PutInHand(Villager* villager, const std::string& madeFrom, const std::string& name);
void TakeFromHand(Villager* villager, const std::string& name);

/*
 * Lets other code ask and order villagers about without knowing their class: each function checks
 * for nobody and hands the call on to the villager. Questions about nobody answer false, empty or
 * null, and orders to nobody do nothing, so callers need no check of their own. Most of the
 * functions that change plans meet in SetIdlePlan, and differ in whether old plans are dropped and
 * whether the object left behind is told.
 */
#include "villagers/PeopleAtWork.h"

#include "villagers/People.h"
#include "villagers/Villager.h"

bool IsDoing(const Villager* villager, std::string_view plan) { return villager && villager->IsDoingPlan(plan); }
bool IsBusyAt(const Villager* villager, const InteractiveObject& place) { return villager && villager->GetCurrentObject() == &place; }
bool WorksForPlayer(Villager* villager) { return villager && villager->IsDoingUserPlan(); }
bool IsHidden(const Villager* villager) { return villager && villager->IsHidden(); }
bool IsDragged(const Villager* villager) { return villager && villager->BeingDragged(); }

void TakeUp(Villager* villager, const std::string& plan)
{
    if (villager)
        villager->SetIdlePlan(plan, true);
}

// Keeps the plans that the villager has, unlike TakeUp; the object that it leaves is still told,
// as triggerAbort keeps its default.
void DoFirst(Villager* villager, const std::string& plan)
{
    if (villager)
        villager->SetIdlePlan(plan, false);
}

bool SendTo(Villager* villager, InteractiveObject* place, const Approach& approach)
{
    return villager && villager->SetCurrentObject(place, approach);
}

void TakeUpQuietly(Villager* villager, const std::string& plan)
{
    if (villager)
        villager->SetIdlePlan(plan, true, false);
}

void Rejoin(Villager* villager, InteractiveObject* place)
{
    // Neither plans nor things in hand are lost, and the place starts no plan of its own. The
    // answer is dropped, so a caller who must know of a refusal uses SendTo.
    SendTo(villager, place, {.forgetPlans = false, .triggerAbort = false, .doPlan = false, .keepCarrying = true});
}

void ForgetPlans(Villager* villager)
{
    if (villager)
        villager->ForgetPlans();
}

void DecideAnew(Villager* villager)
{
    if (villager)
        villager->DecideWhatToDo();
}

void SettleAt(Villager* villager, const std::string& place)
{
    if (villager)
        villager->SetPredisposedObject(place);
}

void PutAt(Villager* villager, const Vector3& place)
{
    if (!villager)
        return;
    // The position comes first, so that the node is updated for the new place.
    villager->SetPosition(place);
    villager->UpdateCurrentNode();
}

void Think(Villager* villager, const std::string& message, const std::string& about)
{
    // An empty text about nobody becomes an absent one, because thoughts tell "none" from "empty".
    if (villager)
        villager->SetCurrentThought(message, villager->Identifier(), about.empty() ? Villager::Text() : about);
}

std::string ThoughtOf(const Villager* villager) { return villager ? villager->GetCurrentThought() : ""; }

void TellThought(Villager* villager)
{
    if (villager)
        villager->SendCurrentThought();
}

void ShowBubble(Villager* villager, const std::string& icon)
{
    if (villager)
        villager->ShowBubble(icon);
}

void GiveUp(Villager* villager, const std::string& reason, const std::string& about)
{
    Think(villager, reason, about);
    ShowBubble(villager, "bad_action");
    TakeUp(villager, "feedbackdelay");
}

bool Carries(const Villager* villager, std::string_view thing) { return villager && villager->HasCarryingObject(thing); }
bool HasFullHands(const Villager* villager) { return villager && villager->IsCarryingObjects(); }
InteractiveObject* CarriedBy(const Villager* villager) { return villager ? villager->GetCarryingObject() : nullptr; }

InteractiveObject* PutInHand(Villager* villager, const std::string& madeFrom, const std::string& name)
{
    if (!villager)
        return nullptr;
    // Carried under the given name, not under the template's id, so the lookup below and
    // TakeFromHand must use that same name.
    villager->SetCarrying(madeFrom, false, false, name);
    return villager->GetCarryingObject(name);
}

void TakeFromHand(Villager* villager, const std::string& name)
{
    if (villager)
        villager->SetCarrying(name, true);
}

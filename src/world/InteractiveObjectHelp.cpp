// What most classes of objects need.
#include "world/InteractiveObject.h"

#include "data/DataStorage.h"
#include "data/ObjectProperties.h"
#include "engine/time/Time.h"
#include "foundation/events/VillageEvents.h"
#include "foundation/events/VillagerEvents.h"
#include "foundation/GameInputControl.h"
#include "foundation/RandomController.h"
#include "foundation/Utils.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/StatusReport.h"
#include "presentation/TutorialController.h"
#include "villagers/People.h"
#include "villagers/PeopleAtWork.h"
#include "villagers/VillagerManager.h"

// Calls HandleVillagersReady at once when the villagers are there already, otherwise leaves it to
// the event, so a class need not know which of the two comes first.
void InteractiveObject::AwaitVillagers()
{
    // Dropped first, so that a second call while still waiting doesn't make the handler run twice.
    EventManager::Game::VillagersReady.Unsubscribe(this, &InteractiveObject::VillagersAreReady);
    if (VillagerManager::IsReady())
        HandleVillagersReady();
    else
        EventManager::Game::VillagersReady.Subscribe(this, &InteractiveObject::VillagersAreReady);
}

void InteractiveObject::VillagersAreReady()
{
    // The wait is for one event only. It ends before the handler runs, so a handler that calls
    // AwaitVillagers again keeps its new subscription.
    EventManager::Game::VillagersReady.Unsubscribe(this, &InteractiveObject::VillagersAreReady);
    HandleVillagersReady();
}

void InteractiveObject::SetUsable(bool usable)
{
    if (usable)
    {
        EnableCollider();
        EnablePOI();
        return;
    }
    DisablePointOfInterest(false);
    DisableCollider();
}

// The text of the current state goes first. Without one, the object's own text is tried, for
// "well" the key "wellTouched", and last the general sentence with its name filled in.
std::string InteractiveObject::Introduction() const
{
    if (const std::string state = State(); !state.empty())
        return Utils::Localize(state);
    const std::string key = Identifier() + "Touched";
    return Utils::CanLocalize(key) ? Utils::Localize(key) : Utils::Localize("objectTouched", {DataStorage::GetNameForID(Identifier())});
}

// Asks DecidePlan without a villager, so each DecidePlan must bear a null one. The reason counts
// only if no plan came back.
std::string InteractiveObject::WhyNoWork() const
{
    Refusal refusal;
    return DecidePlan(nullptr, refusal).empty() ? refusal.reason : "";
}

void InteractiveObject::WhenTapped(std::function<void()> answer) const { GameInputControl::WhenTapped(*this, std::move(answer)); }

// One touch may ask several objects in the same frame. If A is asked first, it becomes s_answers,
// and B, asked later in that frame, returns without a word. A itself may report again and is let
// through.
void InteractiveObject::Report(const std::string& message) const
{
    // Of several below one finger the front one speaks, which is asked first. News is always told.
    const bool isTouched = GameInputControl::IsAsking(*this);
    if (isTouched && s_toldInFrame == Time::FrameCount() && s_answers != this)
        return;
    if (isTouched)
        s_answers = this;
    s_toldInFrame = Time::FrameCount();
    // Asked again when the answer is due: by then another object may have become the one that
    // answers, and the older words are dropped.
    WhenTapped([this, message, isTouched] {
        if (!isTouched || s_answers == this)
            EventManager::Game::OnStatusUpdate(StatusReport{.id = Identifier(), .message = message, .important = true});
    });
}

// The result is false in every case, so that a check can refuse and return in one statement.
bool InteractiveObject::Refuse(Villager* villager, std::string& failure, const char* name, const char* thought)
{
    failure = name;
    Think(villager, thought);
    return false;
}

// Both limits are included: with minAge 18 and maxAge 60, 18 and 60 pass, 17 and 61 don't. Without
// requirements every age will do.
bool InteractiveObject::IsOfAge(Villager& villager, std::string& failure) const
{
    const ObjectRequirements* asked = properties ? properties->requirements.get() : nullptr;
    if (asked && AgeOf(&villager) < asked->minAge)
        return Refuse(&villager, failure, "tooYoung", "eSayTooYoung");
    return !asked || AgeOf(&villager) <= asked->maxAge || Refuse(&villager, failure, "tooOld", "eSayTooOld");
}

// The first check that fails is the only one the villager hears of, and failure stays untouched if
// all pass. Full hands matter only where the caller asks for Hands::Free.
bool InteractiveObject::IsFit(Villager& villager, std::string& failure, Hands hands) const
{
    if (!IsOfAge(villager, failure))
        return false;
    if (hands == Hands::Free && HasFullHands(&villager))
        return Refuse(&villager, failure, "handsFull", "eSayHandsAreFull");
    if (IsPregnant(&villager))
        return Refuse(&villager, failure, "pregnant", "eSayCaringForBaby");
    return true;
}

void InteractiveObject::ShowRefusal(Villager* villager, const std::string& icon, const std::string& reason) const
{
    ShowBubble(villager, icon);
    TakeUp(villager, "shake_head");
    if (!reason.empty())
        Think(villager, reason, Identifier());
}

// Triggers at most one flag per call, the first in the list's order that the tutorial listens for.
// The others wait for a later call.
bool InteractiveObject::TriggerAwaited(std::initializer_list<const char*> flags)
{
    for (const char* flag : flags)
        if (Tutorial::TutorialController::IsListeningForFlag(flag))
        {
            GameSave::TriggerOnce(flag);
            return true;
        }
    return false;
}

Vector2 InteractiveObject::RandomStandPoint() const
{
    // GetInt has to stay below the count it is given, as its result is used as an index unchecked.
    return standPoints.empty() ? Vector2{} : standPoints[static_cast<size_t>(RandomController::GetInt(static_cast<int>(standPoints.size())))];
}

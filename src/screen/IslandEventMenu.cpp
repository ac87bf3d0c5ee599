/*
 * Puts an island event before the player and shows what came of the choice. A trigger asks the
 * menu controller to open the menu; CanShow turns down bad events and sends those with a cutscene
 * to play instead, and Showing sets up subject and texts. OptionSelected announces the choice and
 * starts a routine that waits until SetReturnedMessage hands over the outcome. The fields
 * choicePicked and waitingForReturn carry the state between these steps, and the returned texts
 * replace the question in the same menu.
 */
#include "screen/IslandEventMenu.h"

#include "data/DataStorage.h"
#include "data/IslandEventDefinition.h"
#include "engine/animation/StateMachine.h"
#include "engine/core/SceneObject.h"
#include "engine/text/PlainText.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/DebugTool.h"
#include "foundation/events/CutsceneEvents.h"
#include "foundation/events/IslandEvents.h"
#include "foundation/events/VillagerEvents.h"
#include "foundation/Utils.h"
#include "presentation/CutsceneController.h"
#include "screen/MenuController.h"
#include "villagers/People.h"
#include "villagers/VillagerManager.h"
#include "villagers/VillagerPreview.h"

REGISTER_COMPONENT(IslandEventMenu);

namespace
{
constexpr float previewScale = 2;
}

std::span<const Field> IslandEventMenu::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(MenuBase),
        FIELD(IslandEventMenu, "characterHolder", characterHolder),
        FIELD(IslandEventMenu, "picture", picture),
        FIELD(IslandEventMenu, "optionAHolder", optionAHolder),
        FIELD(IslandEventMenu, "optionBHolder", optionBHolder),
        FIELD(IslandEventMenu, "optionAText", optionAText),
        FIELD(IslandEventMenu, "optionBText", optionBText),
        FIELD(IslandEventMenu, "titleText", titleText),
        FIELD(IslandEventMenu, "messageText", messageText),
    };
    return fields;
}

std::span<const Operation> IslandEventMenu::Operations()
{
    static constexpr Operation operations[] = {BASE_OPERATIONS(MenuBase), OPERATION(IslandEventMenu, OptionSelected)};
    return operations;
}

void IslandEventMenu::OnAwake()
{
    s_instance = this;
    EventManager::Game::IslandEventTriggered.Subscribe(this, &IslandEventMenu::HandleIslandEventTrigger);
}

// ---- The event comes up

void IslandEventMenu::HandleBackButton()
{
    // The back button works only once the event is done, so a question cannot be dismissed without
    // a choice.
    if (DoneWithIslandEvent())
        Hide();
}

void IslandEventMenu::HandleIslandEventTrigger(const std::string& id) { MenuController::Show(this, MenuParameters::Of(Parameters{.event = id})); }

void IslandEventMenu::Update()
{
    // If the subject dies or vanishes while the question is open, the event starts over with
    // somebody else. After the choice the subject is left alone.
    if (Open() && !choicePicked && islandEvent && !HasSubject())
        Setup(islandEvent);
}

// Logs an error when the answer is yes, so it is meant for refusing a second event and not for a
// harmless query.
bool IslandEventMenu::IsAsking() const
{
    if (!Open() || choicePicked)
        return false;
    DebugTool::LogError("Island event menu already opened!");
    return true;
}

// Not a mere question: an event with a cutscene starts playing here, and the menu then stays
// closed because the answer is false.
bool IslandEventMenu::CanShow(const MenuParameters& parameters)
{
    const auto* given = Given<Parameters>(parameters);
    if (!given)
        return false;
    const std::string& id = given->event;
    const EventRef event = DataStorage::GetIslandEvent(id);
    if (!event)
    {
        DebugTool::LogError("Bad id for showing island events! {}", id);
        return false;
    }
    if (PlaysStory(event) || IsAsking())
        return false;
    if (VillagerManager::Exists() && VillagerManager::Instance()->VillagersCount() > 0)
        return true;
    DebugTool::LogError("Everyone is dead!");
    return false;
}

bool IslandEventMenu::PlaysStory(const EventRef& event)
{
    if (event->cutsceneId.empty())
        return false;
    choicePicked = false;
    islandEvent = event;
    // Unsubscribing first keeps a single subscription when a story starts before the last one has
    // reported its end.
    EventManager::Cutscenes::CutsceneFinished.Unsubscribe(this, &IslandEventMenu::HandleCutsceneDone);
    EventManager::Cutscenes::CutsceneFinished.Subscribe(this, &IslandEventMenu::HandleCutsceneDone);
    CutsceneController::PlayCutscene(event->cutsceneId);
    return true;
}

void IslandEventMenu::HandleCutsceneDone(const std::string& id, std::shared_ptr<Cutscene::CutsceneDefinition>)
{
    // The signal comes for any cutscene, so those that do not belong to this event are passed
    // over.
    if (!islandEvent || id != islandEvent->cutsceneId)
        return;
    EventManager::Cutscenes::CutsceneFinished.Unsubscribe(this, &IslandEventMenu::HandleCutsceneDone);
    choicePicked = true;
    waitingForReturn = false;
    // A story offers no options, so its end counts as choice 0. Nothing waits for a returned
    // message here.
    EventManager::Game::OnIslandEventChoicePicked(islandEvent->id, 0, villager.Get());
}

void IslandEventMenu::Showing(const MenuParameters& parameters)
{
    const auto* given = Given<Parameters>(parameters);
    const EventRef event = given ? DataStorage::GetIslandEvent(given->event) : nullptr;
    if (!event)
        return;
    // A new event, a lost preview, or a dead subject before the end all call for a fresh start. A
    // finished event keeps its result even if its subject has died since.
    if (event != islandEvent || !previewVillager || !(HasSubject() || DoneWithIslandEvent()))
        Setup(event);
    // Another menu had pushed it aside: it comes back as it was.
    else if (DoneWithIslandEvent())
        ShowResult();
}

bool IslandEventMenu::HasSubject() const { return villager && !IsDead(villager.Get()); }

Villager* IslandEventMenu::FindSubject(const IslandEventDefinition& event) const
{
    VillagerManager* roster = VillagerManager::Instance();
    if (!roster)
        return nullptr;
    // Only this one requirement narrows the choice; for any other text, somebody alive is drawn at
    // random. Setup has to cope with null, as there may be nobody suitable.
    return event.requirement == "nursingMom" ? roster->GetRandomNursingVillager() : roster->GetRandomAliveVillager();
}

// Picks a subject and starts the event afresh. When nobody is found, it clears the state, takes
// the menu off and returns false.
bool IslandEventMenu::Setup(const EventRef& event)
{
    DropPreview();
    villager = RefTo(FindSubject(*event));
    if (!villager)
    {
        DebugTool::LogError("kill the event because villager is null {}", Open());
        ClearIslandEvent();
        MenuController::Hide(this);
        return false;
    }
    EventManager::Game::OnVillagerSelected(villager.Get());
    ShowSubject();
    // ShowTexts reads the event and the subject from the fields, so both have to be set before it
    // is called.
    islandEvent = event;
    choicePicked = false;
    returnedTitle.clear();
    returnedMessage.clear();
    ShowTexts();
    return true;
}

void IslandEventMenu::ShowSubject()
{
    // The preview is made from the villager's record, and Mirror then matches it to the living
    // one. Without a holder there is no preview, and Showing will set up the event again next
    // time.
    Villager* copy = characterHolder ? VillagerPreview::Create(RecordOf(villager.Get()), *characterHolder, previewScale) : nullptr;
    previewVillager = RefTo(copy);
    if (copy)
        VillagerPreview::Mirror(*villager, *copy);
}

void IslandEventMenu::ShowTexts()
{
    const std::string name = DataStorage::GetNameForID(IdentifierOf(villager.Get()));
    std::string stem = islandEvent->id;
    // Spaces are dropped from the id to form the keys: "Old Tree" would look for "OldTree_title"
    // and the picture "Event-OldTree".
    std::erase(stem, ' ');
    const std::pair<Ref<Label>, const char*> texts[] = {{titleText, "_title"}, {messageText, "_message"}, {optionAText, "_optA"}, {optionBText, "_optB"}};
    // An event with one option stops after three texts, so the key for option B is not looked up.
    for (const auto& [label, suffix] : std::span(texts).first(islandEvent->dualOption ? 4 : 3))
        SetText(label, ReplaceAll(Utils::Localize(stem + suffix), "[subject]", name));
    if (picture)
        picture->ShowSprite("Event-" + stem);
    SetShown(optionAHolder, true);
    SetShown(optionBHolder, islandEvent->dualOption);
}

// ---- The choice and what comes of it

void IslandEventMenu::OptionSelected(int choice)
{
    // On the result page the same button means to go on, so it closes the menu and makes no second
    // choice.
    if (DoneWithIslandEvent())
    {
        Hide();
        return;
    }
    if (!islandEvent || waitingForReturn)
        return;
    // Both fields are set before the choice is announced, since a listener may answer at once
    // through SetReturnedMessage, which refuses while nobody waits. Further presses are ignored
    // until the answer has come.
    waitingForReturn = true;
    choicePicked = true;
    StartRoutine(WaitToReopen());
    EventManager::Game::OnIslandEventChoicePicked(islandEvent->id, choice, villager.Get());
}

Routine IslandEventMenu::WaitToReopen()
{
    const auto hasReturned = [this] { return !waitingForReturn; };
    co_await Until(hasReturned);
    // Two empty texts mean that there is nothing to tell, so the menu closes without a result
    // page.
    if (returnedTitle.empty() && returnedMessage.empty())
    {
        Hide();
        co_return;
    }
    if (StateMachine* animator = MyAnimator())
    {
        animator->SetTrigger("EventTrigger");
        // The animator is looked up again each time, because it may disappear during the wait;
        // then the wait ends as well. The texts are exchanged only after this.
        const auto isClosed = [this] { return !MyAnimator() || MyAnimator()->IsInState("Closed"); };
        co_await Until(isClosed);
    }
    ShowResult();
}

// Turns the question into a result page with a single button. It only reads the stored texts, so
// Showing can call it again for a menu that was pushed aside.
void IslandEventMenu::ShowResult()
{
    SetText(titleText, returnedTitle);
    SetText(messageText, returnedMessage);
    SetText(optionAText, Utils::Localize("IslandEvent_Continue"));
    SetShown(optionAHolder, true);
    SetShown(optionBHolder, false);
}

bool IslandEventMenu::SetReturnedMessage(const std::string& title, const std::string& message)
{
    // False tells the caller that no choice is waiting and that its message was not taken.
    if (!s_instance || !s_instance->waitingForReturn)
        return false;
    s_instance->returnedTitle = title;
    s_instance->returnedMessage = message;
    // Lowering this flag is what lets WaitToReopen go on, so both texts are stored before it.
    s_instance->waitingForReturn = false;
    return true;
}

// Lowering the wait also releases a routine that still stands in WaitToReopen.
void IslandEventMenu::ClearIslandEvent()
{
    if (!s_instance)
        return;
    s_instance->waitingForReturn = false;
    s_instance->choicePicked = false;
    if (s_instance->Open())
        s_instance->Hide();
}

void IslandEventMenu::Hiding(bool stillQueued)
{
    // A menu that is only pushed aside keeps its preview, by which Showing knows that it can come
    // back as it was.
    if (!stillQueued)
        DropPreview();
}

void IslandEventMenu::DropPreview()
{
    if (previewVillager)
        ObjectOf(*previewVillager).Destroy();
    // Cleared even when the object has gone already, so that no reference to the old preview is
    // left.
    previewVillager.Clear();
}

/*
 * Shows tutorial messages one at a time, at the lower edge of the screen over the island and at
 * the upper edge over a menu. SetMessage() notes what may be replayed, and Speak() claims the box
 * at once and starts Show(), which clears away the old message, fills in the new one and opens the
 * box. DismissMessage() starts Dismiss(), which gives up the claim, tells the listeners and
 * closes. Both routines share one handle, so a later call cuts off the earlier one. m_tutorial
 * tells who holds the box and the animator's "Open" whether it is up; around each change the two
 * differ for some frames.
 */
#include "presentation/tutorial/TutorialMessageBox.h"

#include "engine/animation/StateMachine.h"
#include "engine/text/PlainText.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/InterfaceEvents.h"
#include "engine/ui/Label.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/events/TutorialEvents.h"
#include "foundation/Utils.h"
#include "persistence/GameSaveAccount.h"
#include "presentation/tutorial/TutorialStates.h"
#include "presentation/tutorial/TutorialWords.h"
#include "screen/MenuController.h"
#include "survival/AfflictionController.h"

namespace Tutorial
{
REGISTER_COMPONENT(TutorialMessageBox);
}
using Tutorial::TutorialMessageBox;

namespace
{
std::string Complete(std::string text)
{
    const std::string& scenario = AfflictionController::MapScenario();
    text = ReplaceAll(std::move(text), "[SCENARIO]", Utils::TryLocalize(scenario + "_name", scenario));
    // The text may hold a line break as two characters, a backslash and an n.
    text = ReplaceAll(std::move(text), "\\n", "\n");
    // Last, since the player may have typed any of the marks.
    return ReplaceAll(std::move(text), "[USERNAME]", TextLayout::Escape(GameSave::Username()));
}

struct Form
{
    Vector2 size;
    LayoutRect::Hold edge;
    Vector2 place; // from the middle of that edge
    Vector2 portrait;
    float beforeText, behindText;
    float fontSize;
};
// In both forms the text begins further in than the portrait is wide: 176 against 165 here, 92
// against 52 below.
constexpr Form onIsland{{720, 160}, LayoutRect::Hold::Bottom, {90, 0}, {165, 230}, 176, 30, 23};
// Above a menu, whose title, prices and buttons stay free.
constexpr Form overMenu{{1240, 76}, LayoutRect::Hold::Top, {0, -20}, {52, 72}, 92, 80, 20};
}

std::span<const Field> TutorialMessageBox::Fields()
{
    static constexpr Field fields[] = {
        FIELD(TutorialMessageBox, "animator", m_animator),
        FIELD(TutorialMessageBox, "message", m_message),
        FIELD(TutorialMessageBox, "place", m_place),
        FIELD(TutorialMessageBox, "messageHolder", m_messageHolder),
        FIELD(TutorialMessageBox, "portrait", m_portrait),
        FIELD(TutorialMessageBox, "tapSign", m_tapSign),
        FIELD(TutorialMessageBox, "close", m_close),
        FIELD(TutorialMessageBox, "replayMessage", m_replayMessage),
    };
    return fields;
}

std::span<const Operation> TutorialMessageBox::Operations()
{
    static constexpr Operation operations[] = {OPERATION(TutorialMessageBox, ReplayMessage)};
    return operations;
}

void TutorialMessageBox::Update()
{
    // Once, since each dismissal takes a few frames and begins anew.
    if (HasMessage() && !m_window.empty() && !IsMenuShown(m_window))
    {
        m_window.clear();
        DismissMessage(false);
    }
    // Both tests are needed: after a dismissal m_tutorial is already empty while the box is still
    // open.
    const bool isOffered = !HasMessage() && !IsOpen() && !Replayable().text.empty();
    if (m_replayMessage && m_replayMessage->IsActiveSelf() != isOffered)
        m_replayMessage->SetActive(isOffered);
}

// On the island what the player still has to do; over a menu what is to be known about it.
TutorialMessageBox::Message TutorialMessageBox::Replayable() const
{
    const MenuBase* menu = MenuController::Current();
    const std::string window = menu ? menu->Object().name : "";
    // An empty name stands for the island. With nothing to replay and no menu open both names are
    // empty, and the empty message that comes back keeps the button hidden.
    return m_replayable.window == window ? m_replayable : AdviceAbout(window);
}

bool TutorialMessageBox::SpeaksOver(const MenuBase& menu) const
{
    return HasMessage() && (m_backdrop == &menu || m_window == menu.Object().name);
}

void TutorialMessageBox::ShowWords(bool shown) { SetShown(m_place, shown); }

// Tells what the animator has been asked for, not what it has reached, so it is already true while
// the box is still coming in.
bool TutorialMessageBox::IsOpen() const { return m_animator && m_animator->GetBool("Open"); }

bool TutorialMessageBox::ShowingMessageForTutorial(const std::string& tutorial) const { return IsOpen() && m_tutorial == tutorial; }

float TutorialMessageBox::PercentageCovering() const
{
    const Canvas* canvas = HasMessage() && m_messageHolder ? Canvas::Of(m_messageHolder->Object()) : nullptr;
    const LayoutRect* screen = canvas ? canvas->Object().Get<LayoutRect>() : nullptr;
    // A holder 160 high on a canvas of 800 gives 0.2. A canvas without height gives 0 instead of a
    // division by zero.
    return screen && screen->Size().y > 0 ? std::max(0.0f, m_messageHolder->Size().y / screen->Size().y) : 0;
}

// ---- Speaking

void TutorialMessageBox::SetMessage(const Message& message)
{
    // A message for once also wipes out the one before, so the button can't bring back something
    // older.
    m_replayable = message.onlyOnce ? Message{} : message;
    Speak(message);
}

void TutorialMessageBox::ReplayMessage()
{
    // Goes past SetMessage(), so that advice about a menu, when replayed, doesn't take the place
    // of the island's message in m_replayable.
    if (const Message again = Replayable(); !again.text.empty())
        Speak(again);
}

void TutorialMessageBox::Speak(const Message& message)
{
    // From now on the box belongs to that tutorial, which may end before anything is to be seen.
    m_tutorial = message.tutorial;
    m_window = message.window;
    m_backdrop = MenuController::Current();
    // Show() and Dismiss() both steer the animator, so the one under way has to end before the
    // next begins.
    m_messageRoutine.Stop();
    m_messageRoutine = StartRoutine(Show(message));
}

// Takes the message by value, because the routine goes on after the caller has returned and a
// reference could then point at nothing.
Routine TutorialMessageBox::Show(Message message)
{
    co_await NextFrame();
    co_await EndOfFrame();
    co_await EndOfFrame();
    // True when the box has to change edges: at the bottom, with a message about a menu, it
    // compares false with true.
    if (m_animator && m_animator->GetBool("AtTop") != !message.window.empty())
    {
        // The other edge of the screen has its own way in and out.
        m_animator->SetBool("Open", false);
        co_await Until([this] { return m_animator->IsInState("Closed"); });
        // Not before "Closed" is reached, or the old message would leave by the wrong edge.
        m_animator->SetBool("AtTop", !message.window.empty());
    }
    else if (IsOpen())
    {
        // The old text goes before the new one comes.
        m_animator->SetTrigger("Reopen");
        co_await Until([this] { return m_animator->IsInState("Reclosing"); });
        m_animator->ResetTrigger("Reopen");
        co_await Until([this] { return !m_animator->IsInState("Reclosing"); });
    }
    // Listeners get the text as it was handed in, before it is localized and its marks are filled
    // in.
    EventManager::Tutorial::OnMessageShown(message.tutorial, message.onlyOnce, message.text);
    SetText(m_message, Complete(Utils::TryLocalize(message.text, message.text)));
    if (m_portrait)
        m_portrait->ShowSprite(message.speaker.empty() ? "villain" : message.speaker);
    Arrange(message);
    // Comes last, so that text, portrait and layout are in place before the box opens.
    if (m_animator)
        m_animator->SetBool("Open", true);
}

void TutorialMessageBox::Arrange(const Message& message)
{
    const bool isOverMenu = !message.window.empty();
    SetShown(m_tapSign, message.onlyOnce);
    SetShown(m_close, isOverMenu);
    const Form& form = isOverMenu ? overMenu : onIsland;
    if (m_place)
    {
        m_place->SetHold(form.edge);
        m_place->SetSizeDelta(form.size);
        m_place->SetAnchoredPosition(form.place);
    }
    if (m_message)
    {
        constexpr float below = 17, above = 9; // the paper's lower edge is thicker
        m_message->Rectangle().SetOffsetMin({form.beforeText, below});
        // Counted from the upper right corner, so both margins are negative here and positive in
        // the line before.
        m_message->Rectangle().SetOffsetMax({-form.behindText, -above});
        m_message->style.fontSize = form.fontSize;
    }
    if (m_portrait)
        m_portrait->Object().Get<LayoutRect>()->SetSizeDelta(form.portrait);
}

// ---- Falling silent

bool TutorialMessageBox::IsClosedBy(Vector2 screen) const
{
    // The second tap of two would close what nobody has read yet.
    if (!HasMessage() || m_messageRoutine.IsRunning() || !IsOpen() || !m_animator->IsInState("Opened"))
        return false;
    const auto hits = m_window.empty() ? std::vector<InterfaceEvents::Hit>() : InterfaceEvents::HitsAt(screen);
    // Over a menu the first thing hit has to belong to the box. A tap that hits nothing, or a part
    // of the menu first, leaves the message standing.
    return m_window.empty() || (!hits.empty() && hits.front().object->IsBelow(Object()));
}

void TutorialMessageBox::HandleDismiss()
{
    // While a routine runs the call does nothing, so a second one can't start a dismissal over
    // again.
    if (!m_messageRoutine.IsRunning() && IsOpen())
        DismissMessage(false);
}

void TutorialMessageBox::DismissMessage(bool fromPlan)
{
    m_messageRoutine.Stop();
    m_messageRoutine = StartRoutine(Dismiss());
    if (fromPlan)
        m_replayable = {};
}

void TutorialMessageBox::Forget(const std::string& tutorial)
{
    // Dismissing it as from the plan clears the replay as well. If the tutorial isn't speaking,
    // the replay goes only when it is its own.
    if (HasMessageOf(tutorial))
        DismissMessage(true);
    else if (m_replayable.tutorial == tutorial)
        m_replayable = {};
}

Routine TutorialMessageBox::Dismiss()
{
    co_await NextFrame();
    // Cleared before the event, so that listeners already find the box free.
    m_tutorial.clear();
    // Whoever waited for this may go on with a new message, which ends this routine.
    EventManager::Tutorial::OnMessageDismissed();
    // The box stays open a little longer: if a listener sets a new message, Show() finds it open
    // and takes the short way through "Reopen".
    co_await EndOfFrame();
    co_await EndOfFrame();
    if (m_animator)
        m_animator->SetBool("Open", false);
}

#include "presentation/tutorial/TutorialMessageBox.h"

#include "engine/animation/StateMachine.h"
#include "engine/text/PlainText.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/EventManager.h"
#include "foundation/Utils.h"
#include "persistence/GameSave.h"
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
    text = ReplaceAll(std::move(text), "\\n", "\n");
    // Last, since the player may have typed any of the marks.
    return ReplaceAll(std::move(text), "[USERNAME]", TextLayout::Escape(GameSave::Username()));
}
}

std::span<const Field> TutorialMessageBox::Fields()
{
    static constexpr Field fields[] = {
        FIELD(TutorialMessageBox, "animator", m_animator),
        FIELD(TutorialMessageBox, "message", m_message),
        FIELD(TutorialMessageBox, "messageHolder", m_messageHolder),
        FIELD(TutorialMessageBox, "portrait", m_portrait),
        FIELD(TutorialMessageBox, "tapSign", m_tapSign),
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
    // What the player still has to do can be read again, though not over a menu.
    const bool isOffered = !m_replayable.text.empty() && !HasMessage() && !IsOpen() && !MenuController::IsShowing();
    if (m_replayMessage && m_replayMessage->IsActiveSelf() != isOffered)
        m_replayMessage->SetActive(isOffered);
}

bool TutorialMessageBox::IsOpen() const { return m_animator && m_animator->GetBool("Open"); }

bool TutorialMessageBox::ShowingMessageForTutorial(const std::string& tutorial) const { return IsOpen() && m_tutorial == tutorial; }

float TutorialMessageBox::PercentageCovering() const
{
    const Canvas* canvas = HasMessage() && m_messageHolder ? Canvas::Of(m_messageHolder->Object()) : nullptr;
    const LayoutRect* screen = canvas ? canvas->Object().Get<LayoutRect>() : nullptr;
    return screen && screen->Size().y > 0 ? std::max(0.0f, m_messageHolder->Size().y / screen->Size().y) : 0;
}

// ---- Speaking

void TutorialMessageBox::SetMessage(const std::string& tutorial, const std::string& speaker, const std::string& message, bool onlyOnce)
{
    // From now on it belongs to that tutorial, which may end before anything is to be seen.
    const Message next{tutorial, speaker.empty() ? "villain" : speaker, Utils::TryLocalize(message, message)};
    m_tutorial = tutorial;
    m_replayable = onlyOnce ? Message{} : next;
    m_messageRoutine.Stop();
    m_messageRoutine = StartRoutine(Show(next, onlyOnce));
}

void TutorialMessageBox::ReplayMessage()
{
    if (const Message again = m_replayable; !again.text.empty())
        SetMessage(again.tutorial, again.speaker, again.text, false);
}

Routine TutorialMessageBox::Show(Message message, bool onlyOnce)
{
    co_await NextFrame();
    co_await EndOfFrame();
    co_await EndOfFrame();
    if (IsOpen())
    {
        // The old text goes before the new one comes.
        m_animator->SetTrigger("Reopen");
        co_await Until([this] { return m_animator->IsInState("Reclosing"); });
        m_animator->ResetTrigger("Reopen");
        co_await Until([this] { return !m_animator->IsInState("Reclosing"); });
    }
    EventManager::Tutorial::OnMessageShown(message.tutorial, onlyOnce, message.text);
    SetText(m_message, Complete(message.text));
    if (m_portrait)
        m_portrait->ShowSprite(message.speaker);
    SetShown(m_tapSign, onlyOnce);
    if (m_animator)
        m_animator->SetBool("Open", true);
}

// ---- Falling silent

void TutorialMessageBox::HandleDismiss()
{
    // The second tap of two would close what nobody has read yet.
    if (!m_messageRoutine.IsRunning() && IsOpen() && m_animator->IsInState("Opened"))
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
    if (HasMessageOf(tutorial))
        DismissMessage(true);
    else if (m_replayable.tutorial == tutorial)
        m_replayable = {};
}

Routine TutorialMessageBox::Dismiss()
{
    co_await NextFrame();
    m_tutorial.clear();
    // Whoever waited for this may go on with a new message, which ends this routine.
    EventManager::Tutorial::OnMessageDismissed();
    co_await EndOfFrame();
    co_await EndOfFrame();
    if (m_animator)
        m_animator->SetBool("Open", false);
}

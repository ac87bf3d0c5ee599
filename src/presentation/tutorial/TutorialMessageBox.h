#pragma once
#include "engine/core/Component.h"

#include <string>

class Image;
class Label;
class LayoutRect;
class MenuBase;
class StateMachine;

namespace Tutorial
{
// Where tutorials speak. On the island a tap anywhere closes the box; over a menu, which can be used
// meanwhile, only one on the box itself. What may be heard again waits behind a small button. One message is
// under way at a time; a new one takes over.
class TutorialMessageBox final : public Component
{
public:
    struct Message
    {
        std::string tutorial;
        std::string speaker;
        std::string text;
        std::string window;    // the menu that it is about, and over which alone it is heard
        bool onlyOnce = false; // can't be heard again
    };
    void SetMessage(const Message& message);
    // `fromPlan` forgets what could be heard again.
    void DismissMessage(bool fromPlan);
    void Forget(const std::string& tutorial); // which says nothing more
    void ReplayMessage();
    // By a click that begins there. Only a message that has come to rest can be closed.
    bool IsClosedBy(Vector2 screen) const;
    void HandleDismiss();

    bool HasMessage() const { return !m_tutorial.empty(); }
    bool HasMessageOf(const std::string& tutorial) const { return HasMessage() && m_tutorial == tutorial; }
    bool ShowingMessageForTutorial(const std::string& tutorial) const;
    bool SpeaksOver(const MenuBase& menu) const;
    void ShowWords(bool shown);       // without a word to who waits for them
    float PercentageCovering() const; // part of the canvas's height; 0 without a message

    void Update() override;
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    void Speak(const Message& message);
    Message Replayable() const;
    Routine Show(Message message);
    void Arrange(const Message& message);
    Routine Dismiss();
    bool IsOpen() const;

    Ref<StateMachine> m_animator;
    Ref<Label> m_message;
    Ref<LayoutRect> m_place;
    Ref<LayoutRect> m_messageHolder;
    Ref<Image> m_portrait;      // shows the picture that is named like the speaker
    Ref<SceneObject> m_tapSign; // with what has to be closed before the tutorial goes on
    Ref<SceneObject> m_close;   // over a menu
    Ref<SceneObject> m_replayMessage;

    std::string m_tutorial;   // whose message is shown; empty: none
    std::string m_window;     // that it is about
    Ref<MenuBase> m_backdrop; // the menu that was open when it began
    Message m_replayable;
    RoutineHandle m_messageRoutine;
};
}

#pragma once
#include "engine/core/Component.h"

#include <string>

class Image;
class Label;
class LayoutRect;
class StateMachine;

namespace Tutorial
{
// Where tutorials speak: a speaker and a text, closed by a tap anywhere. What may be heard again waits
// behind a small button. One message is under way at a time; a new one takes over.
class TutorialMessageBox final : public Component
{
public:
    void SetMessage(const std::string& tutorial, const std::string& speaker, const std::string& message, bool onlyOnce);
    // `fromPlan` forgets what could be heard again.
    void DismissMessage(bool fromPlan);
    void Forget(const std::string& tutorial); // which says nothing more
    void ReplayMessage();
    // A finger came down. Only a message that has come to rest can be closed.
    void HandleDismiss();

    bool HasMessage() const { return !m_tutorial.empty(); }
    bool HasMessageOf(const std::string& tutorial) const { return HasMessage() && m_tutorial == tutorial; }
    bool ShowingMessageForTutorial(const std::string& tutorial) const;
    float PercentageCovering() const; // part of the canvas's height; 0 without a message

    void Update() override;
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    struct Message
    {
        std::string tutorial;
        std::string speaker;
        std::string text;
    };
    Routine Show(Message message, bool onlyOnce);
    Routine Dismiss();
    bool IsOpen() const;

    Ref<StateMachine> m_animator;
    Ref<Label> m_message;
    Ref<LayoutRect> m_messageHolder;
    Ref<Image> m_portrait; // shows the picture that is named like the speaker
    Ref<SceneObject> m_tapSign; // with what has to be closed before the tutorial goes on
    Ref<SceneObject> m_replayMessage;

    std::string m_tutorial; // whose message is shown; empty: none
    Message m_replayable;
    RoutineHandle m_messageRoutine;
};
}

#pragma once
#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "presentation/cutscene/CutsceneDefinition.h"
#include "foundation/BackButtonController.h"

namespace Cutscene
{
// Turns the pages of the present story: each shows for its time and then, as a rule, until the player
// taps. Whoever draws a part of the page follows NodeChanged.
class NodeController final : public Component, public IBackButtonHandler
{
public:
    // `forced`: also what seems to show already.
    static inline Event<const NodeDefinition&, bool> NodeChanged;

    static void Play();
    static void Stop(); // and the story is over
    static void SetPosition(int position, bool forced);
    static void SetPositionWithoutTransition(int position, bool forced);
    static int CurrentPosition() { return s_instance ? s_instance->m_currentNode : 0; }
    static const NodeDefinition* CurrentNode(); // none: no story is told
    // Holds the assets that are lent for the whole story.
    static const Component* Behavior() { return s_instance.Get(); }

    // The first tap completes the line that is still being written.
    void HandleTapToContinue();
    void DoBackAction() override { HandleTapToContinue(); }

    void Awake() override;
    void Start() override;
    void Update() override; // Enter and Space turn the page
    void OnDestroy() override;
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    static const NodeDefinition* NodeAt(int position);
    bool MoveTo(int position);
    Routine Playback();
    void Wait(bool forTap);

    static inline Ref<NodeController> s_instance;
    Ref<SceneObject> m_continueDisplay; // invites a tap
    Ref<SceneObject> m_continueBlocker; // takes all touches of the page
    RoutineHandle m_playback;
    int m_currentNode = 0;
    bool m_isWaitingToContinue = false;
};
}

#pragma once
#include "presentation/TutorialController.h"

class FigureRenderer;
class SimpleSpriteEffects;
class VillagerAnimationController;

namespace Tutorial
{
// Stands on an object as long as a tutorial points at it, and makes it pulse when the step wants that.
// On the copy of an interface element above the tutorials' blocker it hands taps on to the element.
class TutorialTarget final : public Component
{
public:
    void Setup(TutorialController& controller, const TargetRequest& request);
    // This object is the copy of another one.
    void SetupProxy(SceneObject& source, const TargetRequest& request);
    // The last tutorial that lets go takes the component away.
    void ReleaseTutorial(const std::string& id);
    bool FromTutorial(const std::string& id) const;

    void Update() override;

private:
    enum class Pulse
    {
        None,
        Brighten,
        Darken
    };
    void SetPulse(const std::string& highlight);
    void FindEffect();
    void EndPulse();
    void ShowPulse();
    void Tint(float darkness);
    void FollowSource();
    void HandleToggle(bool isOn);
    void HandleTap();

    std::vector<std::string> m_fromTutorial; // empty on a copy
    Ref<TutorialController> m_controller;
    Ref<SceneObject> m_source; // on a copy
    bool m_visible = true;     // the copy's graphics

    Pulse m_effectAnim = Pulse::None;
    Ref<SimpleSpriteEffects> m_effect;
    bool m_effectCreated = false;
    float m_originalLight = 0;
    Ref<VillagerAnimationController> m_villager;
    Ref<FigureRenderer> m_skeleton;
};
}

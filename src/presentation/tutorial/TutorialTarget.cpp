/*
 * Keeps the list of tutorials that point at an object and lets it pulse until the last of them
 * lets go, when the component removes itself. The pulse changes the lightness of a sprite effect
 * or tints a villager or figure, and EndPulse puts the old look back. On a copy of an interface
 * element no tutorial is listed; there it passes taps and toggles on to the source and hides the
 * copy while the source is inactive or gone.
 */
#include "presentation/tutorial/TutorialTarget.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/figure/FigureRenderer.h"
#include "engine/time/Time.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Toggle.h"
#include "foundation/events/TutorialEvents.h"
#include "presentation/SimpleSpriteEffects.h"
#include "villagers/VillagerAnimationController.h"

using Tutorial::TutorialTarget;

namespace
{
// From 0 to 1 and back in a second, slow at both ends.
float PulseNow()
{
    // r runs from 0 to 2 in each second and way from -1 to 1 and back; the cube flattens the curve
    // near both ends. At 0.25 seconds way is 0, rest is -1 and the result 0.5; at 0.5 seconds it
    // is 1.
    const double r = std::fmod(2 * Time::Running(), 2);
    const float way = 2 * static_cast<float>(r <= 1 ? r : 2 - r) - 1;
    const float side = way < 0 ? -1.0f : 1.0f;
    const float rest = way - side;
    return (side + rest * rest * rest + 1) * 0.5f;
}

template <class T>
void EnableAll(SceneObject& object, bool enabled)
{
    for (T* one : object.GetAllInChildren<T>(true))
        one->SetEnabled(enabled);
}
}

// ---- On a target

void TutorialTarget::Setup(TutorialController& controller, const TargetRequest& request)
{
    // A tutorial that sets the target twice is listed once.
    if (!FromTutorial(request.tutorial))
        m_fromTutorial.push_back(request.tutorial);
    m_controller = controller;
    SetPulse(request.highlight);
    controller.SetTargetLock(Object(), request);
    EventManager::Tutorial::OnTargetSet(request.tutorial, Object().name, request.highlight, request.forcedInput);
}

bool TutorialTarget::FromTutorial(const std::string& id) const { return std::ranges::find(m_fromTutorial, id) != m_fromTutorial.end(); }

void TutorialTarget::ReleaseTutorial(const std::string& id)
{
    // An id that isn't listed sends no event and can't end the pulse of the others.
    if (std::erase(m_fromTutorial, id) == 0)
        return;
    EventManager::Tutorial::OnTargetReleased(id, Object().name);
    if (!m_fromTutorial.empty())
        return;
    EndPulse();
    if (TutorialController* controller = m_controller.GetDying())
        controller->ReleaseTargetLock(Object());
    Destroy();
}

void TutorialTarget::Update()
{
    if (m_effectAnim != Pulse::None)
        ShowPulse();
    FollowSource();
}

// ---- Pulsing

void TutorialTarget::SetPulse(const std::string& highlight)
{
    // Any other word leaves a running pulse as it is.
    if (highlight == "Brighten" || highlight == "Darken")
    {
        m_effectAnim = highlight == "Brighten" ? Pulse::Brighten : Pulse::Darken;
        FindEffect();
    }
    else if (highlight == "Release")
        EndPulse();
}

void TutorialTarget::FindEffect()
{
    // What was found is kept until EndPulse, so a second highlight can't take a lightness in
    // mid-pulse for the original one.
    if (m_effect || m_villager || m_skeleton)
        return;
    m_villager = Object().GetInChildren<VillagerAnimationController>();
    if (!m_villager)
        m_skeleton = Object().GetInChildren<FigureRenderer>();
    if (m_villager || m_skeleton)
        return;
    m_effect = Object().GetInChildren<SimpleSpriteEffects>();
    // An effect added here goes again in EndPulse; one the object already had stays.
    m_effectCreated = !m_effect;
    m_originalLight = m_effect ? m_effect->Lightness : 0;
    if (m_effect)
        return;
    if (Image* image = Object().GetInChildren<Image>())
        m_effect = image->Object().Add<SimpleSpriteEffects>();
    else if (SpriteRenderer* sprite = Object().GetInChildren<SpriteRenderer>())
        m_effect = sprite->Object().Add<SimpleSpriteEffects>();
}

void TutorialTarget::ShowPulse()
{
    const float pulse = PulseNow();
    constexpr float strongestLight = 0.25f, strongestTint = 0.45f;
    // With an original lightness of 0.1 the peak is 0.35 for Brighten and -0.15 for Darken.
    if (m_effect)
        m_effect->Lightness = m_originalLight + pulse * (m_effectAnim == Pulse::Brighten ? strongestLight : -strongestLight);
    Tint(pulse * strongestTint);
}

void TutorialTarget::Tint(float darkness)
{
    const Colour colour = Lerp(Colour::White(), Colour::Black(), darkness);
    if (m_villager)
        m_villager->SetColor(colour);
    if (m_skeleton)
        m_skeleton->colour = colour;
}

void TutorialTarget::EndPulse()
{
    m_effectAnim = Pulse::None;
    // Tint and lightness go back before the references are cleared, because they are reached
    // through them.
    Tint(0);
    if (m_effect)
    {
        m_effect->Lightness = m_originalLight;
        m_effect->CallUpdate();
        if (m_effectCreated)
            m_effect->Destroy();
    }
    m_effect.Clear();
    m_villager.Clear();
    m_skeleton.Clear();
}

// ---- On the copy of an interface element

void TutorialTarget::SetupProxy(SceneObject& source, const TargetRequest& request)
{
    m_source = source;
    SetPulse(request.highlight);
    // What the element calls stands above it in the tree, where the copy has something else.
    if (Toggle* toggle = Object().Get<Toggle>())
    {
        // The copy must not act by itself: it leaves the group, loses its listeners and reports to
        // HandleToggle.
        toggle->SetGroup(nullptr);
        toggle->onChanged.clear();
        toggle->Changed.Subscribe(this, &TutorialTarget::HandleToggle);
        return;
    }
    Button& button = Object().GetOrAdd<Button>();
    button.onClick.clear();
    button.Clicked.Subscribe(this, &TutorialTarget::HandleTap);
}

void TutorialTarget::HandleToggle(bool isOn)
{
    if (Toggle* toggle = m_source ? m_source->Get<Toggle>() : nullptr; toggle && toggle->IsOn() != isOn)
        toggle->SetOn(isOn);
}

void TutorialTarget::HandleTap()
{
    if (!m_source)
        return;
    // Only the first component that takes clicks gets the tap.
    for (Component* component : m_source->Components())
        if (auto* taker = dynamic_cast<IPointerClick*>(component))
        {
            PointerEvent tap;
            return taker->OnPointerClick(tap);
        }
}

void TutorialTarget::FollowSource()
{
    const bool isSeen = m_source && m_source->IsActive();
    // The empty list is tested first, so m_visible changes on a copy only, and the graphics are
    // switched just when the source appears or vanishes.
    if (m_fromTutorial.empty() && std::exchange(m_visible, isSeen) != isSeen)
    {
        EnableAll<Graphic>(Object(), isSeen);
        EnableAll<SpriteRenderer>(Object(), isSeen);
    }
}

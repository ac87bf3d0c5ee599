/*
 * Plays a collection of effects when a chosen moment comes, and stops it at another. Being
 * enabled, being disabled and a tap on the button or toggle beside it all pass through Reached,
 * which compares them with the two triggers. Play starts the sound at once or after Delay and
 * keeps the voice in source, which Stop uses.
 */
#include "presentation/SoundPlayer.h"

#include "engine/core/SceneObject.h"
#include "engine/draw/Camera.h"
#include "engine/ui/Button.h"
#include "engine/ui/Toggle.h"
#include "presentation/SoundController.h"
#include "presentation/SoundSource.h"
#include "world/CameraController.h"

REGISTER_COMPONENT(SoundPlayer);

std::span<const Field> EffectPlayer::Fields()
{
    static constexpr Field fields[] = {
        FIELD(EffectPlayer, "EffectCollection", EffectCollection),
        FIELD(EffectPlayer, "WorldSound", WorldSound),
        FIELD(EffectPlayer, "KeepUpdated", KeepUpdated),
        FIELD(EffectPlayer, "Listener", Listener),
        FIELD(EffectPlayer, "AutoGrabListener", AutoGrabListener),
        FIELD(EffectPlayer, "Volume", Volume),
        FIELD(EffectPlayer, "Pitch", Pitch),
        FIELD(EffectPlayer, "Panning", Panning),
    };
    return fields;
}

std::span<const Field> SoundPlayer::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(EffectPlayer),
        FIELD(SoundPlayer, "EffectSecondaryCollection", EffectSecondaryCollection),
        FIELD(SoundPlayer, "trigger", trigger),
        FIELD(SoundPlayer, "stopTrigger", stopTrigger),
        FIELD(SoundPlayer, "Delay", Delay),
    };
    return fields;
}

std::span<const Operation> SoundPlayer::Operations()
{
    static constexpr Operation operations[] = {
        OPERATION(SoundPlayer, Play),
        OPERATION(SoundPlayer, Stop),
        OPERATION(SoundPlayer, HandleMouseUp),
    };
    return operations;
}

SoundSource* EffectPlayer::PlayNow(const std::string& collection)
{
    if (!SoundController::IsReady())
        return nullptr;
    // An empty name means the component's own EffectCollection.
    const std::string& effect = collection.empty() ? EffectCollection : collection;
    if (!WorldSound)
        return SoundController::PlayEffect(effect, Volume, Panning, Pitch);
    // Looked up at each play, so a changed main camera is followed. When there is none, Listener
    // stays as it was.
    if (const Camera* camera = AutoGrabListener ? CameraController::MainCamera() : nullptr)
        Listener = camera->Object();
    return SoundController::PlayEffect(effect, Object().Position(), Listener.Get(), KeepUpdated, Volume, Panning, Pitch);
}

// ---- Moments

void SoundPlayer::Reached(Trigger moment, const std::string& collection)
{
    // Play comes before Stop, so with both triggers on one moment an undelayed sound is stopped
    // right after it starts.
    if (trigger == moment)
        Play(collection);
    if (stopTrigger == moment)
        Stop();
}

void SoundPlayer::OnEnable()
{
    // Taps and toggles are ignored until two Updates have counted this down to 0, so a value set
    // while the screen opens makes no sound.
    m_justEnabled = 2;
    // The toggle is looked for only when there is no button.
    if ((m_button = Object().Get<Button>()))
        m_button->Clicked.Subscribe(this, &SoundPlayer::HandleUITap);
    else if ((m_toggle = Object().Get<Toggle>()))
        m_toggle->Changed.Subscribe(this, &SoundPlayer::HandleUIToggled);
    Reached(Trigger::OnEnable);
}

void SoundPlayer::OnDisable()
{
    if (m_button)
        m_button->Clicked.Unsubscribe(this, &SoundPlayer::HandleUITap);
    if (m_toggle)
        m_toggle->Changed.Unsubscribe(this, &SoundPlayer::HandleUIToggled);
    m_button.Clear();
    m_toggle.Clear();
    Reached(Trigger::OnDisable);
}

void SoundPlayer::Update()
{
    if (m_justEnabled > 0)
        --m_justEnabled;
}

void SoundPlayer::HandleUITap()
{
    if (m_justEnabled == 0)
        Reached(Trigger::OnUITap);
}

void SoundPlayer::HandleUIToggled(bool value)
{
    // Switching on passes an empty name and so plays EffectCollection; switching off plays the
    // secondary one.
    if (m_justEnabled == 0)
        Reached(Trigger::OnUITap, value ? std::string() : EffectSecondaryCollection);
}

// ---- Sound

void SoundPlayer::Play(const std::string& collection)
{
    if (Delay > 0)
        StartRoutine(PlayLater(collection));
    else
        source = PlayNow(collection);
}

// The name is taken by value because the routine outlives the call; a reference could point to a
// string that is gone after the wait.
Routine SoundPlayer::PlayLater(std::string collection)
{
    co_await Seconds(Delay);
    source = PlayNow(collection);
}

void SoundPlayer::Stop()
{
    if (source && source->Playing())
        source->Stop();
}

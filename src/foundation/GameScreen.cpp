/*
 * Brings a full screen up and takes the previous one down in two steps. Activate makes the new
 * screen active at once, then leaves the rest to two callbacks: when the display is covered, the
 * old screen goes and the new views come up; when the switch is finished, the music starts and the
 * full change is announced. Both callbacks first check that the screen still exists and is still
 * active, as another switch may have begun in between.
 */
#include "foundation/GameScreen.h"

#include "engine/core/SceneObject.h"
#include "foundation/events/AudioEvents.h"
#include "foundation/events/SceneEvents.h"
#include "foundation/GameSystem.h"
#include "foundation/SceneLoadControl.h"
#include "foundation/TransitionScreen.h"
#include "presentation/SoundController.h"

std::span<const Field> GameScreen::Fields()
{
    static constexpr Field fields[] = {
        FIELD(GameScreen, "views", m_views),
        FIELD(GameScreen, "registerBackButton", m_registerBackButton),
        FIELD(GameScreen, "sceneToLoad", m_sceneToLoad),
        FIELD(GameScreen, "musicToPlay", m_musicToPlay),
    };
    return fields;
}

std::span<const Operation> GameScreen::Operations()
{
    static constexpr Operation operations[] = {
        OPERATION(GameScreen, Hide),
        OPERATION(GameScreen, Show),
    };
    return operations;
}

void GameScreen::Activate(GameScreen* controlToDeactivate)
{
    const GameScenes scene = GameScene();
    const bool sameScreen = controlToDeactivate == this;
    // Read before the pointer is cleared below, so a screen that replaces itself still reports its
    // own scene as the one before.
    const GameScenes before = controlToDeactivate ? controlToDeactivate->GameScene() : GameScenes::NONE;
    // A screen that replaces itself is taken down now, not under cover, and announces the change
    // here. The covered step therefore finds no old screen and doesn't raise SceneChanged again.
    if (sameScreen)
    {
        controlToDeactivate = nullptr;
        Deactivate();
        EventManager::System::OnSceneChanged(scene, scene);
    }
    else if (m_active)
        // Back from a switch that came to nothing: it was never covered.
        Deactivate();
    Object().SetActive(true);
    EventManager::Audio::MusicToggled.Subscribe(this, &GameScreen::HandleMusicToggled);
    m_active = true;
    if (m_registerBackButton)
        BackButtonController::RegisterScreen(this);
    OnActivate();

    // The overlays outlive a screen that a restart takes away meanwhile.
    const Ref<GameScreen> self = this, old = controlToDeactivate;
    const auto covered = [self, old, before, sameScreen] {
        // Another screen may have been asked for meanwhile, also the old one again.
        if (old && old.Get() != GameSystem::ActiveGameControl())
            old->Deactivate();
        if (!self || !self->Active())
            return;
        self->ActivateViews();
        if (!sameScreen)
            EventManager::System::OnSceneChanged(self->GameScene(), before);
    };
    const auto finished = [self, before] {
        if (self && self->Active())
            self->FinishSwitch(before);
    };
    // The start and the menu share one picture: between them there is nothing to cover.
    const bool isSamePicture = before == GameScenes::NONE || before == GameScenes::LOADING;
    // A named scene needs the loading overlay, whatever was there before. Without one, LOADING to
    // MENU switches at the end of the frame, while MAP to MENU fades.
    if (m_sceneToLoad.empty() && isSamePicture)
        StartRoutine(SwitchAtOnce(covered, finished));
    else if (m_sceneToLoad.empty())
        TransitionScreen::DoTransition(covered, finished, true);
    else
        SceneLoadControl::DoTransition(m_sceneToLoad, covered, finished);
}

Routine GameScreen::SwitchAtOnce(std::function<void()> covered, std::function<void()> finished)
{
    // Lets Activate return before the callbacks run; they then come in the same order as under an
    // overlay.
    co_await EndOfFrame();
    covered();
    finished();
}

void GameScreen::FinishSwitch(GameScenes before)
{
    // After a long absence its music has begun already.
    HandleMusicToggled(SoundController::GetMusicVolume());
    EventManager::System::OnSceneFullyChanged(GameScene(), before);
}

void GameScreen::Deactivate()
{
    // Everything that Activate set up is undone here; Activate relies on it to avoid a second
    // subscription when the screen was still active.
    EventManager::Audio::MusicToggled.Unsubscribe(this, &GameScreen::HandleMusicToggled);
    m_active = false;
    if (m_registerBackButton)
        BackButtonController::Unregister(this);
    OnDeactivate();
    DeactivateViews();
    Object().SetActive(false);
}

void GameScreen::ActivateViews()
{
    for (const Ref<GameView>& view : m_views)
        if (view)
            view->Activate(*this);
    OnViewActivate();
}

void GameScreen::DeactivateViews()
{
    for (const Ref<GameView>& view : m_views)
        if (view)
        {
            // Takes back an earlier Hide, so that the view isn't still hidden when the screen next
            // comes up.
            view->Show();
            view->Deactivate();
        }
    OnViewDeactivate();
}

void GameScreen::Hide()
{
    if (!m_active)
        return;
    for (const Ref<GameView>& view : m_views)
        if (view)
            view->Hide();
    OnHide();
}

void GameScreen::Show()
{
    if (!m_active)
        return;
    for (const Ref<GameView>& view : m_views)
        if (view)
            view->Show();
    OnShow();
}

// Music that is switched on again is that of the active screen.
void GameScreen::HandleMusicToggled(float volume)
{
    // The right track plays on instead of starting over; another track, or silence, gives way to
    // this screen's music.
    const bool isPlaying = SoundController::IsPlayingMusic() && SoundController::GetCurrentMusicID() == m_musicToPlay;
    if (volume > 0 && !m_musicToPlay.empty() && !isPlaying)
        SoundController::PlayMusic(m_musicToPlay);
}

void GameScreen::Update()
{
    // An object that was switched on without Activate switches itself off again at its first
    // update.
    if (m_active)
        OnUpdate();
    else
        Object().SetActive(false);
}

void GameScreen::OnDestroyed()
{
    // A screen may be destroyed while active, so the subscription ends here too. After an ordinary
    // Deactivate this calls OnDeactivate a second time, which overrides must bear.
    EventManager::Audio::MusicToggled.Unsubscribe(this, &GameScreen::HandleMusicToggled);
    progressTracker.OnDestroy();
    OnDeactivate();
}

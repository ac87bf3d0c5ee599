/*
 * Checks who gets a voice, how loud it is and when it is let go, with a real SoundController but a
 * clock moved by hand. A test first defines its sounds in DataStorage, then calls Begin, which
 * creates the controller and announces the definitions; after that it plays sounds and passes
 * time. The fixture allows two normal voices, so that a third sound already has to compete. Volume
 * sliders, music order, loading of clips, muting and button clicks are tried in the same setting.
 */
#include "data/DataStorage.h"
#include "data/JsonDefinitions.h"
#include "engine/app/App.h"
#include "engine/assets/Assets.h"
#include "engine/core/Loop.h"
#include "engine/core/Random.h"
#include "engine/core/Scenes.h"
#include "engine/draw/Camera.h"
#include "engine/sound/AudioOutput.h"
#include "engine/time/Time.h"
#include "engine/ui/Button.h"
#include "foundation/events/AudioEvents.h"
#include "foundation/events/LoadEvents.h"
#include "presentation/MusicController.h"
#include "presentation/SoundController.h"
#include "presentation/SoundPlayer.h"
#include "presentation/SoundSource.h"
#include "TemporaryFolder.h"

#include <gtest/gtest.h>

namespace
{
// The controller with two normal voices and the sounds that a test names; all play the same short clip.
class Sound : public testing::Test
{
protected:
    // The number of voices is set here, before Begin creates the controller.
    void SetUp() override
    {
        App::OpenContent(SOURCE_DIR "/content");
        SceneObject::Create("Data").Add<DataStorage>();
        DataStorage::Audios().Normal_Count = 2;
    }
    // The master volume and the scripted random numbers are static and would otherwise carry over
    // into the next test.
    void TearDown() override
    {
        AudioOutput::SetMasterVolume(1);
        Random::ClearScript();
        Assets::Clear();
        Scenes::source = nullptr;
        Scenes::ForgetTemplates();
    }
    // The reference stays valid when more sounds are defined, because the list holds shared
    // pointers and not the definitions themselves. Changes made through it belong before Begin.
    // Preloading is on so that a missing clip can't disturb tests about something else.
    static SoundDefinition& Define(const char* id, const char* collection = "")
    {
        auto definition = std::make_shared<SoundDefinition>();
        definition->id = id;
        definition->FilePath = "Sounds/congrats";
        definition->EffectCollection = collection;
        definition->ForcePreLoad = true;
        DataStorage::Audios().def.push_back(definition);
        return *definition;
    }
    static SoundDefinition& DefineMusic(const char* id, int priority = 0)
    {
        SoundDefinition& music = Define(id);
        music.Music = true;
        music.Collection = 0;
        music.Priority = priority;
        return music;
    }
    // Comes after all definitions of a test, since OnDefinitionLoaded is raised once, here. The
    // ASSERT leaves this helper but not the calling test.
    void Begin()
    {
        controller = &SceneObject::Create("SoundController").Add<SoundController>();
        SoundController::Initialize();
        EventManager::Load::OnDefinitionLoaded();
        ASSERT_TRUE(SoundController::IsReady());
    }
    // Moves the clock by the whole time but runs a single frame. Pass(20) is therefore one update
    // that finds 20 s gone, not a thousand small ones.
    static void Pass(double seconds)
    {
        Time::AdvanceManually(seconds);
        Loop::Frame(0.02);
    }
    SoundController* controller = nullptr;
};
}

TEST_F(Sound, BusyVoicesKeepTheirSound)
{
    Define("a");
    Define("b");
    Define("loop").Loop = true;
    Begin();
    SoundSource* first = SoundController::Play("a");
    SoundSource* second = SoundController::Play("a");
    EXPECT_NE(first, second);
    // Both voices are busy with "a", which is no loop. The caller still gets a voice, so a
    // returned pointer is no proof that the sound asked for is the one that plays.
    SoundSource* third = SoundController::Play("b");
    ASSERT_TRUE(third);
    EXPECT_EQ(third->Info()->Def().id, "a") << "a voice is handed out, yet it goes on with its own sound";
    // Longer than the clip, so both voices end and drop their references to it.
    Pass(20);
    EXPECT_FALSE(first->Playing());
    EXPECT_EQ(first->Info()->references, 0);

    SoundController::Play("loop");
    SoundController::Play("loop");
    EXPECT_EQ(SoundController::Play("b"), nullptr) << "loops give way to nobody";
    EXPECT_EQ(SoundController::Play("nonsense"), nullptr);
}

TEST_F(Sound, WorkOutOfEarshotGivesWay)
{
    Define("work").Loop = true;
    Define("cough");
    Define("volcano").Priority = 9;
    Begin();
    SceneObject& listener = SceneObject::Create("Listener");
    // Both voices now loop the same work, one close to the listener and one 5000 away. The cough
    // gets the distant one. The volcano then takes the near loop because of its priority of 9,
    // although that one can be heard.
    const SoundSource* near = SoundController::Play("work", {10, 0, 0}, &listener, true);
    const SoundSource* far = SoundController::Play("work", {5000, 0, 0}, &listener, true);
    EXPECT_EQ(SoundController::Play("cough"), far);
    EXPECT_EQ(far->Info()->Def().id, "cough");
    EXPECT_EQ(SoundController::Play("volcano"), near) << "what matters more is heard, whoever is at work";
    EXPECT_EQ(near->Info()->Def().id, "volcano");
}

TEST_F(Sound, NobodyAtWorkSilencesAFire)
{
    Define("work").Loop = true;
    SoundDefinition& fire = Define("fire");
    fire.Loop = true;
    fire.Priority = 1;
    Begin();
    SceneObject& listener = SceneObject::Create("Listener");
    const SoundSource* burning = SoundController::Play("fire", {5000, 0, 0}, &listener, true);
    const SoundSource* working = SoundController::Play("work", {10, 0, 0}, &listener, true);
    // With the slider at 0 neither loop can be heard, so distance no longer tells them apart. The
    // new work has to replace the old work and leave the fire, which has a priority of 1, even
    // though the fire is far away.
    SoundController::SetSFXVolume(0);
    EXPECT_EQ(SoundController::Play("work", {20, 0, 0}, &listener, true), working);
    EXPECT_EQ(burning->Info()->Def().id, "fire") << "nothing would begin it again";
}

TEST_F(Sound, TheSlidersCountWhetherOrNotTheClipWasThere)
{
    Define("drop");
    DefineMusic("song");
    // Preloading is switched off before Begin, so that the first round of the loop plays clips
    // that still have to be loaded and the second finds them in memory.
    for (const auto& sound : DataStorage::Audios().def)
        sound->ForcePreLoad = false;
    Begin();
    SoundController::SetSFXVolume(0.5f);
    SoundController::SetMusicVolume(0.5f);
    for (const char* clip : {"missing", "there"})
    {
        const SoundSource* drop = SoundController::Play("drop");
        const SoundSource* song = SoundController::PlayMusic("song");
        Pass(0.02);
        EXPECT_EQ(drop->Output().Volume(), 0.5f) << clip;
        EXPECT_EQ(song->Output().Volume(), 0.5f) << clip;
        // Frees the voices, and the frame after it lets the stop take effect, so that the second
        // round starts its sounds anew.
        SoundController::StopAllSFX();
        SoundController::StopAllMusic();
        Pass(0.02);
    }
}

TEST_F(Sound, WhatGoesOnFollowsTheSliderAndComesBack)
{
    Define("work", "work").Loop = true;
    Define("cough", "cough");
    // Equal limits leave no range for the volume. The first definition is "work", so it plays at
    // 0.4, and at 0.4 x 0.5 = 0.2 with the slider at half.
    DataStorage::Audios().def.front()->MinimumVolume = DataStorage::Audios().def.front()->MaximumVolume = 0.4f;
    Begin();
    SceneObject& listener = SceneObject::Create("Listener");
    const SoundSource* work = SoundController::PlayEffect("work", {}, &listener, true);
    const SoundSource* cough = SoundController::PlayEffect("cough");
    SoundController::SetSFXVolume(0.5f);
    Pass(0.1);
    EXPECT_FLOAT_EQ(work->Output().Volume(), 0.2f);
    // At 0 a single sound is stopped and a new one is refused, but loops are kept and may even
    // begin. They have to be there when the slider goes up again, since nobody would start them a
    // second time.
    SoundController::SetSFXVolume(0);
    Pass(0.1);
    EXPECT_EQ(SoundController::Loudness("work"), 0);
    EXPECT_FALSE(cough->Playing());
    EXPECT_EQ(SoundController::PlayEffect("cough"), nullptr);
    const SoundSource* begunUnheard = SoundController::PlayEffect("work");
    Pass(0.1);
    SoundController::SetSFXVolume(1);
    for (const SoundSource* voice : {work, begunUnheard})
    {
        ASSERT_TRUE(voice && voice->Playing());
        EXPECT_FLOAT_EQ(voice->Output().Volume(), 0.4f);
    }
}

TEST_F(Sound, WhoIsNearSoundsAtTheirOwnPitch)
{
    Define("work").Loop = true;
    Begin();
    // These give a dropoff of 0.1 and a dropat of 1.25. A sound right at the listener must keep a
    // pitch of exactly 1 with them.
    SoundController::SetGlobalDropoff(32.0f / 320); // as the island's view does at this zoom
    SoundController::SetGlobalDropat(320.0f / 256);
    SceneObject& listener = SceneObject::Create("Listener");
    EXPECT_EQ(SoundController::Play("work", {}, &listener, true)->Output().Pitch(), 1);
}

TEST_F(Sound, TheWorldFadesWithDistance)
{
    Define("a");
    Begin();
    SceneObject& listener = SceneObject::Create("Listener");
    SoundSource* voice = SoundController::Play("a", {300, 0, -40}, &listener, true);
    ASSERT_TRUE(voice);
    EXPECT_NEAR(voice->Output().Volume(), 0.56f, 1e-4f);
    // The voice is already playing. The new settings have to reach it with the next frame, not
    // just sounds that begin later.
    SoundController::SetGlobalDropoff(32.0f / 320); // as the island's view does at this zoom
    SoundController::SetGlobalDropat(320.0f / 256);
    Pass(0.1);
    EXPECT_NEAR(voice->Output().Volume(), 0.957f, 1e-3f);
    // Now just the 40 in z lies between voice and listener, and that takes nothing off the volume.
    listener.SetPosition({300, 0});
    Pass(0.1);
    EXPECT_EQ(voice->Output().Volume(), 1);
}

TEST_F(Sound, CollectionsPlayAnyOfTheirSounds)
{
    Define("a", "knock");
    Define("b", "knock");
    Define("c");
    Begin();
    // The scripted 1 picks the second sound of the collection, counted from 0, which is "b".
    Random::Script({1});
    EXPECT_EQ(SoundController::PlayEffect("knock")->Info()->Def().id, "b");
    EXPECT_EQ(SoundController::PlayEffect("c"), nullptr) << "that is an id, not a collection";
    SoundController::SetSFXVolume(0);
    EXPECT_EQ(SoundController::PlayEffect("knock"), nullptr);
}

TEST_F(Sound, MusicGivesWayToMusicOfItsRank)
{
    DefineMusic("village", 5).Loop = true;
    DefineMusic("shore", 5);
    DefineMusic("jingle", 4);
    Begin();
    SoundSource* voice = SoundController::PlayMusic("village");
    ASSERT_TRUE(voice);
    // A lower priority is turned away and leaves the music alone. An equal one is enough to take
    // over, and it does so in the same voice, even from a loop.
    EXPECT_EQ(SoundController::PlayMusic("jingle"), nullptr);
    EXPECT_EQ(SoundController::GetCurrentMusicID(), "village");
    EXPECT_EQ(SoundController::PlayMusic("shore"), voice);
    EXPECT_EQ(voice->Info()->Def().id, "shore");

    SoundController::SetMusicVolume(0.5f);
    SoundController::SetMusicVolume(1);
    EXPECT_EQ(voice->Output().Volume(), 1) << "a full slider is full volume";
    // The current id is empty at once, while the voice itself is checked after a frame.
    SoundController::SetMusicVolume(0);
    EXPECT_EQ(SoundController::GetCurrentMusicID(), "");
    Pass(0.1);
    EXPECT_FALSE(SoundController::IsPlayingMusic());
}

TEST_F(Sound, MusicGoesOnFromPieceToPiece)
{
    DefineMusic("village");
    DefineMusic("shore");
    Begin();
    Scenes::InstantiateFrom(Json::Parse(R"({"components":[{"type":"MusicController","musicToPlay":["village","shore"]}]})"));
    // The first piece is started by the test. From then on the controller follows its list, and
    // after the last piece it begins at the front again.
    SoundController::PlayMusic("village");
    Pass(60);
    EXPECT_EQ(SoundController::GetCurrentMusicID(), "shore");
    EXPECT_TRUE(SoundController::IsPlayingMusic());
    Pass(60);
    EXPECT_EQ(SoundController::GetCurrentMusicID(), "village");
    // With the slider at 0 the controller must not start the next piece. The toggle event brings
    // the music back within the call, without a frame.
    SoundController::SetMusicVolume(0);
    Pass(1);
    EXPECT_FALSE(SoundController::IsPlayingMusic());
    EventManager::Audio::OnMusicToggled(0.7f);
    EXPECT_TRUE(SoundController::IsPlayingMusic());
}

TEST_F(Sound, AMissingClipFreesItsVoice)
{
    // Without preloading the missing file is noticed only after the sound was asked for. Until
    // then the voice counts as playing, and the next frame has to free it and drop its reference.
    Define("a").ForcePreLoad = false;
    DataStorage::Audios().def.back()->FilePath = "Sounds/no_such_sound";
    Begin();
    SoundSource* voice = SoundController::Play("a");
    EXPECT_TRUE(voice->Playing());
    Pass(0.1);
    EXPECT_FALSE(voice->Playing());
    EXPECT_EQ(voice->Info()->references, 0);
}

TEST_F(Sound, IdleClipsAreLetGoButNotThoseThatSound)
{
    Define("heard");
    Define("sounding").Loop = true;
    DefineMusic("music");
    Begin();
    const auto info = SoundController::Play("heard")->Info();
    Pass(10); // over
    const auto sounding = SoundController::Play("sounding")->Info();
    // Makes the loop look as if it hadn't been used since the clock began, longer than the sound
    // that is over. It must keep its clip all the same because it is playing.
    sounding->lastUsedAt = 0;
    Pass(31);
    EXPECT_FALSE(info->LoadedInMemory());
    EXPECT_TRUE(sounding->LoadedInMemory());
}

TEST_F(Sound, MutedByTwoIsHeardAgainAfterOne)
{
    Begin();
    // Muting is a switch and not a count: one UnMute undoes two Mutes. This first UnMute isn't
    // saved up either, as the Mutes after it still silence everything.
    SoundController::UnMute();
    SoundController::Mute();
    SoundController::Mute();
    EXPECT_EQ(AudioOutput::MasterVolume(), 0);
    SoundController::UnMute();
    EXPECT_EQ(AudioOutput::MasterVolume(), 1);
}

TEST_F(Sound, ButtonsClickOnceTheyHaveBeenThereForTwoFrames)
{
    Define("click", "Button Click");
    Begin();
    SceneObject& object = *Scenes::InstantiateFrom(
        Json::Parse(R"({"components":[{"type":"Button"},{"type":"SoundPlayer","EffectCollection":"Button Click","trigger":"OnUITap"}]})"));
    // Each call clicks, notes whether a voice plays and then runs one frame. The result is taken
    // before Pass(20), which would end the sound. So the three clicks come after 0, 1 and 2
    // frames, and the third is heard. No voice at all counts as silence.
    const auto plays = [&] {
        object.Get<Button>()->Click();
        SoundSource* voice = controller->Object().GetInChildren<SoundSource>();
        const bool sounds = voice && voice->Playing();
        Pass(20);
        return sounds;
    };
    EXPECT_FALSE(plays());
    EXPECT_FALSE(plays());
    EXPECT_TRUE(plays());
}

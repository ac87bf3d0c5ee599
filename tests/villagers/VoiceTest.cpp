/*
 * Checks which sound a villager's voice picks and which sound it may stop. Define puts sounds into
 * DataStorage, Join adds the people, and Begin then starts the SoundController and raises the
 * events that loading would raise. After that PlaySound returns the source that plays, or null if
 * there is no such sound, and Played turns it into an id.
 */
#include "data/JsonDefinitions.h"
#include "foundation/events/LoadEvents.h"
#include "foundation/events/VillageEvents.h"
#include "presentation/SoundController.h"
#include "presentation/SoundSource.h"
#include "villagers/VillageFixture.h"
#include "villagers/Villager.h"

class VillagerVoice : public VillageFixture
{
protected:
    // The sounds share one recording, so only the id tells the tests which one was chosen.
    static void Define(const std::string& id, bool loops = false)
    {
        auto sound = std::make_shared<SoundDefinition>();
        sound->id = sound->EffectCollection = id;
        sound->FilePath = "Sounds/congrats";
        sound->ForcePreLoad = true;
        sound->Loop = loops;
        DataStorage::Audios().def.push_back(sound);
    }
    // Call this after the sounds are defined and the people have joined, because the events
    // announce both as ready.
    static void Begin()
    {
        DataStorage::Audios().Normal_Count = 3;
        SceneObject::Create("SoundController").Add<SoundController>();
        SoundController::Initialize();
        EventManager::Load::OnDefinitionLoaded();
        EventManager::Game::OnVillagersReady();
    }
    static std::string Played(SoundSource* sound) { return sound ? sound->Info()->Def().id : "nothing"; }
};

TEST_F(VillagerVoice, FallsBackOnWhatThereIs)
{
    const auto withTone = [](int tone) { return [tone](VillagerSave& record) { record.audioTone = tone; }; };
    // Each person misses the best match in some way. The boy has tone 12 and gets the male voice
    // 1, the girl of 6 finds her own kid voice 3, and the woman with tone 3 gets the female sound
    // without a number. At 12.5 she no longer takes the kid voice, though its number would fit.
    Define("no_male1");
    Define("no_kid3");
    Define("no_female");
    Villager& boy = Join(male, 11.5f, withTone(12));
    Villager& girl = Join(female, 6, withTone(3));
    Villager& woman = Join(female, 12.5f, withTone(3));
    Begin();
    EXPECT_EQ(Played(boy.PlaySound("no_#")), "no_male1");
    EXPECT_EQ(Played(girl.PlaySound("no_#")), "no_kid3");
    EXPECT_EQ(Played(woman.PlaySound("no_#")), "no_female");
    EXPECT_EQ(Played(woman.PlaySound("hum")), "nothing");
}

TEST_F(VillagerVoice, StopsItsOwnSoundAndNobodyElses)
{
    // Both sounds loop, so one that falls silent within a few frames was stopped and did not just
    // run out.
    Define("saw", true);
    Define("hammer", true);
    Villager& villager = Join(male);
    Begin();
    SoundSource* saw = villager.PlaySound("saw");
    ASSERT_TRUE(saw);
    ASSERT_EQ(Played(villager.PlaySound("hammer")), "hammer");
    // The old sound is checked after a frame, not right after the new one has begun.
    Loop::Frame(0.02);
    EXPECT_FALSE(saw->Playing());

    // The voice has ended by itself and belongs to somebody else now.
    SoundSource* hammer = villager.PlaySound("hammer");
    ASSERT_TRUE(hammer);
    hammer->Stop();
    Loop::Frame(0.02);
    Loop::Frame(0.02);
    ASSERT_FALSE(hammer->Playing());
    // This starts the source directly, without the villager, as another owner would. The saw may
    // have lost its info by now, so the hammer's own serves as a substitute.
    hammer->Play(saw->Info() ? saw->Info() : hammer->Info());
    // The villager still played on this source last, but must notice that the sound on it is no
    // longer theirs.
    villager.StopSound();
    Loop::Frame(0.02);
    EXPECT_TRUE(hammer->Playing());
}

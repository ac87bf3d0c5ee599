// The second chapter begins: the volcano erupts, rocks fall on what the first one built, and the island
// is left in its new shape. What the rocks change here, the objects' own chapters say after a restart.
#include "world/MapEffectsController.h"

#include "buildings/ClothingHut.h"
#include "buildings/RepairableHut.h"
#include "engine/core/SceneObject.h"
#include "engine/time/Time.h"
#include "foundation/events/VillageEvents.h"
#include "foundation/events/VillagerEvents.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/SaveController.h"
#include "presentation/CutsceneController.h"
#include "presentation/MusicController.h"
#include "presentation/SoundController.h"
#include "puzzles/ConstructionTable.h"
#include "puzzles/WaterOil.h"
#include "screen/HudDisplay.h"
#include "screen/Owed.h"
#include "villagers/People.h"
#include "villagers/PeopleAtWork.h"
#include "world/CameraScene.h"
#include "world/IslandExtension.h"
#include "world/LandLook.h"
#include "world/MapController.h"
#include "world/Meteorite.h"
#include "world/VolcanoController.h"

namespace
{
using Names = std::vector<const char*>;

void Hide(const Names& objects)
{
    for (const char* id : objects)
        if (const InteractiveObject* object = Island::GetTarget(id))
            object->Object().SetActive(false);
}

void Show(const Names& objects)
{
    for (const char* id : objects)
        if (const InteractiveObject* object = Island::GetTarget(id))
            object->Object().SetActive(true);
}

void RefreshLooks(const Names& objects)
{
    for (const char* id : objects)
        if (InteractiveObject* object = Island::GetTarget(id))
            object->UpdateState();
}

// A rock falls on the first object, and this is what it does.
struct Impact
{
    const char* target;
    Names hides;
    Names shows;
    Names refreshes;
    const char* sound = nullptr;

    void Happen() const
    {
        constexpr float loudness = 0.6f; // several come down together, beside the rocks' own blows
        Hide(hides);
        Show(shows);
        RefreshLooks(refreshes);
        if (sound)
            SoundController::PlayEffect(sound, loudness);
    }
};

const Impact onTopTrees[]{{"toptrees", {"toptrees"}, {"burnttreeleft", "burnttreeright", "digsitea"}}};
const Impact onClayHut[]{{"clayhut", {"clayhut"}, {"crater1"}}};
const Impact onKraken[]{
    {"krakenstatue", {"krakenstatue", "yellowstatue"}, {"krakengarden", "krakendebris", "digsitec"}, {"krakengarden"}},
    {"stonepedestal1", {"stonepedestal1"}},
    {"stonepedestal2", {"stonepedestal2"}},
    {"metalpedestal1", {"metalpedestal1"}},
    {"metalpedestal2", {"metalpedestal2"}},
};
constexpr const char* crash = "destroy building";
constexpr const char* afterwards = "CS_Chapter2";
const Impact onHuts[]{
    {"hutc", {}, {}, {"hutc"}, crash},
    {"clothinghut", {}, {}, {"clothinghut"}, crash},
    {"hutb", {}, {}, {"hutb"}, crash},
    {"huta", {}, {}, {"huta"}, crash},
};
const Impact onTreeOfLife[]{{"treeoflife", {"treeoflife", "rightwaterfall", "redstatue", "bluestatue", "ministatue"},
    {"lavaaroundtree", "digsiteb", "mural", "scarecrowpumpkin", "scarecrowhayplant"}, {"scarecrowhayplant"}}};

void DropRock(const Impact& impact)
{
    const InteractiveObject* target = Island::GetTarget(impact.target);
    SceneObject* rock = target ? Island::CreatePrefab("FallingRock", "Entities") : nullptr;
    if (Meteorite* meteorite = rock ? rock->Get<Meteorite>() : nullptr)
        meteorite->Setup(target->Object().Position(), [&impact] { impact.Happen(); });
    else
        impact.Happen();
}

constexpr float fallLasts = 2; // seconds

// The view goes there, and each rock is seen to land.
Routine RocksFall(Vector2 view, std::span<const Impact> impacts, float burnt)
{
    constexpr float apart = 0.4f, near = 0.8f, look = 0.9f; // seconds; zoom; seconds
    CameraController::SetTarget(Vector3(view), near);
    co_await Seconds(0.8);
    for (const Impact& impact : impacts)
    {
        DropRock(impact);
        co_await Seconds(apart);
    }
    const float sinceFirst = apart * static_cast<float>(impacts.size());
    co_await Seconds(fallLasts - sinceFirst);
    LandLook::fire = burnt;
    co_await Seconds(sinceFirst - apart + look);
}

void GiveAll(const char* plan)
{
    ForEachLiving([plan](Villager* villager) { TakeUp(villager, plan); });
}

void SetHutsOnFire()
{
    for (const char* id : {"huta", "hutb", "hutc"})
        if (RepairableHut* hut = dynamic_cast<RepairableHut*>(Island::GetTarget(id)))
            hut->HutCatchChapter2Fire();
    if (ClothingHut* hut = dynamic_cast<ClothingHut*>(Island::GetTarget("clothinghut")))
        hut->HutCatchFire();
}

void CallVillageToWatch()
{
    if (InteractiveObject* place = Island::GetTarget("volcanowatch"))
        ForEachLiving([place](Villager* villager) { SendTo(villager, place, {.keepCarrying = true}); });
}

// The village's tune is silent, and comes back when all is over.
struct Silence
{
    Silence()
    {
        MusicController::isSilent = true;
        SoundController::StopAllMusic();
    }
    ~Silence() { MusicController::isSilent = false; }
    Silence(const Silence&) = delete;

    const std::string tune = SoundController::GetCurrentMusicID();
};

// While it lasts, the player watches, and nothing is saved unless they leave.
struct Curtain
{
    explicit Curtain(const Turn& turn) : camera(turn)
    {
        HudDisplay::Hide();
        CameraController::SetHeadroom(420); // for all that the mountain throws up
        LandLook::fire = 0.0f;
    }
    ~Curtain()
    {
        LandLook::fire.reset();
        CameraController::SetHeadroom(0);
        HudDisplay::Show();
    }
    Curtain(const Curtain&) = delete;

    const CameraScene camera;
    const SaveGuard save{"chapter 2 intro", SaveLock::Timers};
};

// Objects show themselves for the chapter; what it takes away goes in the course of the eruption.
void TurnChapter()
{
    GameSave::IslandGeneric().SetChapter(2);
    EventManager::Game::OnVillagePrep(false);
    EventManager::Game::OnVillagersMaxUpdated();
}
}

void MapEffectsController::DoChapter2Intro()
{
    // Whoever asks again while it waits or plays means the same eruption.
    if (s_instance && !s_instance->m_eruption.IsRunning())
        s_instance->m_eruption = s_instance->StartRoutine(s_instance->Chapter2Intro());
}

Routine MapEffectsController::Chapter2Intro()
{
    Turn turn(Act::Scene);
    co_await turn.Comes();
    // For who is killed during the long scene.
    SaveController::ForceSave(true);
    {
        const Curtain curtain(turn);
        // Until it is over it stays owed, and whoever comes back meanwhile finds the first chapter.
        Owed::WriteDown(Owed::eruption);
        CallVillageToWatch();
        CameraController::SetTarget({700, 2400, 0});
        co_await Seconds(0.1);
        CameraController::SetZoomTarget(1);
        VolcanoController::DoMajorTremor();
        const Silence silence;

        // The volcano swells and bursts.
        for (float time = 0; time < 4; time += Time::DeltaTime())
        {
            SetVolcanoAmount(time * 0.25f);
            co_await NextFrame();
        }
        SetVolcanoAmount(1);
        VolcanoController::DoChapter2Explode();
        co_await Seconds(5);
        TurnChapter();
        SetHutsOnFire(); // which shows as the rocks hit them
        // The blow throws the view back.
        for (float time = 0; time < 5; time += Time::DeltaTime())
        {
            SetVolcanoDarkness(time * 0.2f);
            const float left = 1 - time * 0.2f;
            CameraController::SetZoom(0.5f + 0.5f * left * left * left);
            co_await NextFrame();
        }

        GiveAll("MosquitoSwarm-plan");
        co_await RocksFall({420, 1900}, onTopTrees, 0.2f);
        co_await RocksFall({640, 1240}, onClayHut, 0.4f);
        if (WaterOil* oil = dynamic_cast<WaterOil*>(Island::GetTarget("wateroil")))
            oil->FadeIn();
        co_await RocksFall({1080, 1360}, onKraken, 0.6f);
        Show({"residencehut"});
        RefreshLooks({"residencehut"});
        GiveAll("wanderAfterVolcano");
        co_await RocksFall({1160, 840}, onHuts, 0.8f);
        co_await RocksFall({1650, 1480}, onTreeOfLife, 1);
        RefreshLooks({"farm"});
        Show({"scarecrow"});
        RefreshLooks({"scarecrow", "appletreecraft"});
        if (ConstructionTable* table = IslandExtension::GetTargetType<ConstructionTable>())
            table->UpdateObjectStatus();

        bool isNewIsland = false;
        for (float time = 0; time < 5; time += Time::DeltaTime())
        {
            SetVolcanoDarkness(1 - time * 0.2f);
            SetVolcanoAmount(1 - time * 0.2f);
            // Before it is light again, the island becomes what a restart would show.
            if (time > 0.5f && !std::exchange(isNewIsland, true))
                Island::ShowChapter();
            co_await NextFrame();
        }
        SetVolcanoDarkness(0);
        SetVolcanoAmount(0);
        if (!silence.tune.empty())
            SoundController::PlayMusic(silence.tune);
        // Rocks and lava changed where people can walk.
        MapController::Unload();
        MapController::SetupSearch();
    }
    Owed::WriteDown("story", afterwards);
    Owed::StrikeOff(Owed::eruption);
    CutsceneController::PlayWithin(turn, afterwards);
    co_await Until([] { return !CutsceneController::currentCutscene; });
}

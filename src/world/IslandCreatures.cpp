// Small creatures, flags that change the island once, and where the camera looks.
#include "world/Island.h"

#include "engine/core/SceneObject.h"
#include "foundation/AssetLoader.h"
#include "foundation/SceneLoadControl.h"
#include "nature/HermitCrabPassive.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/GameSavePuzzles.h"
#include "presentation/EffectsController.h"
#include "presentation/TutorialController.h"
#include "screen/Owed.h"
#include "store/DailyRewardsMenu.h"
#include "villagers/People.h"
#include "villagers/VillagerManager.h"
#include "world/CameraScene.h"
#include "world/MapController.h"

SceneObject* Island::CreatePrefab(const std::string& id, const std::string& path, const std::string& name, SceneObject* parent)
{
    // "Frog" with the path "Entities" becomes "IslandPrefabs/Entities/Frog", without a path
    // "IslandPrefabs/Frog". The template is taken in the island's name, and OnDestroy returns it
    // under the same one.
    const std::shared_ptr<const ObjectTemplate> model = AssetLoader::GetGameObject("IslandPrefabs/" + (path.empty() ? "" : path + "/") + id, Instance());
    if (!model)
        return nullptr;
    SceneObject* copy = model->Instantiate(parent);
    if (!copy)
        return nullptr;
    // An empty name leaves the copy with the name it came with.
    if (!name.empty())
        copy->name = name;
    copy->SetActive(true);
    return copy;
}

void Island::DestroyInteractiveObject(InteractiveObject* object)
{
    if (object)
        object->Object().Destroy();
}

// The map and the roster may be ready in either order, so both events call FillWithLife, and the
// later one does the work.
void Island::HandleMapReady() { FillWithLife(); }
// The first event after the roster is ready: objects that are created now set themselves up at once.
void Island::HandleVillageReady()
{
    FillWithLife();
    UsePotionsLeft(5);
}

// Once, when the ground and the village's data are both there.
void Island::FillWithLife()
{
    // Without a villager manager only the map has to be ready.
    if (m_hasLife || !MapController::IsReady() || (VillagerManager::Exists() && !VillagerManager::IsReady()))
        return;
    // Set before anything is created, so that later calls do nothing.
    m_hasLife = true;
    // The pincher crab comes from this table only when its flag has been triggered and its scene
    // is no longer owed. While the scene is owed, CreatePincher makes the crab, and a row here
    // would add a second one.
    const struct
    {
        const char* id;
        int count;
    } creatures[] = {
        {"Butterfly", 20},
        {"MosquitoSwarm", 10},
        {"HermitCrab", 5},
        {"Frog", GameSave::IslandFrogCount()},
        {"Firefly", 3},
        {"PincherCrab", GameSave::HasTriggeredOnce("pinchers") && !Owed::IsOwed("sight", "pinchers") ? 1 : 0},
    };
    for (const auto& creature : creatures)
        for (int i = 0; i < creature.count; ++i)
            CreatePrefab(creature.id, "Entities", "", passiveEntitiesHolder.Get());
    // A village that is still in chapter 1 although the puzzles of that chapter are done moves on
    // now.
    if (GameSave::IslandGeneric().chapter == 1 && GameSave::CheckPuzzleChapterDone(1))
        StartRoutine(ProceedChapter(2));
}

void Island::HandleTrigger(const std::string& trigger, bool alreadyTriggered)
{
    if (alreadyTriggered)
        return;
    // These scenes are only noted as owed; Present plays them when ShowSight is called with the
    // flag.
    if (trigger == "pinchers" || trigger == "cracks")
        Owed::Promise("sight", trigger);
    else if (trigger == "dailyRewards")
        Stage::WhenFree(Act::News, DailyRewardsMenu::Display);
    else if (trigger == "frogInfest")
        BeginFrogInfestation();
}

void Island::ShowSight(const std::string& flag)
{
    if (s_instance)
        s_instance->StartRoutine(s_instance->Present(flag));
}

// The flag is taken by value because the routine goes on after its caller has returned.
Routine Island::Present(std::string flag)
{
    Turn turn(Act::Scene);
    co_await turn.Comes();
    // Asked only when the turn has come: if two runs for the same flag were waiting, the first has
    // struck it off by then and the second ends here without a scene.
    if (!Owed::IsOwed("sight", flag))
        co_return;
    {
        // Lives to the end of the inner block, so the camera's scene is over before the flag is
        // struck off, while the turn is held until the routine ends.
        const CameraScene scene(turn);
        if (flag == "cracks")
            co_await CrackAppear();
        else if (flag == "kraken")
            co_await StrikeKraken();
        else
            co_await CreatePincher();
    }
    // Comes last, so a scene that is broken off halfway is still owed.
    Owed::StrikeOff("sight", flag);
}

// The first pincher crab crawls out of the rocks while the player watches.
Routine Island::CreatePincher()
{
    // Without a tile of this type the scene ends at once, and Present strikes the flag off all the
    // same; a later FillWithLife on a new island then creates the crab.
    TileNode* tile = MapController::GetNearestTileTypeAt({1025, 0, 0}, "beach_dirt");
    if (!tile)
        co_return;
    const Vector3 place = tile->GetWorldPosition();
    CameraScene::LookAt(place);
    co_await UntilCameraArrives();
    // Waits for the camera, so that the player sees the rocks fall and the crab appear.
    EffectsController::Spawn("RockTopple", place, 0.25f);
    if (SceneObject* crab = CreatePrefab("PincherCrab", "Entities", "", passiveEntitiesHolder.Get()))
    {
        // The object is placed, and its walker is also told the tile, so that both agree on where
        // the crab is.
        crab->SetPosition(place);
        if (HermitCrabPassive* walker = crab->Get<HermitCrabPassive>())
            walker->SetPosition(tile);
    }
    co_await Seconds(5);
}

void Island::PanCameraTo(const std::string& id)
{
    if (const InteractiveObject* object = GetTarget(id))
        CameraController::SetTarget(object->Object().Position(), 1.25f);
}

void Island::PanCameraToLikelyObjet()
{
    VillagerManager* roster = VillagerManager::Instance();
    if (Tutorial::TutorialController::AnyTutorialActive() || !roster)
        return;
    // Someone just born is preferred, then someone dead, then anybody alive. In an empty village
    // neither selection nor camera changes.
    Villager* villager = roster->GetRandomJustBornVillager();
    if (!villager)
        villager = roster->GetRandomDeadVillager();
    if (!villager)
        villager = roster->GetRandomAliveVillager();
    if (!villager)
        return;
    VillagerSelectionAndReportController::SetSelectedVillager(villager);
    constexpr float zoom = 1.25f;
    // Nobody sees the way there from under the loading screen, and every picture along it would have to be made.
    if (SceneLoadControl::IsActive())
    {
        CameraController::SetZoom(zoom);
        CameraController::SetPosition(CameraController::ViewOf(ObjectOf(*villager).Position()));
    }
    // Runs under the loading screen too, where the zoom already has this value.
    CameraController::SetZoomTarget(zoom);
}

#pragma once
#include "engine/core/Routine.h"
#include "screen/MenuController.h"
#include "villagers/VillagerSelectionAndReportController.h"
#include "world/CameraController.h"

// For routines that show the player something on the island:
//
//     co_await UntilNoMenu();
//     const CameraScene scene;          // the camera is ours until the end of this block
//     scene.LookAt(crack);
//     co_await UntilCameraArrives();
//     co_await Seconds(3);

inline Wait UntilNoMenu()
{
    constexpr auto isFree = [] { return !MenuController::IsShowing(); };
    return Until(isFree);
}

// As near as this to where it was sent.
inline Wait UntilCameraArrives(float distance = 16)
{
    const auto hasArrived = [distance] { return !CameraController::TargetActive(distance); };
    return Until(hasArrived);
}

class [[nodiscard]] CameraScene
{
public:
    CameraScene()
    {
        VillagerSelectionAndReportController::SetSelectedVillager(nullptr);
        CameraController::SetCameraLock(true);
    }
    ~CameraScene() { CameraController::SetCameraLock(false); }
    CameraScene(const CameraScene&) = delete;

    static void LookAt(const Vector3& position, float zoom = 1.25f) { CameraController::SetTarget(position, zoom); }
};

#pragma once
#include "screen/Stage.h"
#include "villagers/VillagerSelectionAndReportController.h"
#include "world/CameraController.h"

// For routines that show the player something on the island:
//
//     Turn turn(Act::Scene);
//     co_await turn.Comes();
//     const CameraScene scene(turn);    // the camera is ours until the end of this block
//     scene.LookAt(crack);
//     co_await UntilCameraArrives();
//     co_await Seconds(3);

// As near as this to where it was sent.
inline Wait UntilCameraArrives(float distance = 16)
{
    const auto hasArrived = [distance] { return !CameraController::TargetActive(distance); };
    return Until(hasArrived);
}

class [[nodiscard]] CameraScene
{
public:
    // Only who has the stage gets the camera.
    explicit CameraScene(const Turn&)
    {
        VillagerSelectionAndReportController::SetSelectedVillager(nullptr);
        CameraController::SetCameraLock(true);
    }
    ~CameraScene() { CameraController::SetCameraLock(false); }
    CameraScene(const CameraScene&) = delete;

    static void LookAt(const Vector3& position, float zoom = 1.25f) { CameraController::SetTarget(position, zoom); }
};

#include "world/CameraController.h"

#include "engine/draw/Camera.h"

REGISTER_COMPONENT(CameraController);

std::span<const Field> CameraController::Fields()
{
    static constexpr Field fields[] = {
        FIELD(CameraController, "leftcap", leftcap),
        FIELD(CameraController, "rightcap", rightcap),
        FIELD(CameraController, "topcap", topcap),
        FIELD(CameraController, "bottomcap", bottomcap),
    };
    return fields;
}

CameraController* CameraController::Instance() { return s_instance.Get(); }
Camera* CameraController::MainCamera() { return nullptr; }
SceneObject* CameraController::MainCameraTransform() { return nullptr; }
float CameraController::GetZoom() { return 1; }
bool CameraController::SetZoom(float) { return false; }
void CameraController::SetupZoom(float, float, float) {}
void CameraController::SetupZoom(float, float) {}
void CameraController::CameraScale(int) {}
void CameraController::WorldMove(Vector2, bool) {}
void CameraController::WorldSlide(Vector2) {}
void CameraController::StopGlide() {}
void CameraController::ScaleByTouch(const Touch&, const Touch&) {}
void CameraController::SetPosition(const Vector3&) {}
void CameraController::SetTarget(const Vector3&) {}
void CameraController::SetTarget(const Vector3&, float) {}
void CameraController::SetZoomTarget(float) {}
void CameraController::WorldTranslate(float, float, float) {}
void CameraController::SetCameraLock(bool) {}
bool CameraController::IsCameraLocked() { return false; }
bool CameraController::TargetActive() { return false; }
bool CameraController::TargetActive(float) { return false; }
void CameraController::CameraShake(float) {}
void CameraController::CameraShakeRolloff(float, float) {}
void CameraController::CameraShakeTimed(float, float, float) {}
void CameraController::StopCameraShake() {}
Rect CameraController::GetWorldBounds() { return {}; }
Rect CameraController::GetCameraBounds() { return {}; }
void CameraController::Awake() {}
void CameraController::OnDestroy() {}

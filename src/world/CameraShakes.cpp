/*
 * Shakes the view by moving the camera's own object around its local zero, in short strokes of
 * random direction. The starting methods set a radius, a duration and a rolloff; StepShake then
 * advances the strokes until the radius or the time runs out, and EndShake puts the camera back.
 * shakeRadius is shared with the zoom and bounds code, which keeps that much margin to the
 * island's edges.
 */
#include "world/CameraController.h"

#include "engine/core/SceneObject.h"
#include "engine/draw/Camera.h"
#include "foundation/RandomController.h"
#include "foundation/Utils.h"

namespace
{
constexpr float shakeThreshold = 0.5f; // a smaller radius is nothing to see
}

void CameraController::CameraShake(float radius)
{
    if (radius <= 0)
        StopCameraShake();
    else if (CameraController* self = Instance())
    {
        self->shakeRadius = radius;
        self->shakeRolloff = 1;
        if (self->mainCamera)
            self->mainCamera->halfHeight = std::min(self->mainCamera->halfHeight, self->maxOrtho - radius);
    }
}

// A time of 0 sets no time limit, so the shake ends by its shrinking radius.
void CameraController::CameraShakeRolloff(float radius, float rolloff) { CameraShakeTimed(radius, 0, rolloff); }

void CameraController::CameraShakeTimed(float radius, float time, float rolloff)
{
    if (CameraController* self = Instance())
        self->BeginShake(radius, time, rolloff);
}

void CameraController::StopCameraShake()
{
    if (CameraController* self = Instance())
        self->EndShake();
}

void CameraController::BeginShake(float radius, float time, float rolloff)
{
    // A radius of 0 or less keeps the current one and changes only time and rolloff.
    if (radius > 0)
        shakeRadius = radius;
    // The view shrinks a little, so that the shake shows nothing beyond the island.
    if (mainCamera)
        mainCamera->halfHeight = std::min(mainCamera->halfHeight, maxOrtho - shakeRadius);
    shakeRolloff = rolloff;
    shakeTime = time;
    shakeStrokeTime = 0;
    shakeStroke = {};
}

void CameraController::EndShake()
{
    shakeRadius = shakeTime = shakeStrokeTime = 0;
    shakeStroke = {};
    if (mainCamera)
        mainCamera->Object().SetLocalPosition({});
}

void CameraController::StepShake(float seconds)
{
    if (shakeTime > 0 && (shakeTime -= seconds) <= 0)
        shakeTime = -1;
    if (shakeStrokeTime <= 0)
    {
        shakeStrokeTime = shakeStrokeLength = RandomController::GetFloat(0.01f, 0.001f);
        // The rolloff works per stroke: radius 8 with rolloff 0.5 goes 4, 2, 1, 0.5 and ends at
        // the fourth.
        shakeRadius *= shakeRolloff;
        const float side = RandomController::GetBool(0.5f) ? -1.0f : 1.0f;
        shakeAngle += side * RandomController::GetFloat(180, 60);
        shakeStroke = Vector2(Utils::FromZAngle(shakeAngle)) * shakeRadius;
        if (shakeRadius <= shakeThreshold || shakeTime < 0)
        {
            EndShake();
            return;
        }
    }
    else
        shakeStrokeTime -= seconds;
    const float done = std::clamp((shakeStrokeLength - shakeStrokeTime) / shakeStrokeLength, 0.0f, 1.0f);
    SceneObject& camera = mainCamera->Object();
    // Starts from where the camera is now, not from where the stroke began, so it closes in faster
    // towards the end.
    camera.SetLocalPosition(Lerp(camera.LocalPosition(), Vector3(shakeStroke), done));
    mainCamera->halfHeight = std::min(mainCamera->halfHeight, maxOrtho - shakeRadius);
    CapWorldBounds();
}

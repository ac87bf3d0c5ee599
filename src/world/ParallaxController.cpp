/*
 * Turns the distance between the camera and a point into a shift that grows with the point's depth
 * before or behind centerDepth. Awake hands the controller to the ParallaxObjects below, which
 * then ask for their own shifts. LateUpdate passes the shifts at two fixed depths to the materials
 * of sky and ocean, and adds the running phase of the waves for the ocean.
 */
#include "world/ParallaxController.h"

#include "engine/core/SceneObject.h"
#include "engine/time/Time.h"
#include "presentation/SkyMaterialSet.h"
#include "world/ParallaxObject.h"

REGISTER_COMPONENT(ParallaxController);

namespace
{
constexpr float pi = std::numbers::pi_v<float>;
constexpr float skyDepth = -0.0225f; // before the plane of the ground
constexpr float oceanDepth = -0.03f;
constexpr float oceanSpeed = 0.005f; // rounds a second
constexpr float oceanSteps = 3000;   // a round: slow waves need no new picture in every frame
}

std::span<const Field> ParallaxController::Fields()
{
    static constexpr Field fields[] = {
        FIELD(ParallaxController, "skyController", skyController),
        FIELD(ParallaxController, "oceanController", oceanController),
        FIELD(ParallaxController, "camera", camera),
        FIELD(ParallaxController, "centerDepth", centerDepth),
        FIELD(ParallaxController, "horizontalPerspective", horizontalPerspective),
        FIELD(ParallaxController, "verticalPerspective", verticalPerspective),
    };
    return fields;
}

void ParallaxController::Awake()
{
    for (ParallaxObject* object : Object().GetAllInChildren<ParallaxObject>())
    {
        objects.push_back(object);
        object->SetController(this);
    }
}

Vector2 ParallaxController::GetPerspectiveOffsets(const Vector3& point) const
{
    if (!camera || !centerDepth)
        return {};
    const Vector3 from = point - camera->Position();
    // With a perspective of 1, a point 100 to the right of the camera and 0.03 before the centre
    // shifts by 100 * -0.03 = -3.
    return Vector2(from) * Vector2{horizontalPerspective, verticalPerspective} * (point.z - centerDepth->Position().z);
}

// After the camera has moved.
void ParallaxController::LateUpdate()
{
    // Without a centre the waves stand still too, since oceanAnim isn't advanced.
    if (!centerDepth)
        return;
    const Vector3 centre = centerDepth->Position();
    if (skyController)
    {
        skyController->horizontalOffset = GetPerspectiveOffsets(centre + Vector3(0, 0, skyDepth)).x;
        skyController->UpdateMaterial();
    }
    const float offset = std::round(GetPerspectiveOffsets(centre + Vector3(0, 0, oceanDepth)).x * oceanSteps) / oceanSteps;
    const float phase = std::floor(oceanAnim * oceanSteps) / oceanSteps;
    // The sine makes 20 full swings in a round of 200 seconds, so it is back at 0 when the phase
    // jumps from 1 to 0.
    const float sway = std::sin(phase * 40 * pi) * 0.01f;
    if (oceanController)
    {
        oceanController->waveOffset = phase * 2 * pi;
        oceanController->horizontalOffset = offset + sway + phase;
        oceanController->horizontalSkew = sway * 2 - offset * 0.5f - 0.75f;
        oceanController->UpdateMaterial();
    }
    oceanAnim += Time::DeltaTime() * oceanSpeed;
    if (oceanAnim >= 1)
        oceanAnim -= 1;
}

/*
 * Gives the renderer beside it a stencil material when enabled, keeps the number in it up to date
 * while ActiveChange is set, and takes the material away when disabled.
 */
#include "presentation/StencilMask.h"

#include "engine/core/SceneObject.h"
#include "engine/draw/Renderer.h"

REGISTER_COMPONENT(StencilMask);

std::span<const Field> StencilMask::Fields()
{
    static constexpr Field fields[] = {
        FIELD(StencilMask, "forceMaterial", ForceMaterial),
        FIELD(StencilMask, "shader", shader),
        FIELD(StencilMask, "stencilID", StencilID),
        FIELD(StencilMask, "activeChange", ActiveChange),
    };
    return fields;
}

void StencilMask::OnEnable()
{
    Renderer* renderer = Object().Get<Renderer>();
    if (!renderer)
        return;
    // A ForceMaterial is written to directly, so whatever else uses it gets this shader and number
    // too.
    renderer->material = ForceMaterial ? ForceMaterial : std::make_shared<Material>();
    renderer->material->shader = shader;
    renderer->material->numbers["_Ref"] = static_cast<float>(StencilID);
}

void StencilMask::CallUpdate()
{
    const Renderer* renderer = ActiveChange ? Object().Get<Renderer>() : nullptr;
    if (renderer && renderer->material)
        renderer->material->numbers["_Ref"] = static_cast<float>(StencilID);
}

void StencilMask::OnDisable()
{
    // Only the renderer lets go of the material; a shared one keeps its shader and number.
    if (Renderer* renderer = Object().Get<Renderer>())
        renderer->material = nullptr;
}

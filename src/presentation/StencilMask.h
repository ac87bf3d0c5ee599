#pragma once
#include "engine/core/Component.h"
#include "engine/draw/Material.h"

class Renderer;

// Turns the renderer beside it into a hole of a certain number: only what is drawn with the shader
// "Stencils/Masked" and the same number shows there.
class StencilMask final : public Component
{
public:
    std::shared_ptr<Material> ForceMaterial; // shared with others; none: one of its own
    std::string shader = "Stencils/StencilMask";
    int StencilID = 1;
    bool ActiveChange = true; // the number may change while it is shown

    // What Update does, at once.
    void CallUpdate();

    void OnEnable() override;
    void Update() override { CallUpdate(); }
    void OnDisable() override;
    static std::span<const Field> Fields();
};

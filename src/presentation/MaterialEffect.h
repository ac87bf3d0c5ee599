#pragma once
#include "engine/core/Component.h"
#include "engine/draw/Material.h"

// Base of those that give the sprite or image beside them a material of its own. Switched off, they give
// back the one that was there before.
class MaterialEffect : public Component
{
public:
    // What Update does, at once.
    virtual void CallUpdate() = 0;

    void OnEnable() override;
    void Update() override { CallUpdate(); }
    void OnDisable() override;
    static std::span<const Field> Fields();

protected:
    explicit MaterialEffect(std::string shader) : m_shader(std::move(shader)) {}
    std::shared_ptr<Material> m_material; // none while it is off, or without a sprite or image

private:
    std::shared_ptr<Material>* Place();

    std::string m_shader;
    std::shared_ptr<Material> m_defaultMaterial;
};

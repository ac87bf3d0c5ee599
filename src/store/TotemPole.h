#pragma once
#include "engine/core/Component.h"

class SpriteRenderer;

// A pole with room for a few totems. The template "TotemPole".
class TotemPole : public Component
{
public:
    size_t Places() const { return m_totems.size(); }
    // The first one stands highest.
    void Show(std::span<const std::string> totems);
    void Sink();    // by its lowest totem, into the ground
    Routine Rise(); // out of it again

    void Awake() override;
    static std::span<const Field> Fields();

private:
    std::vector<Ref<SpriteRenderer>> m_totems; // from the ground up
    Ref<SceneObject> m_holder, m_mask;         // all of them; the earth before them while they rise
    float m_depth = 24;                        // from which they rise
};

#pragma once
#include "engine/animation/StateMachineData.h"
#include "engine/core/SceneObject.h"

// One track of a state that plays, with the member it writes.
class AnimationBinding
{
public:
    // Mirrored, it moves and turns its object the other way.
    AnimationBinding(const AnimationTrack& track, SceneObject& root, bool mirrored);
    void Write(float time) const;

private:
    void Store(const std::array<float, 4>& numbers, const Json& value) const;
    void StoreInObject(const std::array<float, 4>& numbers) const;
    std::array<float, 4> Present() const;

    const AnimationTrack* m_track; // lives as long as the machine's data, which the player holds
    Ref<SceneObject> m_object;
    Ref<Component> m_component;
    const Field* m_field = nullptr;
    std::array<float, 4> m_start{};
    float m_side = 1;
};

#pragma once
#include "engine/core/Component.h"

#include <string>

class Label;

// The badge with the number of solved puzzles whose reward waits.
class PuzzleMeterCount : public Component
{
public:
    void Awake() override;
    void OnEnable() override { Refresh(""); }
    static std::span<const Field> Fields();

private:
    void Refresh(const std::string& puzzle);

    Ref<Label> m_count;
    Ref<SceneObject> m_holder;
};

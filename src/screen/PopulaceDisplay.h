#pragma once
#include "engine/core/Component.h"

class Label;

// How many villagers there are, and how many the village can house.
class PopulaceDisplay : public Component
{
public:
    void OnEnable() override;
    void OnDisable() override;
    static std::span<const Field> Fields();

private:
    void Refresh();
    void HandleNewChapter(int, int) { Refresh(); }

    Ref<Label> m_text;
};

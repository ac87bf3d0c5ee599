#pragma once
#include "engine/core/Component.h"

class SpriteRenderer;

// Makes a fire burn: shows the frames of the picture beside it ("hutfire", "hutfire_1", "hutfire_2") in a time of its
// own, so that no two fires move in step.
class Flames : public Component
{
public:
    void Awake() override;
    void Update() override;

private:
    Ref<SpriteRenderer> m_picture;
    std::string m_name;
    float m_phase = 0;
    int m_shown = -1;
};

#pragma once
#include "engine/core/Component.h"

// Lays something flat over the island as deep as an object that stands at its place.
class MapOverlays : public Component
{
public:
    void SetZ(float depthOffset);

    void Start() override { SetZ(offset); }
    static std::span<const Field> Fields();

private:
    float offset = 0;
};

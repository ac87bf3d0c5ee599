#pragma once
#include "engine/core/Component.h"

#include <map>
#include <string>
#include <vector>

struct CircleShape
{
    float radius = 0;
    Vector2 center;         // offset from the object
    std::string tileType;   // empty: a wall
    std::string unprintType; // what lay there before

    static std::span<const Field> Fields();
};

// The footprint of an object: circles that it stamps into the walkable ground, so that villagers go
// around it, or through shallow water, or over dirt again.
class CollisionPrintShape : public Component
{
public:
    // A print waits until the map is there.
    void PrintShape();
    // With other types in place of the circles' own.
    void CustomPrint(const std::map<std::string, std::string>& replacements);
    void UnprintShape();
    void ForceReprint();

    static std::span<const Field> Fields();

private:
    std::vector<CircleShape> m_circles;
    bool m_autoPrint = true;    // as soon as the map is there
    bool m_autoUnprint = false; // remembers the ground and restores it when the object is switched off
};

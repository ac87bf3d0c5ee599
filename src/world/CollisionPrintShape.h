#pragma once
#include "engine/core/Component.h"

#include <map>
#include <string>
#include <vector>

struct CircleShape
{
    float radius = 0;
    Vector2 center;          // offset from the object
    std::string tileType;    // empty: a wall
    std::string unprintType; // what lay there before

    static std::span<const Field> Fields();
};

// The footprint of an object: circles that it stamps into the walkable ground, so that villagers go
// around it, or through shallow water, or over dirt again.
class CollisionPrintShape : public Component
{
public:
    using Replacements = std::map<std::string, std::string>;

    // Once; waits until the map is there.
    void PrintShape();
    // With other types in place of the circles' own; stamps again each time.
    void CustomPrint(const Replacements& replacements);
    void UnprintShape();
    void ForceReprint();
    // Between the object's lower edge and its walls, where the ground stays open.
    bool IsAtFoot(Vector2 place) const;

    void OnEnable() override;
    void Start() override;
    void OnDisable() override;
    static std::span<const Field> Fields();

private:
    void HandleMapPreReady();
    void HandleMapUnloaded();
    bool IsOnTheIsland() const;
    void Print(const Replacements& replacements);
    void RememberGround();
    Vector2 CentreOf(const CircleShape& circle) const;
    void PrintFilledCircle(const CircleShape& circle, const std::string& type) const;

    std::vector<CircleShape> m_circles;
    bool m_autoPrint = true;    // as soon as the map is there
    bool m_autoUnprint = false; // restores the ground when the object is switched off
    Replacements m_autoDict;    // of the last print, or of one that waits for the map
    bool m_ready = false;       // the map is there
    bool m_lostMap = false;     // the next one may come while the object is out of sight
    bool m_printed = false;
    bool m_isToCome = false; // is stamped when the object appears
};

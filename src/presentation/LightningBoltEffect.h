#pragma once
#include "engine/core/Component.h"
#include "engine/math/Colour.h"
#include "engine/math/Vector.h"

#include <deque>
#include <random>
#include <vector>

struct LightningShape
{
    float intensity = 0.2f;       // how far joints jump aside, as a share of the bolt's length
    float branchingChance = 0.4f; // of each split
    float lineSize = 0.1f;        // half the width of the line
    int splitDepth = 3;           // each pass halves every piece
    bool autoRandomize = true;    // the joints jump by themselves
    float autoRandomizeTime = 0.05f;
    float lifeTime = 0; // seconds; 0: until somebody destroys it
};

// A bolt between two points, drawn by the mesh renderer beside it. It begins as one straight piece; each
// pass splits every piece and lets some branch off. EffectsController::SpawnLightning makes one.
class LightningBoltEffect final : public Component
{
public:
    // A piece. Places are relative to the source.
    struct Segment
    {
        Segment* previous = nullptr; // of a branch's first piece: the one whose end it leaves
        Segment* next = nullptr;
        std::vector<Segment*> branches;
        float brightness = 1; // halves with each branching
        Vector2 span;         // from its start to its end, while nothing jumps
        Vector2 rest;         // its end, while nothing jumps
        Vector2 offset;       // of its end, by the last jump
        float sway = 1;       // the share of the offset that shows
        int section = 0;      // its place on the way from source to target
        bool isBranch = false;

        Vector2 EndPoint() const { return rest + offset * sway; }
        Vector2 StartPoint() const { return previous ? previous->EndPoint() : Vector2{}; }
    };

    void Begin(const Vector3& source, const Vector3& target, const Colour& colour, const LightningShape& shape);
    // Either makes a new bolt of the same kind.
    void SetSource(const Vector3& source);
    void SetTarget(const Vector3& target);
    // Each piece is followed by what branches off from its end.
    const std::vector<Segment*>& GetAllSegments() const { return m_order; }

    void Update() override;

private:
    void Rebuild();
    void Split(Segment& segment);
    void PutInOrder(Segment* chain, const Segment* leaves);
    void RandomizeAll();
    void SetupMesh();
    float Chance(float low, float high) { return std::uniform_real_distribution<float>(low, high)(m_chance); }

    Vector3 m_source, m_target;
    Colour m_colour;
    LightningShape m_shape;
    std::deque<Segment> m_segments; // their places in memory stay
    std::vector<Segment*> m_order;
    float m_untilJump = 0;
    std::minstd_rand m_chance; // what is only seen takes no draws from the game
};

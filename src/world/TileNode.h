#pragma once
#include "engine/math/Vector.h"
#include "world/GridNodes.h"

class Metadata;

// One cell of the island's ground, with what its type says about walking there.
class TileNode final : public VoskoGridAStar::GridNodeMetadata
{
public:
    float speed = 1;
    float cost = 1;
    // A slope makes steps that climb it dearer and steps down cheaper.
    float slope_speed = 0;
    float slope_x = 0;
    float slope_y = 0;
    bool deep_water = false;
    std::string type;
    std::string effect_type; // what walking here stirs up

    bool IsWater() const { return deep_water || type == "shallow_water"; }
    // Who carries something, is pregnant or shuns water stays out of the deep.
    bool Omit(const VoskoGridAStar::BaseSearchInfo* info) const override;
    float EstimateCost(const BaseNodeMetadata& other, const VoskoGridAStar::BaseSearchInfo* info) const override;
    float AdjacentCost(const BaseNodeMetadata& other, const VoskoGridAStar::BaseSearchInfo* info) const override;
    bool Equals(const BaseNodeMetadata& other) const override;

    void SetPosition(int column, int row);
    void SetFromMetadata(const std::string& typeName, const Metadata& definition);
    Vector2 GetWorldPosition() const; // the centre
    // A step of that length towards a point: shorter up a slope, longer down, and never past the point.
    Vector2 StepAlong(Vector2 way, float length) const;
    static Vector3 GetWorldPosition(int x, int y);
};

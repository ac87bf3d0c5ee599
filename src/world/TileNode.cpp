/*
 * Gives the path search its view of a ground cell: whether it may be entered, what a step onto it
 * costs and how far the goal is. The same slope values also shorten or lengthen a walker's real
 * steps in StepAlong, so both must agree on the signs.
 */
#include "world/TileNode.h"

#include "foundation/Metadata.h"
#include "world/MapController.h"

#include <cmath>
#include <limits>

using VoskoGridAStar::BaseSearchInfo;
using VoskoGridAStar::GridNodeMetadata;

// Solid ground is barred to everybody. Deep water is barred by the traits in info, so without info
// it counts as open.
bool TileNode::Omit(const BaseSearchInfo* info) const
{
    return omit || (deep_water && info && (info->IsTrue("exclude_water") || info->IsTrue("carrying") || info->IsTrue("pregnant")));
}

float TileNode::EstimateCost(const BaseNodeMetadata& other, const BaseSearchInfo*) const
{
    // Plain distance in cells; cost, speed and slope don't enter into it.
    const auto& cell = static_cast<const GridNodeMetadata&>(other);
    return std::hypot(static_cast<float>(cell.x - x), static_cast<float>(cell.y - y));
}

float TileNode::AdjacentCost(const BaseNodeMetadata& other, const BaseSearchInfo* info) const
{
    const auto& tile = static_cast<const TileNode&>(other);
    // The tile being entered decides, not the one being left; the same holds for slope, speed and
    // cost below.
    if (tile.Omit(info))
        return std::numeric_limits<float>::max();
    // With slope 0.5 and slope_speed 0.4 a step of 1 counts as 1.2 and a step of -1 as -0.8;
    // squaring then drops the sign.
    const auto length = [&tile](int step, float slope) {
        return ((step < 0 ? -slope : slope) * tile.slope_speed + 1) * static_cast<float>(step);
    };
    const float alongX = length(tile.x - x, tile.slope_x);
    const float alongY = length(tile.y - y, tile.slope_y);
    return std::sqrt(alongX * alongX + alongY * alongY) / tile.speed * tile.cost;
}

bool TileNode::Equals(const BaseNodeMetadata& other) const
{
    const auto* cell = dynamic_cast<const GridNodeMetadata*>(&other);
    return cell && cell->x == x && cell->y == y;
}

void TileNode::SetPosition(int column, int row)
{
    x = column;
    y = row;
}

// Missing keys write defaults too, so nothing of a former type stays behind. The position isn't
// touched.
void TileNode::SetFromMetadata(const std::string& typeName, const Metadata& definition)
{
    const auto number = [&](const char* key, float missing) {
        const Metadata::ValueRef value = definition.GetValue(key);
        return value ? value->GetFloat() : missing;
    };
    const auto flag = [&](const char* key) {
        const Metadata::ValueRef value = definition.GetValue(key);
        return value && value->GetBool();
    };
    type = typeName;
    cost = number("cost", 1);
    speed = number("speed", 1);
    omit = flag("solid");
    slope_speed = number("slope_speed", 0);
    slope_x = number("slope_x", 0);
    slope_y = number("slope_y", 0);
    const Metadata::ValueRef effect = definition.GetValue("effect_type");
    effect_type = effect ? effect->GetString() : "";
    deep_water = flag("deep_water");
}

Vector2 TileNode::GetWorldPosition() const { return GetWorldPosition(x, y); }

Vector3 TileNode::GetWorldPosition(int x, int y)
{
    const Vector2 size = MapController::TileSize();
    // Half a tile is added to reach the centre: with tiles 64 wide, column 2 lies at 160.
    return {(static_cast<float>(x) + 0.5f) * size.x, (static_cast<float>(y) + 0.5f) * size.y, -100};
}

Vector2 TileNode::StepAlong(Vector2 way, float length) const
{
    // Mirrors AdjacentCost: with slope 0.5 and slope_speed 0.4 a stride of 1 shrinks to 0.8 and
    // one of -1 grows to -1.2.
    const auto onSlope = [this](float along, float slope) { return along * (1 - slope * (along < 0 ? -1.0f : 1.0f) * slope_speed); };
    const Vector2 even = way.Normalized() * length;
    const Vector2 step{onSlope(even.x, slope_x), onSlope(even.y, slope_y)};
    return step.SquareLength() > way.SquareLength() ? way : step;
}

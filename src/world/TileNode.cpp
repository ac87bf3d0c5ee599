#include "world/TileNode.h"

bool TileNode::Omit(const VoskoGridAStar::BaseSearchInfo*) const { return omit; }
float TileNode::EstimateCost(const BaseNodeMetadata&, const VoskoGridAStar::BaseSearchInfo*) const { return 0; }
float TileNode::AdjacentCost(const BaseNodeMetadata&, const VoskoGridAStar::BaseSearchInfo*) const { return 1; }
void TileNode::SetPosition(int column, int row)
{
    x = column;
    y = row;
}
void TileNode::SetFromMetadata(const std::string& typeName, const Metadata&) { type = typeName; }
Vector2 TileNode::GetWorldPosition() const { return GetWorldPosition(x, y); }
Vector3 TileNode::GetWorldPosition(int, int) { return {}; }

/*
 * Gives path searches over loose points their costs and their test for equality, both taken from
 * the distance between the points.
 */
#include "world/GridNodes.h"

#include <cmath>
#include <stdexcept>

namespace VoskoGridAStar
{
namespace
{
// Points less than about 0.00001 apart count as the same, which absorbs rounding.
constexpr float samePoint = 9.9999994e-11f; // squared distance

// A cost between different kinds has no meaning, so this throws, whereas Equals simply answers
// false for another kind.
template <class T>
const T& SameKind(const BaseNodeMetadata& other)
{
    if (const T* node = dynamic_cast<const T*>(&other))
        return *node;
    throw std::logic_error("This class type comparasion is not implemented!");
}
}

float Vector2Node::EstimateCost(const BaseNodeMetadata& other, const BaseSearchInfo*) const
{
    return (SameKind<Vector2Node>(other).Point - Point).Length();
}

bool Vector2Node::Equals(const BaseNodeMetadata& other) const
{
    const auto* node = dynamic_cast<const Vector2Node*>(&other);
    return node && (node->Point - Point).SquareLength() < samePoint;
}

float Vector3Node::EstimateCost(const BaseNodeMetadata& other, const BaseSearchInfo*) const
{
    return std::pow((SameKind<Vector3Node>(other).Point - Point).SquareLength(), 0.33333334f);
}

bool Vector3Node::Equals(const BaseNodeMetadata& other) const
{
    const auto* node = dynamic_cast<const Vector3Node*>(&other);
    return node && (node->Point - Point).SquareLength() < samePoint;
}
}

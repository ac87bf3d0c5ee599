#include "world/CollisionPrintShape.h"

REGISTER_COMPONENT(CollisionPrintShape);

std::span<const Field> CircleShape::Fields()
{
    static constexpr Field fields[] = {
        FIELD(CircleShape, "radius", radius),
        FIELD(CircleShape, "center", center),
        FIELD(CircleShape, "tileType", tileType),
    };
    return fields;
}

std::span<const Field> CollisionPrintShape::Fields()
{
    static constexpr Field fields[] = {
        FIELD(CollisionPrintShape, "m_circles", m_circles),
        FIELD(CollisionPrintShape, "m_autoPrint", m_autoPrint),
        FIELD(CollisionPrintShape, "m_autoUnprint", m_autoUnprint),
    };
    return fields;
}

void CollisionPrintShape::PrintShape() {}
void CollisionPrintShape::CustomPrint(const std::map<std::string, std::string>&) {}
void CollisionPrintShape::UnprintShape() {}
void CollisionPrintShape::ForceReprint() {}

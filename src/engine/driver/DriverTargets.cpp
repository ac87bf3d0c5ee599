#include "engine/driver/DriverTargets.h"

#include "engine/core/Layers.h"
#include "engine/core/Loop.h"
#include "engine/core/Scenes.h"
#include "engine/draw/Camera.h"
#include "engine/driver/Driver.h"
#include "engine/input/BoxCollider.h"

#include <algorithm>
#include <charconv>

namespace
{
const Camera& CameraOf(const SceneObject& object)
{
    for (const Camera* camera : Camera::All())
        if (!camera->target && camera->Draws(object.layer))
            return *camera;
    throw Driver::Failure(fmt::format("no camera shows {}", object.name));
}

// A spot where a touch reaches the object and nothing that stands in front of it.
Vector2 PointOfObject(SceneObject& object)
{
    const Camera& camera = CameraOf(object);
    const BoxCollider* box = object.Get<BoxCollider>();
    if (!box)
        return camera.WorldToScreen(object.Position());
    const Rect area = box->WorldRect();
    static constexpr float parts[] = {0.5f, 0.3f, 0.7f, 0.15f, 0.85f};
    for (const float y : parts)
        for (const float x : parts)
        {
            const Vector2 world{area.x + area.width * x, area.y + area.height * y};
            const auto boxes = BoxCollider::At(world, Layers::Mask(object.layer));
            if (!boxes.empty() && boxes.front() == box)
                return camera.WorldToScreen(world);
        }
    return camera.WorldToScreen(area.Centre());
}

std::optional<Vector2> ReadPoint(std::string_view text)
{
    Vector2 point;
    const char* end = text.data() + text.size();
    const auto x = std::from_chars(text.data(), end, point.x);
    if (x.ec != std::errc() || x.ptr == end || *x.ptr != ',')
        return std::nullopt;
    const auto y = std::from_chars(x.ptr + 1, end, point.y);
    return y.ec == std::errc() && y.ptr == end ? std::optional(point) : std::nullopt;
}
}

Vector2 DriverTargets::PointOf(std::string_view target)
{
    if (const std::optional<Vector2> point = ReadPoint(target))
        return *point;
    Vector2 point;
    if (SceneObject* object = Driver::FindObject(target))
        point = PointOfObject(*object);
    else
        throw Driver::Failure(fmt::format("there is no \"{}\"", target));
    if (!Rect{0, 0, Screen::Size().x, Screen::Size().y}.Contains(point))
        throw Driver::Failure(fmt::format("{} is out of sight, at {:.0f},{:.0f}", target, point.x, point.y));
    return point;
}

int DriverTargets::CountTexts(std::string_view)
{
    return 0;
}

// Clouds that drift across the sky with a wind that never blows quite the same.
#include "world/MapEffectsController.h"

#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/time/Time.h"
#include "world/ParallaxController.h"
#include "world/ParallaxObject.h"

namespace
{
constexpr float bandHeight = 250; // above and below the sides' own height
constexpr float behindSides = 20;
constexpr float drawnBefore = -150; // of the depth that decides how it moves with the view
constexpr int cloudChance = 20;     // per cent, each second
constexpr int fewestClouds = 5;
constexpr float rainClouds = 10; // more of them in full rain
}

float MapEffectsController::Chance(float low, float high) { return std::uniform_real_distribution<float>(low, high)(m_chance); }

void MapEffectsController::UpdateCloud(size_t index)
{
    ParallaxObject* cloud = m_clouds[index].object.Get();
    if (!cloud)
    {
        m_clouds.erase(m_clouds.begin() + static_cast<ptrdiff_t>(index));
        return;
    }
    SpriteRenderer* renderer = cloud->Object().Get<SpriteRenderer>();
    renderer->SetEnabled(volcanoAmount < 1);
    renderer->colour.a = m_clouds[index].opacity * (1 - volcanoAmount); // fair weather ends
    cloud->SetOriginalPosition(cloud->OriginalPosition() + Vector3(m_cloudXVelocity, m_cloudYVelocity) * Time::DeltaTime());
    const float x = cloud->Object().Position().x, half = renderer->DrawnSize().x / 2;
    if (m_cloudXVelocity > 0 ? x > m_cloudRight.x + half : x < m_cloudLeft.x - half)
    {
        m_clouds.erase(m_clouds.begin() + static_cast<ptrdiff_t>(index));
        cloud->Object().Destroy();
    }
}

void MapEffectsController::UpdateWind()
{
    for (m_cloudCheck += Time::DeltaTime(); m_cloudCheck >= 1; --m_cloudCheck)
        if (static_cast<float>(m_clouds.size()) < std::nearbyint(RainAmount() * rainClouds) + fewestClouds && Chance(0, 100) < cloudChance)
            CreateCloud();
    m_cloudYVelocity = 0.1f * Chance(-10, 10) + 0.9f * m_cloudYVelocity;
    m_cloudXVelocity = 0.99f * m_cloudXVelocity + 0.01f * (Chance(-5, 5) + m_cloudXVelocity);
}

void MapEffectsController::CreateCloud()
{
    if (m_cloudXVelocity == 0 || m_cloudSprites.empty())
        return;
    SceneObject& object = SceneObject::Create("Cloud_" + std::to_string(m_clouds.size()), m_cloudParent.Get());
    SpriteRenderer& renderer = object.Add<SpriteRenderer>();
    renderer.sprite = m_cloudSprites[m_chance() % m_cloudSprites.size()];
    renderer.colour = cloudAfflictionColor == Colour::Black() ? Colour::White().WithOpacity(Chance(0.2f, 0.5f)) : cloudAfflictionColor;
    renderer.SetEnabled(false); // until it has its place in the view

    // It comes from where the wind blows.
    const bool fromLeft = m_cloudXVelocity > 0;
    const float half = renderer.DrawnSize().x / 2;
    const Vector3 side = fromLeft ? m_cloudLeft - Vector3(half, 0) : m_cloudRight + Vector3(half, 0);
    object.SetPosition(side + Vector3(0, Chance(-bandHeight, bandHeight), -behindSides));
    ParallaxObject& cloud = object.Add<ParallaxObject>();
    cloud.ZOffset = drawnBefore;
    cloud.SetController(m_parallaxController.Get());
    m_clouds.push_back({cloud, renderer.colour.a});
}

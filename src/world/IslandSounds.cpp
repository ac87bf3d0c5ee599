/*
 * Keeps six looping sounds in tune with what the camera shows. About once a second Listen sets the
 * wanted volume of each from the sea in view, rain, snow, darkness and the volcano; each frame
 * Update moves the real volume towards it and starts, adjusts or stops the voice. Thunder has a
 * timer of its own and plays single claps over the loops. Nothing happens until the sound
 * controller is ready.
 */
#include "world/IslandSounds.h"

#include "engine/draw/Camera.h"
#include "engine/time/Time.h"
#include "presentation/SoundController.h"
#include "presentation/SoundSource.h"
#include "world/CameraController.h"
#include "world/MapController.h"
#include "world/MapEffectsController.h"

namespace
{
constexpr float fadeSeconds = 3;
constexpr float storm = 0.45f;                                                 // the rain from which on it thunders
constexpr const char* ids[] = {"waves", "gulls", "birds", "crickets", "wind", "rain"}; // in the order of the kinds

// Snow falls silently.
float FallingWater() { return MapEffectsController::RainAmount() * (1 - MapEffectsController::SnowAmount()); }

// The part of what the player sees that is sea.
float ShareOfSea()
{
    const Camera* camera = CameraController::MainCamera();
    if (!camera || !MapController::IsReady())
        return 0;
    constexpr int across = 7, up = 5;
    const Vector3 middle = camera->Object().Position();
    const float height = 2 * camera->halfHeight, width = height * camera->Aspect();
    int sea = 0;
    for (int i = 0; i < across * up; ++i)
    {
        // Looks at the middles of a grid of 35 fields laid over the view. The outermost points lie
        // half a field inside the edge: the first x is 0.5 / 7 - 0.5, about -0.43 of the width.
        const float x = (static_cast<float>(i % across) + 0.5f) / across - 0.5f, y = (static_cast<float>(i / across) + 0.5f) / up - 0.5f;
        std::string type;
        MapController::GetTileTypeDefinition(MapController::GetTileAt({middle.x + x * width, middle.y + y * height, 0}), &type);
        sea += type == "ocean";
    }
    return static_cast<float>(sea) / (across * up);
}
}

void IslandSounds::Update()
{
    if (!SoundController::IsReady())
        return;
    m_untilNext -= Time::DeltaTime();
    if (m_untilNext <= 0)
        Listen();
    const float step = Time::DeltaTime() / fadeSeconds;
    for (size_t kind = 0; kind < kinds; ++kind)
    {
        Loop& loop = m_loops[kind];
        // The clamp keeps a volume from overshooting its goal. The whole way from 0 to 1 takes
        // fadeSeconds, whatever the frame rate.
        loop.volume += std::clamp(loop.wanted - loop.volume, -step, step);
        const bool isHeard = loop.volume > 0.01f;
        // Also starts a voice again that has ended by itself while its sound is still wanted.
        if (isHeard && (!loop.voice || !loop.voice->Playing()))
            loop.voice = SoundController::Play(ids[kind], loop.volume);
        else if (isHeard)
            loop.voice->UpdateVolume(loop.volume);
        else if (loop.voice)
        {
            loop.voice->Stop();
            loop.voice.Clear();
        }
    }
    Thunder();
}

void IslandSounds::Listen()
{
    m_untilNext = 1;
    // A third of the view is enough for the full sound of the sea. With 7 of 35 points, sea is 0.6
    // and land 0.64; land never falls below 0.4.
    const float sea = std::min(1.0f, ShareOfSea() * 3), land = 1 - 0.6f * sea;
    const float rain = MapEffectsController::RainAmount(), night = MapEffectsController::Darkness();
    // Animals keep silent in the rain, and while the mountain smokes.
    const float calm = std::clamp(1 - 2 * std::max(rain, MapEffectsController::VolcanoAmount()), 0.0f, 1.0f);
    m_loops[Waves].wanted = 0.15f + 0.65f * sea;
    m_loops[Gulls].wanted = 0.5f * sea * calm * (1 - night);
    m_loops[Birds].wanted = 0.7f * land * calm * (1 - night);
    m_loops[Crickets].wanted = 0.7f * land * calm * std::max(0.0f, 1.25f * night - 0.25f); // not yet in the afternoon
    m_loops[Wind].wanted = 0.05f + 0.6f * rain;
    m_loops[Rain].wanted = FallingWater();
}

void IslandSounds::Thunder()
{
    // Set anew each frame without a storm, so the first clap comes 4 to 12 seconds after one
    // begins and later ones 15 to 50 seconds apart.
    if (FallingWater() < storm)
        m_untilThunder = Chance(4, 12);
    else if ((m_untilThunder -= Time::DeltaTime()) <= 0)
    {
        m_untilThunder = Chance(15, 50);
        SoundController::Play("thunder", Chance(0.4f, 1), Chance(-0.6f, 0.6f), Chance(0.9f, 1.08f));
    }
}

void IslandSounds::Stop()
{
    for (Loop& loop : m_loops)
    {
        if (loop.voice)
            loop.voice->Stop();
        // Volumes go back to zero too, so a later Update fades everything in afresh.
        loop = {};
    }
}

float IslandSounds::Chance(float low, float high) { return std::uniform_real_distribution<float>(low, high)(m_chance); }

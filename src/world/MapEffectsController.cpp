/*
 * Turns the age of the village into a time of day and runs the frame of light, weather, clouds,
 * sounds and tile effects. DayTime is the plain clock, TimeOfLight bends it for the first evening,
 * and DayTimeEffect shapes that for sky and sun. Update does nothing until HandleVillageReady has
 * reset the weather and gathered the tile effects. After that the weather is asked for and eased
 * before anything is drawn from it, because the steps share the rain amount and the veil.
 */
#include "world/MapEffectsController.h"

#include "engine/core/SceneObject.h"
#include "engine/time/Time.h"
#include "foundation/events/IslandEvents.h"
#include "foundation/events/VillageEvents.h"
#include "foundation/GameSystem.h"
#include "foundation/Metadata.h"
#include "foundation/RandomExtensions.h"
#include "foundation/Utils.h"
#include "persistence/GameSaveAccount.h"
#include "persistence/GameSaveVillages.h"
#include "presentation/EffectsController.h"
#include "presentation/SkyMaterialSet.h"
#include "screen/SummaryStatMenu.h"
#include "survival/AfflictionController.h"
#include "world/MapController.h"
#include "world/ParallaxController.h"

REGISTER_COMPONENT(MapEffectsController);

namespace
{
constexpr double daySeconds = 1200;
constexpr double firstMorning = 500; // a village begins at this second of its first day
constexpr float effectDepth = -10;

// Whoever founds a village sees the island in its first morning.
double SecondsSinceFounding() { return GameSave::VillageStartedDate().IsSet() ? GameSave::VillageAge().TotalSeconds() : 0; }

// Fine effects are for strong machines, and where the scenario tints the whole map.
bool ShowsMore() { return (GameSave::Settings() && GameSave::Settings()->hq) || AfflictionController::MapTint() != Colour::White(); }
}

std::span<const Field> MapEffectsController::Fields()
{
    // Static, because the span that is returned points into this table.
    static constexpr Field fields[] = {
        FIELD(MapEffectsController, "skyControl", skyControl),
        FIELD(MapEffectsController, "oceanControl", oceanControl),
        FIELD(MapEffectsController, "morningColor", morningColor),
        FIELD(MapEffectsController, "dayColor", dayColor),
        FIELD(MapEffectsController, "nightColor", nightColor),
        FIELD(MapEffectsController, "morningTresholdColor", morningTresholdColor),
        FIELD(MapEffectsController, "dayTresholdColor", dayTresholdColor),
        FIELD(MapEffectsController, "nightTresholdColor", nightTresholdColor),
        FIELD(MapEffectsController, "morningCloudColor", morningCloudColor),
        FIELD(MapEffectsController, "dayCloudColor", dayCloudColor),
        FIELD(MapEffectsController, "nightCloudColor", nightCloudColor),
        FIELD(MapEffectsController, "rainCloudColor", rainCloudColor),
        FIELD(MapEffectsController, "snowCloudColor", snowCloudColor),
        FIELD(MapEffectsController, "volcanoColor", volcanoColor),
        FIELD(MapEffectsController, "volcanoTresholdColor", volcanoTresholdColor),
        FIELD(MapEffectsController, "volcanoCloudColor", volcanoCloudColor),
        FIELD(MapEffectsController, "volcanoDarkColor", volcanoDarkColor),
        FIELD(MapEffectsController, "volcanoDarkness", volcanoDarkness),
        FIELD(MapEffectsController, "m_cloudLeft", m_cloudLeft),
        FIELD(MapEffectsController, "m_cloudRight", m_cloudRight),
        FIELD(MapEffectsController, "m_cloudSprites", m_cloudSprites),
        FIELD(MapEffectsController, "m_cloudParent", m_cloudParent),
        FIELD(MapEffectsController, "m_parallaxController", m_parallaxController),
    };
    return fields;
}

// The age is moved on by the first morning and wrapped at the length of a day: 100 seconds after
// the founding it is (100 + 500) / 1200 = 0.5, noon.
double MapEffectsController::DayTime()
{
    // While the summary animates the day, its time holds for whoever asks, even without an
    // instance.
    if (SummaryStatMenu::DayTimeAnimating())
        return SummaryStatMenu::DayTimeAnimation();
    return s_instance ? Utils::Repeat(SecondsSinceFounding() + firstMorning, daySeconds) / daySeconds : 0;
}

// The light stays, then goes quickly. Stories and idols go by the clock itself.
double MapEffectsController::TimeOfLight()
{
    constexpr double lateness = 4.7;
    constexpr double firstMidnight = daySeconds - firstMorning;
    const double age = SecondsSinceFounding();
    // From the first midnight on the plain clock holds. A negative age must go there too, since
    // its power with a broken exponent would not be a number.
    if (SummaryStatMenu::DayTimeAnimating() || age < 0 || age >= firstMidnight)
        return DayTime();
    const double part = firstMidnight / daySeconds;
    // Starts at 500 / 1200 = 0.42 like DayTime and meets it again at midnight, so the light makes
    // no jump. Halfway, at 350 seconds, the clock says 0.71 but the light only 0.42 + 0.58 *
    // 0.5^4.7 = 0.44.
    return 1 - part + part * std::pow(age / firstMidnight, lateness);
}

float MapEffectsController::DayTimeEffect()
{
    return s_instance ? std::clamp(Utils::Smooth01(static_cast<float>(TimeOfLight()), 1.1f), 0.0f, 1.0f) : 0;
}

void MapEffectsController::Awake()
{
    s_instance = this;
    EventManager::Game::VillagersReady.Subscribe(this, &MapEffectsController::HandleVillageReady);
    EventManager::Game::MapTapped.Subscribe(this, &MapEffectsController::HandleMapTapped);
}

void MapEffectsController::OnDestroy()
{
    m_sounds.Stop();
}

void MapEffectsController::Update()
{
    if (!ready || GameSave::IsSimulating() || GameSystem::TimeRequested())
        return;
    // The order counts: the rain is asked for first, the veil eases towards it, and particles, sky
    // and sun then read the veil of this same frame.
    CheckRain();
    EaseWeather();
    UpdateRain();
    UpdateSun();
    m_sounds.Update();
    // Counts down, so that the indices still to come stay valid even if a cloud is removed on the
    // way.
    for (size_t i = m_clouds.size(); i-- > 0;)
        UpdateCloud(i);
    // While this returns, the timers of the tile effects stand still as well.
    if (!ShowsMore())
        return;
    UpdateWind();
    for (TileEffectDef& def : tileEffects)
    {
        def.Delta(Time::DeltaTime());
        if (def.timer <= 0)
            SpawnEffects(def);
    }
}

void MapEffectsController::HandleVillageReady()
{
    ready = true;
    // Starts the two seconds in which StepOfChange lets the weather jump to its state instead of
    // easing towards it.
    m_openFor = 0;
    tileEffects.clear();
    for (const auto& [type, definition] : MapController::GetTileTypeDefinitions())
        if (definition.ContainsKey("passive_effects"))
            tileEffects.push_back(TileEffectDef::FromMetadata(definition, type));
    SetRainAmount(0);
    // Lamps and crickets ask how dark it is before the sky's own first frame.
    UpdateSun();
    // Comes after UpdateSun, which has just given the sky its time; Darkness is worked out from
    // the sky's night and sunset.
    if (skyControl)
        skyControl->UpdateMaterial();
}

// ---- Effects of the ground

void MapEffectsController::SpawnEffects(TileEffectDef& def)
{
    // Set before a tile is looked for, so that a type without tiles also waits for its next turn.
    def.SetTimer();
    for (int count = def.GetCount(); count > 0; --count)
    {
        const TileNode* tile = MapController::GetRandomTileType(def.type);
        if (!tile)
            return;
        const std::string key = RandomExtensions::GetRandom(def.effects);
        const Vector2 place = tile->GetWorldPosition() + RandomController::GetVec2(MapController::TileSize() / 2, {});
        EffectsController::Spawn(key, Vector3(place, effectDepth));
    }
}

// Unlike the passive effects, those of a tap don't ask ShowsMore. They appear where the tap fell,
// but at effectDepth.
void MapEffectsController::HandleMapTapped(Vector3 world, Vector2 /*screen*/)
{
    const Metadata* definition = MapController::GetTileTypeDefinition(MapController::GetTileAt(world));
    if (definition && definition->ContainsKey("tap_effects"))
        EffectsController::Spawn(RandomExtensions::GetRandom(TileEffectDef::Split(*definition, "tap_effects")), {world.x, world.y, effectDepth});
}

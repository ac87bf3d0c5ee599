// Sky and sea of a survival village: its own weather, northern lights, and the kraken that strikes on land.
#include "engine/animation/StateMachine.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/OptionalParts.h"
#include "presentation/EffectsController.h"
#include "survival/AfflictionController.h"
#include "survival/AggressiveVillagersEffect.h"
#include "survival/BaseAffliction.h"
#include "survival/SurvivalEffects.h"
#include "world/Island.h"
#include "world/MapController.h"
#include "world/MapEffectsController.h"

// ---- Weather

void AfflictionController::SetWeather(float intensity, const Colour& clouds, bool set)
{
    if (!s_instance)
        return;
    s_instance->m_rainIntensity = intensity;
    s_instance->m_cloudColor = clouds;
    if (std::exchange(s_instance->m_weatherOverride, set) && !set)
        MapEffectsController::SetCloudAfflictionColor(Colour::Black());
}

bool AfflictionController::GetWeatherIntensityOverride(float& intensity)
{
    const bool isSet = s_instance && s_instance->m_weatherOverride;
    intensity = isSet ? s_instance->m_rainIntensity : 0;
    return isSet;
}

void AfflictionController::UpdateCloudColorOverride()
{
    if (s_instance && s_instance->m_weatherOverride)
        MapEffectsController::SetCloudAfflictionColor(s_instance->m_cloudColor);
}

WeatherEffect* AfflictionController::GetDefaultWeather() const
{
    if (m_startingState)
        for (const auto& effect : m_startingState->startingEffects)
            if (auto* weather = dynamic_cast<WeatherEffect*>(effect.get()))
                return weather;
    return nullptr;
}

bool AfflictionController::ThereIsWeatherActive() const
{
    const BaseAffliction* running = ActiveAffliction();
    return running && std::ranges::any_of(running->Effects(), [](const auto& effect) { return effect->id == "WeatherEffect"; });
}

void AfflictionController::SetAurora(bool set)
{
    if (s_instance)
        for (const Ref<SceneObject>& light : s_instance->auroras)
            SetShown(light, set);
}

// ---- Named places

const Vector2* AfflictionController::PlanPoint(const std::string& name)
{
    static const std::map<std::string, Vector2> places{{"Sea", {1090, 234}}, {"Forest", {820, 1800}}, {"towncenter", {1010, 1060}}};
    const auto found = places.find(name);
    return found == places.end() ? nullptr : &found->second;
}

// Plans are written for the island; who is put somewhere stands on its mirror image.
Vector3 AfflictionController::Location(const std::string& name)
{
    const Vector2* place = PlanPoint(name);
    if (!place)
        return {};
    return {MapController::IsXFlipped() ? MapController::GridSize().x * MapController::TileSize().x - place->x : place->x, place->y, 0};
}

// ---- The kraken

void AfflictionController::SendKraken(std::vector<std::string> targets) { StartRoutine(KrakenAttacks(std::move(targets))); }

Routine AfflictionController::KrakenAttacks(std::vector<std::string> targets)
{
    for (const std::string& id : targets)
    {
        InteractiveObject* target = Island::GetTarget(id);
        AggressiveVillagersEffect* attack = AggressiveVillagersEffect::Instance();
        if (!target || !magicKraken || !attack)
            continue;
        const Vector3 place = target->Object().Position();
        magicKraken->SetPosition({place.x, place.y, place.z - 1});
        magicKraken->SetActive(true);
        EffectsController::Spawn("KrakenSplash", place);
        if (StateMachine* animator = magicKraken->Get<StateMachine>())
            animator->Play("kraken_reveal");
        attack->AttackObject(target);
        co_await Seconds(1);
        co_await Seconds(2.1);
        if (StateMachine* animator = magicKraken ? magicKraken->Get<StateMachine>() : nullptr)
            animator->Play("kraken_dissappear");
        co_await Seconds(2);
        if (magicKraken)
        {
            EffectsController::Spawn("KrakenSplash", place);
            magicKraken->SetActive(false);
        }
        co_await Seconds(2.1);
    }
}

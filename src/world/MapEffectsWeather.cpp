// Rain, snow, sand, and how they colour what one sees.
#include "world/MapEffectsController.h"

#include "engine/core/Scenes.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/time/Time.h"
#include "foundation/GameSystem.h"
#include "persistence/GameSaveAccount.h"
#include "presentation/SkyMaterialSet.h"
#include "survival/AfflictionController.h"
#include "world/Island.h"
#include "world/LandLook.h"
#include "world/UIWeatherEffects.h"
#include "world/VolcanoController.h"

namespace
{
constexpr float rainRate = 60; // particles a second
constexpr float snowRate = 6;
constexpr float sandRate = 100;
constexpr float ashRate = 60;
constexpr float locustRate = 26;
constexpr float wispRate = 7;
constexpr float dreamRate = 7;
constexpr float mistRate = 6;
// Multiplies only rain, its splashes and snow; the other rates are the same at every setting.
constexpr float highQuality = 10; // times as many
constexpr double winterDays = 64; // from the coldest day to the last snow
constexpr Colour sand{1, 0.92156863f, 0.015686275f, 1};
// Only for the drops, and without its opacity: ColourDrops keeps the one each colour has.
constexpr Colour acid{0.84f, 1, 0.16f, 1};
constexpr Colour acidLight{0.60f, 0.84f, 0.10f, 0.5f}; // over everything
constexpr Colour heat{1, 0.84f, 0.46f, 0.35f};

// Searches the scene only while the place is empty, so what was found costs nothing later, and
// what is missing is looked for again at the next call.
template <class T>
bool Find(Ref<T>& place, std::string_view path)
{
    if (!place)
        if (const SceneObject* object = Scenes::FindObject(path))
            place = object->Get<T>();
    return static_cast<bool>(place);
}

// How dark the eruption's sky is: its glow doesn't turn a night into day.
float Gloom(float noon, float ash)
{
    // With no ash, noon = 0.1 gives 0.75 * (1 - 0.1 / 0.4) = 0.56. From 0.4 on only the ash
    // counts.
    constexpr float atMidnight = 0.75f, dawn = 0.4f;
    return std::max(ash, atMidnight * std::clamp(1 - noon / dawn, 0.0f, 1.0f));
}
}

// ---- How much of each

float MapEffectsController::RainAmount() { return s_instance ? std::min(1 - VolcanoAmount(), s_instance->rainAmount) : 0; }

// Keeps the amount as given; RainAmount caps it by the volcano when asked. An unchanged amount
// ends here, so the question each second redraws nothing by itself.
void MapEffectsController::SetRainAmount(float amount)
{
    if (!s_instance || s_instance->rainAmount == amount)
        return;
    s_instance->rainAmount = amount;
    s_instance->UpdateRain();
    s_instance->UpdateSun();
}

float MapEffectsController::SnowAmount()
{
    if (!s_instance)
        return 0;
    // Comes before the cap by the volcano, so it gives full snow even during an eruption.
    if (SnowOnly)
        return 1;
    const DateTime now = GameSystem::GetRealServerDateTime();
    if (!now.IsSet())
        return 0;
    const DateTime::Parts today = now.Split();
    // From July on the next January is the nearer one. On 22 December at 1:00 the coldest day is
    // 30 days off, which gives 1 - 30 / 64 = 0.53.
    const DateTime coldest = DateTime::From({.year = today.year + (today.month > 6), .month = 1, .day = 21, .hour = 1});
    // Stored without limits, so it is below 0 for much of the year; only the returned value is
    // clamped.
    s_instance->snowAmount = static_cast<float>(1 - std::abs((now - coldest).TotalDays()) / winterDays);
    return std::clamp(std::min(s_instance->snowAmount, 1 - VolcanoAmount()), 0.0f, 1.0f);
}

Colour MapEffectsController::CloudAfflictionColor() { return s_instance ? s_instance->cloudAfflictionColor : Colour::Black(); }

void MapEffectsController::SetCloudAfflictionColor(const Colour& colour)
{
    if (!s_instance || s_instance->cloudAfflictionColor == colour)
        return;
    s_instance->cloudAfflictionColor = colour;
    s_instance->UpdateRain();
    s_instance->UpdateSun();
}

float MapEffectsController::VolcanoAmount() { return s_instance ? s_instance->volcanoAmount : 0; }

// Rain and snow are both capped at 1 - amount, so a growing eruption also drives them away.
void MapEffectsController::SetVolcanoAmount(float amount)
{
    if (!s_instance || s_instance->volcanoAmount == amount)
        return;
    s_instance->volcanoAmount = amount;
    s_instance->UpdateRain();
    s_instance->UpdateSun();
}

// Redraws only what UpdateRain sets; the discs of sun and moon follow at the next UpdateSun.
void MapEffectsController::SetVolcanoDarkness(float darkness)
{
    if (!s_instance || s_instance->volcanoDarkness == darkness)
        return;
    s_instance->volcanoDarkness = darkness;
    s_instance->UpdateRain();
}

// Asks the island at once in the first frame and then about every second, so an amount set from
// elsewhere lasts only until the next question.
void MapEffectsController::CheckRain()
{
    rainCheckTime -= Time::DeltaTime();
    if (rainCheckTime > 0)
        return;
    SetRainAmount(Island::GetIslandRainIntensity());
    rainCheckTime = 1;
}

// For frames of 0.02 seconds and a change of 4 seconds the step is 0.005. The seconds must not be
// 0.
float MapEffectsController::StepOfChange(float seconds)
{
    constexpr float secondsToOpen = 2; // who opens a village finds its weather as it is
    return s_instance && s_instance->m_openFor <= secondsToOpen ? 1 : Time::DeltaTime() / seconds;
}

void MapEffectsController::EaseWeather()
{
    constexpr float secondsToChange = 4;
    // The flag is static and would otherwise outlast the afflictions.
    if (!AfflictionController::Exists())
        SandstormActive = false;
    // Kept because StrangeLight may already be clear while its veil still fades, and WeatherColour
    // needs a colour to fade from.
    if (StrangeLight.a > 0)
        m_strangeLight = StrangeLight;
    // The values stand in the order of Veil's members.
    const Veil wanted{RainAmount(), SnowAmount(), SandstormActive ? 1.0f : 0.0f, AcidRain ? 1.0f : 0.0f, LandLook::isDry ? 1.0f : 0.0f,
        StrangeLight.a > 0 ? 1.0f : 0.0f};
    m_openFor += Time::DeltaTime();
    const float step = StepOfChange(secondsToChange);
    // Each part moves by at most one step and stops exactly at its goal: from 0.2 towards 1 with a
    // step of 0.005 it comes to 0.205.
    for (float Veil::*part : {&Veil::rain, &Veil::snow, &Veil::sand, &Veil::acid, &Veil::heat, &Veil::strange})
        m_veil.*part += std::clamp(wanted.*part - m_veil.*part, -step, step);
}

// ---- What is seen of it

bool MapEffectsController::FindParticles()
{
    // These six may be missing, as UpdateRain checks each before use. The three in the result are
    // needed.
    Find(sandstorm, "MapEffects/Sandstorm");
    Find(ashFall, "MapEffects/AshFall");
    Find(locusts, "MapEffects/Locusts");
    Find(wisps, "MapEffects/Wisps");
    Find(dreams, "MapEffects/Dreams");
    Find(mist, "MapEffects/Mist");
    return Find(rainSystem, "MapEffects/RainParticles") && Find(rainSplashSystem, "MapEffects/RainParticles/WaterSplash")
        && Find(snowSystem, "MapEffects/SnowParticles");
}

void MapEffectsController::UpdateRain()
{
    // Without rain, splash and snow systems the sky and sea get no weather either.
    if (!FindParticles())
        return;
    // Goes by the clock, not by the late light of the first evening: 0.25 and 0.75 both give 0.5.
    const float noon = 1 - 2 * std::abs(static_cast<float>(DayTime()) - 0.5f); // 0 at midnight
    const float amount = RainAmount(), snow = SnowAmount();
    UIWeatherEffects::SetCloud(WeatherColour(noon), m_veil.rain * m_veil.snow * noon);

    // Snow takes its share of what falls: amount 0.8 and snow 0.25 leave 0.6 for rain, so 36 drops
    // a second and 0.25 * 0.8 * 6 = 1.2 flakes, ten times that in high quality. The rates change
    // at once, while the colours follow the veil.
    const float rain = amount * (1 - snow);
    const SettingsDefinition* settings = GameSave::Settings();
    const float density = settings && settings->hq ? highQuality : 1;
    rainSystem->rate = rainSplashSystem->rate = rain * rainRate * density;
    snowSystem->rate = snow * amount * snowRate * density;
    if (sandstorm)
        sandstorm->rate = SandstormActive ? sandRate : 0;
    if (ashFall)
        ashFall->rate = ashRate * volcanoAmount * volcanoDarkness;
    if (locusts)
        locusts->rate = LandLook::isEaten ? locustRate : 0;
    if (wisps)
        wisps->rate = WispsAbout ? wispRate : 0;
    if (dreams)
        dreams->rate = SleepIsDeep ? dreamRate : 0;
    if (mist)
        mist->rate = MistLies ? mistRate : 0;
    ColourDrops();

    if (skyControl)
    {
        // A shaking volcano clouds the sky like rain: an intensity of 32 adds 0.5. The sea takes
        // only the rain.
        skyControl->rainAmount = std::clamp(m_veil.rain + VolcanoController::ShakeIntensity() / 64, 0.0f, 1.0f);
        skyControl->volcanoAmount = volcanoAmount;
        skyControl->volcanoDarkness = Gloom(noon, volcanoDarkness);
    }
    if (oceanControl)
    {
        oceanControl->rainAmount = m_veil.rain;
        oceanControl->volcanoAmount = volcanoAmount;
    }
}

// Lays the weathers over each other, so the order matters: each later one covers part of those
// before. Without a sky it starts from clear.
Colour MapEffectsController::WeatherColour(float noon)
{
    Colour colour = Colour::Clear();
    if (skyControl)
        colour = morningCloudColor * skyControl->ActualSunset() + dayCloudColor * skyControl->ActualDay() + nightCloudColor * skyControl->ActualNight();
    const Colour clouds = Lerp(rainCloudColor, snowCloudColor, m_veil.snow * noon);
    const float covered = m_veil.rain * (1 - Darkness()); // clouds make no night lighter
    colour = Lerp(colour, clouds, covered);
    colour.a += covered * 0.5f;
    colour = Lerp(colour, Lerp(volcanoCloudColor, volcanoDarkColor, Gloom(noon, volcanoDarkness)), volcanoAmount);
    colour = colour + sand * m_veil.sand;
    // A green night is still a night.
    const auto asDark = [&](const Colour& light) { return light.WithOpacity(std::max(light.a, colour.a * Darkness())); };
    // By day the green takes 0.75 of the view, in full darkness 0.35. There asDark raises its
    // opacity to that of the night beneath, so it recolours the night without thinning it.
    colour = Lerp(colour, asDark(acidLight), m_veil.acid * (0.75f - 0.4f * Darkness()));
    colour = Lerp(colour, heat, m_veil.heat * (1 - Darkness()));
    colour = Lerp(colour, asDark(m_strangeLight), m_veil.strange * (0.85f - 0.45f * Darkness()));
    // A tint that were added would take the scenario its nights.
    return colour * AfflictionController::MapTint();
}

// Needs both rain systems, which UpdateRain has made sure of before it calls.
void MapEffectsController::ColourDrops()
{
    // Remembers the new state and compares the old one with it, so the colours are written only
    // when the rain changes its kind.
    if (std::exchange(dropsAreGreen, AcidRain) == AcidRain)
        return;
    const Colour drop = AcidRain ? acid : Colour::White();
    for (ParticleSystem* drops : {rainSystem.Get(), rainSplashSystem.Get()})
        for (Colour& colour : drops->colours)
            colour = drop.WithOpacity(colour.a);
}

#pragma once
#include "engine/core/Component.h"
#include "engine/math/Colour.h"
#include "engine/math/Vector.h"
#include "world/IslandSounds.h"
#include "world/TileEffectDef.h"

#include <random>
#include <vector>

class ParallaxController;
class ParallaxObject;
class ParticleSystem;
class SkyMaterialSet;
class SunShafts;

// Light and weather over the island, and the clock of the island's day, which lasts 1200 seconds.
// Without an instance there is neither light nor weather, and every question is answered with 0.
//
// A .cpp file a job: MapEffectsController (the day, the frame, effects of the ground), MapEffectsWeather
// (rain, snow, sand and their tint), MapEffectsLight (sun, moon, shafts of light), MapEffectsClouds,
// Chapter2Intro.
class MapEffectsController : public Component
{
public:
    static bool Exists() { return static_cast<bool>(s_instance); }

    // ---- The day: 0 and 1 are midnight
    static double DayTime();
    static double TimeOfLight();  // the same but for the first evening, which comes late: newcomers see the island by day
    static float DayTimeEffect(); // shaped for light: night and noon last, dusk and dawn pass
    static float Darkness();      // from 0 by day to 1 at night: when lamps shine

    // ---- Weather, from 0 to 1
    static float RainAmount();
    static void SetRainAmount(float amount);
    static float StepOfChange(float seconds); // in this frame, of what changes with the weather within so many
    static float SnowAmount(); // by the season: the coldest day is 21 January
    static inline bool SandstormActive = false;
    static inline bool SnowOnly = false;
    static inline bool AcidRain = false; // its drops are green
    static inline bool WispsAbout = false;
    static inline bool SleepIsDeep = false;
    static inline bool MistLies = false;
    static inline Colour StrangeLight = Colour::Clear(); // over everything, also by day
    // Of the clouds while something afflicts the village; black for none.
    static Colour CloudAfflictionColor();
    static void SetCloudAfflictionColor(const Colour& colour);

    // ---- The volcano: how far sky and sea take its colours, and how dark those are; from 0 to 1
    static float VolcanoAmount();
    static void SetVolcanoAmount(float amount);
    static void SetVolcanoDarkness(float darkness);
    // The volcano erupts and leaves the island as the second chapter knows it.
    static void DoChapter2Intro();

    void Awake() override;
    void Update() override;
    void OnDestroy() override;
    static std::span<const Field> Fields();

private:
    Routine Chapter2Intro();

    void HandleVillageReady();
    void HandleMapTapped(Vector3 world, Vector2 screen);
    void SpawnEffects(TileEffectDef& def);

    void CheckRain();
    void EaseWeather();
    void UpdateRain();
    bool FindParticles();
    Colour WeatherColour(float noon);
    void ColourDrops();
    void UpdateSun();
    void FindLights();

    void UpdateCloud(size_t index);
    void UpdateWind();
    void CreateCloud();
    float Chance(float low, float high);

    static inline Ref<MapEffectsController> s_instance;
    bool ready = false; // the village is there
    RoutineHandle m_eruption;
    std::vector<TileEffectDef> tileEffects;
    IslandSounds m_sounds;

    // ---- Sky, sun and moon
    Ref<SkyMaterialSet> skyControl;
    Ref<SkyMaterialSet> oceanControl;
    Ref<SunShafts> sunShafts;
    Ref<SceneObject> sunTransform;
    Ref<SceneObject> moonTransform;
    Colour morningColor, dayColor, nightColor;                         // of the sunlight
    Colour morningTresholdColor, dayTresholdColor, nightTresholdColor; // what of it stays out
    Colour morningCloudColor, dayCloudColor, nightCloudColor;          // over everything
    Colour rainCloudColor, snowCloudColor;
    Colour volcanoColor, volcanoTresholdColor, volcanoCloudColor, volcanoDarkColor;

    // ---- Weather
    Ref<ParticleSystem> rainSystem;
    Ref<ParticleSystem> rainSplashSystem;
    Ref<ParticleSystem> snowSystem;
    Ref<ParticleSystem> sandstorm;
    Ref<ParticleSystem> ashFall;
    Ref<ParticleSystem> locusts;
    Ref<ParticleSystem> wisps;
    Ref<ParticleSystem> dreams; // of those who sleep too deeply
    Ref<ParticleSystem> mist;
    float rainAmount = 0;
    float snowAmount = 0;
    float volcanoAmount = 0;
    float volcanoDarkness = 0;
    float rainCheckTime = 0; // seconds to the next question
    // How much of each colours sky, sea and view: all weather comes and goes within some seconds.
    struct Veil
    {
        float rain = 0, snow = 0, sand = 0, acid = 0, heat = 0, strange = 0;
    };
    Veil m_veil;
    Colour m_strangeLight; // the last one
    float m_openFor = 0;   // seconds
    bool dropsAreGreen = false;
    Colour cloudAfflictionColor = Colour::Black();

    // ---- Clouds
    Vector3 m_cloudLeft; // between these two sides they drift
    Vector3 m_cloudRight;
    std::vector<std::string> m_cloudSprites;
    Ref<SceneObject> m_cloudParent;
    Ref<ParallaxController> m_parallaxController;
    struct Cloud
    {
        Ref<ParallaxObject> object;
        float opacity;
    };
    std::vector<Cloud> m_clouds;
    float m_cloudXVelocity = 20; // units a second
    float m_cloudYVelocity = 0;
    float m_cloudCheck = 0;
    std::minstd_rand m_chance{1}; // what is only seen takes no draws from the game
};

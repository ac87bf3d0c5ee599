#pragma once
#include "engine/core/Component.h"

// Light and weather over the island.
class MapEffectsController : public Component
{
public:
    static float RainAmount() { return 0; } // from 0 to 1
    // How far sky and sea take the volcano's colours, and how dark those are; from 0 to 1.
    static float VolcanoAmount() { return s_instance ? s_instance->volcanoAmount : 0; }
    static void SetVolcanoAmount(float amount)
    {
        if (s_instance)
            s_instance->volcanoAmount = amount;
    }
    static void SetVolcanoDarkness(float darkness)
    {
        if (s_instance)
            s_instance->volcanoDarkness = darkness;
    }

    // The volcano erupts and leaves the island as the second chapter knows it (Chapter2Intro.cpp).
    static void DoChapter2Intro();

    void Awake() override { s_instance = this; }

private:
    Routine Chapter2Intro();

    static inline Ref<MapEffectsController> s_instance;
    float volcanoAmount = 0;
    float volcanoDarkness = 0;
};

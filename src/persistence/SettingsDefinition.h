#pragma once
#include "engine/data/Field.h"

// The player's settings.
struct SettingsDefinition
{
    float music = 0.66f;
    float sfx = 1;
    bool hq = false;         // denser effects, larger search budget
    bool hqDetected = false; // the device test has chosen hq

    static std::span<const Field> Fields();
};

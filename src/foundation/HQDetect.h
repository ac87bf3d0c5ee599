#pragma once
#include "engine/core/Component.h"

#include <functional>

// Measures how long this device takes for a fixed amount of work with texts.
class HQDetect : public Component
{
public:
    using Result = std::function<void(double milliseconds)>;
    // Ignored while a test runs: its own answer comes, the new one doesn't.
    static void StartTest(int strain, Result result);

    void Awake() override { s_instance = this; }
    void OnDestroy() override;

private:
    Routine Strain(int strain, Result result);

    static inline Ref<HQDetect> s_instance;
    RoutineHandle m_running;
};

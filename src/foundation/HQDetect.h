#pragma once
#include "engine/core/Component.h"

#include <functional>

class TextField;

// Measures how long this device takes for a fixed amount of work with texts.
class HQDetect : public Component
{
public:
    using Result = std::function<void(double milliseconds)>;
    // Ignored while a test runs: its own answer comes, the new one doesn't.
    static void StartTest(int strain, Result result);

    // For a scene of its own, where a tester types the strain.
    void StartSceneTest();

    void Awake() override { s_instance = this; }
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    Routine Strain(int strain, Result result);

    static inline Ref<HQDetect> s_instance;
    RoutineHandle m_running;
    bool m_output = false; // tells the log
    Ref<TextField> m_strainInput;
};

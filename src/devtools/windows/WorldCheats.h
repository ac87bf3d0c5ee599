#pragma once
#include "devtools/toolkit/FloatingWindow.h"

// Small windows that act on the running world.

class WeatherEditor final : public Scopix::FloatingWindow
{
public:
    void Refresh();
    void Apply();

protected:
    void HandleOpening() override { Refresh(); }
    void DrawContent() override;

private:
    struct Strength
    {
        float value = 0;
        bool updated = false; // else it shows what there is now
    };
    Strength m_rain, m_volcano;
};

class SpeedEditor final : public Scopix::FloatingWindow
{
public:
    static float SpeedValue() { return s_instance ? s_instance->m_speedVal : 1; }
    void HandlePercentage(float position);
    void ResetSpeed();
    std::string Label() const;

protected:
    void OnAwake() override { s_instance = this; }
    void HandleOpening() override;
    void DrawContent() override;

private:
    static inline Ref<SpeedEditor> s_instance;
    float m_position = 0;
    float m_speedVal = 1; // chosen; the game runs no faster than ten times as usual
};

class IslandEventTrigger final : public Scopix::FloatingWindow
{
public:
    void HandlePick(int index);

protected:
    void HandleOpening() override;
    void DrawContent() override;

private:
    std::vector<std::string> m_ids, m_options;
};

// An event by its identifier, also one that no sheet knows yet.
class IslandEventTest final : public Scopix::FloatingWindow
{
public:
    void OnButtonPressed();

protected:
    void DrawContent() override;

private:
    std::string m_input;
};

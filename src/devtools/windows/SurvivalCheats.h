#pragma once
#include "devtools/toolkit/FloatingWindow.h"

// Windows for survival villages; elsewhere they have nothing to offer.

// Starts an affliction of the scenario.
class AfflictionControllerCheat final : public Scopix::FloatingWindow
{
public:
    void TriggerAffliction();

protected:
    void HandleOpening() override;
    void DrawContent() override;

private:
    std::vector<std::string> m_ids;
    int m_picked = 0;
};

class MagicalCrackCheat final : public Scopix::FloatingWindow
{
protected:
    void HandleOpening() override;
    void DrawContent() override;

private:
    bool m_isActive = false;
};

// One step on in the row of afflictions: the next one begins, or the present one ends.
class SurvivalControllerCheat final : public Scopix::FloatingWindow
{
protected:
    void DrawContent() override;

private:
    bool m_punishment = false;
};

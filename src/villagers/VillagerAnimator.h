#pragma once
#include "engine/figure/FigureDriver.h"

// Chooses what a villager's paper doll plays from the numbers that the avatar sends: walking, running,
// waiting or a special animation, healthy or sick, seen from the front or from behind.
class VillagerAnimator final : public FigureDriver
{
public:
    // "SpecialAnimation", "FacingDirection", "MovingDirection", "Sick", "Running", "XSpeed", "YSpeed" and
    // "Speed"; others are ignored and read as 0.
    void SetFloat(std::string_view parameter, float value);
    void SetInteger(std::string_view parameter, int value) { SetFloat(parameter, static_cast<float>(value)); }
    void SetBool(std::string_view parameter, bool value) { SetFloat(parameter, value ? 1.0f : 0.0f); }
    float GetFloat(std::string_view parameter) const;
    bool GetBool(std::string_view parameter) const { return GetFloat(parameter) != 0; }
    // "Random": a villager that waits does something else for a moment.
    void SetTrigger(std::string_view trigger);
    // 1 carries in the arms, 2 above the head.
    void SetLayerWeight(int layer, float weight);
    // Clothes may change how somebody moves; an unknown or empty name brings back the usual way.
    void SetOverrides(std::string_view name);
    const std::string& Overrides() const { return m_overrides; }
    // In game years: children have no beard, hair turns white, and in the end a villager walks with a cane.
    void SetAge(float years) { m_age = std::floor(years); }
    // Portraits look at the player, whatever way the villager goes.
    void ShowAlwaysFromFront() { m_alwaysFromFront = true; }
    // Moves the playing clip ahead.
    void Advance(float seconds) { m_ahead += seconds; }

    // The villager shows its back.
    bool FacesAway();
    // The clip that plays, such as "walk_up"; empty without a figure.
    const std::string& ClipName();

    void Drive(FigurePose& pose, double now) override;

private:
    enum Parameter
    {
        SpecialAnimation,
        FacingDirection,
        MovingDirection,
        Sick,
        Running,
        XSpeed,
        YSpeed,
        Speed,
        ParameterCount
    };
    static int Find(std::string_view parameter);
    bool IsMoving() const;
    const FigureClip* Choose(const FigureData& figure, double now);
    void ShowAge(FigurePose& pose);
    const FigureClip* Variant(const FigureData& figure, const FigureClip& clip) const;
    const FigureClip* Current();

    std::array<float, ParameterCount> m_values{0, 1, 1}; // looks at the player
    std::array<float, 3> m_layers{1, 0, 0};
    std::string m_overrides;
    float m_age = 18;
    float m_shownAge = -1;
    float m_ahead = 0;
    bool m_alwaysFromFront = false;
    int m_pastime = -1; // index of what it does while waiting
    bool m_wantsPastime = false;
    double m_pastimeEnd = 0;
};

#pragma once
#include "engine/core/Component.h"
#include "engine/math/Vector.h"

#include <array>

class LayoutRect;

// What lies along the edges of the screen while a village is played. It slides out and back in.
class HudDisplay : public Component
{
public:
    // Rectangles of one edge or corner, and how far they go.
    struct Group
    {
        std::vector<Ref<LayoutRect>> rectangles;
        float offset = 0;
        // Where the rectangles stand when shown: from their anchors, so that the window may change meanwhile.
        std::vector<Vector2> origin;

        static std::span<const Field> Fields();
    };

    static void Hide();
    static void Show();
    static bool IsHidden() { return s_instance && s_instance->m_hidden; }

    void Awake() override;
    void OnDisable() override;
    static std::span<const Field> Fields();

private:
    Routine DoAnim(float from, float to);
    void Place(float part);
    std::array<Group*, 8> Groups();

    static inline Ref<HudDisplay> s_instance;
    Group TopLeft, Top, TopRight, Left, Right, BotLeft, Bottom, BotRight;
    bool m_hidden = false;
    RoutineHandle m_anim;
};

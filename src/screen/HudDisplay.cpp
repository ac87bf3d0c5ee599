/*
 * Slides eight groups of rectangles out of the screen and back in. Hide notes where the rectangles
 * stand and starts a routine that moves them outwards, and Show runs the same way in reverse. Both
 * work on the one instance that Awake registers, and do nothing without it or when the wanted
 * state is already set. Each frame of the slide goes through Place, which reckons from the noted
 * positions, so errors do not add up.
 */
#include "screen/HudDisplay.h"

#include "engine/time/Time.h"
#include "engine/ui/LayoutRect.h"
#include "foundation/Utils.h"

REGISTER_COMPONENT(HudDisplay);

std::span<const Field> HudDisplay::Group::Fields()
{
    static constexpr Field fields[] = {FIELD(Group, "rectangles", rectangles), FIELD(Group, "offset", offset)};
    return fields;
}

std::span<const Field> HudDisplay::Fields()
{
    static constexpr Field fields[] = {
        FIELD(HudDisplay, "topLeft", TopLeft),
        FIELD(HudDisplay, "top", Top),
        FIELD(HudDisplay, "topRight", TopRight),
        FIELD(HudDisplay, "left", Left),
        FIELD(HudDisplay, "right", Right),
        FIELD(HudDisplay, "bottomLeft", BotLeft),
        FIELD(HudDisplay, "bottom", Bottom),
        FIELD(HudDisplay, "bottomRight", BotRight),
    };
    return fields;
}

std::array<HudDisplay::Group*, 8> HudDisplay::Groups()
{
    // The order has to match the table of directions in Place, which is read by the same index.
    return {&TopLeft, &Top, &TopRight, &Left, &Right, &BotLeft, &Bottom, &BotRight};
}

void HudDisplay::Awake()
{
    s_instance = this;
}

void HudDisplay::OnDisable()
{
    // The slide ends with the screen; the next one finds everything where it belongs.
    Place(m_hidden ? 1 : 0);
}

void HudDisplay::Hide()
{
    if (!s_instance || s_instance->m_hidden)
        return;
    HudDisplay& self = *s_instance;
    // During a slide the rectangles stand somewhere on their way, so the positions noted earlier
    // are kept. Noting them now would shift the display for good.
    if (!self.m_anim.IsRunning())
        for (Group* group : self.Groups())
        {
            group->origin.clear();
            // A missing rectangle still gets an entry, so both lists keep the same index.
            for (const Ref<LayoutRect>& rectangle : group->rectangles)
                group->origin.push_back(rectangle ? rectangle->AnchoredPosition() : Vector2());
        }
    self.m_hidden = true;
    self.m_anim.Stop();
    self.m_anim = self.StartRoutine(self.DoAnim(0, 1));
}

void HudDisplay::Show()
{
    if (!s_instance || !s_instance->m_hidden)
        return;
    HudDisplay& self = *s_instance;
    self.m_hidden = false;
    self.m_anim.Stop();
    self.m_anim = self.StartRoutine(self.DoAnim(1, 0));
}

// Takes one second, measured from the start and not summed up by frames. The last call puts
// everything exactly at the end, whichever frame came last.
Routine HudDisplay::DoAnim(float from, float to)
{
    const double began = Time::Running();
    for (float passed = 0; passed < 1; passed = static_cast<float>(Time::Running() - began))
    {
        Place(from + (to - from) * Utils::Smooth01(passed));
        co_await NextFrame();
    }
    Place(to);
}

void HudDisplay::Place(float part)
{
    // The way out of the screen, in the order of the groups.
    static constexpr float ways[8][2] = {{-1, 1}, {0, 1}, {1, 1}, {-1, 0}, {1, 0}, {-1, -1}, {0, -1}, {1, -1}};
    const auto groups = Groups();
    for (size_t i = 0; i < groups.size(); ++i)
    {
        const Group& group = *groups[i];
        // At half the way, with an offset of 100, the top left group moves by (-50, 50) and the
        // top one by (0, 50).
        const Vector2 move = Vector2(ways[i][0], ways[i][1]) * (group.offset * part);
        // Before the first Hide no positions are noted, so nothing is moved, for instance when the
        // screen is disabled early.
        for (size_t k = 0; k < group.rectangles.size() && k < group.origin.size(); ++k)
            if (group.rectangles[k])
                group.rectangles[k]->SetAnchoredPosition(group.origin[k] + move);
    }
}

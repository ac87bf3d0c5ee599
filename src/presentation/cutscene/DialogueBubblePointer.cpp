/*
 * Places the bubble next to the speaker's picture each frame and strings the trail between its
 * edge and the face. Without a target, or one with a Renderer, everything stays where it was.
 */
#include "presentation/cutscene/DialogueBubblePointer.h"

#include "engine/draw/Renderer.h"
#include "engine/ui/LayoutRect.h"
#include "foundation/LayoutUtils.h"
#include "foundation/Utils.h"

namespace Cutscene
{
REGISTER_COMPONENT(DialogueBubblePointer);

namespace
{
constexpr float pageMargin = 24;
constexpr float insideEdge = 16;  // where the trail begins
constexpr Vector2 toFace{0, 120}; // from the middle of the speaker
}

std::span<const Field> DialogueBubblePointer::Fields()
{
    static constexpr Field fields[] = {
        FIELD(DialogueBubblePointer, "bubble", m_bubble),
        FIELD(DialogueBubblePointer, "trail", m_trail),
        FIELD(DialogueBubblePointer, "pinch", pinch),
        FIELD(DialogueBubblePointer, "scale", scale),
    };
    return fields;
}

void DialogueBubblePointer::Update()
{
    const Renderer* speaker = target ? target->GetInChildren<Renderer>() : nullptr;
    if (!speaker)
        return;
    // Everything in the bubble's own space: the page is the same to it on any screen.
    const Transform2 fromWorld = Object().ToWorld().Inverse();
    const Rect page = LayoutRect::On(Object())->Local();
    const Vector2 size = m_bubble->Size();
    Vector2 place = LayoutUtils::GetClosestHorizontal({}, size, fromWorld.Bounds(speaker->WorldBounds()));
    // On a page 1280 wide, a bubble 400 wide may go 416 from the middle. One too wide for the page
    // gets 0 and stands in the middle; a negative limit would turn the clamp's bounds round.
    const float furthest = std::max(page.width / 2 - size.x / 2 - pageMargin, 0.0f);
    place.x = std::clamp(place.x, -furthest, furthest);
    m_bubble->Object().SetLocalPosition(place);

    const Vector2 face = fromWorld.Apply(target->Position()) + toFace;
    // Straight to the side, a bubble 400 wide gives 192, which is 8 inside its edge at 200.
    const Vector2 start = place + (face - place).Normalized() * (size - Vector2{insideEdge, insideEdge}) / 2;
    for (size_t i = 0; i < m_trail.size(); ++i)
        if (m_trail[i])
        {
            // Dividing by one more than the count leaves a gap before the face: three small
            // bubbles have 0, 0.25 and 0.5 before the pinch.
            const float part = Utils::Pinch01(static_cast<float>(i) / static_cast<float>(m_trail.size() + 1), pinch) * scale;
            m_trail[i]->SetLocalPosition(Lerp(start, face, part));
        }
}
}

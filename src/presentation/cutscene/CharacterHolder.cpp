/*
 * Takes one character of a story from page to page. TriggerTransition compares the new page with
 * m_record, the last one, and starts a routine for each aspect that differs; these change
 * m_opacity, m_place, the blur and the bubble over the page's transition time. LateUpdate turns
 * m_place into a position and scale on a page 720 units high. Setup has to come before the first
 * transition, as it gives the place to come in from.
 */
#include "presentation/cutscene/CharacterHolder.h"

#include "engine/core/SceneObject.h"
#include "engine/draw/Camera.h"
#include "presentation/BlurControl.h"
#include "presentation/CutsceneController.h"
#include "presentation/cutscene/Transition.h"

namespace Cutscene
{
namespace
{
constexpr float pageHeight = 720;
}

std::span<const Field> CharacterHolder::Bubble::Fields()
{
    static constexpr Field fields[] = {FIELD(Bubble, "id", id), FIELD(Bubble, "object", object)};
    return fields;
}

std::span<const Field> CharacterHolder::Fields()
{
    static constexpr Field fields[] = {
        FIELD(CharacterHolder, "expressionBubbles", m_expressionBubbles),
        FIELD(CharacterHolder, "blur", m_blur),
    };
    return fields;
}

// Only id and place go into m_record; focus, expression and bubble keep their defaults, so the
// first transition must be forced to set them all. Coming in at 0 starts from -1, at 4 from 5.
void CharacterHolder::Setup(const CutsceneCharacterDefinition& record, const CharacterDefinition* definition)
{
    // Whoever comes in later does so from the nearer side, not through the others.
    m_record = {.id = record.id, .horizontal = record.horizontal + (record.horizontal < 2 ? -1 : 1), .depth = record.depth};
    if (definition)
        m_definition = *definition;
}

void CharacterHolder::TriggerTransition(const CutsceneCharacterDefinition* record, const NodeDefinition& node, bool forced)
{
    const float seconds = node.transitionTime;
    // Leaving only fades; a move or change of focus under way runs on meanwhile.
    if (!record)
        return Fade(seconds, 0);
    if (!std::exchange(m_isCreated, true))
        Fade(seconds, 1);
    const CutsceneCharacterDefinition before = m_record;
    if (forced || before.focus != record->focus)
        Focus(seconds, record->focus);
    // A change of split moves even who keeps the slot: slot 2 is at 0.5 on a whole page, at 0.9 on
    // a split one.
    if (forced || before.depth != record->depth || before.horizontal != record->horizontal || m_isSplit != node.IsSplit())
        Move(*record, node);
    if (forced || before.expressionBubble != record->expressionBubble)
        ChangeBubble(seconds, record->expressionBubble);
    if (forced || before.expression != record->expression || before.loop != record->loop || before.speed != record->speed)
        SetExpression(*record);
    // Last, because Focus and Move take their starting points from the old record and the old
    // split.
    m_record = *record;
    m_isSplit = node.IsSplit();
}

// ---- Changes

void CharacterHolder::Change(RoutineHandle& running, float seconds, std::function<void(float)> show)
{
    // Two routines would both write the same value. Each aspect has its own handle, so a new move
    // doesn't cut off a fade.
    running.Stop();
    running = StartRoutine(Transition(seconds, std::move(show)));
}

void CharacterHolder::Fade(float seconds, float to)
{
    // Starts from the opacity reached so far, so a fade that is cut short turns round without a
    // jump.
    Change(m_fading, seconds, [this, from = m_opacity, to](float part) {
        m_opacity = Lerp(from, to, part);
        SetTint(Colour::White().WithOpacity(m_opacity));
        if (part >= 1 && to == 0)
            Object().Destroy();
    });
}

void CharacterHolder::Focus(float seconds, bool focus)
{
    if (m_blur)
        Change(m_focusing, seconds, [this, from = m_blur->Lasting(!m_record.focus), to = m_blur->Lasting(!focus)](float part) {
            m_blur->value = Lerp(from, to, part);
        });
}

void CharacterHolder::Move(const CutsceneCharacterDefinition& record, const NodeDefinition& node)
{
    const Vector2 from = GetNormalizedPosition(m_record.horizontal, m_record.depth, m_isSplit);
    const Vector2 to = GetNormalizedPosition(record.horizontal, record.depth, node.IsSplit());
    Change(m_moving, node.transitionTime, [this, from, to](float part) { m_place = Lerp(from, to, part); });
}

// The old one goes at once, the new one comes half way.
void CharacterHolder::ChangeBubble(float seconds, const std::string& expression)
{
    SetExpressionBubble("");
    Change(m_bubbleChange, seconds, [this, expression](float part) {
        if (part > 0.5f)
            SetExpressionBubble(expression);
    });
}

// ---- Places

Vector2 CharacterHolder::GetNormalizedPosition(int horizontal, int depth, bool isSplit)
{
    const auto slot = static_cast<float>(horizontal);
    // A whole page spreads slots 0 to 4 evenly from 0 to 1; a split one keeps to the sides, with 0
    // and 1 at 0 and 0.1, 2 and 3 at 0.9 and 1.
    const float x = !isSplit ? slot * 0.25f : horizontal < 2 ? slot * 0.1f : (slot + 7) * 0.1f;
    return {x, static_cast<float>(depth) * 0.075f};
}

// Each frame, since faces may differ in size and the player may change the window's.
void CharacterHolder::LateUpdate()
{
    const Camera* camera = CutsceneController::GetCamera();
    const float pageWidth = (camera ? camera->Aspect() : 16.0f / 9) * pageHeight;
    const Vector2 size = Size();
    // Before scaling, a tenth of the picture's width may hang over the edge: on a page 1280 wide,
    // one 400 wide has its middle at -480 for 0 and at 480 for 1.
    const float x = (pageWidth - 0.8f * size.x) * m_place.x + 0.4f * size.x - pageWidth / 2;
    const float y = (0.6f - m_place.y) * (pageHeight - size.y) + (size.y - pageHeight) / 2;
    // Who stands further back is drawn earlier.
    Object().SetLocalPosition({x, y, 1000 * m_place.y});
    Object().SetLocalScale({1 - m_place.y, 1 - m_place.y, 1});
}

Vector2 CharacterHolder::GetHeadPosition() const
{
    return {m_definition.xHeadPosition, m_definition.yHeadPosition};
}

void CharacterHolder::SetExpressionBubble(const std::string& expression)
{
    for (const Bubble& bubble : m_expressionBubbles)
        if (SceneObject* object = bubble.object.Get())
        {
            object->SetActive(bubble.id == expression);
            if (object->IsActiveSelf())
                object->SetLocalPosition(GetHeadPosition());
        }
}
}

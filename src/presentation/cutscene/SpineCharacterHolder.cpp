/*
 * Shows a character as a figure with bones: the face goes to the animator as a number, the tint to
 * the figure, and the place of the head is read from a bone.
 */
#include "presentation/cutscene/SpineCharacterHolder.h"

#include "engine/animation/StateMachine.h"
#include "engine/figure/FigureRenderer.h"

namespace Cutscene
{
REGISTER_COMPONENT(SpineCharacterHolder);

std::span<const Field> SpineCharacterHolder::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(CharacterHolder),
        FIELD(SpineCharacterHolder, "figure", m_figure),
        FIELD(SpineCharacterHolder, "animator", m_animator),
        FIELD(SpineCharacterHolder, "size", m_size),
    };
    return fields;
}

Vector2 SpineCharacterHolder::GetHeadPosition() const
{
    // The bone's place is taken as a world position and brought back into this object's own space.
    // Without a bone "head" the base class answers.
    const std::optional<Transform2> head = m_figure->BonePlace("head");
    return head ? Object().ToWorld().Inverse().Apply(head->Apply({})) : CharacterHolder::GetHeadPosition();
}

void SpineCharacterHolder::SetTint(const Colour& colour)
{
    m_figure->colour = colour;
}

void SpineCharacterHolder::SetExpression(const CutsceneCharacterDefinition& record)
{
    const auto& faces = Definition().animIndexes;
    // A face that the character's definition doesn't list becomes number 0.
    const auto face = std::ranges::find(faces, record.expression, &CharacterAnim::id);
    m_animator->SetInt("Anim", face == faces.end() ? 0 : face->anim);
}
}

#pragma once
#include "presentation/cutscene/CharacterHolder.h"

class FigureRenderer;
class StateMachine;

namespace Cutscene
{
// Somebody drawn as a figure with bones. A face is a number for the figure's animator.
class SpineCharacterHolder final : public CharacterHolder
{
public:
    Vector2 GetHeadPosition() const override;
    static std::span<const Field> Fields();

protected:
    Vector2 Size() const override { return m_size; }
    void SetTint(const Colour& colour) override;
    void SetExpression(const CutsceneCharacterDefinition& record) override;

private:
    Ref<FigureRenderer> m_figure;
    Ref<StateMachine> m_animator; // its number "Anim" is the face
    Vector2 m_size;
};
}

#pragma once
#include "engine/draw/Sprite.h"
#include "presentation/cutscene/CharacterHolder.h"

class SpriteRenderer;

namespace Cutscene
{
// Somebody drawn as one picture for each face. A face of several pictures moves: "elder-happy",
// "elder-happy_1" … A text "elder-happytimetable" tells the seconds of each, one a line.
class SpriteCharacterHolder final : public CharacterHolder
{
public:
    static std::span<const Field> Fields();

protected:
    Vector2 Size() const override;
    void SetTint(const Colour& colour) override;
    void SetExpression(const CutsceneCharacterDefinition& record) override;

private:
    Routine Animation(float speed, bool loop);
    float SecondsOf(size_t frame, float speed) const;

    Ref<SpriteRenderer> m_sprite;
    std::vector<SpriteRef> m_frames;
    std::vector<float> m_times; // seconds; 0 and missing ones last a second
    RoutineHandle m_animation;
};
}

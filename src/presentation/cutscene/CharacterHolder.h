#pragma once
#include "data/CharacterDefinition.h"
#include "engine/core/Component.h"
#include "presentation/cutscene/CutsceneDefinition.h"

#include <functional>

class BlurControl;

namespace Cutscene
{
// Somebody on the page of a story. What differs from the page before (place, focus, bubble) changes within
// the page's transition time; faces change at once.
class CharacterHolder : public Component
{
public:
    void Setup(const CutsceneCharacterDefinition& record, const CharacterDefinition* definition);
    // Without a record somebody leaves the page and is gone at the end of the change.
    void TriggerTransition(const CutsceneCharacterDefinition* record, const NodeDefinition& node, bool forced);
    const std::string& ID() const { return m_record.id; }

    // Where the head is, from the middle of the picture.
    virtual Vector2 GetHeadPosition() const;

    // Parts of the page: from left to right, and from the front backwards.
    static Vector2 GetNormalizedPosition(int horizontal, int depth, bool isSplit);
    // Above the head; an unknown or empty one hides all.
    void SetExpressionBubble(const std::string& expression);

    void LateUpdate() override;
    static std::span<const Field> Fields();

protected:
    virtual Vector2 Size() const = 0;
    virtual void SetTint(const Colour& colour) = 0;
    virtual void SetExpression(const CutsceneCharacterDefinition& record) = 0;
    const CharacterDefinition& Definition() const { return m_definition; }

private:
    struct Bubble
    {
        std::string id;
        Ref<SceneObject> object;
        static std::span<const Field> Fields();
    };
    void Change(RoutineHandle& running, float seconds, std::function<void(float)> show);
    void Fade(float seconds, float to);
    void Focus(float seconds, bool focus);
    void Move(const CutsceneCharacterDefinition& record, const NodeDefinition& node);
    void ChangeBubble(float seconds, const std::string& expression);

    std::vector<Bubble> m_expressionBubbles;
    Ref<BlurControl> m_blur;

    CharacterDefinition m_definition;
    CutsceneCharacterDefinition m_record; // as the last page wants it
    bool m_isCreated = false;
    bool m_isSplit = false;
    float m_opacity = 0;
    Vector2 m_place;
    RoutineHandle m_fading, m_focusing, m_moving, m_bubbleChange;
};
}

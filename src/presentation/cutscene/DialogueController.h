#pragma once
#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "presentation/cutscene/CutsceneDefinition.h"
#include "presentation/cutscene/DialogueLine.h"

class Label;
class LimitVisibleCharacters;

namespace Cutscene
{
// Writes what is said on a page, letter by letter, and who says it.
class DialogueController final : public Component
{
public:
    // The line has come to a thing.
    static inline Event<const std::string&> EventItemTrigger;

    static bool TypeWritterEffectActive() { return s_instance && s_instance->m_isTyping; }
    // The whole line at once, with all its things.
    static void CancelTypeWritterEffect();

    void Awake() override { s_instance = this; }
    void OnEnable() override;
    void OnDisable() override;
    void LateUpdate() override;
    static std::span<const Field> Fields();

private:
    void HandleNodeChanged(const NodeDefinition& node, bool forced);
    void ShowSpeaker(const std::string& character);
    Routine Type(float seconds);
    void ShowLetters(int count);
    void Finish();

    static inline Ref<DialogueController> s_instance;
    Ref<Label> m_text, m_speaker;
    Ref<LimitVisibleCharacters> m_letters;
    Ref<SceneObject> m_speakerPlate;
    DialogueLine m_line;
    size_t m_nextItem = 0; // to be told
    bool m_isTyping = false;
    RoutineHandle m_typing;
};
}

#pragma once
#include "engine/core/Component.h"
#include "presentation/cutscene/CutsceneDefinition.h"

class StateMachine;

namespace Cutscene
{
class DialogueBubblePointer;

// The speaker's bubble, which shows the things that a line speaks of. Its animator opens it and tells when
// new pictures come and when the old ones are out of sight.
class DialogueBubbleController final : public Component
{
public:
    void AddItems();
    void RemoveBadItems(); // those of an earlier page

    void Awake() override;
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    void HandeNodeUpdated(const NodeDefinition& node, bool forced);
    void HandleItemTrigger(const std::string& id);

    Ref<DialogueBubblePointer> m_pointer;
    Ref<SceneObject> m_items;
    Ref<StateMachine> m_animator;
    std::string m_iconTemplate;
    std::vector<std::string> m_itemsToAdd;
    bool m_hasBadItems = false;
};
}

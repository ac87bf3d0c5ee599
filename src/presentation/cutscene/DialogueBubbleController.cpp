/*
 * Fills the speaker's bubble with icons in step with its animator. A new page closes the bubble
 * and marks the icons in it as old; each item that the typed line comes to is queued and opens the
 * bubble. The icons change only when AddItems or RemoveBadItems is called, and both are offered as
 * operations for that.
 */
#include "presentation/cutscene/DialogueBubbleController.h"

#include "engine/animation/StateMachine.h"
#include "engine/core/Scenes.h"
#include "engine/ui/Image.h"
#include "foundation/AssetLoader.h"
#include "presentation/cutscene/CharacterHolder.h"
#include "presentation/cutscene/CutsceneCharacterController.h"
#include "presentation/cutscene/DialogueBubblePointer.h"
#include "presentation/cutscene/DialogueController.h"
#include "presentation/cutscene/NodeController.h"

namespace Cutscene
{
REGISTER_COMPONENT(DialogueBubbleController);

std::span<const Field> DialogueBubbleController::Fields()
{
    static constexpr Field fields[] = {
        FIELD(DialogueBubbleController, "pointer", m_pointer),
        FIELD(DialogueBubbleController, "items", m_items),
        FIELD(DialogueBubbleController, "animator", m_animator),
        FIELD(DialogueBubbleController, "iconTemplate", m_iconTemplate),
    };
    return fields;
}

std::span<const Operation> DialogueBubbleController::Operations()
{
    static constexpr Operation operations[] = {
        OPERATION(DialogueBubbleController, AddItems),
        OPERATION(DialogueBubbleController, RemoveBadItems),
    };
    return operations;
}

void DialogueBubbleController::Awake()
{
    NodeController::NodeChanged.Subscribe(this, &DialogueBubbleController::HandeNodeUpdated);
    DialogueController::EventItemTrigger.Subscribe(this, &DialogueBubbleController::HandleItemTrigger);
}

void DialogueBubbleController::HandeNodeUpdated(const NodeDefinition&, bool)
{
    m_animator->SetBool("Open", false);
    // Items still queued belong to the page before and would otherwise turn up in the new bubble.
    // The icons already there stay while it closes.
    m_itemsToAdd.clear();
    m_hasBadItems = true;
}

void DialogueBubbleController::HandleItemTrigger(const std::string& id)
{
    m_itemsToAdd.push_back(id);
    m_animator->SetBool("Open", true);
    m_animator->SetTrigger("ItemAdded");
}

void DialogueBubbleController::RemoveBadItems()
{
    // Cleared with the first call, so that a second AddItems on the same page leaves the icons of
    // the first alone.
    if (!std::exchange(m_hasBadItems, false))
        return;
    const std::vector<SceneObject*> icons = m_items->Children();
    for (size_t i = icons.size(); i-- > 0;)
        icons[i]->Destroy();
}

void DialogueBubbleController::AddItems()
{
    RemoveBadItems();
    const CharacterHolder* speaker = CutsceneCharacterController::GetCurrentCharacter();
    // Without a target the pointer leaves the bubble where it is.
    m_pointer->target = speaker ? &speaker->Object() : nullptr;
    // Taking the queue empties it, so no later call adds the same item twice.
    for (const std::string& id : std::exchange(m_itemsToAdd, {}))
    {
        // Destroyed icons may still be among the children, hence the check. With three alive the
        // next one's name begins with "03_".
        const auto count = std::ranges::count_if(m_items->Children(), [](const SceneObject* icon) { return icon->IsAlive(); });
        SceneObject* icon = Scenes::Instantiate(m_iconTemplate, m_items.Get());
        icon->name = fmt::format("{:02}_{}", count, id);
        icon->Get<Image>()->SetSprite(AssetLoader::GetSprite("Icons/" + id, this));
    }
}
}

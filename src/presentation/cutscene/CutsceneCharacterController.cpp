/*
 * Keeps the holders of the characters on the present page. With each NodeChanged, who is there
 * already gets the new record, who is missing is made, and who is no longer named is told to
 * leave. Awake reads the cast and sets s_instance, through which the static lookups reach cast and
 * holders; before that they find nothing.
 */
#include "presentation/cutscene/CutsceneCharacterController.h"

#include "data/CsvDefinitions.h"
#include "engine/core/Scenes.h"
#include "foundation/AssetLoader.h"
#include "presentation/cutscene/CharacterHolder.h"
#include "presentation/cutscene/NodeController.h"

namespace Cutscene
{
REGISTER_COMPONENT(CutsceneCharacterController);

std::span<const Field> CutsceneCharacterController::Fields()
{
    static constexpr Field fields[] = {FIELD(CutsceneCharacterController, "holderTemplate", m_holderTemplate)};
    return fields;
}

void CutsceneCharacterController::Awake()
{
    s_instance = this;
    if (const auto sheet = AssetLoader::GetAsset<TextAsset>("GameConfig/characters", this))
        m_cast = CsvDefinitions::Whole<CharacterDefinition>(sheet->text);
}

void CutsceneCharacterController::OnEnable()
{
    NodeController::NodeChanged.Subscribe(this, &CutsceneCharacterController::HandleNodeChanged);
}

void CutsceneCharacterController::OnDisable()
{
    NodeController::NodeChanged.Unsubscribe(this, &CutsceneCharacterController::HandleNodeChanged);
}

// The pointer belongs to m_cast; CharacterHolder::Setup copies what it points to.
const CharacterDefinition* CutsceneCharacterController::Definition(const std::string& id)
{
    if (s_instance)
        for (const auto& definition : s_instance->m_cast)
            if (definition->id == id)
                return definition.get();
    return nullptr;
}

CharacterHolder* CutsceneCharacterController::GetCharacter(const std::string& id) const
{
    for (const Ref<CharacterHolder>& character : m_characters)
        if (character && character->ID() == id)
            return character.Get();
    return nullptr;
}

CharacterHolder* CutsceneCharacterController::GetCurrentCharacter()
{
    const NodeDefinition* node = s_instance ? NodeController::CurrentNode() : nullptr;
    return node ? s_instance->GetCharacter(node->dialogue.character) : nullptr;
}

void CutsceneCharacterController::HandleNodeChanged(const NodeDefinition& node, bool forced)
{
    // A second record with the same id finds the holder made for the first, so the later one
    // counts.
    for (const CutsceneCharacterDefinition& record : node.characters)
        if (CharacterHolder* character = GetCharacter(record.id))
            character->TriggerTransition(&record, node, forced);
        else
            CreateNewCharacter(record, node);
    // The holder is dropped at once, while it still fades out and then destroys its own object. If
    // the same id comes back meanwhile, GetCharacter doesn't find it and a new holder is made.
    std::erase_if(m_characters, [&node](const Ref<CharacterHolder>& character) {
        const bool leaves = !character || std::ranges::find(node.characters, character->ID(), &CutsceneCharacterDefinition::id) == node.characters.end();
        if (leaves && character)
            character->TriggerTransition(nullptr, node, false);
        return leaves;
    });
}

void CutsceneCharacterController::CreateNewCharacter(const CutsceneCharacterDefinition& record, const NodeDefinition& node)
{
    const CharacterDefinition* definition = Definition(record.id);
    SceneObject* made = nullptr;
    // Only a definition with spine set leads to an object of the character's own; the others,
    // unknown ids too, share the template.
    if (!definition || !definition->spine)
        made = Scenes::Instantiate(m_holderTemplate, &Object());
    else if (const auto figure = AssetLoader::GetGameObject("PER/" + record.id, this))
        made = figure->Instantiate(&Object());
    CharacterHolder* character = made ? made->Get<CharacterHolder>() : nullptr;
    if (!character)
        return;
    character->Setup(record, definition);
    // Forced whatever the page says: the defaults of a fresh holder may equal the record, and then
    // nothing would be set. Setup comes first, since the move starts from the place it leaves.
    character->TriggerTransition(&record, node, true);
    m_characters.emplace_back(character);
}
}

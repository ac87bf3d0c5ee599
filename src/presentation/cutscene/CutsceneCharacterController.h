#pragma once
#include "data/CharacterDefinition.h"
#include "engine/core/Component.h"
#include "presentation/cutscene/CutsceneDefinition.h"

#include <memory>

namespace Cutscene
{
class CharacterHolder;

// Brings everybody onto the page of a story and sends away who isn't there any more.
class CutsceneCharacterController final : public Component
{
public:
    CharacterHolder* GetCharacter(const std::string& id) const;
    // Who speaks on the present page; none when nobody does or the speaker isn't seen.
    static CharacterHolder* GetCurrentCharacter();
    // A row of characters.csv, or none.
    static const CharacterDefinition* Definition(const std::string& id);

    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;
    static std::span<const Field> Fields();

private:
    void HandleNodeChanged(const NodeDefinition& node, bool forced);
    void CreateNewCharacter(const CutsceneCharacterDefinition& record, const NodeDefinition& node);

    static inline Ref<CutsceneCharacterController> s_instance;
    std::string m_holderTemplate; // of those without bones
    std::vector<std::shared_ptr<const CharacterDefinition>> m_cast;
    std::vector<Ref<CharacterHolder>> m_characters;
};
}

/*
 * Fills the places for villagers in the new village's popup: the candidate's card and the places
 * of those who were chosen. PullVillager takes the preview off the card, so that it can be set
 * into another place before the card gets its next candidate.
 */
#include "screen/NewVillageHolders.h"

#include "data/DataStorage.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/Utils.h"
#include "persistence/VillagerSave.h"
#include "villagers/People.h"
#include "villagers/SkillTitle.h"
#include "villagers/VillagerPreview.h"

REGISTER_COMPONENT(NewVillageCharacterHolder);
REGISTER_COMPONENT(NewVillageSelectedCharacterHolder);

void NewVillageCharacterHolder::Setup(Villager* villager)
{
    ShowPreview(villager);
    UpdateToggles();
    // The preview and the toggles are updated for null too; the texts below need a person and keep
    // their last content.
    if (!villager)
        return;
    ShowPerson(*villager);
    SetText(m_title, BestSkillTitle(*villager));
    ShowTastes(*villager, Utils::Localize("VillagerInfo_Likes_Comma"));
}

Villager* NewVillageCharacterHolder::PullVillager()
{
    return ReleasePreview();
}

std::span<const Field> NewVillageSelectedCharacterHolder::Fields()
{
    static constexpr Field fields[] = {
        FIELD(NewVillageSelectedCharacterHolder, "holder", m_holder),
        FIELD(NewVillageSelectedCharacterHolder, "name", m_name),
        FIELD(NewVillageSelectedCharacterHolder, "reject", m_rejectButton),
        FIELD(NewVillageSelectedCharacterHolder, "empty", m_empty),
    };
    return fields;
}

void NewVillageSelectedCharacterHolder::Setup(Villager* villager)
{
    // Whoever sat here is neither moved nor destroyed, so the caller must have dealt with them.
    m_villager = RefTo(villager);
    if (villager && m_holder)
        VillagerPreview::Move(*villager, *m_holder, 2);
    SetShown(m_rejectButton, villager != nullptr);
    SetShown(m_empty, !villager);
    const auto record = RecordOf(villager);
    SetText(m_name, record ? DataStorage::GetNameForVillager(record->name, record->reincarnation) : "");
}

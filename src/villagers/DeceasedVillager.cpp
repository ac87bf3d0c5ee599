/*
 * Fills one place of the mausoleum grid, and also the large preview, from a tomb record. Setup is
 * the way in: it keeps the record, colours the signs, writes the name and builds a villager figure
 * from the tomb's data. A null record makes a free place without a figure, and HandleTap relies on
 * that figure to tell graves from free places. The same object can be set up again and again as
 * pages turn, so each Setup first removes what the last one built.
 */
#include "villagers/DeceasedVillager.h"

#include "data/DataStorage.h"
#include "data/EnumConvert.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/OptionalParts.h"
#include "persistence/PeopleRecords.h"
#include "persistence/VillagerSave.h"
#include "villagers/MausoleumMenu.h"
#include "villagers/People.h"
#include "villagers/VillagerPreview.h"

REGISTER_COMPONENT(DeceasedVillager);

std::span<const Field> DeceasedVillager::Fields()
{
    static constexpr Field fields[] = {
        FIELD(DeceasedVillager, "holder", m_villagerHolder),
        FIELD(DeceasedVillager, "occupied", m_occupied),
        FIELD(DeceasedVillager, "gender", m_genderIndicator),
        FIELD(DeceasedVillager, "skill", m_skillIndicator),
        FIELD(DeceasedVillager, "genderSign", m_genderSign),
        FIELD(DeceasedVillager, "skillSign", m_skillSign),
        FIELD(DeceasedVillager, "name", m_name),
        FIELD(DeceasedVillager, "scale", m_scale),
        FIELD(DeceasedVillager, "noSkill", m_skillNone),
        FIELD(DeceasedVillager, "farming", m_skillFarming),
        FIELD(DeceasedVillager, "breeding", m_skillBreeding),
        FIELD(DeceasedVillager, "research", m_skillResearch),
        FIELD(DeceasedVillager, "construction", m_skillConstruction),
        FIELD(DeceasedVillager, "healing", m_skillHealing),
        FIELD(DeceasedVillager, "crafting", m_skillCrafting),
        FIELD(DeceasedVillager, "male", m_genderMale),
        FIELD(DeceasedVillager, "female", m_genderFemale),
    };
    return fields;
}

std::span<const Operation> DeceasedVillager::Operations()
{
    static constexpr Operation operations[] = {OPERATION(DeceasedVillager, HandleTap)};
    return operations;
}

const Colour& DeceasedVillager::SkillColour() const
{
    // Indexed by the number of the SkillType, so the order here must follow that enum. A free
    // place takes entry 0, the colour for no skill.
    const Colour* const colours[] = {&m_skillNone, &m_skillFarming, &m_skillBreeding, &m_skillResearch, &m_skillConstruction, &m_skillHealing, &m_skillCrafting};
    return *colours[m_status ? static_cast<int>(m_status->skills.MaxSkillType()) : 0];
}

void DeceasedVillager::ShowSigns()
{
    const bool isFemale = m_status && m_status->gender == VillagerGender::female;
    if (m_skillIndicator)
        m_skillIndicator->colour = SkillColour();
    if (m_genderIndicator)
        m_genderIndicator->colour = !m_status ? m_skillNone : isFemale ? m_genderFemale : m_genderMale;
    if (m_genderSign)
        m_genderSign->SetSprite(isFemale ? "icon_female" : "icon_male");
    const SkillType best = m_status ? m_status->skills.MaxSkillType() : SkillType::none;
    // With no best skill the sprite name is empty; otherwise it is put together, so farming asks
    // for "skill_" and the enum's own name for it.
    if (m_skillSign)
        m_skillSign->ShowSprite(best == SkillType::none ? "" : "skill_" + EnumConvert::ToStringName(best));
}

void DeceasedVillager::Setup(std::shared_ptr<TombStoneSave> status, MausoleumMenu* menu)
{
    // The record has to be in place before ShowSigns, which reads m_status and not an argument.
    m_status = std::move(status);
    m_menu = menu;
    ShowSigns();
    SetText(m_name, m_status ? DataStorage::GetNameForVillager(m_status->name, m_status->reincarnation) : "");
    SetShown(m_occupied, m_status != nullptr);
    if (m_previewVillager)
        ObjectOf(*m_previewVillager).Destroy();
    // Cleared even when no new figure follows, so that a place which was a grave and is now free
    // no longer answers taps.
    m_previewVillager.Clear();
    if (!m_status || !m_villagerHolder)
        return;
    const TombStoneSave& tomb = *m_status;
    // The tomb holds no whole villager record, so one is made from its skills, looks and age at
    // death, just for the figure to be drawn from.
    const auto record = VillagerSave::Reincarnated(tomb.name, tomb.skills, tomb.gender,
        {tomb.necklace, tomb.headSkin, tomb.torsoSkin, tomb.legSkin, tomb.hatSkin, tomb.hairSkin}, tomb.Age());
    m_previewVillager = RefTo(VillagerPreview::Create(record, *m_villagerHolder, m_scale));
}

void DeceasedVillager::HandleTap()
{
    if (m_previewVillager && m_menu)
        m_menu->HandleVillagerTapped(m_status);
}

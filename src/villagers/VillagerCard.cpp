#include "villagers/VillagerCard.h"

#include "data/EnumConvert.h"
#include "engine/ui/Label.h"
#include "engine/ui/OptionalParts.h"
#include "engine/ui/TextField.h"
#include "engine/ui/Toggle.h"
#include "foundation/Utils.h"
#include "persistence/VillagerSave.h"
#include "screen/AlertPop.h"
#include "screen/ProgressBar.h"
#include "villagers/People.h"

std::span<const Field> VillagerCard::Fields()
{
    static constexpr Field fields[] = {
        FIELD(VillagerCard, "holder", m_holder),
        FIELD(VillagerCard, "name", m_name),
        FIELD(VillagerCard, "age", m_age),
        FIELD(VillagerCard, "female", m_female),
        FIELD(VillagerCard, "title", m_title),
        FIELD(VillagerCard, "likes", m_likes),
        FIELD(VillagerCard, "dislikes", m_dislikes),
        FIELD(VillagerCard, "parenting", m_parenting),
        FIELD(VillagerCard, "farming", m_farming),
        FIELD(VillagerCard, "healing", m_healing),
        FIELD(VillagerCard, "building", m_building),
        FIELD(VillagerCard, "research", m_research),
        FIELD(VillagerCard, "crafting", m_crafting),
        FIELD(VillagerCard, "prefersParenting", m_prefersParenting),
        FIELD(VillagerCard, "prefersFarming", m_prefersFarming),
        FIELD(VillagerCard, "prefersHealing", m_prefersHealing),
        FIELD(VillagerCard, "prefersBuilding", m_prefersBuilding),
        FIELD(VillagerCard, "prefersResearch", m_prefersResearch),
    };
    return fields;
}

std::span<const Operation> VillagerCard::Operations()
{
    static constexpr Operation operations[] = {OPERATION(VillagerCard, HandleToggle), OPERATION(VillagerCard, OnNameInput)};
    return operations;
}

void VillagerCard::OnDestroy()
{
    if (m_preview)
        ObjectOf(*m_preview).Destroy();
}

void VillagerCard::ShowPreview(Villager* preview)
{
    if (m_preview && m_preview != preview)
        ObjectOf(*m_preview).Destroy();
    m_preview = RefTo(preview);
}

void VillagerCard::ShowPerson(Villager& shown)
{
    const VillagerSave& record = *RecordOf(&shown);
    m_inputLock = true;
    if (m_name)
        m_name->SetText(record.name);
    m_inputLock = false;
    SetText(m_age, std::to_string(AgeOf(&shown)));
    if (m_female)
        m_female->SetActive(record.gender == VillagerGender::female);
    const std::pair<Ref<ProgressBar>, SkillType> bars[] = {{m_parenting, SkillType::breeding}, {m_farming, SkillType::farming},
        {m_healing, SkillType::healing}, {m_building, SkillType::construction}, {m_research, SkillType::research},
        {m_crafting, SkillType::crafting}};
    for (const auto& [bar, skill] : bars)
        if (bar)
            bar->SetValue(static_cast<float>(SkillOf(&shown, skill)));
}

void VillagerCard::ShowTastes(Villager& shown, std::string_view separator)
{
    const auto show = [separator](const Ref<Label>& label, const std::vector<VillagerLikes>& tastes) {
        std::string text;
        for (const VillagerLikes taste : tastes)
            text += (text.empty() ? "" : std::string(separator)) + Utils::FirstLetterToUpper(Utils::Localize("Likes_" + EnumConvert::ToStringName(taste)));
        SetText(label, text);
        if (label && label->Object().Parent())
            label->Object().Parent()->SetActive(!tastes.empty());
    };
    show(m_likes, RecordOf(&shown)->likes);
    show(m_dislikes, RecordOf(&shown)->dislikes);
}

// ---- The name

void VillagerCard::OnNameInput(const std::string& text)
{
    Villager* shown = Shown();
    if (!shown || std::exchange(m_inputLock, true))
        return;
    // Everybody keeps a name.
    if (text != RecordOf(shown)->name && text.find_first_not_of(' ') != text.npos)
    {
        if (!Utils::PossiblyContainsBadWords(text))
            Rename(shown, text);
        else
            AlertPop::ShowAlert("badWord", "AP_BadName_Title", "AP_BadName_Msg");
    }
    if (m_name)
        m_name->SetText(RecordOf(shown)->name);
    m_inputLock = false;
}

// ---- The preferred work

std::array<VillagerCard::Work, 5> VillagerCard::Works() const
{
    return {{{m_prefersParenting, SkillType::breeding}, {m_prefersFarming, SkillType::farming}, {m_prefersHealing, SkillType::healing},
        {m_prefersBuilding, SkillType::construction}, {m_prefersResearch, SkillType::research}}};
}

void VillagerCard::UpdateToggles()
{
    if (std::exchange(m_toggleLock, true))
        return;
    const Villager* shown = Shown();
    for (const Work& work : Works())
        if (work.toggle)
            work.toggle->SetOn(PreferredSkillOf(shown) == work.skill);
    m_toggleLock = false;
}

void VillagerCard::HandleToggle(bool isOn)
{
    if (m_toggleLock)
        return;
    Villager* shown = Shown();
    if (!shown)
        return UpdateToggles();
    m_toggleLock = true;
    SkillType chosen = SkillType::none;
    for (const Work& work : Works())
        if (chosen == SkillType::none && work.toggle && work.toggle->IsOn())
            chosen = work.skill;
    PreferenceChosen(*shown, chosen, isOn);
    m_toggleLock = false;
}

void VillagerCard::PreferenceChosen(Villager& shown, SkillType chosen, bool)
{
    Prefer(&shown, chosen);
}

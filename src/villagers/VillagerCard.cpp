/*
 * Fills a panel with one villager's data and writes the player's changes to name and preferred
 * work back to it. A derived panel names the villager through Shown(), and passes one to
 * ShowPerson and ShowTastes to have it displayed. Edits arrive in OnNameInput and HandleToggle,
 * which change the villager and then leave the controls to show what was stored. Two locks keep
 * controls that are moved by code from being taken for input by the player.
 */
#include "villagers/VillagerCard.h"

#include "data/EnumConvert.h"
#include "engine/ui/Label.h"
#include "engine/ui/OptionalParts.h"
#include "engine/ui/TextField.h"
#include "engine/ui/Toggle.h"
#include "foundation/Utils.h"
#include "screen/AlertPop.h"
#include "screen/ProgressBar.h"
#include "villagers/Villager.h"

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

// The card owns its preview and destroys it, unless ReleasePreview has passed it on before.
void VillagerCard::OnDestroy()
{
    if (m_preview)
        m_preview->Object().Destroy();
}

void VillagerCard::ShowPreview(Villager* preview)
{
    // Showing the same copy again must not destroy it.
    if (m_preview && m_preview != preview)
        m_preview->Object().Destroy();
    m_preview = preview;
}

void VillagerCard::ShowPerson(Villager& shown)
{
    // Locked so that setting the text does not come back through OnNameInput as a new name.
    m_inputLock = true;
    if (m_name)
        m_name->SetText(shown.Name());
    m_inputLock = false;
    SetText(m_age, std::to_string(shown.Age()));
    if (m_female)
        m_female->SetActive(shown.Gender() == static_cast<int>(VillagerGender::female));
    const std::pair<Ref<ProgressBar>, int> bars[] = {{m_parenting, shown.SkillBreeding()}, {m_farming, shown.SkillFarming()},
        {m_healing, shown.SkillHealing()}, {m_building, shown.SkillConstruction()}, {m_research, shown.SkillResearch()},
        {m_crafting, shown.SkillCrafting()}};
    for (const auto& [bar, skill] : bars)
        if (bar)
            bar->SetValue(static_cast<float>(skill));
}

void VillagerCard::ShowTastes(Villager& shown, std::string_view separator)
{
    // The separator goes in front of each taste but the first: two tastes with ", " give "A, B".
    // The label's parent holds the whole line, so hiding it takes the sign away too.
    const auto show = [separator](const Ref<Label>& label, const std::vector<VillagerLikes>& tastes) {
        std::string text;
        for (const VillagerLikes taste : tastes)
            text += (text.empty() ? "" : std::string(separator)) + Utils::FirstLetterToUpper(Utils::Localize("Likes_" + EnumConvert::ToStringName(taste)));
        SetText(label, text);
        if (label && label->Object().Parent())
            label->Object().Parent()->SetActive(!tastes.empty());
    };
    show(m_likes, shown.LikesList());
    show(m_dislikes, shown.DislikesList());
}

// ---- The name

void VillagerCard::OnNameInput(const std::string& text)
{
    Villager* shown = Shown();
    // Tests and takes the lock in one step. Without a villager the exchange is not reached, and
    // the lock stays as it was.
    if (!shown || std::exchange(m_inputLock, true))
        return;
    // Everybody keeps a name.
    if (text != shown->Name() && text.find_first_not_of(' ') != text.npos)
    {
        // A refused name leaves the villager unchanged, and the field gets the old one back below.
        if (!Utils::PossiblyContainsBadWords(text))
            shown->SetName(text);
        else
            AlertPop::ShowAlert("badWord", "AP_BadName_Title", "AP_BadName_Msg");
    }
    // Writes back what is stored, which also undoes blank input and drops the spaces that SetName
    // cuts off.
    if (m_name)
        m_name->SetText(shown->Name());
    m_inputLock = false;
}

// ---- The preferred work

std::array<VillagerCard::Work, 5> VillagerCard::Works() const
{
    // The order counts: HandleToggle takes the first toggle that is on.
    return {{{m_prefersParenting, SkillType::breeding}, {m_prefersFarming, SkillType::farming}, {m_prefersHealing, SkillType::healing},
        {m_prefersBuilding, SkillType::construction}, {m_prefersResearch, SkillType::research}}};
}

void VillagerCard::UpdateToggles()
{
    // Setting a toggle may call HandleToggle, which the lock turns into a no-op.
    if (std::exchange(m_toggleLock, true))
        return;
    const Villager* shown = Shown();
    // Without a villager all toggles go off.
    for (const Work& work : Works())
        if (work.toggle)
            work.toggle->SetOn(shown && shown->PreferedSkill() == work.skill);
    m_toggleLock = false;
}

void VillagerCard::HandleToggle(bool isOn)
{
    if (m_toggleLock)
        return;
    Villager* shown = Shown();
    // Nobody is there to take the wish, so the toggles are put back.
    if (!shown)
        return UpdateToggles();
    m_toggleLock = true;
    // Stays none if every toggle is off, which clears the preference. With farming and research
    // both on, farming is chosen.
    SkillType chosen = SkillType::none;
    for (const Work& work : Works())
        if (chosen == SkillType::none && work.toggle && work.toggle->IsOn())
            chosen = work.skill;
    // The lock is still held here, so an UpdateToggles called from an override returns without
    // doing anything.
    PreferenceChosen(*shown, chosen, isOn);
    m_toggleLock = false;
}

void VillagerCard::PreferenceChosen(Villager& shown, SkillType chosen, bool)
{
    shown.SetPreferedSkill(chosen);
}

#include "villagers/CharacterInfoHolder.h"

#include "data/DataStorage.h"
#include "data/EnumConvert.h"
#include "data/GameSettings.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/OptionalParts.h"
#include "engine/ui/Toggle.h"
#include "foundation/AssetLoader.h"
#include "foundation/GameSystem.h"
#include "foundation/Utils.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/GameSaveFlags.h"
#include "screen/GameController.h"
#include "screen/ProgressBar.h"
#include "villagers/SkillTitle.h"
#include "villagers/VillagerAnimationController.h"
#include "villagers/VillagerBaby.h"
#include "villagers/VillagerManager.h"
#include "villagers/VillagerPreview.h"

#include <cmath>

REGISTER_COMPONENT(CharacterInfoHolder);

namespace
{
constexpr float previewScale = 2.5f;

// Until the child can do without its mother. That happens at the first step of the simulation after it is due.
std::string NursingText(const Villager& villager)
{
    const VillageTime due = villager.ImpregnatedAt().AddSeconds(static_cast<double>(GameSettings::gameYearToRealSeconds) * GameSettings::ageBaby);
    const double untilStep = GameController::GetTimeTilNextSimLoop().TotalSeconds();
    const double afterStep = std::max((due - GameSystem::GetVillageDateTime()).TotalSeconds() - untilStep, 0.0);
    const double moreSteps = std::ceil(afterStep / GameSettings::SliceSeconds()) * GameSettings::SliceSeconds();
    return Utils::Localize("InfoNursing", {Utils::SecondsToString(static_cast<int>(untilStep + moreSteps))});
}
}

std::span<const Field> CharacterInfoHolder::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(VillagerCard),
        FIELD(CharacterInfoHolder, "generationHolder", m_generationHolder),
        FIELD(CharacterInfoHolder, "generation", m_generation),
        FIELD(CharacterInfoHolder, "condition", m_healthStatus),
        FIELD(CharacterInfoHolder, "sickText", m_sickText),
        FIELD(CharacterInfoHolder, "usualText", m_usualText),
        FIELD(CharacterInfoHolder, "health", m_healthBar),
        FIELD(CharacterInfoHolder, "necklace", m_necklaceStone),
        FIELD(CharacterInfoHolder, "noNecklace", m_noNecklace),
        FIELD(CharacterInfoHolder, "necklaceText", m_necklaceText),
        FIELD(CharacterInfoHolder, "autoBreed", m_autoBreed),
    };
    return fields;
}

std::span<const Operation> CharacterInfoHolder::Operations()
{
    static constexpr Operation operations[] = {BASE_OPERATIONS(VillagerCard), OPERATION(CharacterInfoHolder, HandleBreedingToggle)};
    return operations;
}

void CharacterInfoHolder::Setup(Villager* villager)
{
    m_villager = villager && villager->GetStatus() ? villager : nullptr;
    ShowPreview(m_villager && Holder() ? VillagerPreview::Create(m_villager->GetStatus(), *Holder(), previewScale) : nullptr);
    UpdateToggles();
    m_toggleLock = true;
    SetShown(m_autoBreed, m_villager && m_villager->IsAdult());
    if (m_autoBreed)
        m_autoBreed->SetOn(m_villager && m_villager->GetStatus()->autoBreed);
    m_toggleLock = false;
    if (!m_villager)
        return;
    if (Preview())
        VillagerPreview::Mirror(*m_villager, *Preview());
    UpdateInfo();
}

// ---- What the card says

void CharacterInfoHolder::UpdateInfo()
{
    if (!m_villager)
        return;
    Villager& villager = *m_villager;
    ShowPerson(villager);
    SetShown(m_generationHolder, villager.Reincarnation() > 0);
    SetText(m_generation, Utils::Localize("ReincarnationInfo", {Utils::IntToRomanNumerals(villager.Reincarnation() + 1)}));
    SetText(m_title, SkillTitle(villager));
    ShowTastes(villager, ", ");
    ShowCondition();
    if (m_healthBar)
        m_healthBar->SetValue(static_cast<float>(villager.Health()));
    ShowNecklace(villager.Necklace());
    RefreshPreview();
}

void CharacterInfoHolder::ShowCondition()
{
    const Villager& villager = *m_villager;
    m_wasNursing = !villager.IsDead() && !villager.IsSick() && villager.IsPregnant();
    if (m_healthStatus)
        m_healthStatus->colour = villager.IsSick() && !villager.IsDead() ? m_sickText : m_usualText;
    if (m_wasNursing)
        return SetText(m_healthStatus, NursingText(villager));
    SetText(m_healthStatus, Utils::Localize(villager.IsDead() ? "InfoDeceased" : villager.IsSick() ? "InfoSick" : villager.IsHealthy() ? "InfoHealthy" : "InfoWeak"));
}

void CharacterInfoHolder::ShowNecklace(const std::string& necklace)
{
    const auto worn = necklace.empty() ? nullptr : DataStorage::GetVillagerMod(necklace);
    if (m_necklaceStone)
        m_necklaceStone->ShowSprite(worn ? AssetLoader::GetSprite(worn->icon, this) : nullptr);
    SetShown(m_noNecklace, !worn);
    SetText(m_necklaceText, worn ? Utils::Localize(worn->id + "_top") + " " + Utils::Localize(worn->id + "_bottom") : Utils::Localize("Necklace_TapToAdd"));
}

void CharacterInfoHolder::RefreshPreview()
{
    Villager* preview = Preview();
    if (!preview)
        return;
    preview->UpdateAccessories();
    preview->ForceUpdateNecklaceShowing();
    preview->SetScale();
    preview->SetupSkeleton(true);
    preview->SetLayer("UI");
}

void CharacterInfoHolder::Update()
{
    if (!m_villager)
        return;
    if (m_villager->IsAlive() && !m_villager->IsSick() && m_villager->IsPregnant())
        SetText(m_healthStatus, NursingText(*m_villager));
    else if (m_villager->IsDead() && m_villager->IsPregnant())
    {
        // The copy still holds the children that nobody nurses any more.
        if (Preview() && Preview()->IsCarryingObjects())
            Preview()->ReleaseEverything();
    }
    else if (m_wasNursing && !m_villager->IsPregnant())
        ShowCondition();
}

// ---- What the player wishes

void CharacterInfoHolder::PreferenceChosen(Villager& shown, SkillType chosen, bool isOn)
{
    if (isOn)
        GameSave::TriggerOnce("FarmingSkillSet");
    const SkillType before = shown.PreferedSkill();
    // One that goes off because another goes on has told of both.
    if (chosen == before)
        return;
    const VillagerManager* roster = VillagerManager::Instance();
    AnalyticSystem::ReportEvent("HFSG.VILLAGE.CHOOSE_VILLAGER_SKILL",
        {{"villagerStatus", shown.GetAnalyticStatus()}, {"skillsCount", roster ? roster->GetVillageSkillDemos() : ""},
            {"previousAndCurrentSkill", EnumConvert::ToStringName(before) + "-" + EnumConvert::ToStringName(chosen)}});
    shown.SetPreferedSkill(chosen);
    shown.ForceSave();
    UpdateInfo();
}

void CharacterInfoHolder::HandleBreedingToggle(bool isOn)
{
    if (std::exchange(m_toggleLock, true))
        return;
    if (!m_villager)
        m_autoBreed->SetOn(false);
    else
    {
        const VillagerManager* roster = VillagerManager::Instance();
        AnalyticSystem::ReportEvent(isOn ? "HFSG.VILLAGE.BREEDING_ON" : "HFSG.VILLAGE.BREEDING_OFF",
            {{"villagerStatus", m_villager->GetAnalyticStatus()}, {"populationMax", roster ? roster->MaxVillageSize() : 0}, {"villagerAge", m_villager->Age()}});
        m_villager->GetStatus()->autoBreed = isOn;
        m_villager->ForceSave();
    }
    m_toggleLock = false;
}

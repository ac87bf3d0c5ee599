/*
 * Fills the card of a living or dead villager of the island and writes the player's choices back
 * to its record. Setup binds the villager, builds the moving copy and calls UpdateInfo for the
 * texts. After that Update compares health, sickness and nursing with what the card last showed,
 * and rewrites just those parts on a change. Choices of skill and breeding are reported, stored
 * and saved at once. A lock shared by Setup and the breeding handler keeps changes made by code
 * from counting as the player's.
 */
#include "villagers/CharacterInfoHolder.h"

#include "data/DataStorage.h"
#include "data/EnumConvert.h"
#include "data/GameSettings.h"
#include "data/ModifierDefinitions.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/OptionalParts.h"
#include "engine/ui/Toggle.h"
#include "foundation/AssetLoader.h"
#include "foundation/GameSystem.h"
#include "foundation/Utils.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/VillagerSave.h"
#include "screen/GameController.h"
#include "screen/ProgressBar.h"
#include "villagers/People.h"
#include "villagers/SkillTitle.h"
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
    // The villager must have a record, as it is read without a test.
    const VillageTime due = RecordOf(&villager)->impregnated.AddSeconds(static_cast<double>(GameSettings::gameYearToRealSeconds) * GameSettings::ageBaby);
    const double untilStep = GameController::GetTimeTilNextSimLoop().TotalSeconds();
    const double afterStep = std::max((due - GameSystem::GetVillageDateTime()).TotalSeconds() - untilStep, 0.0);
    // Rounds up to whole steps. If the next step is 20 seconds away, the child is due in 100 and a
    // slice lasts 60, then 80 seconds remain after that step, which take 2 slices, so the text
    // says 140. If it is due in 10, the text says 20.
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
        FIELD(CharacterInfoHolder, "winsNecklace", m_winsNecklace),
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
    // A villager without a record is treated as none. The other methods rely on this when they
    // read the record without a test.
    m_villager = RefTo(RecordOf(villager) ? villager : nullptr);
    ShowPreview(m_villager && Holder() ? VillagerPreview::Create(RecordOf(villager), *Holder(), previewScale) : nullptr);
    UpdateToggles();
    // SetOn may call HandleBreedingToggle, which returns at once while the lock is set. Otherwise
    // merely opening a card could report and save a choice that nobody made.
    m_toggleLock = true;
    SetShown(m_autoBreed, AgeOf(m_villager.Get()) >= GameSettings::ageCanBreed);
    if (m_autoBreed)
        m_autoBreed->SetOn(m_villager && RecordOf(villager)->autoBreed);
    m_toggleLock = false;
    // By now the copy and the toggle are already cleared; the texts stay as they were.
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
    const VillagerSave& record = *RecordOf(&villager);
    ShowPerson(villager);
    SetShown(m_generationHolder, record.reincarnation > 0);
    // The first life counts as I, so one reincarnation shows II. The holder stays hidden for those
    // in their first life.
    SetText(m_generation, Utils::Localize("ReincarnationInfo", {Utils::IntToRomanNumerals(record.reincarnation + 1)}));
    SetText(m_title, SkillTitle(villager));
    ShowTastes(villager, ", ");
    ShowCondition();
    ShowNecklace(record.necklace);
    if (Preview())
        VillagerPreview::Refresh(*Preview());
}

CharacterInfoHolder::Condition CharacterInfoHolder::ConditionNow() const
{
    const Villager* villager = m_villager.Get();
    return {HealthOf(villager), IsSick(villager), IsPregnant(villager)};
}

void CharacterInfoHolder::ShowCondition()
{
    const Villager* villager = m_villager.Get();
    // Remembers what the card is about to say, so that Update doesn't write it again until
    // something differs.
    m_condition = ConditionNow();
    const auto& [health, isSick, isNursing] = m_condition;
    const bool isDead = IsDead(villager);
    if (m_healthStatus)
        m_healthStatus->colour = isSick && !isDead ? m_sickText : m_usualText;
    if (m_healthBar)
        m_healthBar->SetValue(static_cast<float>(health));
    // Death outranks sickness, and sickness outranks nursing. The countdown therefore takes the
    // place of healthy or weak alone.
    if (isNursing && !isDead && !isSick)
        return SetText(m_healthStatus, NursingText(*villager));
    const bool isHealthy = health >= GameSettings::healthyHealth;
    SetText(m_healthStatus, Utils::Localize(isDead ? "InfoDeceased" : isSick ? "InfoSick"
                                    : isHealthy                              ? "InfoHealthy"
                                                                             : "InfoWeak"));
}

void CharacterInfoHolder::ShowNecklace(const std::string& necklace)
{
    const auto worn = necklace.empty() ? nullptr : DataStorage::GetVillagerMod(necklace);
    if (m_necklaceStone)
        m_necklaceStone->ShowSprite(worn ? AssetLoader::GetSprite(worn->icon, this) : nullptr);
    SetShown(m_noNecklace, !worn);
    const bool canWin = IsLiving(m_villager.Get());
    if (m_winsNecklace)
    {
        m_winsNecklace->SetInteractable(canWin);
        // A dead villager's necklace can still be seen but not tapped; without one the button
        // disappears. The living see it either way, with an invitation to tap if they wear none.
        m_winsNecklace->Object().SetActive(canWin || worn);
    }
    SetText(m_necklaceText, worn ? Utils::Localize(worn->id + "_top") + " " + Utils::Localize(worn->id + "_bottom") : canWin ? Utils::Localize("Necklace_TapToAdd")
                                                                                                                             : "");
}

void CharacterInfoHolder::Update()
{
    const Villager* villager = m_villager.Get();
    if (!villager)
        return;
    if (m_condition != ConditionNow())
    {
        ShowCondition();
        ShowNecklace(RecordOf(villager)->necklace); // the dead win none
    }
    // The remaining time isn't part of Condition, so the countdown is written anew in every frame.
    if (IsLiving(villager) && !IsSick(villager) && IsPregnant(villager))
        SetText(m_healthStatus, NursingText(*villager));
    // The copy still holds the children that nobody nurses any more.
    else if (IsDead(villager) && IsPregnant(villager) && Preview())
        VillagerPreview::PutDownChildren(*Preview());
}

// ---- What the player wishes

void CharacterInfoHolder::PreferenceChosen(Villager& shown, SkillType chosen, bool isOn)
{
    // Comes before the test for a change, so choosing the skill that is already preferred counts,
    // too.
    if (isOn)
        GameSave::TriggerOnce("FarmingSkillSet");
    const SkillType before = PreferredSkillOf(&shown);
    // One that goes off because another goes on has told of both.
    if (chosen == before)
        return;
    const VillagerManager* roster = VillagerManager::Instance();
    // Sent before Prefer changes anything, so the skill counts are asked for as they stood before
    // the choice.
    AnalyticSystem::ReportEvent("HFSG.VILLAGE.CHOOSE_VILLAGER_SKILL",
        {{"villagerStatus", StatusForReports(&shown)}, {"skillsCount", roster ? roster->GetVillageSkillDemos() : ""},
            {"previousAndCurrentSkill", EnumConvert::ToStringName(before) + "-" + EnumConvert::ToStringName(chosen)}});
    Prefer(&shown, chosen);
    SaveNow(&shown);
    UpdateInfo();
}

void CharacterInfoHolder::HandleBreedingToggle(bool isOn)
{
    // If the lock was already set, it stays set, and whoever set it releases it.
    if (std::exchange(m_toggleLock, true))
        return;
    Villager* villager = m_villager.Get();
    // Nobody is there to take the choice, so the toggle goes back. Should SetOn call this handler
    // again, the lock ends that call at once.
    if (!villager)
        m_autoBreed->SetOn(false);
    else
    {
        const VillagerManager* roster = VillagerManager::Instance();
        AnalyticSystem::ReportEvent(isOn ? "HFSG.VILLAGE.BREEDING_ON" : "HFSG.VILLAGE.BREEDING_OFF",
            {{"villagerStatus", StatusForReports(villager)}, {"populationMax", roster ? roster->MaxVillageSize() : 0}, {"villagerAge", AgeOf(villager)}});
        RecordOf(villager)->autoBreed = isOn;
        SaveNow(villager);
    }
    m_toggleLock = false;
}

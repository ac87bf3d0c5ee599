// What a villager can do, how it gets better at it, and what its necklace and the village's totems add.
#include "villagers/Villager.h"

#include "data/DataStorage.h"
#include "data/EnumConvert.h"
#include "data/GameSettings.h"
#include "foundation/DebugTool.h"
#include "foundation/RandomController.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSaveSummary.h"
#include "survival/AfflictionController.h"

namespace
{
// Its own, without what is lent.
int Learnt(const std::shared_ptr<VillagerSave>& villager, SkillType skill) { return villager ? villager->skills.Get(skill) : 0; }
}

// ---- Values

SkillSet& Villager::Skills()
{
    // Without a status callers get a blank set that all villagers share. It is emptied on each
    // such call, so what is written into it is lost.
    static SkillSet none;
    return m_status ? m_status->skills : none = {};
}

// The larger of the two counts, not their sum: 30 learnt and 50 lent give 50.
int Villager::GetSkill(SkillType type) const { return std::max(Learnt(m_status, type), m_modifiers.GetSkillType(type)); }

int Villager::GetSkill(std::string_view name) const { return GetSkill(EnumConvert::SkillFromName(name)); }

// Writes the learnt value as it comes; ChangeSkill() is what keeps it within 0 to 100.
void Villager::SetSkill(SkillType type, int value)
{
    if (!m_status)
        return;
    m_status->skills.Set(type, value);
    Save();
}

void Villager::SetSkill(std::string_view name, int value)
{
    if (const SkillType type = EnumConvert::SkillFromName(name); type != SkillType::none)
        SetSkill(type, value);
}

// Counts breeding, which MaxSkillType() and MaxSkillValue() leave out.
int Villager::TotalSkillValues() const
{
    return SkillConstruction() + SkillBreeding() + SkillHealing() + SkillFarming() + SkillResearch() + SkillCrafting();
}

SkillType Villager::MaxSkillType() const
{
    // Of equal skills the first one counts.
    SkillType best = SkillType::none;
    // A skill has to be above 0 to count at all, so a villager without skills gets none. Farming
    // 40 and healing 40 give farming.
    for (const SkillType skill : {SkillType::construction, SkillType::farming, SkillType::healing, SkillType::research, SkillType::crafting})
        if (GetSkill(skill) > (best == SkillType::none ? 0 : GetSkill(best)))
            best = skill;
    return best;
}

int Villager::MaxSkillValue() const
{
    return std::max({SkillConstruction(), SkillFarming(), SkillHealing(), SkillResearch(), SkillCrafting()});
}

SkillType Villager::PreferedSkill() const { return m_status ? m_status->skills.preferedSkill : SkillType::none; }
int Villager::PreferedSkillValue() const { return GetSkill(PreferedSkill()); }

void Villager::SetPreferedSkill(SkillType skill)
{
    if (!m_status)
        return;
    m_status->skills.preferedSkill = skill;
    Save();
}

// ---- Changes, which never make a lent skill the wearer's own

void Villager::ChangeSkill(SkillType skill, int value)
{
    // Taken before the change and with the lent part: going from 30 to 35 learnt under a lent 50
    // stays at 50, so no improvement is counted.
    const int levelBefore = SkillSet::GetLevelNumber(GetSkill(skill));
    SetSkill(skill, std::clamp(value, 0, 100));
    if (SkillSet::GetLevelNumber(GetSkill(skill)) > levelBefore)
        GameSave::SetSummaryStat(StatDefinition("Stat_VillagerImproved", 1, true, true), this);
}

void Villager::ModifySkill(SkillType skill, int change)
{
    // Adds to what is learnt, for GetSkill() would turn a lent 50 into the wearer's own. The cast
    // drops fractions: a change of 3 at a gain rate of 1.5 adds 4. A disabled skill stays as it
    // is.
    if (!SurvivalStartingState::IsDisabled(EnumConvert::ToStringName(skill)))
        ChangeSkill(skill, Learnt(m_status, skill) + static_cast<int>(static_cast<float>(change) * AfflictionController::BonusSkillGain()));
}

void Villager::ModifySkill(std::string_view skill, int change) { ModifySkill(EnumConvert::SkillFromName(skill), change); }

void Villager::MultiplySkill(std::string_view skill, float factor)
{
    const SkillType type = EnumConvert::SkillFromName(skill);
    if (!SurvivalStartingState::IsDisabled(std::string(skill)))
        ChangeSkill(type, static_cast<int>(static_cast<float>(Learnt(m_status, type)) * factor));
}

namespace
{
struct Lesson
{
    SkillType skill;
    const char* thought; // after a gain
    int divisor;         // the larger, the slower
};
constexpr Lesson lessons[] = {
    {SkillType::construction, "eSayBetterConstruction", 18},
    {SkillType::farming, "eSayBetterFarming", 18},
    {SkillType::breeding, "eSayBetterBreeding", 10},
    {SkillType::research, "eSayBetterResearch", 18},
    {SkillType::healing, "eSayBetterHealing", 12},
    {SkillType::crafting, "", 12},
};

int DrawGain(int skill, int divisor)
{
    // Whole-number division, so gains shrink in steps: with divisor 18 a skill of 16 gives 3, 17
    // gives 2, 52 gives 1, and from 53 up it is 0 or less.
    const int gain = (70 - skill) / divisor;
    // The first lesson brings at least 7, where divisor 18 alone would give 3.
    if (skill == 0)
        return std::max(gain, 7);
    if (gain > 0)
        return gain;
    // The skilled learn now and then only, and the less the more they know.
    return RandomController::GetInt(100, 0) <= 25 && RandomController::GetInt(100, 0) >= skill ? 1 : 0;
}
}

// False means a failed try, on which UpdateLearn() breaks off with an idle plan. True says no more
// than that the try succeeded: the gain may still be 0.
bool Villager::AttemptSkill(const std::string& skill, const std::string&)
{
    constexpr std::string_view forcedMark = "_forced";
    // The mark skips the roll below and is cut off before the name is looked up.
    const bool forced = skill.ends_with(forcedMark);
    const std::string name = forced ? skill.substr(0, skill.size() - forcedMark.size()) : skill;
    const SkillType type = name.empty() ? SkillType::none : EnumConvert::SkillFromName(name);
    const Lesson* lesson = std::ranges::find(lessons, type, &Lesson::skill);
    if (lesson == std::end(lessons))
    {
        DebugTool::LogWarning("skill not found {}", name);
        return false;
    }

    // With the lent part, so a necklace can improve the odds, while the gain further down goes by
    // what is learnt.
    const int value = GetSkill(type);
    float chance = static_cast<float>(value + GameSettings::baseLearningRate);
    if (type == SkillType::breeding)
        chance *= AfflictionController::BreedingRate();
    else if (type == SkillType::healing)
        chance *= AfflictionController::HealingRate();
    if (!forced && RandomController::GetInt(100, 0) > static_cast<int>(chance))
        return false;

    const int learnt = Learnt(m_status, type);
    // A master by lent skill alone goes on learning.
    if (learnt >= 100)
    {
        SetCurrentThought("eSayAlreadyMaster", Identifier());
        return true;
    }
    int gain = DrawGain(learnt, lesson->divisor);
    // Comes on top even where DrawGain() gave 0, so a bonus can still teach the skilled.
    if (m_modifiers.learnBonus >= static_cast<float>(RandomController::GetInt(100, 0)))
        ++gain;
    ModifySkill(type, gain);
    if (gain > 0)
        SetCurrentThought(lesson->thought, Identifier());
    return true;
}

// ---- Necklace and totems

void Villager::UpdateModifiers()
{
    // The two calls below apply modifiers and take none back; the reset is what ends the effect of
    // a necklace taken off or a totem gone.
    m_modifiers.Reset();
    UpdateNecklace();
    UpdateTotems();
}

void Villager::UpdateNecklace()
{
    if (const auto modifier = DataStorage::GetVillagerMod(Necklace()))
    {
        m_showingNecklace = false;
        m_modifiers.ApplyModifier(*modifier);
    }
}

void Villager::UpdateTotems()
{
    // Totem2 and TotemXmas17 share a keyword and are applied one after the other, each with its
    // own count and bonus.
    const struct
    {
        const char* totem;
        const char* keyword;
        float bonus;
    } totems[] = {
        {"Totem1", "learn_speed", GameSettings::totem1Bonus},
        {"Totem2", "tech_bonus", GameSettings::totem2Bonus},
        {"Totem3", "life_mod", GameSettings::totem3Bonus},
        {"Totem4", "food_bonus", GameSettings::totem4Bonus},
        {"TotemXmas17", "tech_bonus", GameSettings::totemX17Bonus},
    };
    for (const auto& row : totems)
        ApplyTotemModifiers(row.totem, row.keyword, row.bonus);
}

void Villager::ApplyTotemModifiers(const std::string& totemId, const std::string& type, float bonus)
{
    const int count = GameSave::GetServerInventoryItemCount(totemId);
    if (count <= 0)
        return;
    GenericModifierDefinition modifier;
    modifier.type = type;
    // Grows with the number in the inventory: three totems at 0.5 each give 1.5.
    modifier.mod = static_cast<float>(count) * bonus;
    m_modifiers.ApplyModifier(modifier);
}

/*
 * Stores one number per skill and answers questions about them by type, by name or by level.
 * Member is the one place that maps a SkillType to its number, and Get and Set go through it, also
 * when they are called with a name. The level functions turn a number into one of four steps,
 * using the thresholds in GameSettings.
 */
#include "data/SkillSet.h"

#include "data/EnumConvert.h"
#include "data/GameSettings.h"
#include "engine/text/PlainText.h"
#include "foundation/DebugTool.h"
#include "foundation/Utils.h"

std::span<const Field> SkillSet::Fields()
{
    // preferedSkill has no key, so reading a sheet leaves it as it was.
    static constexpr Field fields[] = {
        FIELD(SkillSet, "construction", construction).Key("construction"),
        FIELD(SkillSet, "breeding", breeding).Key("breeding"),
        FIELD(SkillSet, "healing", healing).Key("healing"),
        FIELD(SkillSet, "farming", farming).Key("farming"),
        FIELD(SkillSet, "research", research).Key("research"),
        FIELD(SkillSet, "crafting", crafting).Key("crafting"),
        FIELD(SkillSet, "preferedSkill", preferedSkill),
    };
    return fields;
}

// Null for none and max, which is why Get answers 0 and Set does nothing for them. A new skill
// needs a case here.
int* SkillSet::Member(SkillType skill)
{
    switch (skill)
    {
    case SkillType::farming: return &farming;
    case SkillType::breeding: return &breeding;
    case SkillType::research: return &research;
    case SkillType::construction: return &construction;
    case SkillType::healing: return &healing;
    case SkillType::crafting: return &crafting;
    default: return nullptr;
    }
}

int SkillSet::Get(SkillType skill) const
{
    // The cast only lets a const object share Member; nothing is written through the pointer.
    const int* member = const_cast<SkillSet*>(this)->Member(skill);
    return member ? *member : 0;
}

void SkillSet::Set(SkillType skill, int value)
{
    if (int* member = Member(skill))
        *member = value;
}

int SkillSet::Get(std::string_view name) const
{
    return Get(EnumConvert::SkillFromName(name));
}

void SkillSet::Set(std::string_view name, int value)
{
    Set(EnumConvert::SkillFromName(name), value);
}

int SkillSet::MaxSkillValue() const
{
    return std::max({construction, healing, farming, research, crafting});
}

// Breeding is left out, as in MaxSkillValue. Only a larger value replaces the best, so ties go to
// the earlier in the list: healing 40 and research 40 give healing. With nothing above 0 the
// answer is none.
SkillType SkillSet::MaxSkillType() const
{
    SkillType best = SkillType::none;
    int most = 0;
    for (const SkillType skill :
        {SkillType::construction, SkillType::healing, SkillType::farming, SkillType::research, SkillType::crafting})
        if (Get(skill) > most)
        {
            most = Get(skill);
            best = skill;
        }
    return best;
}

std::string SkillSet::Output() const
{
    return fmt::format("Con:{} Breed:{} Heal:{} Res:{} Craf:{} Farm:{}", construction, breeding, healing, research, crafting, farming);
}

// A value exactly on a threshold already has the higher level. Negative values give 0 and those
// above 100 still give 3, so the index into the names in GetLevelName stays within 0 to 3.
int SkillSet::GetLevelNumber(int value)
{
    if (value < GameSettings::traineeSkillLevel)
        return 0;
    if (value < GameSettings::adeptSkillLevel)
        return 1;
    return value < GameSettings::masterSkillLevel ? 2 : 3;
}

std::string SkillSet::GetLevelName(int value)
{
    static constexpr std::string_view keys[] = {"Level_Untrained", "Level_Trainee", "Level_Adept", "Level_Master"};
    return Utils::Localize(keys[GetLevelNumber(value)]);
}

// Both ends are inclusive, and each range stops one below the next threshold. Case is ignored. An
// unknown level leaves both outputs untouched, so the caller should set them beforehand.
void SkillSet::GetLevelRange(std::string_view level, int& minimum, int& maximum)
{
    const std::string name = ToLower(level);
    const struct { std::string_view name; int minimum, maximum; } ranges[] = {
        {"untrained", 0, GameSettings::traineeSkillLevel - 1},
        {"trainee", GameSettings::traineeSkillLevel, GameSettings::adeptSkillLevel - 1},
        {"adept", GameSettings::adeptSkillLevel, GameSettings::masterSkillLevel - 1},
        {"master", GameSettings::masterSkillLevel, 100},
    };
    for (const auto& range : ranges)
        if (range.name == name)
        {
            minimum = range.minimum;
            maximum = range.maximum;
        }
}

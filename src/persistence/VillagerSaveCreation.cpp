// New villagers, and what follows from a stored one.
#include "data/GameSettings.h"
#include "foundation/DebugTool.h"
#include "foundation/GameSystem.h"
#include "foundation/RandomExtensions.h"
#include "persistence/GameSaveVillagers.h"
#include "persistence/GameSaveVillages.h"
#include "persistence/VillagerNaming.h"

#include <numeric>

namespace
{
// Two rolls give none, one or two. With 50 and 30, and even rolls from 0 to 99, half get none, 35
// in 100 get one and 15 in 100 get two.
int DrawCount(int firstChance, int secondChance)
{
    if (RandomController::GetInt(100) >= firstChance)
        return 0;
    return RandomController::GetInt(100) < secondChance ? 2 : 1;
}

// Adds to the likes but replaces the dislikes, so whoever calls this for a villager that has
// tastes already must clear the likes first.
void DrawTastes(VillagerSave& villager, int firstChance, int secondChance)
{
    constexpr int count = static_cast<int>(VillagerLikes::maxLikes);
    const int likes = DrawCount(firstChance, secondChance);
    for (const int like : RandomController::GetRandomUniqueNumbers(count, likes))
        villager.likes.push_back(static_cast<VillagerLikes>(like));
    const int dislikes = DrawCount(firstChance, secondChance);
    // Dislikes are drawn only from what isn't liked, so that nobody likes and dislikes the same
    // thing. The likes must therefore be complete before this point.
    std::vector<VillagerLikes> left;
    for (int i = 0; i < count; ++i)
        if (std::find(villager.likes.begin(), villager.likes.end(), static_cast<VillagerLikes>(i)) == villager.likes.end())
            left.push_back(static_cast<VillagerLikes>(i));
    villager.dislikes = RandomExtensions::GetRandom(left, dislikes);
}

// Only the start is checked: an unset one gives 0, and an end before the start gives a negative
// age.
float YearsBetween(VillageTime from, VillageTime to)
{
    return from.IsSet() ? static_cast<float>((to - from).TotalSeconds()) * GameSettings::realSecondsToGameYear : 0;
}

const std::string& OrElse(const std::string& first, const std::string& second) { return first.empty() ? second : first; }
}

// The age isn't stored but follows from a birth day set back from now: 18 means 18 times
// gameYearToRealSeconds before the present. As lastProcessed is now, the years before count as
// lived and aren't left to be simulated. The healing bonus is fixed here from the present
// settings.
void VillagerSave::BeginLife(float age)
{
    lastProcessed = GameSystem::GetVillageDateTime();
    birthDay = lastProcessed.AddSeconds(-age * GameSettings::gameYearToRealSeconds);
    yearsByHealing = GameSettings::medicineLongevityBonus;
}

// Takes its ids at once, unlike Reincarnated, but doesn't put the villager among the stored ones;
// that is left to the caller.
std::shared_ptr<VillagerSave> VillagerSave::Newborn(const std::string& name, SkillType skill, int skillAmount, VillagerGender gender, float age)
{
    auto villager = std::make_shared<VillagerSave>();
    villager->id = GameSave::GetFreeVillagerID();
    villager->uniqueId = GameSave::GetFreeVillagerUniqueID();
    DebugTool::LogWarning("VILLAGER SAVE CONST {}", villager->id);
    villager->name = name;
    villager->skills.Set(skill, skillAmount);
    villager->BeginLife(age);
    villager->gender = gender;
    villager->health = 90;
    villager->audioTone = RandomController::GetInt(13);
    DrawTastes(*villager, GameSettings::chanceOfFirstLike, GameSettings::chanceOfSecondLike);
    return villager;
}

// Starts as a full copy, so birth day, gender, skills, health and tastes are the sibling's. A
// field added to VillagerSave is inherited too unless it is reset here.
std::shared_ptr<VillagerSave> VillagerSave::TwinOf(const VillagerSave& sibling)
{
    auto villager = std::make_shared<VillagerSave>(sibling);
    villager->listIndex = -1;
    villager->id = GameSave::GetFreeVillagerID();
    villager->uniqueId = GameSave::GetFreeVillagerUniqueID();
    // A sibling without a recorded look from birth lends the one it wears now, so the twin's
    // original looks are empty only where the sibling has neither.
    villager->originalHair = OrElse(sibling.originalHair, sibling.hairSkin);
    villager->originalHat = OrElse(sibling.originalHat, sibling.hatSkin);
    villager->originalHead = OrElse(sibling.originalHead, sibling.headSkin);
    villager->originalTorso = OrElse(sibling.originalTorso, sibling.torsoSkin);
    villager->originalLeg = OrElse(sibling.originalLeg, sibling.legSkin);
    villager->name = VillagerNaming::Draw(sibling.gender, sibling.lastName());
    // A twin has its own fate and wears nothing of its sibling's.
    const VillagerSave fresh;
    // Taken from an untouched villager rather than written out, so that a default changed in the
    // header holds for twins as well.
    villager->necklace = fresh.necklace;
    villager->necklaceSkin = fresh.necklaceSkin;
    villager->enlighted = fresh.enlighted;
    villager->causeOfDeath = fresh.causeOfDeath;
    villager->causeOfSickness = fresh.causeOfSickness;
    villager->sourceId = fresh.sourceId;
    villager->reincarnation = fresh.reincarnation;
    villager->fatherSkill = fresh.fatherSkill;
    villager->fatherSkillValue = fresh.fatherSkillValue;
    villager->fatherLastName = fresh.fatherLastName;
    return villager;
}

std::shared_ptr<VillagerSave> VillagerSave::Reincarnated(const std::string& name, const SkillSet& skills, VillagerGender gender, const Looks& looks, float age)
{
    auto villager = std::make_shared<VillagerSave>();
    villager->name = name;
    villager->skills = skills;
    villager->gender = gender;
    villager->health = 90;
    villager->audioTone = RandomController::GetInt(13);
    villager->BeginLife(age);
    villager->necklace = looks.necklace;
    // Present looks and those from birth start out the same; from then on the two are separate
    // fields, and a change of one leaves the other.
    villager->headSkin = villager->originalHead = looks.head;
    villager->torsoSkin = villager->originalTorso = looks.torso;
    villager->legSkin = villager->originalLeg = looks.leg;
    villager->hatSkin = villager->originalHat = looks.hat;
    villager->hairSkin = villager->originalHair = looks.hair;
    DrawTastes(*villager, GameSettings::chanceOfFirstLike, GameSettings::chanceOfSecondLike);
    return villager;
}

void VillagerSave::SetNewLikesAndDislikes()
{
    // DrawTastes would otherwise add to the old likes and could enter one twice.
    likes.clear();
    dislikes.clear();
    DrawTastes(*this, 50, 30);
}

// What follows the last space: "Reed" for "Ana Maria Reed". A name without a space, or with one at
// its end, has no last name and gives an empty text.
std::string VillagerSave::lastName() const
{
    const size_t space = name.rfind(' ');
    return space == std::string::npos ? "" : name.substr(space + 1);
}

std::string VillagerSave::firstName() const
{
    // Cuts off as many characters as the last name has, then the spaces at both ends: "Ana Maria
    // Reed" loses 4, and "Ana Maria " becomes "Ana Maria". A name without a space is all first
    // name.
    const std::string first = name.substr(0, name.size() - lastName().size());
    const size_t start = first.find_first_not_of(' ');
    return start == std::string::npos ? "" : first.substr(start, first.find_last_not_of(' ') + 1 - start);
}

VillageTime VillagerSave::today() const
{
    // This stops the age of the dead. Somebody without health whose death day isn't set yet is
    // still dated like the living.
    if (health <= 0 && deathDay.IsSet())
        return deathDay;
    return GameSave::IsSimulating() ? lastProcessed : GameSystem::GetVillageDateTime();
}

// For the living both ages agree while time away is simulated, as today() is then lastProcessed.
// Otherwise they differ by the time not simulated yet.
float VillagerSave::preciseAge() const { return YearsBetween(birthDay, today()); }
float VillagerSave::preciseLastAge() const { return YearsBetween(birthDay, lastProcessed); }

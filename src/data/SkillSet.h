#pragma once
#include "data/SkillType.h"

// A value for each of the six skills: what a villager can do, what an object asks for, or how far the
// village's research has come.
struct SkillSet
{
    int construction = 0;
    int breeding = 0;
    int healing = 0;
    int farming = 0;
    int research = 0;
    int crafting = 0;
    SkillType preferedSkill = SkillType::none;

    static std::span<const Field> Fields();

    // 0 for anything that is no skill.
    int Get(SkillType skill) const;
    void Set(SkillType skill, int value);
    // A name that is no skill's is told in the developers' log.
    int Get(std::string_view name) const;
    void Set(std::string_view name, int value);

    int PrefferedSkillValue() const { return Get(preferedSkill); }
    int MaxSkillValue() const; // breeding does not count
    SkillType MaxSkillType() const;
    int TotalSkillValue() const { return construction + breeding + healing + farming + research + crafting; }
    std::string Output() const;

    static std::string GetLevelName(int value);
    static int GetLevelNumber(int value); // untrained 0, trainee 1, adept 2, master 3
    static void GetLevelRange(std::string_view level, int& minimum, int& maximum);

private:
    int* Member(SkillType skill);
};

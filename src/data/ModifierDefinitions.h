#pragma once
#include "engine/data/Field.h"
#include "data/SkillType.h"

// What necklaces and totems do to a villager.

struct GenericModifierDefinition
{
    std::string id;
    std::string type; // keywords separated by ";"
    float mod = 0;
    std::string icon;

    static std::span<const Field> Fields();
};

// One slice of the necklace wheel.
struct WheelModifierDefinition
{
    std::string mod; // id of the modifier it gives
    std::string color;
    float weight = 1;
    int bucket = 0; // the spin it belongs to

    static std::span<const Field> Fields();
    std::shared_ptr<const GenericModifierDefinition> GetModifier() const;
};

// All modifiers of one villager together.
struct GenericModifierCollection
{
    float extraLife = 0;
    float lifeMod = 1;
    float walkSpeed = 1;
    float workSpeed = 1;
    int breedingSkill = -1; // skill floors; -1: none
    int farmingSkill = -1;
    int researchSkill = -1;
    int constructionSkill = -1;
    int healingSkill = -1;
    int craftingSkill = -1;
    float lavastoneChance = 1;
    float foreverAge = -1; // -1: ages as everybody
    float learnBonus = 0;
    float bonusFood = 0;
    float bonusTech = 0;
    float headScale = 1;

    static std::span<const Field> Fields();
    void Reset() { *this = {}; }
    void ApplyModifier(const GenericModifierDefinition& modifier);
    int GetSkillType(SkillType skill) const;
};

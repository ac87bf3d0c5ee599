/*
 * Describes modifiers as field tables for the sheet reader and folds the modifiers of one villager
 * into a single collection. A wheel slice holds just the id of its modifier, which GetModifier
 * looks up in DataStorage. ApplyModifier then adds one modifier after another to a
 * GenericModifierCollection, whose members start at values that change nothing, and GetSkillType
 * reads the skill floors back out. Nothing can be taken off again, so a changed set of modifiers
 * needs Reset and a new pass over all of them.
 */
#include "data/ModifierDefinitions.h"

#include "data/DataStorage.h"
#include "engine/text/PlainText.h"
#include "foundation/DebugTool.h"

std::span<const Field> GenericModifierDefinition::Fields()
{
    // The table has to be static, because the returned span only points at it.
    static constexpr Field fields[] = {
        FIELD(GenericModifierDefinition, "id", id).Key("id"),
        FIELD(GenericModifierDefinition, "type", type).Key("type"),
        FIELD(GenericModifierDefinition, "mod", mod).Key("mod"),
        FIELD(GenericModifierDefinition, "icon", icon).Key("icon"),
    };
    return fields;
}

std::span<const Field> WheelModifierDefinition::Fields()
{
    static constexpr Field fields[] = {
        FIELD(WheelModifierDefinition, "mod", mod).Key("mod"),
        FIELD(WheelModifierDefinition, "color", color).Key("color"),
        FIELD(WheelModifierDefinition, "weight", weight).Key("weight"),
        FIELD(WheelModifierDefinition, "bucket", bucket).Key("bucket"),
    };
    return fields;
}

std::span<const Field> GenericModifierCollection::Fields()
{
    // No field here has a sheet key, so SheetBlock::ReadFields would pass over all of them; the
    // values come from ApplyModifier.
    static constexpr Field fields[] = {
        FIELD(GenericModifierCollection, "extraLife", extraLife),
        FIELD(GenericModifierCollection, "lifeMod", lifeMod),
        FIELD(GenericModifierCollection, "walkSpeed", walkSpeed),
        FIELD(GenericModifierCollection, "workSpeed", workSpeed),
        FIELD(GenericModifierCollection, "breedingSkill", breedingSkill),
        FIELD(GenericModifierCollection, "farmingSkill", farmingSkill),
        FIELD(GenericModifierCollection, "researchSkill", researchSkill),
        FIELD(GenericModifierCollection, "constructionSkill", constructionSkill),
        FIELD(GenericModifierCollection, "healingSkill", healingSkill),
        FIELD(GenericModifierCollection, "craftingSkill", craftingSkill),
        FIELD(GenericModifierCollection, "lavastoneChance", lavastoneChance),
        FIELD(GenericModifierCollection, "foreverAge", foreverAge),
        FIELD(GenericModifierCollection, "learnBonus", learnBonus),
        FIELD(GenericModifierCollection, "bonusFood", bonusFood),
        FIELD(GenericModifierCollection, "bonusTech", bonusTech),
        FIELD(GenericModifierCollection, "headScale", headScale),
    };
    return fields;
}

// Here mod is an id, unlike the number of the same name in GenericModifierDefinition. The look-up
// runs anew at each call.
std::shared_ptr<const GenericModifierDefinition> WheelModifierDefinition::GetModifier() const
{
    return DataStorage::GetVillagerMod(mod);
}

// One modifier can carry several keywords, and its single number goes to each:
// "farming;walk_speed" with 2 raises the farming floor to at least 2 and doubles the walking
// speed. An unknown keyword is logged and the others still count.
void GenericModifierCollection::ApplyModifier(const GenericModifierDefinition& modifier)
{
    using Collection = GenericModifierCollection;
    // Floors keep the highest value, cut to a whole number: 30.7 and then 20 leave 30.
    static constexpr std::pair<std::string_view, int Collection::*> floors[] = {{"breeding", &Collection::breedingSkill},
        {"farming", &Collection::farmingSkill}, {"research", &Collection::researchSkill},
        {"construction", &Collection::constructionSkill}, {"healing", &Collection::healingSkill},
        {"crafting", &Collection::craftingSkill}};
    // Sums add to the starting value, and lifeMod and headScale start at 1: "life_mod" with 0.5
    // gives 1.5, a second one 2.
    static constexpr std::pair<std::string_view, float Collection::*> sums[] = {{"life", &Collection::extraLife},
        {"life_mod", &Collection::lifeMod}, {"learn_speed", &Collection::learnBonus}, {"food_bonus", &Collection::bonusFood},
        {"tech_bonus", &Collection::bonusTech}, {"gianthead", &Collection::headScale}};
    // Factors multiply, so 1.5 and then 2 give 3, and a mod of 0 holds the result at 0 whatever
    // follows.
    static constexpr std::pair<std::string_view, float Collection::*> factors[] = {{"walk_speed", &Collection::walkSpeed},
        {"work_speed", &Collection::workSpeed}, {"lavastone", &Collection::lavastoneChance}};
    const float value = modifier.mod;
    for (const std::string& keyword : SplitWords(modifier.type, ';'))
    {
        // A generic lambda, since the tables differ in type: the floors point to int members, the
        // others to float members.
        const auto row = [&keyword](const auto& table) { return std::ranges::find_if(table, [&keyword](const auto& known) { return known.first == keyword; }); };
        if (const auto floor = row(floors); floor != std::end(floors))
            this->*floor->second = std::max(this->*floor->second, static_cast<int>(value));
        else if (const auto sum = row(sums); sum != std::end(sums))
            this->*sum->second += value;
        else if (const auto factor = row(factors); factor != std::end(factors))
            this->*factor->second *= value;
        else if (keyword == "age")
            foreverAge = value;
        else
            DebugTool::LogError("genericmodifiers: {}: nobody knows the type \"{}\"", modifier.id, keyword);
    }
}

// Returns the floor for a skill, not a type. The -1 for "no floor" also answers none and max, so
// taking the larger of it and a skill value of 0 or more leaves that value alone.
int GenericModifierCollection::GetSkillType(SkillType skill) const
{
    switch (skill)
    {
    case SkillType::farming: return farmingSkill;
    case SkillType::breeding: return breedingSkill;
    case SkillType::research: return researchSkill;
    case SkillType::construction: return constructionSkill;
    case SkillType::healing: return healingSkill;
    case SkillType::crafting: return craftingSkill;
    default: return -1;
    }
}

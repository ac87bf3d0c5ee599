/*
 * Describes the records of survival scenarios and afflictions as tables of fields, and fills in
 * from the sheet what a table alone does not cover. Each Fields table pairs the word for a member
 * with the key it has in the sheet, where it has one. The ReadSheetExtras methods then add
 * effects, map tint and integer parameters from the same block. For the objects, items and
 * combinations of an affliction the tables serve a second time: CreateDefinition matches them by
 * word against the tables of the game's ordinary definitions and copies what agrees.
 */
#include "survival/SurvivalGameDefinition.h"

#include "data/SheetBlock.h"
#include "engine/text/PlainText.h"
#include "foundation/DebugTool.h"
#include "survival/SurvivalBaseEffect.h"

namespace
{
// Keeps the effects in the order in which the entries are visited. They are held by shared
// pointers, so a plain copy of a record that owns such a list refers to the same effect objects.
std::vector<std::shared_ptr<SurvivalBaseEffect>> ReadEffects(const SheetBlock& list)
{
    std::vector<std::shared_ptr<SurvivalBaseEffect>> effects;
    list.ForEachEntry(SheetLayout::Inset, [&effects](const SheetBlock& entry) {
        // An effect of an unknown kind is left out; the rest of the sheet still counts.
        if (auto effect = SurvivalBaseEffect::Read(entry))
            effects.push_back(std::move(effect));
    });
    return effects;
}

// Takes over every member that both records call the same.
template <class To, class From>
std::shared_ptr<To> CopyByName(const From& from)
{
    // Starts from the defaults of To. Whatever From does not name, or names with another kind of
    // field, keeps that default without any message.
    auto to = std::make_shared<To>();
    // Goes through the fields of From and looks for a twin in To with the same word and the same
    // kind; the kind is compared by address, so both tables must refer to the same one. A kind
    // with a copy function of its own uses that, the others go through CopyMember.
    VisitFields(From::Fields(), [&](const Field& field) {
        if (const Field* twin = FindField(To::Fields(), field.word); twin && twin->kind == field.kind)
            // Plans and requirements stay the same objects.
            field.kind->copy ? field.kind->copy(twin->In(to.get()), field.In(&from)) : CopyMember(*field.kind, twin->In(to.get()), field.In(&from));
    });
    return to;
}
}

// The sheet speaks of values where the code speaks of goals: "bronzeValue" fills bronzeGoal.
// currentValue has no key; it is the progress that is compared with the goals.
std::span<const Field> SurvivalMilestone::Fields()
{
    // Static, because the span that is returned only points at the table; a local array would be
    // gone by the time the caller reads it. The same holds for the other tables below.
    static constexpr Field fields[] = {
        FIELD(SurvivalMilestone, "milestoneStat", milestoneStat).Key("type"),
        FIELD(SurvivalMilestone, "bronzeGoal", bronzeGoal).Key("bronzeValue"),
        FIELD(SurvivalMilestone, "silverGoal", silverGoal).Key("silverValue"),
        FIELD(SurvivalMilestone, "goldGoal", goldGoal).Key("goldValue"),
        FIELD(SurvivalMilestone, "currentValue", currentValue),
    };
    return fields;
}

// Two shares are easily confused here: "villagerGenderDistribution" is for the villagers at the
// start, "villagerBreedingDistribution" for births, and the latter key is shorter than its
// member's name. A 0 for PopulationCap or DeathAge is handed on as it is by GetPopCap and
// GetMaxDeathAge and means the usual limit.
std::span<const Field> SurvivalVillagerStats::Fields()
{
    static constexpr Field fields[] = {
        FIELD(SurvivalVillagerStats, "startingVillagers", startingVillagers).Key("startingVillagers"),
        FIELD(SurvivalVillagerStats, "VillagerModel", VillagerModel).Key("villagerModel"),
        FIELD(SurvivalVillagerStats, "VillagerGenderDistribution", VillagerGenderDistribution).Key("villagerGenderDistribution"),
        FIELD(SurvivalVillagerStats, "VillagerGenderBreedingDistribution", VillagerGenderBreedingDistribution).Key("villagerBreedingDistribution"),
        FIELD(SurvivalVillagerStats, "VillagerAgeDistribution", VillagerAgeDistribution).Key("villagerAgeDistribution"),
        FIELD(SurvivalVillagerStats, "PopulationCap", PopulationCap).Key("populationCap"),
        FIELD(SurvivalVillagerStats, "disabledJobs", disabledJobs).Key("disabledJobs"),
        FIELD(SurvivalVillagerStats, "DeathAge", DeathAge).Key("deathAge"),
    };
    return fields;
}

// villagerStats and MapTint have no key because ReadSheetExtras fills them. startingEffects is
// missing from the table altogether, so code that goes by Fields does not see the effects.
std::span<const Field> SurvivalStartingState::Fields()
{
    static constexpr Field fields[] = {
        FIELD(SurvivalStartingState, "villagerStats", villagerStats),
        FIELD(SurvivalStartingState, "chapterPreset", chapterPreset).Key("chapterPreset"),
        FIELD(SurvivalStartingState, "ReincarnationEnabled", ReincarnationEnabled).Key("reincarnation"),
        FIELD(SurvivalStartingState, "eventFrequency", eventFrequency).Key("eventFreq"),
        FIELD(SurvivalStartingState, "TechLevelCosts", TechLevelCosts).Key("techCost"),
        FIELD(SurvivalStartingState, "MapTint", MapTint),
        FIELD(SurvivalStartingState, "researchLevel", researchLevel).Key("researchLevel"),
        FIELD(SurvivalStartingState, "farmingLevel", farmingLevel).Key("farmingLevel"),
        FIELD(SurvivalStartingState, "medicineLevel", medicineLevel).Key("medicineLevel"),
        FIELD(SurvivalStartingState, "constructionLevel", constructionLevel).Key("constructionLevel"),
        FIELD(SurvivalStartingState, "craftingLevel", craftingLevel).Key("craftingLevel"),
    };
    return fields;
}

// possibleAfflictions comes from the key "afflictionSchedule", and its entries may be types or
// ids. The milestones are records of their own, laid out inset in the sheet like the entries of an
// effect list.
std::span<const Field> SurvivalGameDefinition::Fields()
{
    static constexpr Field fields[] = {
        FIELD(SurvivalGameDefinition, "id", id).Key("id"),
        FIELD(SurvivalGameDefinition, "unlockScenario", unlockScenario).Key("unlockScenario"),
        FIELD(SurvivalGameDefinition, "unlockRank", unlockRank).Key("unlockRank"),
        FIELD(SurvivalGameDefinition, "minStartTime", minStartTime).Key("minStartTime"),
        FIELD(SurvivalGameDefinition, "maxStartTime", maxStartTime).Key("maxStartTime"),
        FIELD(SurvivalGameDefinition, "multiplier", multiplier),
        FIELD(SurvivalGameDefinition, "afflictionDuration", afflictionDuration).Key("afflictionDuration"),
        FIELD(SurvivalGameDefinition, "afflictionInterval", afflictionInterval).Key("afflictionInterval"),
        FIELD(SurvivalGameDefinition, "startingState", startingState).Key("startingState"),
        FIELD(SurvivalGameDefinition, "possibleAfflictions", possibleAfflictions).Key("afflictionSchedule"),
        FIELD(SurvivalGameDefinition, "milestones", milestones).Key("milestones", SheetLayout::Inset),
        FIELD(SurvivalGameDefinition, "detailsText", detailsText).Key("detailsText"),
        FIELD(SurvivalGameDefinition, "detailsImage", detailsImage).Key("detailsImage"),
        FIELD(SurvivalGameDefinition, "bronzeReward", bronzeReward).Key("bronzeReward"),
        FIELD(SurvivalGameDefinition, "silverReward", silverReward).Key("silverReward"),
        FIELD(SurvivalGameDefinition, "goldReward", goldReward).Key("goldReward"),
    };
    return fields;
}

// The words also decide what CreateDefinition hands over to ObjectProperties. Renaming one here
// without its twin there still compiles, but the placed object then has the default for that
// member. The keys, many of them with spaces, matter only to the sheet.
std::span<const Field> AfflictionWorldResources::Fields()
{
    static constexpr Field fields[] = {
        FIELD(AfflictionWorldResources, "id", id).Key("id"),
        FIELD(AfflictionWorldResources, "resourcePath", resourcePath).Key("resourcePath"),
        FIELD(AfflictionWorldResources, "resourceActiveWithAffliction", resourceActiveWithAffliction).Key("active with affliction"),
        FIELD(AfflictionWorldResources, "locations", locations).Key("locations"),
        FIELD(AfflictionWorldResources, "sprites", sprites).Key("sprites"),
        FIELD(AfflictionWorldResources, "observeString", observeString).Key("observe"),
        FIELD(AfflictionWorldResources, "stepsToCompleted", stepsToCompleted).Key("steps to completed"),
        FIELD(AfflictionWorldResources, "skillMultiplier", skillMultiplier).Key("skill multiplier"),
        FIELD(AfflictionWorldResources, "startingCount", startingCount).Key("starting count"),
        FIELD(AfflictionWorldResources, "rechargeTime", rechargeTime).Key("recharge time"),
        FIELD(AfflictionWorldResources, "rechargeTimeRand", rechargeTimeRand).Key("recharge time random"),
        FIELD(AfflictionWorldResources, "rechargeAmount", rechargeAmount).Key("recharge amount"),
        FIELD(AfflictionWorldResources, "rechargeAmountRand", rechargeAmountRand).Key("recharge amount random"),
        FIELD(AfflictionWorldResources, "rechargeItemType", rechargeItemType).Key("recharge item type"),
        FIELD(AfflictionWorldResources, "rechargeItem", rechargeItem).Key("recharge item"),
        FIELD(AfflictionWorldResources, "replaceWith", replaceWith).Key("replace with"),
        FIELD(AfflictionWorldResources, "plan", plan).Key("plan"),
        FIELD(AfflictionWorldResources, "collisionType", collisionType).Key("collision type"),
        FIELD(AfflictionWorldResources, "requirements", requirements).Key("requirements"),
        FIELD(AfflictionWorldResources, "dislikes", dislikes).Key("dislikes"),
        FIELD(AfflictionWorldResources, "likes", likes).Key("likes"),
        FIELD(AfflictionWorldResources, "requiredTrigger", requiredTrigger),
        FIELD(AfflictionWorldResources, "rechargeItems", rechargeItems).Key("recharge items"),
        FIELD(AfflictionWorldResources, "rechargeWeights", rechargeWeights).Key("recharge item weights"),
        FIELD(AfflictionWorldResources, "activeDuration", activeDuration).Key("active duration"),
        FIELD(AfflictionWorldResources, "useForSolution", useForSolution),
    };
    return fields;
}

// Here word and key are spelled alike, yet they do different work: the key finds the cell, the
// word finds the twin in CraftingItemDefinition.
std::span<const Field> AfflictionCraftingItem::Fields()
{
    static constexpr Field fields[] = {
        FIELD(AfflictionCraftingItem, "id", id).Key("id"),
        FIELD(AfflictionCraftingItem, "sprite", sprite).Key("sprite"),
        FIELD(AfflictionCraftingItem, "gameSprite", gameSprite).Key("gameSprite"),
        FIELD(AfflictionCraftingItem, "time", time).Key("time"),
        FIELD(AfflictionCraftingItem, "index", index).Key("index"),
        FIELD(AfflictionCraftingItem, "page", page).Key("page"),
        FIELD(AfflictionCraftingItem, "name", name).Key("name"),
        FIELD(AfflictionCraftingItem, "tradeWorth", tradeWorth).Key("tradeWorth"),
        FIELD(AfflictionCraftingItem, "requiredSolutionIds", requiredSolutionIds).Key("requiredSolutionIds"),
    };
    return fields;
}

// Matched by word against CraftingCombinationDefinition; a new member needs an entry in both
// tables, of the same kind, to reach the game.
std::span<const Field> AfflictionCraftingCombo::Fields()
{
    static constexpr Field fields[] = {
        FIELD(AfflictionCraftingCombo, "items", items).Key("items"),
        FIELD(AfflictionCraftingCombo, "level", level).Key("level"),
        FIELD(AfflictionCraftingCombo, "result", result).Key("result"),
        FIELD(AfflictionCraftingCombo, "resultCount", resultCount).Key("resultCount"),
        FIELD(AfflictionCraftingCombo, "resultRandCount", resultRandCount).Key("resultRandCount"),
        FIELD(AfflictionCraftingCombo, "time", time).Key("time"),
        FIELD(AfflictionCraftingCombo, "randTime", randTime).Key("randTime"),
        FIELD(AfflictionCraftingCombo, "successChance", successChance).Key("successChance"),
        FIELD(AfflictionCraftingCombo, "chapter", chapter).Key("chapter"),
        FIELD(AfflictionCraftingCombo, "requiredSolutionIds", requiredSolutionIds).Key("requiredSolutionIds"),
    };
    return fields;
}

// The lists of combinations, items and objects have plural keys for members in the singular, as
// "craftingCombos" for craftingCombo. intParamaters has no key since ReadSheetExtras reads it row
// by row, and newEffects is not in the table at all.
std::span<const Field> AfflictionDefinition::Fields()
{
    static constexpr Field fields[] = {
        FIELD(AfflictionDefinition, "id", id).Key("id"),
        FIELD(AfflictionDefinition, "type", type).Key("type"),
        FIELD(AfflictionDefinition, "severity", severity).Key("severity"),
        FIELD(AfflictionDefinition, "chance", chance).Key("chance"),
        FIELD(AfflictionDefinition, "startText", startText).Key("startText"),
        FIELD(AfflictionDefinition, "endText", endText).Key("endText"),
        FIELD(AfflictionDefinition, "duration", duration).Key("duration"),
        FIELD(AfflictionDefinition, "minInterval", minInterval).Key("minInterval"),
        FIELD(AfflictionDefinition, "maxInterval", maxInterval).Key("maxInterval"),
        FIELD(AfflictionDefinition, "thumbnail", thumbnail).Key("thumbnail"),
        FIELD(AfflictionDefinition, "villagersKilledPunishment", villagersKilledPunishment).Key("villagersKilledPunishment"),
        FIELD(AfflictionDefinition, "intParamaters", intParamaters),
        FIELD(AfflictionDefinition, "craftingCombo", craftingCombo).Key("craftingCombos", SheetLayout::Inset),
        FIELD(AfflictionDefinition, "craftingItem", craftingItem).Key("craftingItems", SheetLayout::Inset),
        FIELD(AfflictionDefinition, "worldResources", worldResources).Key("worldResources", SheetLayout::Inset),
        FIELD(AfflictionDefinition, "villagerPlansFile", villagerPlansFile).Key("plansFile"),
        FIELD(AfflictionDefinition, "solutionIds", solutionIds).Key("solutionIds"),
        FIELD(AfflictionDefinition, "durationDays", durationDays),
    };
    return fields;
}

void SurvivalStartingState::ReadSheetExtras(const SheetBlock& block)
{
    // Read from the same block and not from a nested one, so the keys of the villagers stand
    // beside those of the starting state and must not clash with them.
    block.ReadRecord(villagerStats);
    startingEffects = ReadEffects(block.Nested("startingEffects"));
    SetMapTint(block.Get<std::vector<float>>("mapTint"));
}

void SurvivalStartingState::SetMapTint(const std::vector<float>& numbers)
{
    // Takes four numbers or none: {1, 0.5, 0.5, 1} becomes that colour, while {1, 0.5, 0.5} gives
    // white, as an empty list does.
    MapTint = numbers.size() == 4 ? Colour{numbers[0], numbers[1], numbers[2], numbers[3]} : Colour::White();
}

// Each call makes a new object, but its plan and requirements are those of this record. A change
// to the requirements through one definition therefore shows in the others made from the same
// record.
std::shared_ptr<ObjectProperties> AfflictionWorldResources::CreateDefinition() const
{
    return CopyByName<ObjectProperties>(*this);
}

// The record itself stays unchanged and can be converted again; each call returns a separate
// definition.
std::shared_ptr<CraftingItemDefinition> AfflictionCraftingItem::CreateDefinition() const
{
    return CopyByName<CraftingItemDefinition>(*this);
}

std::shared_ptr<CraftingCombinationDefinition> AfflictionCraftingCombo::CreateDefinition() const
{
    return CopyByName<CraftingCombinationDefinition>(*this);
}

void AfflictionDefinition::ReadSheetExtras(const SheetBlock& block)
{
    // The effects are replaced, whereas the parameters below are only added. Reading into a record
    // that already has parameters keeps the old values and logs the repeated names.
    newEffects = ReadEffects(block.Nested("effects"));
    // One parameter a row; only the first row of each entry counts.
    block.Nested("intParameters").ForEachEntry(SheetLayout::Inset, [this](const SheetBlock& entry) {
        // The name is in the first cell of the entry and the value in the cell to its right.
        // Either pointer can be null, which the checks below allow for.
        const std::string* name = entry.Cell(entry.rect.x, entry.rect.y);
        const std::string* value = entry.Cell(entry.rect.x + 1, entry.rect.y);
        // NoteUse takes the row first and then the column, the other way round from Cell.
        SheetBlock::NoteUse(entry.rect.y, entry.rect.x);
        SheetBlock::NoteUse(entry.rect.y, entry.rect.x + 1);
        // Stays empty for a missing cell as well as for text that is no whole number, so a written
        // 0 can be told from no value and is stored.
        const std::optional<int> number = value ? ParseWhole(*value) : std::nullopt;
        // The name is tested first because the branches below dereference it. The first of two
        // equal names wins: after "a" with 3, a row "a" with 5 is logged as an invalid key and 3
        // remains. A bad row is skipped without ending the reading.
        if (!name || name->empty() || intParamaters.contains(*name))
            DebugTool::LogError("Invalid key: \"{}\"", name ? *name : "");
        else if (!number)
            DebugTool::LogError("Invalid int value: \"{}\" for: \"{}\"", value ? *value : "", *name);
        else
            intParamaters.emplace(*name, *number);
    });
}

int AfflictionDefinition::GetIntParameter(const std::string& name) const
{
    // Looks up with find, since operator[] would insert the name and cannot be used in a const
    // method. Callers cannot tell an absent parameter from one that was set to 0.
    const auto found = intParamaters.find(name);
    return found == intParamaters.end() ? 0 : found->second;
}

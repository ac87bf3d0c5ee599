#pragma once
#include "engine/data/Field.h"

struct SheetBlock;

// One thing that an event, or the game, does to the village: a currency, a skill, health, a plan …
// `id` names what changes; the island applies it.
struct IslandActionDefinition
{
    std::string id;
    std::string target;
    float min = 0; // the amount is drawn between the two
    float max = 0;
    bool absolute = false; // sets the value instead of changing it
    std::string message;
    std::string deathReason;
    bool deeplink = false;

    static std::span<const Field> Fields();
    void ReadSheetExtras(const SheetBlock& block);

    static IslandActionDefinition Create(std::string id, std::string target, float max, float min, bool absolute);
    static IslandActionDefinition Create(std::string id, float count, bool absolute) { return Create(std::move(id), "", count, count, absolute); }
    static IslandActionDefinition CreateGiveItem(std::string id, int count) { return CreateGiveItem(std::move(id), "", count, count); }
    static IslandActionDefinition CreateGiveItem(std::string id, std::string target, int max, int min)
    {
        return Create(std::move(id), std::move(target), static_cast<float>(max), static_cast<float>(min), false);
    }
    static IslandActionDefinition CreateUseItem(std::string id, int count, std::string target = "")
    {
        return CreateGiveItem(std::move(id), std::move(target), -count, -count);
    }
};

// A short scene on the island that offers one or two choices.
struct IslandEventDefinition
{
    std::string id;
    std::string villageId;
    std::string eventString;
    // Limits of 0 or less don't limit.
    int minSessionRequired = 0;
    int maxSessionRequired = 0;
    int minSessionsTodayRequired = 0;
    int maxSessionsTodayRequired = 0;
    float minDaysRequired = 0;
    float maxDaysRequired = 0;
    float minGameDaysRequired = 0;
    float maxGameDaysRequired = 0;
    float minTimeOfGameDay = 0; // a window may wrap past midnight
    float maxTimeOfGameDay = 1;
    int chanceOfHappening = 100;
    int chanceOfHappeningReguardless = 0;
    bool available = true;
    std::string titleFlag;
    std::vector<std::string> flagExclude;
    std::vector<std::string> flagInclude;
    bool enforceCheck = false;
    bool urgent = false; // comes before all others, and again as often as its conditions hold
    std::string cutsceneId;
    std::string requirement;
    bool dualOption = true;
    std::vector<std::vector<std::shared_ptr<IslandActionDefinition>>> optionAResults; // one of the lists happens
    std::vector<std::string> optionAPayload;
    std::vector<std::shared_ptr<IslandActionDefinition>> optionBResults;
    std::string optionBPayload;

    static std::span<const Field> Fields();
    void ReadSheetExtras(const SheetBlock& block);
    // Whether it may happen now (world/IslandEventConditions.cpp). Chance is asked, so this is for one that begins.
    bool ConditionsMet() const;
    // For one that has begun and waits for its answer.
    bool IsStillPossible() const;
};

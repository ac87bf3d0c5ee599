// What an action of the designers does to the village: its id names the effect.
#include "world/IslandRewards.h"

#include "data/DataStorage.h"
#include "data/EnumConvert.h"
#include "data/IslandEventDefinition.h"
#include "data/TechSet.h"
#include "engine/text/PlainText.h"
#include "foundation/DebugTool.h"
#include "foundation/GameSystem.h"
#include "foundation/RandomController.h"
#include "foundation/Utils.h"
#include "liveops/AnalyticSystem.h"
#include "nature/FirePit.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/GameSaveResearch.h"
#include "presentation/CutsceneController.h"
#include "screen/AlertPop.h"
#include "screen/IslandEventMenu.h"
#include "screen/RewardMenu.h"
#include "store/Deeds.h"
#include "survival/AfflictionController.h"
#include "villagers/Villager.h"
#include "world/Island.h"

namespace
{
// All that one use of an action needs, put together by ApplyGenericReward and handed to the
// effects. It refers to the action instead of copying it, so it must not outlive that call.
struct Reward
{
    const IslandActionDefinition& action;
    std::string eventId;
    float value = 0;
    // Rounding goes towards the larger number, also below zero: 2.1 becomes 3, but -2.5 becomes
    // -2.
    int amount = 0;      // the value, rounded up
    std::string subject; // what the id says after its prefix
    std::vector<InteractiveObject*> targets;
    InteractiveObject* named = nullptr; // whom the message tells about

    // Targets that are not villagers are passed over, so an effect on people may be aimed at a
    // mixed list.
    template <class Change>
    void ForEachVillager(Change change) const
    {
        for (InteractiveObject* target : targets)
            if (Villager* villager = dynamic_cast<Villager*>(target))
                change(*villager);
    }
};

void ChangeSkill(const Reward& reward)
{
    const SkillType skill = EnumConvert::ToSkillType(reward.subject);
    if (skill != SkillType::none)
        reward.ForEachVillager([&](Villager& villager) {
            // ModifySkill is given a difference. For an absolute action with amount 50 and a skill
            // of 30 that is 20; otherwise it is the amount itself.
            villager.ModifySkill(skill, reward.amount - (reward.action.absolute ? villager.GetSkill(skill) : 0));
        });
}

void DislikeWork(const Reward& reward)
{
    reward.ForEachVillager([](Villager& villager) { villager.AddDislike(VillagerLikes::work); });
}

void ChangeHealth(const Reward& reward)
{
    reward.ForEachVillager([&](Villager& villager) {
        // With health 40 and amount -15 the villager ends at 25; an absolute action with amount 25
        // gets there from anywhere. Death is checked afterwards, because it has to see the new
        // health.
        villager.SetHealth(reward.amount + (reward.action.absolute ? 0 : villager.Health()));
        villager.CheckForDeath("Event_" + reward.eventId, reward.action.deathReason);
    });
}

void ChangeResearch(const Reward& reward)
{
    const SkillType skill = EnumConvert::ToSkillType(reward.subject);
    if (skill == SkillType::none)
        return;
    const int level = GameSave::GetResearchState(skill);
    // An absolute action passes on the distance to the wanted level: amount 3 at level 1 gives 2.
    // A relative one is refused with a warning once the level has reached the number of
    // technologies for that skill.
    if (reward.action.absolute)
        GameSave::IncreaseResearchState(skill, reward.amount - level);
    else if (level < static_cast<int>(DataStorage::Technologies().Get(skill).size()))
        GameSave::IncreaseResearchState(skill, reward.amount);
    else
        DebugTool::LogWarning("Skill already maxed {} {}", reward.subject, level);
}

void ChangeSickness(const Reward& reward)
{
    reward.ForEachVillager([&](Villager& villager) {
        // The cause is noted before the villager falls ill. An action without a reason leaves the
        // earlier cause as it was.
        if (!reward.action.deathReason.empty())
            villager.SetCauseOfSickness(reward.action.deathReason);
        // The unrounded value decides, since rounding up would turn 0.2 into 1 and make ill whom
        // the action means to cure.
        villager.SetSick(reward.value >= 0.5f);
    });
}

void GivePlan(const Reward& reward)
{
    reward.ForEachVillager([&](Villager& villager) { villager.SetIdlePlan(reward.subject, true); });
}

void AdvanceObjects(const Reward& reward)
{
    // Objects of every kind advance here, not just villagers. The source is null when the message
    // tells about no villager.
    Villager* source = dynamic_cast<Villager*>(reward.named);
    for (InteractiveObject* target : reward.targets)
        target->AdvanceState(source);
}

void SetRainTime(const Reward& reward)
{
    GameSave::SetIslandRainStartTimer(GameSystem::GetVillageDateTime());
    // In seconds, not in island days as the designer's settings are: 600 is half an island day of
    // 1200. The spell starts anew with the intensity it already had.
    GameSave::SetIslandRainFor(reward.value);
}

void SetRainIntensity(const Reward& reward)
{
    // Starting the timer again gives the new intensity the whole length of the current spell;
    // otherwise one that was nearly over would end at once and be drawn afresh.
    GameSave::SetIslandRainStartTimer(GameSystem::GetVillageDateTime());
    GameSave::SetIslandRainIntensity(reward.value);
}

void PutOutFire(const Reward&)
{
    if (FirePit* fire = dynamic_cast<FirePit*>(Island::GetInteractiveObjectFromId("firepit")))
    {
        fire->Extinguish();
        DebugTool::LogError("put out fire via event");
    }
}

struct Effect
{
    std::string_view id; // ends in "_" when more follows
    void (*apply)(const Reward&);
};
// The first row that fits wins, so a longer prefix must stand before a shorter one it begins with.
// A new row is known to IslandRewards::Knows without further work.
constexpr Effect effects[] = {
    {"skill_", ChangeSkill},
    {"dislike_work", DislikeWork},
    {"health", ChangeHealth},
    {"research_", ChangeResearch},
    {"sick", ChangeSickness},
    {"plan_", GivePlan},
    {"trigger_", [](const Reward& reward) { GameSave::TriggerOnce(reward.subject); }},
    {"cutscene_", [](const Reward& reward) { CutsceneController::PlayCutscene(reward.subject); }},
    {"advance_", AdvanceObjects},
    {"rain_time", SetRainTime},
    {"rain_intensity", SetRainIntensity},
    {"putOutFire", PutOutFire},
};

const Effect* FindEffect(std::string_view id)
{
    // Only ids ending in "_" match as prefixes: "skill_farming" finds "skill_", while "health"
    // must be the whole id and "rain_time" is not a prefix either.
    const auto found = std::ranges::find_if(effects, [id](const Effect& effect) { return effect.id.ends_with('_') ? id.starts_with(effect.id) : id == effect.id; });
    return found == std::end(effects) ? nullptr : found;
}

// ---- Currencies

struct CurrencyWord
{
    std::string_view currency;
    const char* word; // in the summary of an event
};
constexpr CurrencyWord currencies[] = {{"FD", "food"}, {"TP", "techPoints"}, {"LS", "lavastones"}};

// Pays out the rounded amount, reports and shows it, and returns the words for the summary, such
// as "food25" for the currency "FD".
std::string Gain(const Reward& reward, const char* word)
{
    const std::string& id = reward.action.id;
    GameSave::GainCurrency(id, reward.amount, "generic_reward_" + id, nullptr, false, false);
    AnalyticSystem::VirtualCurrencyGiven(id, reward.amount);
    RewardMenu::ShowReward(false, id, reward.amount, false);
    return word + std::to_string(reward.amount);
}

void Spend(const Reward& reward)
{
    const std::string& id = reward.action.id;
    const std::string reason = "generic_reward_" + id;
    // The value is negative here. Turning the sign before rounding makes -2.5 cost 3, where the
    // amount would say -2.
    int cost = static_cast<int>(std::ceil(-reward.value));
    // An affliction may set the price for tech points. Zero is a price too and makes them free;
    // only a negative answer leaves the action's own cost.
    if (const int fixed = AfflictionController::GetTechCosts(); id == "TP" && fixed >= 0)
        cost = fixed;
    int reported = static_cast<int>(-reward.value);
    if (const int balance = GameSave::GetCurrency(id); balance >= cost)
        GameSave::UseCurrency(id, cost, reason);
    else
    {
        // Nobody gives more than there is.
        GameSave::UseCurrency(id, balance, reason);
        reported = GameSave::GetCurrency(id);
    }
    AnalyticSystem::VirtualCurrencyPurchase(reward.eventId, id, reported, 1);
}

std::string ChangeCurrency(const Reward& reward, const char* word)
{
    // An absolute action sets the balance outright. A value of exactly zero counts as a gain. Only
    // gains give a text for the summary; the other two ways return an empty one.
    if (reward.action.absolute)
        GameSave::SetCurrency(reward.action.id, reward.amount);
    else if (reward.value >= 0)
        return Gain(reward, word);
    else
        Spend(reward);
    return {};
}

void ShowMessage(const std::string& key, const InteractiveObject* subject)
{
    std::string text = Utils::Localize(key);
    // A key without text shows nothing at all, so an action can work silently.
    if (text.empty())
        return;
    const std::string name = subject ? DataStorage::GetNameForID(subject->Identifier()) : "";
    text = ReplaceAll(std::move(text), "[subject]", name);
    const std::string title = Utils::Localize(Utils::CanLocalize(key + "_title") ? key + "_title" : "IslandRewardResult");
    // An open event menu gets the first chance to show the text; the alert is for when it does not
    // accept it.
    if (!IslandEventMenu::SetReturnedMessage(title, text))
        AlertPop::ShowAlert("rewardMessage", title, text);
}
}

// Draws the value, finds the targets, shows the message and then applies the action, first as a
// currency and otherwise as an effect. The result is empty except for a currency gained.
std::string Island::ApplyGenericReward(const IslandActionDefinition* action, Villager* villager, const std::string& eventId)
{
    if (!action)
        return {};
    Reward reward{*action, eventId};
    reward.value = RandomController::GetFloat(action->max, action->min);
    reward.amount = static_cast<int>(std::ceil(reward.value));
    reward.targets = ParseVillagerTarget(action->target, villager, reward.named);
    // Such an action is only noted as a deed that is owed. It returns before the message and the
    // tables, so nothing in the village changes here.
    if (action->deeplink)
    {
        Deeds::Owe({.kind = "story", .name = Deeds::Dated(action->id), .opens = action->id});
        return {};
    }
    ShowMessage(action->message, reward.named ? reward.named : villager);
    for (const CurrencyWord& row : currencies)
        if (row.currency == action->id)
            return ChangeCurrency(reward, row.word);
    if (const Effect* effect = FindEffect(action->id))
    {
        // For "research_farming" this leaves "farming"; for an id that matched as a whole it
        // leaves nothing.
        reward.subject = action->id.substr(effect->id.size());
        effect->apply(reward);
    }
    return {};
}

bool IslandRewards::Knows(std::string_view id)
{
    // Looks in the same two tables as ApplyGenericReward, so the two agree on what has an effect.
    return FindEffect(id) || std::ranges::find(currencies, id, &CurrencyWord::currency) != std::end(currencies);
}

/*
 * Carries out what afflictions and scenarios do to a village: ruined buildings, disabled objects,
 * changed stocks and rates, weather and deaths. Each kind calls the base class first, which sets
 * Active and passes the start or end on to triggered effects, and then does its own part. Ruins
 * and deaths happen in EffectTick, paced by a chance and an interval whose last moment is kept in
 * the survival save; the other kinds act when they start and end. Weather is shared by the whole
 * island, so the scenario's usual weather gives way to that of an affliction and returns after it.
 */
#include "survival/SurvivalEffects.h"

#include "buildings/TradeBoat.h"
#include "engine/text/PlainText.h"
#include "foundation/Utils.h"
#include "foundation/VillageInPlay.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveSales.h"
#include "persistence/GameSaveSummary.h"
#include "persistence/GameSaveSurvival.h"
#include "persistence/VillagerSave.h"
#include "survival/AfflictionController.h"
#include "survival/BaseAffliction.h"
#include "survival/DisableInteractionEffect.h"
#include "villagers/Villager.h"
#include "villagers/VillagerManager.h"
#include "world/Island.h"
#include "world/IslandExtension.h"
#include "world/LandLook.h"
#include "world/MapEffectsController.h"
#include "world/Shore.h"

namespace
{
// Names are looked up in lower case, and those without an object are left out. The result can
// therefore be shorter than the list of names, so don't pair the two by position; its entries are
// not null when it is returned.
std::vector<Ref<InteractiveObject>> FindObjects(const std::vector<std::string>& names)
{
    std::vector<Ref<InteractiveObject>> found;
    for (const std::string& name : names)
        if (InteractiveObject* object = Island::GetTarget(ToLower(name)))
            found.push_back(object);
    return found;
}

// The end of the interval counts as passed: with 60 minutes and a last time of 10:00, it is true
// from 11:00 on.
bool HasPassed(VillageTime last, int minutes) { return last.AddMinutes(minutes) <= AfflictionController::Now(); }

bool IsAutomatic(const SurvivalBaseEffect& effect) { return effect.type == "Automatic"; }
}

// ---- Buildings

std::vector<Ref<InteractiveObject>> DestroyStructureEffect::FindBuildings(const std::vector<std::string>& names)
{
    // An empty list, or one whose first entry is empty, stands for the default buildings named by
    // a title flag. Only the first entry is looked at for this.
    return FindObjects(names.empty() || names.front().empty() ? GameSave::TitleFlagStringList("survivalDefaultBuildings") : names);
}

void DestroyStructureEffect::StartEffect(bool goesOn)
{
    SurvivalBaseEffect::StartEffect(goesOn);
    m_buildings = FindBuildings(objects);
    // Taken from the save, so that closing the village or starting another effect of this kind
    // doesn't cut the interval short.
    LastDestroy = GameSave::SurvivalSave().lastStructureDestroyed;
}

// Ruins the building without asking for chance or interval, which EffectTick does beforehand.
// LastDestroy is changed only in this effect here; EffectTick copies it into the save and sends it
// off.
void DestroyStructureEffect::DestroyStructure(InteractiveObject& building)
{
    building.DestroyFromAffliction(tint, Utils::TryLocalize(hintText, hintText));
    building.UpdateState();
    LastDestroy = AfflictionController::Now();
    AfflictionToll& toll = GameSave::SurvivalSave().toll;
    // Counts falls, not buildings: a hut that falls, is mended and falls again adds 2 here but has
    // one entry in the ruins.
    ++toll.huts;
    // One that was mended meanwhile falls twice.
    if (std::ranges::find(toll.ruins, building.Identifier()) == toll.ruins.end())
        toll.ruins.push_back(building.Identifier());
}

void DestroyStructureEffect::EffectTick()
{
    SurvivalBaseEffect::EffectTick();
    // Asked after the base tick, which may just have started the effect again. A triggered one
    // ruins nothing from here.
    if (!Active || !IsAutomatic(*this))
        return;
    // Finished buildings roll one by one, but the first to fall sets LastDestroy to the present.
    // With an interval of 60 the others then fail HasPassed in the same tick; with 0 several can
    // fall at once.
    for (const Ref<InteractiveObject>& building : m_buildings)
        if (building && building->Progress() >= 1 && Succeeds() && HasPassed(LastDestroy, interval))
        {
            DestroyStructure(*building);
            GameSave::SurvivalSave().lastStructureDestroyed = LastDestroy;
            GameSave::SurvivalSave().SendToSave();
        }
}

// ---- Things that nobody can use

namespace
{
// Besides the object's own flag, three places have a static switch that must agree with it, so
// enable and disable through this function and not by setting Disabled directly.
void SetDisabled(InteractiveObject& object, bool disabled)
{
    object.Disabled = disabled;
    if (object.identifier == "farm")
        DisableInteractionEffect::farmDisabled = disabled;
    else if (object.identifier == "fishingpole")
        DisableInteractionEffect::fishingDisabled = disabled;
    else if (object.identifier == "coconuttree")
        DisableInteractionEffect::coconutDisabled = disabled;
}
}

void DisableInteractionEffect::StartEffect(bool goesOn)
{
    SurvivalBaseEffect::StartEffect(goesOn);
    m_objects = FindObjects(objects);
    for (const Ref<InteractiveObject>& object : m_objects)
    {
        // Passes over what is disabled already, so that a second start doesn't call TradesDone on
        // the boat again. The references need no test for null here, since FindObjects has only
        // just collected them.
        if (object->Disabled)
            continue;
        if (TradeBoat* boat = dynamic_cast<TradeBoat*>(object.Get()))
            boat->TradesDone();
        SetDisabled(*object, true);
    }
}

void DisableInteractionEffect::EndEffect(bool villageCloses)
{
    SurvivalBaseEffect::EndEffect(villageCloses);
    // The list is emptied while it is walked, so ending twice doesn't enable the objects twice.
    // Time has passed since the start, so an object may be gone by now and is tested. When the
    // village closes, the flags are left as they are.
    for (const Ref<InteractiveObject>& object : std::exchange(m_objects, {}))
        if (object && !villageCloses)
            SetDisabled(*object, false);
}

// ---- Stocks and rates

namespace
{
// A stat is either a factor, reached through a pointer to a member of SurvivalFactors, or a stock,
// named by its currency. StartEffect changes stocks once; ApplyTo applies factors for as long as
// the effect is active.
struct Stat
{
    std::string_view name;
    float SurvivalFactors::*factor = nullptr; // none: a stock of the village
    const char* currency = nullptr;
};
// The position is the number by which the sheet may name a stat: "0" is Food and "2" is
// VillagerHealth. New ones belong at the end, since an insertion would shift the numbers after it.
constexpr Stat knownStats[] = {
    {"Food", nullptr, "FD"},
    {"TechPoints", nullptr, "TP"},
    {"VillagerHealth", &SurvivalFactors::MaxHealth},
    {"BreedingSuccessRate", &SurvivalFactors::BreedingRate},
    {"BabyGenderSplit", &SurvivalFactors::GenderRatio},
    {"HealingSuccess", &SurvivalFactors::HealingRate},
    {"SicknessRate", &SurvivalFactors::SicknessRate},
    {"WalkSpeed", &SurvivalFactors::WalkingSpeed},
    {"CycleResearch", &SurvivalFactors::CycleResearch},
    {"CycleHarvesting", &SurvivalFactors::CycleHarvesting},
    {"CycleFarming", &SurvivalFactors::CycleFarming},
    {"CycleBuilding", &SurvivalFactors::CycleBuilding},
    {"FoodHarvested", &SurvivalFactors::BonusFood},
    {"FoodCoconuts", &SurvivalFactors::BonusCoconuts},
    {"FoodFish", &SurvivalFactors::BonusFish},
    {"FoodFarm", &SurvivalFactors::BonusFarm},
    {"FoodMushrooms", &SurvivalFactors::BonusMushrooms},
    {"TechPointGain", &SurvivalFactors::BonusTechPoints},
    {"SkillGain", &SurvivalFactors::BonusSkillGain},
    {"ResourceSpawn", &SurvivalFactors::ResourceSpawn},
};

// By its name or by its number.
const Stat* FindStat(const std::string& name)
{
    // Text that is a whole number is taken as a position and nothing else: "20" is one past the
    // last entry and finds no stat.
    if (const std::optional<int> number = ParseWhole(name))
        return *number >= 0 && *number < std::ssize(knownStats) ? &knownStats[*number] : nullptr;
    const auto found = std::ranges::find(knownStats, name, &Stat::name);
    return found == std::end(knownStats) ? nullptr : found;
}
}

bool StatImpactEffect::IsStat(const std::string& name) { return FindStat(name) != nullptr; }

void StatImpactEffect::StartEffect(bool goesOn)
{
    SurvivalBaseEffect::StartEffect(goesOn);
    // Holds positions in stats and statValues, not the stats themselves. It is cleared because an
    // effect can start again, and its stats are then chosen afresh.
    m_changes.clear();
    for (size_t i = 0; i < std::min(stats.size(), statValues.size()); ++i)
    {
        const Stat* stat = FindStat(stats[i]);
        // An automatic effect rolls separately for each stat, so of three stats any number from
        // none to all may change. A triggered one takes all that are known.
        if (!stat || (IsAutomatic(*this) && !Succeeds()))
            continue;
        m_changes.push_back(i);
        // The village's stock is saved; it was changed when the affliction began.
        if (stat->currency && !goesOn)
            ChangeStock(stat->currency, statValues[i]);
    }
    // ApplyTo reads Active and m_changes, so the factors are worked out only when both are
    // complete.
    AfflictionController::UpdateFactors();
    // Setting each villager's health to its present value makes a changed maximum take hold at
    // once. The loop runs over a copy of the roster, so a villager who leaves it meanwhile doesn't
    // upset the loop.
    if (VillagerManager* roster = AfflictionController::MaxHealth() != 1 ? VillagerManager::Instance() : nullptr)
        for (const Ref<Villager>& villager : std::vector(roster->villagers))
            if (villager && villager->IsAlive())
                villager->SetHealth(villager->Health()); // at most what is left of it
}

// The toll is the difference between the stock before and after, not a sum made from the factor.
// If food goes from 200 to 150 it grows by 50; a factor that raises the stock lowers it.
void StatImpactEffect::ChangeStock(const char* currency, float factor) const
{
    const int before = GameSave::GetCurrency(currency);
    GameSave::MulitplyCurrency(currency, factor, ParentAffliction ? ParentAffliction->AfflictionID : "");
    if (std::string_view(currency) == "FD")
        GameSave::SurvivalSave().toll.food += before - GameSave::GetCurrency(currency);
}

// The base call has to come first: it clears Active, without which ApplyTo would still add this
// effect's factors. Stocks that were changed at the start are not given back.
void StatImpactEffect::EndEffect(bool villageCloses)
{
    SurvivalBaseEffect::EndEffect(villageCloses);
    AfflictionController::UpdateFactors();
}

void StatImpactEffect::ApplyTo(SurvivalFactors& factors) const
{
    for (const size_t i : Active ? m_changes : std::vector<size_t>())
    {
        const Stat* stat = FindStat(stats[i]);
        if (!stat || !stat->factor)
            continue;
        // The ratio is a value to set, not a factor, so it replaces what was there, and of several
        // effects the last one applied wins. The other factors multiply: two effects of 0.5 on one
        // stat make 0.25.
        if (stat->factor == &SurvivalFactors::GenderRatio)
        {
            factors.GenderRatio = statValues[i];
            factors.GenderRatioOverridden = true;
        }
        else
            factors.*stat->factor *= statValues[i];
    }
}

// ---- Weather

namespace
{
// What one type of weather does to the island: its rain, the colour of its clouds, a switch of its
// own if it has one, and the light that lies over everything.
struct Weather
{
    std::string_view type;
    float rain;
    Colour clouds;
    bool* onlyThis = nullptr; // a switch of the island's looks
    Colour light = Colour::Clear();
};
// The names have to agree with the weather types listed for WeatherEffect in
// SurvivalBaseEffect.cpp. A type that is listed there without a row here, such as Undefined,
// changes nothing in Apply.
const Weather weathers[] = {
    {"Rain", 1, Colour::White()},
    {"AcidRain", 1.5f, {0.62f, 0.76f, 0.36f, 0.6f}, &MapEffectsController::AcidRain},
    {"SpringTide", 1, Colour::White(), &Shore::springTide},
    {"Snow", 1, Colour::White(), &MapEffectsController::SnowOnly},
    {"Heatwave", 0, Colour::Clear(), &LandLook::isDry},
    {"Locusts", 0, Colour::Clear(), &LandLook::isEaten},
    {"Sandstorm", 0, Colour::Clear(), &MapEffectsController::SandstormActive},
    {"Mist", 0, Colour::Clear(), &MapEffectsController::MistLies, {0.66f, 0.42f, 0.92f, 0.5f}},
    {"AuroraBorealis", 0, Colour::Clear(), &MapEffectsController::WispsAbout, {0.03f, 0.24f, 0.34f, 0.62f}},
    {"Moonlight", 0, Colour::Clear(), &MapEffectsController::SleepIsDeep, {0.10f, 0.17f, 0.56f, 0.66f}},
};
}

// The switches are static and outlast an effect that was never ended, so this turns them off
// without needing one. Rain, clouds and aurora, which go through AfflictionController, are not
// touched.
void WeatherEffect::ClearAll()
{
    for (const Weather& weather : weathers)
        if (weather.onlyThis)
            *weather.onlyThis = false;
    MapEffectsController::StrangeLight = Colour::Clear();
}

void WeatherEffect::Apply(bool set) const
{
    for (const Weather& weather : weathers)
        if (weather.type == type)
        {
            if (weather.onlyThis)
                *weather.onlyThis = set;
            // There is one light for the whole island, and ending any weather with a row clears
            // it, even one that has no light of its own. An old weather therefore has to end
            // before a new one is applied.
            MapEffectsController::StrangeLight = set ? weather.light : Colour::Clear();
            // Northern lights leave rain and clouds as they are.
            if (type == "AuroraBorealis")
                AfflictionController::SetAurora(set);
            else
                AfflictionController::SetWeather(weather.rain, weather.clouds, set);
        }
}

void WeatherEffect::StartEffect(bool goesOn)
{
    const AfflictionController* scenario = AfflictionController::Instance();
    // Ended before Apply(true) further down: in the other order, usual rain that stops would wipe
    // out the violet light of a Mist that has just begun.
    if (WeatherEffect* usual = ParentAffliction && scenario ? scenario->GetDefaultWeather() : nullptr; usual && usual->Active)
        usual->EndEffect(false);
    // The scenario's own weather doesn't begin while an affliction's weather is active. It leaves
    // before the base call, so Active stays false and it can be started later.
    if (!ParentAffliction && scenario && scenario->ThereIsWeatherActive())
        return;
    SurvivalBaseEffect::StartEffect(goesOn);
    Apply(true);
}

void WeatherEffect::EndEffect(bool villageCloses)
{
    SurvivalBaseEffect::EndEffect(villageCloses);
    // Taken back before the usual weather starts below, or this call would clear what that one has
    // just set.
    Apply(false);
    const AfflictionController* scenario = AfflictionController::Instance();
    // Only the weather of an affliction brings the usual one back, and not while the village
    // closes. If another weather is still active, StartEffect of the usual one refuses by itself.
    if (WeatherEffect* usual = ParentAffliction && scenario && !villageCloses ? scenario->GetDefaultWeather() : nullptr; usual && !usual->Active)
        usual->StartEffect(false);
}

// ---- Deaths

void VillagerDeathEffect::StartEffect(bool goesOn)
{
    SurvivalBaseEffect::StartEffect(goesOn);
    LastDeath = GameSave::SurvivalSave().lastVillagerDeath;
}

void VillagerDeathEffect::EffectTick()
{
    SurvivalBaseEffect::EffectTick();
    // Severity is the number of attempts, not of deaths. With a severity of 3 and an interval of
    // 60, the first death sets LastDeath and the remaining attempts fail; several can die in one
    // tick only with an interval of 0. Active is asked before each attempt, in case a death ends
    // the effect.
    for (int i = 0; Active && i < Severity; ++i)
        if (VillagerManager* roster = VillagerManager::Instance())
            TryVillagerDeath(roster->GetRandomAliveVillager());
}

void VillagerDeathEffect::TryVillagerDeath(Villager* villager)
{
    // Covers also a village in which nobody is left to pick, and a scenario's effect, which has no
    // affliction and so kills nobody from here.
    if (!ParentAffliction || !ParentAffliction->IsActive || !IsAutomatic(*this) || !villager || !villager->IsAlive() || !Succeeds()
        || !HasPassed(LastDeath, interval))
        return;
    LastDeath = AfflictionController::Now();
    KillVillager(*villager);
    GameSave::SurvivalSave().lastVillagerDeath = LastDeath;
    // Sent after KillVillager, so that the toll that LetDie writes goes along with the time of
    // death.
    GameSave::SurvivalSave().SendToSave();
}

void VillagerDeathEffect::KillVillager(Villager& villager) const
{
    // Colour, hint and flag are put on the villager before LetDie, so that they are in place when
    // SetDead runs.
    villager.skeletonColor = tint;
    villager.DeathHint = Utils::TryLocalize(hintText, hintText);
    villager.KilledByAffliction = true;
    // Attackers may carry it out without having settings for it.
    LetDie(villager, ParentAffliction ? ParentAffliction->AfflictionID : AfflictionController::GetCurrentAffliction(), "VILLAGER_DEATH_EFFECT");
    ReportDeath(villager, "VILLAGER_DEATH_EFFECT", IsAutomatic(*this) ? "Automatic" : "Triggered");
}

// Static, so that a death can be recorded without an effect at hand. The cause is stored as a key,
// such as "Death_AcidRain", and the name joins the toll before SetDead is called. Nothing is sent
// to the save here; the caller has to do that.
void VillagerDeathEffect::LetDie(Villager& villager, const std::string& affliction, const std::string& reason)
{
    if (VillagerSave* record = villager.GetStatus().get())
        record->causeOfDeath = "Death_" + affliction;
    GameSave::SurvivalSave().toll.dead.push_back(villager.Name());
    villager.SetDead(reason);
    // Who comes back reads of everybody who is gone in one place.
    if (VillageInPlay::simulating && !VillageInPlay::simulatingInPlay)
        GameSave::SetSummaryStat({"Stat_VillagerDied", 1, true, true}, &villager);
}

void VillagerDeathEffect::ReportDeath(const Villager& villager, const std::string& cause, const std::string& extra)
{
    // The cause comes first, then the extra word if there is one, then the person's details; an
    // empty extra is left out instead of being reported blank.
    AnalyticSystem::Parameters parameters{{"cause", cause}};
    if (!extra.empty())
        parameters.emplace_back("extra", extra);
    const AnalyticSystem::Parameters person{{"age", villager.Age()}, {"gender", villager.Gender() == 0 ? "male" : "female"},
        {"research", villager.SkillResearch()}, {"healing", villager.SkillHealing()}, {"farming", villager.SkillFarming()},
        {"crafting", villager.SkillCrafting()}, {"construction", villager.SkillConstruction()}, {"breeding", villager.SkillBreeding()}};
    parameters.insert(parameters.end(), person.begin(), person.end());
    AnalyticSystem::ReportEvent("HFSG.GAME.SURVIVAL.VILLAGER_DEAD", parameters);
}

/*
 * Builds effects from the designers' sheet and holds the running logic that their kinds share.
 * Read takes a sheet entry, has CreateEffect pick the class from the id, and fills in the
 * settings. Once running, StartEffect and EndEffect switch Active and pass the same call on to
 * those effects of the parent affliction whose TriggerID is this one's id. Kinds that override
 * these methods call them first, since Active has to be right before their own work.
 */
#include "survival/SurvivalBaseEffect.h"

#include "data/SheetBlock.h"
#include "engine/text/PlainText.h"
#include "foundation/DebugTool.h"
#include "foundation/RandomController.h"
#include "survival/AggressiveVillagersEffect.h"
#include "survival/BaseAffliction.h"
#include "survival/DisableInteractionEffect.h"
#include "survival/SurvivalEffects.h"

namespace
{
struct Kind
{
    std::string_view id;
    std::shared_ptr<SurvivalBaseEffect> (*create)();
    std::span<const std::string_view> types; // in the order of their numbers
};
template <class T>
std::shared_ptr<SurvivalBaseEffect> Create()
{
    return std::make_shared<T>();
}
// The order is the meaning of a number in the sheet and differs by kind: "0" is Automatic for
// StatImpactEffect but Triggered for VillagerDeathEffect. Add new words at the end, or numbers
// already in use change their sense.
constexpr std::string_view automaticFirst[] = {"Automatic", "Triggered"}, triggeredFirst[] = {"Triggered", "Automatic"}, attacks[] = {"Hidden", "Invasive"},
                           weathers[] = {"Rain", "AcidRain", "Snow", "Heatwave", "AuroraBorealis", "Sandstorm", "Undefined", "Locusts", "SpringTide", "Mist", "Moonlight"};
constexpr Kind kinds[] = {
    {"VillagerDeathEffect", Create<VillagerDeathEffect>, triggeredFirst},
    {"WeatherEffect", Create<WeatherEffect>, weathers},
    {"StatImpactEffect", Create<StatImpactEffect>, automaticFirst},
    {"AggressiveVillagersEffect", Create<AggressiveVillagersEffect>, attacks},
    {"DisableInteractionEffect", Create<DisableInteractionEffect>, automaticFirst},
    {"DestroyStructureEffect", Create<DestroyStructureEffect>, automaticFirst},
};
}

std::shared_ptr<SurvivalBaseEffect> SurvivalBaseEffect::CreateEffect(const std::string& id, const std::string& type, int interval)
{
    for (const Kind& kind : kinds)
        if (kind.id == id)
        {
            auto effect = kind.create();
            effect->id = id;
            const std::optional<int> number = ParseWhole(type);
            // For WeatherEffect "8" becomes "SpringTide". A number beyond the list, such as "2"
            // for StatImpactEffect, stays as it was written, and HasType then refuses it.
            effect->type = number && *number >= 0 && *number < std::ssize(kind.types) ? std::string(kind.types[static_cast<size_t>(*number)]) : type;
            effect->interval = interval;
            return effect;
        }
    DebugTool::LogError("No affliction effect exists with id: \"{}\"", id);
    return nullptr;
}

bool SurvivalBaseEffect::HasType() const
{
    const auto kind = std::ranges::find(kinds, id, &Kind::id);
    return kind != std::end(kinds) && std::ranges::find(kind->types, type) != kind->types.end();
}

std::shared_ptr<SurvivalBaseEffect> SurvivalBaseEffect::Read(const SheetBlock& entry)
{
    const auto effect = CreateEffect(entry.Get<std::string>("id"), entry.Get<std::string>("type"), entry.Get<int>("interval"));
    if (!effect)
        return nullptr;
    entry.Read("severity", effect->Severity);
    entry.Read("chance", effect->Chance);
    entry.Read("trigger", effect->TriggerID);
    entry.Read("objects", effect->objects);
    entry.Read("stats", effect->stats);
    entry.Read("statValues", effect->statValues);
    entry.Read("targets", effect->targets);
    entry.Read("termination", effect->termination);
    entry.Read("time", effect->time);
    entry.Read("level", effect->level);
    entry.Read("number", effect->number);
    entry.Read("minHour", effect->minHour);
    entry.Read("maxHour", effect->maxHour);
    entry.Read("entrance", effect->entrance);
    entry.Read("exit", effect->exit);
    entry.Read("villagerModel", effect->villagerModel);
    entry.Read("hintText", effect->hintText);
    // The four numbers go into the colour in their given order; with fewer than four the tint
    // keeps its default.
    if (const auto model = entry.Get<std::vector<float>>("model"); model.size() >= 4)
        effect->tint = {model[0], model[1], model[2], model[3]};
    return effect;
}

// ---- Running

void SurvivalBaseEffect::StartEffect(bool goesOn)
{
    Active = true;
    // Effects of a scenario have no parent affliction, so there is no list in which to look for
    // others to trigger.
    if (ParentAffliction)
        StartTriggers(goesOn);
}

void SurvivalBaseEffect::EndEffect(bool villageCloses)
{
    Active = false;
    ForEachTriggered([=](SurvivalBaseEffect& effect) { effect.EndEffect(villageCloses); });
}

void SurvivalBaseEffect::StartTriggers(bool goesOn)
{
    ForEachTriggered([=](SurvivalBaseEffect& effect) { effect.StartEffect(goesOn); });
}

template <class Change>
void SurvivalBaseEffect::ForEachTriggered(Change change)
{
    // If A and B name each other, A starts B, B starts A again, and that second call of A returns
    // here because its flag is still set. The parent is tested first, so that leaving for want of
    // one doesn't set the flag for good.
    if (!ParentAffliction || std::exchange(m_isTriggering, true))
        return;
    for (const auto& effect : ParentAffliction->Effects())
        if (effect.get() != this && effect->TriggerID == id)
            change(*effect);
    m_isTriggering = false;
}

// One that was ended while its affliction runs may begin again.
void SurvivalBaseEffect::EffectTick()
{
    if (!Active && RandomController::GetInt(100) <= Chance)
        StartEffect(false);
}

// Strictly below, so that a chance of 0 doesn't succeed even on a roll of 0.
bool SurvivalBaseEffect::Succeeds() const { return RandomController::GetInt(100) < Chance; }

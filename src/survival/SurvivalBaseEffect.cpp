#include "survival/SurvivalBaseEffect.h"

#include "data/SheetBlock.h"
#include "foundation/DebugTool.h"

std::shared_ptr<SurvivalBaseEffect> SurvivalBaseEffect::CreateEffect(const std::string& id, const std::string& type, int interval)
{
    static constexpr std::string_view kinds[] = {"VillagerDeathEffect", "DestroyStructureEffect", "StatImpactEffect",
        "DisableInteractionEffect", "WeatherEffect", "AggressiveVillagersEffect"};
    if (std::find(std::begin(kinds), std::end(kinds), id) == std::end(kinds))
    {
        DebugTool::LogError("No affliction effect exists with id: \"{}\"", id);
        return nullptr;
    }
    auto effect = std::make_shared<SurvivalBaseEffect>();
    effect->id = id;
    effect->type = type;
    effect->interval = interval;
    return effect;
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
    if (const auto model = entry.Get<std::vector<float>>("model"); model.size() >= 4)
        effect->tint = {model[0], model[1], model[2], model[3]};
    return effect;
}

/*
 * Builds the timing, number and choice of a tile type's effects from its metadata, and draws a new
 * waiting time or count on request.
 */
#include "world/TileEffectDef.h"

#include "engine/text/PlainText.h"
#include "foundation/Metadata.h"
#include "foundation/RandomController.h"

TileEffectDef TileEffectDef::FromMetadata(const Metadata& definition, const std::string& typeName)
{
    TileEffectDef def;
    def.type = typeName;
    def.effects = Split(definition, "passive_effects");
    // A key that is missing leaves the member at its default, so a type without settings waits one
    // second.
    const auto read = [&definition](const char* key, auto& member, auto get) {
        if (const Metadata::ValueRef value = definition.GetValue(key))
            member = (value.get()->*get)();
    };
    read("min_spawn_time", def.min_time, &Metadata::Value::GetFloat);
    read("max_spawn_time", def.max_time, &Metadata::Value::GetFloat);
    read("min_spawn_count", def.min_count, &Metadata::Value::GetInt);
    read("max_spawn_count", def.max_count, &Metadata::Value::GetInt);
    // Has to follow the reading of both times, or the first wait would be drawn from the defaults.
    def.SetTimer();
    return def;
}

std::vector<std::string> TileEffectDef::Split(const Metadata& definition, const char* key)
{
    const Metadata::ValueRef value = definition.GetValue(key);
    return value ? SplitText(value->GetString(), ',') : std::vector<std::string>();
}

// The higher bound goes first, as in GetCount.
void TileEffectDef::SetTimer() { timer = RandomController::GetFloat(max_time, min_time); }
// One more than the lower setting up to the higher one; equal settings give one more than they say.
int TileEffectDef::GetCount() const { return RandomController::GetInt(max_count + 1, min_count + 1); }

/*
 * Keeps all settings as one JSON object in memory and writes it to disk as a whole. Getters read
 * from memory; a setter that changes something marks the state and asks the loop for a later
 * write, which further changes share.
 */
#include "engine/app/Preferences.h"

#include "engine/core/Loop.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"

namespace
{
struct State
{
    std::string path; // empty: nothing is kept
    Json values = Json::Object();
    bool changed = false;
};

State& Get()
{
    static State state;
    return state;
}

void Changed()
{
    // The old mark tells whether a write is already on its way; one is enough for many changes.
    if (std::exchange(Get().changed, true))
        return;
    Loop::CallLater(
        [] {
            // A direct Write may have come first and left nothing to do.
            if (Get().changed)
                Preferences::Write();
        },
        60);
}

void Set(std::string_view key, Json value)
{
    Json& old = Get().values.At(key);
    if (old == value)
        return;
    old = std::move(value);
    Changed();
}
}

void Preferences::Open(const std::string& path)
{
    // Replaces path, values and mark together, so changes not yet written for an earlier file are
    // lost unless Write comes first.
    Get() = State{path};
    const std::optional<std::string> content = ReadFile(path);
    if (!content)
        return;
    if (Json values = Json::TryParse(*content); values.IsObject())
    {
        Get().values = std::move(values);
        return;
    }
    // Valid JSON that is no object ends here too. The values stay empty.
    PutDamagedAside(path);
}

bool Preferences::Has(std::string_view key)
{
    return Get().values.Has(key);
}

std::string Preferences::GetText(std::string_view key, std::string_view fallback)
{
    return Get().values[key].AsText(fallback);
}

int Preferences::GetInt(std::string_view key, int fallback)
{
    return Get().values[key].AsInt(fallback);
}

float Preferences::GetFloat(std::string_view key, float fallback)
{
    return Get().values[key].AsFloat(fallback);
}

void Preferences::SetText(std::string_view key, std::string_view value)
{
    Set(key, value);
}

void Preferences::SetInt(std::string_view key, int value)
{
    Set(key, value);
}

void Preferences::SetFloat(std::string_view key, float value)
{
    Set(key, value);
}

void Preferences::Remove(std::string_view key)
{
    if (Get().values.Remove(key))
        Changed();
}

bool Preferences::Write()
{
    State& state = Get();
    state.changed = false;
    // Without a path there is nothing to keep, which counts as success.
    return state.path.empty() || WriteFileSafely(state.path, state.values.Dump(2) + "\n");
}

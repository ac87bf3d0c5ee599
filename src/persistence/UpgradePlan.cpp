/*
 * Saves an upgrade so that a killed run can be completed. Save lists the changed keys in a plan,
 * each with a digest of its old text and the whole new text, and sends the plan ahead of the keys.
 * Finish compares the loaded texts with those digests and repeats the changes that didn't arrive.
 */
#include "persistence/UpgradePlan.h"

#include "engine/data/Json.h"
#include "persistence/SaveController.h"
#include "persistence/SaveReading.h"
#include "services/backend/Digest.h"

namespace
{
constexpr const char* planKey = "upgradePlan";

std::string MarkOf(const SaveData& data, const std::string& key)
{
    // A missing key has an empty mark, so the entry for a key that the upgrade adds still matches
    // while that key is absent.
    const SaveValue* value = SaveReading::Find(data, key);
    return value ? Digest(value->GetString()) : "";
}
}

void UpgradePlan::Save(const SaveData& before, const SaveData& after)
{
    Json plan = Json::Object();
    for (const auto& [key, value] : after)
        if (const SaveValue* old = SaveReading::Find(before, key); !old || old->GetString() != value.GetString())
            plan.Set(key, Json::Object({{"from", MarkOf(before, key)}, {"to", value.GetString()}}));
    // A single changed key is a single request and can't be cut in two, so it goes without a plan.
    if (plan.Size() > 1)
        SaveController::UpdateKey(planKey, SaveValue(plan.Dump()));
    for (const auto& [key, change] : plan.Members())
        SaveController::UpdateKey(key, after.at(key));
}

bool UpgradePlan::Finish(SaveData& data)
{
    const SaveValue* stored = SaveReading::Find(data, planKey);
    if (!stored)
        return false;
    const Json plan = Json::TryParse(stored->GetString());
    // Only the loaded data loses the plan here. The stored one stays until a start finds nothing
    // missing, so a kill during this repair is covered too.
    data.erase(planKey);
    bool wasMissing = false;
    for (const auto& [key, change] : plan.Members())
        // Another text is the upgraded one, or what was played since.
        if (MarkOf(data, key) == change["from"].AsText())
        {
            data[key] = SaveValue(change["to"].AsText());
            SaveController::UpdateKey(key, data[key]);
            wasMissing = true;
        }
    if (!wasMissing)
        SaveController::UpdateKey(planKey, SaveValue(""));
    return wasMissing;
}

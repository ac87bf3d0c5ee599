#pragma once
#include "engine/math/Colour.h"

#include <memory>
#include <string>
#include <vector>

struct SheetBlock;

// One thing that an affliction or a scenario does to the village. The designers' settings are kept
// here; each kind makes of them what it needs.
class SurvivalBaseEffect
{
public:
    virtual ~SurvivalBaseEffect() = default;

    // None, with an error in the developers' log, for an id that names no kind.
    static std::shared_ptr<SurvivalBaseEffect> CreateEffect(const std::string& id, const std::string& type, int interval);
    static std::shared_ptr<SurvivalBaseEffect> Read(const SheetBlock& entry);

    std::string id;
    std::string type;
    int interval = 0; // minutes of village time
    int Severity = 0;
    int Chance = 0;
    std::string TriggerID;
    std::vector<std::string> objects;
    std::vector<std::string> stats;
    std::vector<float> statValues;
    std::vector<std::string> targets;
    std::string termination;
    float time = 0;
    int level = 0;
    int number = 0;
    int minHour = 0;
    int maxHour = 0;
    std::string entrance;
    std::string exit;
    std::string villagerModel;
    Colour tint;
    std::string hintText;
};

#pragma once
#include "engine/math/Colour.h"

#include <memory>
#include <string>
#include <vector>

class BaseAffliction;
struct SheetBlock;

// One thing that an affliction or a scenario does to the village. The designers' settings are kept here; each
// kind makes of them what it needs. Every village works with copies of its own, since effects remember what
// they did.
class SurvivalBaseEffect
{
public:
    virtual ~SurvivalBaseEffect() = default;

    // None, with an error in the developers' log, for an id that names no kind. The type may be a number.
    static std::shared_ptr<SurvivalBaseEffect> CreateEffect(const std::string& id, const std::string& type, int interval);
    static std::shared_ptr<SurvivalBaseEffect> Read(const SheetBlock& entry);
    virtual std::shared_ptr<SurvivalBaseEffect> Copy() const = 0;
    bool HasType() const; // one that its kind knows

    // ---- While the affliction runs. What `goesOn` began before the village was last closed, so what is saved
    // must not change once more; when the village closes, nobody is hurt or sent anywhere.
    virtual void StartEffect(bool goesOn);
    virtual void EffectTick();
    virtual void EndEffect(bool villageCloses);

    bool Active = false;
    BaseAffliction* ParentAffliction = nullptr; // none for those of a scenario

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

protected:
    // Effects whose trigger names this kind begin and end with it.
    virtual void StartTriggers(bool goesOn);
    bool Succeeds() const; // a roll against the chance

private:
    template <class Change>
    void ForEachTriggered(Change change);

    bool m_isTriggering = false; // two that name each other don't go round in circles
};

// Gives a kind its copies.
template <class Self>
class SurvivalEffect : public SurvivalBaseEffect
{
public:
    std::shared_ptr<SurvivalBaseEffect> Copy() const override { return std::make_shared<Self>(static_cast<const Self&>(*this)); }
};

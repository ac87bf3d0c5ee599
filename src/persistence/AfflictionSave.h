#pragma once
#include "foundation/ClockTime.h"

struct AfflictionSolutionSave
{
    std::string id;
    std::vector<int> stepsDone; // a count for each step of the solution
    bool solutionComplete = false;

    static std::span<const Field> Fields();
};

// What an affliction keeps between sessions. Stored texts don't tell the kind of affliction, so every
// record is read back as a plain one.
struct AfflictionSave
{
    int listIndex = -1;
    std::string id;
    VillageTime start;
    VillageTime end;
    VillageTime lastCheck;
    VillageTime paused;
    float severity = 0;
    std::vector<std::shared_ptr<AfflictionSolutionSave>> solutions;

    virtual ~AfflictionSave() = default;
    static std::span<const Field> Fields();
    const std::string& Key() const { return id; }
    virtual std::span<const Field> FieldTable() const { return Fields(); }
    virtual std::shared_ptr<AfflictionSave> CreateInstanceForClone() const { return std::make_shared<AfflictionSave>(); }
    virtual bool Accepts(const AfflictionSave&) const { return true; }

    std::string ToJson() const { return WriteFields(FieldTable(), this).Dump(); }
    static std::shared_ptr<AfflictionSave> CreateFromJson(const std::string& text);
    // Both copies go on with the same solutions; neither takes over when the other was last checked.
    std::shared_ptr<AfflictionSave> Clone() const;
    // Leaves the place in the collection as it is; refused for a record of another kind.
    bool Set(const AfflictionSave& other);

protected:
    virtual void Take(const AfflictionSave& other);
};

template <class Self>
struct AfflictionRecord : AfflictionSave
{
    std::shared_ptr<AfflictionSave> CreateInstanceForClone() const override { return std::make_shared<Self>(); }
    bool Accepts(const AfflictionSave& other) const override { return dynamic_cast<const Self*>(&other) != nullptr; }
};

struct AcidRainSave : AfflictionRecord<AcidRainSave>
{
    float rainIntensity = 0;
    int encounter = 0; // begins anew in a copy

    static std::span<const Field> Fields();
    std::span<const Field> FieldTable() const override { return Fields(); }

protected:
    void Take(const AfflictionSave& other) override;
};

struct CrabsSave : AfflictionRecord<CrabsSave> {};
struct CrowpocalypseSave : AfflictionRecord<CrowpocalypseSave> {};
struct DroughtSave : AfflictionRecord<DroughtSave> {};
struct EvilHeronSave : AfflictionRecord<EvilHeronSave> {};
struct FiresSave : AfflictionRecord<FiresSave> {};
struct FrogPlagueSave : AfflictionRecord<FrogPlagueSave> {};
struct GiantHeadDiseaseSave : AfflictionRecord<GiantHeadDiseaseSave> {};
struct InsanityVirusSave : AfflictionRecord<InsanityVirusSave> {};
struct LocustSave : AfflictionRecord<LocustSave> {};
struct PiratesSave : AfflictionRecord<PiratesSave> {};
struct PurpleMistSave : AfflictionRecord<PurpleMistSave> {};
struct WaterPollutionSave : AfflictionRecord<WaterPollutionSave> {};
struct ZombiesSave : AfflictionRecord<ZombiesSave> {};

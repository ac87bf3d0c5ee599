/*
 * Defines the save records of buildings, layered by inheritance. ObjectRecord is given the
 * concrete record and the base that it extends, and each concrete record adds its type name and a
 * field table. What has several stages is held as a plain int and read and set through enum
 * accessors, so the tables only meet simple values.
 */
#pragma once
#include "engine/data/Field.h"
#include "foundation/ClockTime.h"
#include "persistence/InteractiveObjectSave.h"

// What huts, docks and the science board keep between sessions.

// Of what is repaired step by step. Only some of them can burn, and only those store it.
struct BuildingSave : InteractiveObjectSave
{
    int progress = 0;
    bool onFire = false;
    bool chapter2Fire = false; // it has had its fire
};

// Has no members of its own; its table is what makes a hut store both fire flags.
struct BreedingHutSave : ObjectRecord<BreedingHutSave, BuildingSave>
{
    static constexpr std::string_view type = "BreedingHut";
    static std::span<const Field> Fields();
};

// Extends the interactive object directly, as do the docks and the science board, so it has
// neither progress nor fire flags.
struct ClayHutSave : ObjectRecord<ClayHutSave, InteractiveObjectSave>
{
    static constexpr std::string_view type = "ClayHut";
    int clayBricks = 0;

    static std::span<const Field> Fields();
};

// Saved by number, from None as 0, which a new record starts with, to Used as 4. New states belong
// at the end: one put in between would give numbers already saved another meaning.
enum class ClothingBraidState
{
    None,
    Broken,
    Fixed,
    Decorated,
    Used
};

struct ClothingHutSave : ObjectRecord<ClothingHutSave, BuildingSave>
{
    static constexpr std::string_view type = "ClothingHut";
    int _braid = 0;

    static std::span<const Field> Fields();

    ClothingBraidState BraidState() const { return static_cast<ClothingBraidState>(_braid); }
    void SetBraidState(ClothingBraidState state) { _braid = static_cast<int>(state); }
};

struct CraftHutSave : ObjectRecord<CraftHutSave, BuildingSave>
{
    static constexpr std::string_view type = "CraftHut";
    static std::span<const Field> Fields();
};

struct DocksSave : ObjectRecord<DocksSave, InteractiveObjectSave>
{
    static constexpr std::string_view type = "Docks";
    int woodGathered = 0;
    int woodFixed = 0;
    VillageTime lastTradeVisit;
    VillageTime lastTradeBoat;

    static std::span<const Field> Fields();
};

struct HealingHutSave : ObjectRecord<HealingHutSave, BuildingSave>
{
    static constexpr std::string_view type = "HealingHut";
    static std::span<const Field> Fields();
};

struct ResidenceHutSave : ObjectRecord<ResidenceHutSave, BreedingHutSave>
{
    // Hides the name inherited from BreedingHutSave. Code that names the base class still gets
    // "BreedingHut".
    static constexpr std::string_view type = "ResidenceHut";
    bool baseBuilt = false;

    static std::span<const Field> Fields();
};

// Saved by number like the braid, so the order has to stay. A new school starts at 0, Hidden.
enum class SchoolBookcaseState
{
    Hidden,
    Empty,
    Full
};

struct SchoolSave : ObjectRecord<SchoolSave, BuildingSave>
{
    static constexpr std::string_view type = "School";
    int _bookcaseState = 0;

    static std::span<const Field> Fields();

    SchoolBookcaseState BookcaseState() const { return static_cast<SchoolBookcaseState>(_bookcaseState); }
    // Full is stored as 2, and BookcaseState turns 2 back into Full.
    void SetBookcaseState(SchoolBookcaseState state) { _bookcaseState = static_cast<int>(state); }
};

struct ScienceBoardSave : ObjectRecord<ScienceBoardSave, InteractiveObjectSave>
{
    static constexpr std::string_view type = "ScienceBoard";
    bool hasCraftPlans = false;
    bool hasMiniStatuePlans = false;
    bool hasWaterWheelPlans = false;
    bool hasYellowStatuePlans = false;
    bool hasMuralPlans = false;
    bool hasObservatoryPlans = false;
    bool hasHealingHutPlans = false;
    bool hasSchoolPlans = false;
    bool hasWaterOilPlans = false;

    static std::span<const Field> Fields();
};

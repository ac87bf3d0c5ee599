/*
 * Lists for each building the fields that its save holds. BASE_FIELDS takes in the table of a base
 * record, so a residence has the breeding hut's fields and through them those of the interactive
 * object. BuildingSave declares no table; huts that derive from it start from
 * InteractiveObjectSave and name the inherited progress and fire flags themselves.
 */
#include "persistence/BuildingSaves.h"

std::span<const Field> BreedingHutSave::Fields()
{
    // Static because the returned span only points at the array, which has to outlive the call.
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(BreedingHutSave, "progress", progress),
        FIELD(BreedingHutSave, "onFire", onFire),
        FIELD(BreedingHutSave, "chapter2Fire", chapter2Fire),
    };
    return fields;
}

std::span<const Field> ClayHutSave::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(ClayHutSave, "clayBricks", clayBricks),
    };
    return fields;
}

std::span<const Field> ClothingHutSave::Fields()
{
    // The quoted name and the member are given separately, so a member can be renamed while its
    // stored name stays the same.
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(ClothingHutSave, "progress", progress),
        FIELD(ClothingHutSave, "_braid", _braid),
        FIELD(ClothingHutSave, "onFire", onFire),
        FIELD(ClothingHutSave, "chapter2Fire", chapter2Fire),
    };
    return fields;
}

std::span<const Field> CraftHutSave::Fields()
{
    // The fire flags are inherited but not listed, so a craft hut doesn't store them. The healing
    // hut and the school leave them out too.
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(CraftHutSave, "progress", progress),
    };
    return fields;
}

std::span<const Field> DocksSave::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(DocksSave, "woodGathered", woodGathered),
        FIELD(DocksSave, "woodFixed", woodFixed),
        FIELD(DocksSave, "lastTradeVisit", lastTradeVisit),
        FIELD(DocksSave, "lastTradeBoat", lastTradeBoat),
    };
    return fields;
}

std::span<const Field> HealingHutSave::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(HealingHutSave, "progress", progress),
    };
    return fields;
}

std::span<const Field> ResidenceHutSave::Fields()
{
    // Progress and both fire flags come with the breeding hut's table. Naming them here again
    // would list them twice.
    static constexpr Field fields[] = {
        BASE_FIELDS(BreedingHutSave),
        FIELD(ResidenceHutSave, "baseBuilt", baseBuilt),
    };
    return fields;
}

std::span<const Field> SchoolSave::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(SchoolSave, "progress", progress),
        FIELD(SchoolSave, "_bookcaseState", _bookcaseState),
    };
    return fields;
}

std::span<const Field> ScienceBoardSave::Fields()
{
    // A further plan needs a member in the record and a line here; with the member alone it would
    // be forgotten between sessions.
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(ScienceBoardSave, "hasCraftPlans", hasCraftPlans),
        FIELD(ScienceBoardSave, "hasMiniStatuePlans", hasMiniStatuePlans),
        FIELD(ScienceBoardSave, "hasWaterWheelPlans", hasWaterWheelPlans),
        FIELD(ScienceBoardSave, "hasYellowStatuePlans", hasYellowStatuePlans),
        FIELD(ScienceBoardSave, "hasMuralPlans", hasMuralPlans),
        FIELD(ScienceBoardSave, "hasObservatoryPlans", hasObservatoryPlans),
        FIELD(ScienceBoardSave, "hasHealingHutPlans", hasHealingHutPlans),
        FIELD(ScienceBoardSave, "hasSchoolPlans", hasSchoolPlans),
        FIELD(ScienceBoardSave, "hasWaterOilPlans", hasWaterOilPlans),
    };
    return fields;
}

/*
 * Gives each tuning record its table of remote attribute names and the members they belong to.
 * Name and member can differ: "available" belongs to isAvailable, and "KZ8SimTimeAge" to
 * applyKZ8SimTimeToAgeOnly. So a member can be renamed freely as long as its text stays the same.
 * isInit stands in no table, and neither do the two cost sets of TechMenuControlResource, so these
 * can't be filled by way of Fields.
 */
#include "liveops/TuningRecords.h"

// The words are those of the remote attributes.
#define TUNING_FIELDS(Record, ...)                       \
    std::span<const Field> Record::Fields()              \
    {                                                    \
        using R = Record;                                \
        static constexpr Field fields[] = {__VA_ARGS__}; \
        return fields;                                   \
    }
// The entries reach the macro through __VA_ARGS__, since the commas between them split them into
// separate arguments. R stands for the record only inside the macro's body, which is where the
// entries are expanded. The arrays are static, so the returned spans stay valid after the call.
TUNING_FIELDS(CraftingAdControlResource, FIELD(R, "spenders", spenders), FIELD(R, "eventName", eventName))
TUNING_FIELDS(TechMenuControlResource, FIELD(R, "available", isAvailable))
TUNING_FIELDS(NecklaceCostResource, FIELD(R, "itemID", itemID))
TUNING_FIELDS(FlyingSquirrelControlResource, FIELD(R, "firstSquirrel", firstSquirrel), FIELD(R, "secondSquirrel", secondSquirrel),
    FIELD(R, "thirdSquirrel", thirdSquirrel), FIELD(R, "fourthSquirrel", fourthSquirrel), FIELD(R, "faceVisible", faceVisible))
TUNING_FIELDS(LavastoneGeneratorControlResource, FIELD(R, "enableAll", enableAll), FIELD(R, "iapBig", iapBig), FIELD(R, "iapMedium", iapMedium),
    FIELD(R, "iapSmall", iapSmall))
TUNING_FIELDS(StarterPackControlResource, FIELD(R, "starterpackId", starterpackId))
TUNING_FIELDS(ClothingStoreControlResource, FIELD(R, "variantBundle", variantBundle))
TUNING_FIELDS(AdIconControlResource, FIELD(R, "mainIcon", mainIcon))
TUNING_FIELDS(EagleOfSpeedControlResource, FIELD(R, "durationOfBoost", durationOfBoost))
TUNING_FIELDS(TechPointAdControlResource, FIELD(R, "useOldStyle", useOldStyle), FIELD(R, "level1", level1), FIELD(R, "level2", level2),
    FIELD(R, "level3", level3), FIELD(R, "level4", level4), FIELD(R, "level5", level5))
TUNING_FIELDS(IslandGenericControlResource, FIELD(R, "autoPickVillagers", autoPickVillagers), FIELD(R, "startVillagers", startVillagers))
TUNING_FIELDS(VillagerDeathControlResource, FIELD(R, "minimumHealth", minimumHealth), FIELD(R, "activeUnder", activeUnder),
    FIELD(R, "KZ8SimTime", applyKZ8SimTime), FIELD(R, "KZ8SimTimeAge", applyKZ8SimTimeToAgeOnly))
TUNING_FIELDS(CraftingHutControlResource, FIELD(R, "craftingCost", craftingCost), FIELD(R, "minimumCost", minimumCost))
TUNING_FIELDS(SurvivalControlResource, FIELD(R, "extraSlot", extraSlot))
#undef TUNING_FIELDS

#pragma once
#include "engine/core/Component.h"
#include "liveops/TuningRecords.h"

// Values that the makers tune from afar. Each record exists from the start with its built-in
// values; a remote resource replaces it as a whole.
class GameSwrveBridge : public Component
{
public:
    static inline CraftingAdControlResource craftAdRes;
    static inline TechMenuControlResource techMenuRes; // its prices count once it `isInit`
    static inline NecklaceCostResource necklaceCostRes;
    static inline FlyingSquirrelControlResource squirrelRes;
    static inline LavastoneGeneratorControlResource lavastoneGenRes;
    static inline StarterPackControlResource starterpackRes;
    static inline ClothingStoreControlResource clothingRes;
    static inline AdIconControlResource adIconRes;
    static inline EagleOfSpeedControlResource eagleRes;
    static inline TechPointAdControlResource techAdRes;
    static inline IslandGenericControlResource islandGenericRes;
    static inline VillagerDeathControlResource villagerDeathRes;
    static inline CraftingHutControlResource craftingHutRes;
    static inline SurvivalControlResource survivalRes;

    static bool Exists() { return static_cast<bool>(s_instance); }
    void CheckResources();

    void Awake() override;

private:
    void HandleGameLoaded();

    static inline Ref<GameSwrveBridge> s_instance;
};

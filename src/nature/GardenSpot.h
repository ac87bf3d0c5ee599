#pragma once
#include "persistence/NatureSaves.h"
#include "world/InteractiveObject.h"

#include <array>

class AppleTreeGarden;
enum class SeedState;

// The garden with its three beds. It is flooded until the apple tree beside it has drunk it dry; then children clean
// it, and seeds, fertiliser and time bring rhubarb, strawberries and blueberries.
class GardenSpot : public InteractiveObject
{
public:
    enum class CropType : int
    {
        None = 0,
        Rhubarb = 1,
        Strawberry = 2,
        Blueberry = 3
    };

    std::string ObjectType() const override { return "Garden"; }
    std::string State() const override;
    std::vector<SpriteRenderer*> GetSpritesForOverlay(Vector3 position) override;
    void UpdateState() override;
    void OnSaveLoaded() override;
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    std::span<const Taking> Takings() const override;
    bool InteractWithObject(Vector3 source, InteractiveObject* other, bool userInteraction) override;
    void InteractionAborted(InteractiveObject* other) override;
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    bool CuriousState() override { return !GetTreePlanted() || !GetCleaned(); }
    void TouchStart(GameInputControl* handler) override;
    bool AdvanceState(Villager* source) override; // cleaned
    bool SubUpdateLoop() override { return true; }
    void SubUpdate() override;
    Vector2 GetStandPoint(Villager* source) override;
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    // Empties the bed; the villager gets what it bore and the bonus.
    void GiveHarvest(CropType crop, Villager* villager, int bonus);
    CropType GetClosestCrop(const Vector3& point) const; // that is ripe

    float GetTimeUntilDry() const;
    bool GetTreePlanted() const;
    bool GetCleaned() const;
    SeedState GetState(CropType crop) const;
    float GetTimeUntilGrown(CropType crop) const;
    bool GetPuzzle(CropType crop) const; // it has grown at least once
    bool HasEmptyBed() const;

private:
    struct Bed;
    static const std::array<Bed, 3>& Beds();
    const Bed* FirstBed(SeedState state) const;
    bool IsDry() const { return GetTimeUntilDry() <= 0; }
    std::string DecideHarvest(const Villager* source) const;
    int IsWanted(const std::string& item) const;
    void Add(const std::string& item);

    Saved<GardenSave> save{m_record};
    std::map<const Villager*, Vector3> originalDropPositions; // who was dropped where on the plot
    bool dried = false;                                       // seen since the village was entered
    bool growing = false;                                     // at least one bed
    bool m_isUnderWater = true;                               // so is its ground

    // Set in the scene.
    Ref<AppleTreeGarden> tree;
    std::string spriteName;
    Vector2 rhubarbHotspot, strawberryHotspot, blueberryHotspot;
    Ref<SpriteRenderer> rhubarbSprite, strawberrySprite, blueberrySprite;
    Ref<SceneObject> rhubarbSeed, strawberrySeed, blueberrySeed;
    Ref<SceneObject> rhubarbFertilizer, strawberryFertilizer, blueberryFertilizer;
};

class SeedBag final : public InteractiveObject
{
public:
    void OnSetup() override { AwaitVillagers(); }
    void UpdateState() override;
    bool SubUpdateLoop() override { return true; }
    void SubUpdate() override { UpdateState(); }
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    static std::span<const Field> Fields();

private:
    bool IsOfUse() const;
    Ref<GardenSpot> garden;
};

// Where the apple tree will stand.
class GardenTreeHole final : public InteractiveObject
{
public:
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
};

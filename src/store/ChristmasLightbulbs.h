#pragma once
#include "persistence/QuestSaves.h"
#include "world/InteractiveObject.h"

// The tree of lights stands on the island for some days in winter. Villagers hang up the little lights that the village
// makes; the more there are, the more presents lie below it. Each winter begins with a dark tree.
class ChristmasLightbulbs final : public InteractiveObject
{
public:
    struct Prize
    {
        const char *item, *picture;
        const char* requirementFlag; // of the title data
        int requirement;             // lights, unless the title data say otherwise
        bool ChristmasLightbulbSave::*collected;
        const char* reported;
    };
    static std::span<const Prize> Prizes();
    static int GetRequirement(const Prize& prize);

    // ---- The tree
    static ChristmasLightbulbs* Instance() { return s_instance.Get(); } // none out of season
    static constexpr int GetMaxLightCount() { return 80; }
    int GetLightCount() const { return save->lightCount; }
    bool IsWaiting(const Prize& prize) const; // to be collected
    bool IsCollected(const Prize& prize) const { return (*save).*prize.collected; }
    void Collect(const Prize& prize);

    std::string ObjectType() const override { return "ChristmasLightbulbs"; }
    void OnSaveLoaded() override;
    void Save() override;
    bool SubUpdateLoop() override { return true; }
    void SubUpdate() override; // it comes and goes at its hour
    void UpdateState() override;
    std::span<const Taking> Takings() const override;
    Vector2 GetStandPoint(Villager* source) override;
    void TouchStart(GameInputControl* handler) override;
    void Update() override;

private:
    int LightsWanted() const;
    void HangLight();
    void HangLamps();
    void TakeDown();
    void HandleInventoryUpdated();

    static inline Ref<ChristmasLightbulbs> s_instance;
    Saved<ChristmasLightbulbSave> save{m_record};
    std::vector<Ref<SceneObject>> m_lamps;
};

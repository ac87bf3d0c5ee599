#pragma once
#include "engine/time/DateTime.h"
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

    // ---- The season, by the server's clock; none while it is unknown
    static bool GetChristmasEventActive();
    static TimeSpan GetTimeToStart();
    static TimeSpan GetTimeLeft();
    struct Season
    {
        DateTime start, end;
    };
    // Of the winter that runs or comes next. A date is told as "2026-12-20"; one that is none counts as the usual one.
    static Season GetSeason(DateTime now, const std::string& start, const std::string& end);

    // ---- The tree
    static ChristmasLightbulbs* Instance() { return s_instance.Get(); } // none out of season
    static constexpr int GetMaxLightCount() { return 80; }
    int GetLightCount() const { return m_record ? m_record->lightCount : 0; }
    bool IsWaiting(const Prize& prize) const; // to be collected
    bool IsCollected(const Prize& prize) const { return m_record && m_record.get()->*prize.collected; }
    void Collect(const Prize& prize);

    std::string ObjectType() const override { return "ChristmasLightbulbs"; }
    bool Savable() const override { return true; }
    void LoadInteractiveObjectSave(const std::string& id) override;
    void UpdateState() override;
    std::string DecidePlan(Villager* source, Refusal& refusal, bool fromHut) override;
    bool MeetsCraftedObjectRequirement(Villager* villager, const std::string& item, std::string& message, bool defaultTrue) override;
    void HandleGive(Villager* source, const std::string& item) override;
    Vector2 GetStandPoint(Villager* source) override;
    void TouchStart(GameInputControl* handler) override;
    void Update() override;

private:
    void HangLamps();
    void HandleInventoryUpdated();

    static inline Ref<ChristmasLightbulbs> s_instance;
    std::shared_ptr<ChristmasLightbulbSave> m_record;
    std::vector<Ref<SceneObject>> m_lamps;
};

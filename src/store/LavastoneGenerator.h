#pragma once
#include "world/InteractiveObject.h"

struct LavastoneGeneratorSave;
struct ServerInventoryItem;

// A little volcano that the store sells. Once a day of the village's time it has coughed up lavastones, as often as the
// backend has uses left of it: the backend itself pays them, in the same step as it takes one use away.
class LavastoneGenerator : public InteractiveObject
{
public:
    struct Kind
    {
        std::string_view item;
        int number; // in reports
        // By the catalogue, from which the backend pays.
        int PerDay() const;
        int Days() const;
    };
    static const Kind* KindOf(std::string_view item); // none: it is something else

    bool IsOwned() const;
    float SecondsToWait() const; // 0: there is something to take
    int DaysLeft() const;
    void Collect();

    void Awake() override;
    std::string ObjectType() const override { return "LavastoneGenerator"; }
    bool Savable() const override { return true; }
    bool SubUpdateLoop() override { return true; }
    void LoadInteractiveObjectSave(const std::string& id) override;
    void SubUpdate() override;
    void UpdateState() override;
    void TouchStart(GameInputControl* handler) override;
    static std::span<const Field> Fields();

private:
    void HandleConsumed(std::vector<std::shared_ptr<ServerInventoryItem>>& items);
    void HandleInventory() { SubUpdate(); }

    std::shared_ptr<LavastoneGeneratorSave> saveRef;
    std::string m_catalogueItemID;
    Ref<SceneObject> m_lavastonesImage; // there is something to take
};

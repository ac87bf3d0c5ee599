#pragma once
#include "persistence/QuestSaves.h"
#include "world/InteractiveObject.h"

struct ServerInventoryItem;

// A little volcano that the store sells. Once a day, whether somebody lives through it or not, it has coughed up lavastones, as often as the
// backend has uses left of it: the backend itself pays them, in the same step as it takes one use away.
class LavastoneGenerator : public InteractiveObject
{
public:
    bool IsOwned() const;
    float SecondsToWait() const; // 0: there is something to take
    int DaysLeft() const;
    void Collect();

    void Awake() override;
    std::string ObjectType() const override { return "LavastoneGenerator"; }
    bool IsOnTheIsland() const override { return IsOwned(); }
    bool SubUpdateLoop() override { return true; }
    void OnSaveLoaded() override;
    void SubUpdate() override;
    void UpdateState() override;
    void TouchStart(GameInputControl* handler) override;
    static std::span<const Field> Fields();

private:
    void HandleConsumed(std::vector<std::shared_ptr<ServerInventoryItem>>& items);
    void HandleInventory() { SubUpdate(); }

    Saved<LavastoneGeneratorSave> save{m_record};
    std::string m_catalogueItemID;
    Ref<SceneObject> m_lavastonesImage; // there is something to take
};

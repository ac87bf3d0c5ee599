#pragma once
#include "persistence/QuestSaves.h"
#include "world/InteractiveObject.h"

// A piece that lies on the island until a villager carries it to where a quest needs it. Dropped on the way, it lies
// there and can be taken up again.
class PickupObject : public InteractiveObject
{
public:
    std::string ObjectType() const override { return objectType; }
    bool Savable() const override { return moveable; }
    void OnSaveLoaded() override;
    bool Welcomes(Villager* villager) override { return VillagerInteractingCount() == 0 && InteractiveObject::Welcomes(villager); }
    bool InteractWithObject(Vector3 source, InteractiveObject* other, bool userInteraction) override;
    void UpdateState() override; // nobody sees it where it lay while it is carried
    int Holds(const std::string& thing) const override;
    void HandleArrived(const std::string& thing) override;
    void HandleReturned(const std::string& thing, Vector3 place) override; // it lies there until the village is entered anew
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    bool GetBeenUsed() const;
    void Activate();
    void Remove(); // as if it had been handed over

protected:
    void StartOver(); // lies there again

private:
    Saved<PickupObjectSave> save{m_record};

    // Set in the scene.
    std::string objectType = "PickupObject";
    std::string giveId; // what it is called in a villager's hands
    bool moveable = false;
};

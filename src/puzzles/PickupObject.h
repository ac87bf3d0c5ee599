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
    bool AdvanceState(Villager* source) override; // picked up
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    bool GetBeenUsed() const;
    void Activate();
    void Hide();
    void Show();
    void Remove(); // as if it had been handed over

protected:
    void StartOver(); // lies there again

private:
    void Game_ObjectDropped(const std::string& id, Vector3 position);
    void Game_ObjectGiven(const std::string& id);
    void StopListening();

    Saved<PickupObjectSave> save{m_record};

    // Set in the scene.
    std::string objectType = "PickupObject";
    std::string giveId; // what it is called in a villager's hands
    bool moveable = false;
};

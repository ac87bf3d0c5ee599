#pragma once
#include "engine/core/Component.h"
#include "engine/math/Vector.h"

#include <vector>

class Villager;

// Brings newcomers over the sea: it sails in with them on its seats, lets them ashore one after the other
// and sails out again. Who comes meanwhile sleeps, out of sight, until the boat's next trip.
class DropoffBoat : public Component
{
public:
    using Load = std::vector<Ref<Villager>>;

    void Setup(Load villagers);
    bool Active() const { return m_active; }
    int GetVillagerCount() const; // on board or waiting

    void Awake() override;
    static std::span<const Field> Fields();

protected:
    virtual void SetupVillager(Villager& villager, int index);
    // Over when the villager has left the boat. The index is the number of those still on board.
    virtual Routine AppearifyVillager(Ref<Villager> villager, int index);

    void PutOnBoard(Villager& villager); // at the boat's origin
    SceneObject* Seat(int index) const;  // none when there are fewer
    int SeatCount() const { return static_cast<int>(m_holders.size()); }
    static void JoinVillage(Villager& villager);

private:
    Routine Trip();
    Routine Sail(Vector3 to, bool slowsDown);

    // Set in the scene.
    std::vector<Ref<SceneObject>> m_holders; // seats
    std::vector<int> m_holderLayer;          // drawing order of who sits there
    Vector3 m_source;                        // at sea
    Vector3 m_destination;                   // ashore
    Ref<SceneObject> m_tempHide;
    Ref<SceneObject> m_boat; // seen only during a trip
    float m_speed = 20;      // units a second

    Load m_villagers;
    std::vector<Load> m_queue;
    bool m_active = false;
};

// Brings villagers back from the dead: they appear out of thin air on its seats.
class GhostBoat : public DropoffBoat
{
protected:
    void SetupVillager(Villager& villager, int index) override;
    Routine AppearifyVillager(Ref<Villager> villager, int index) override;
};

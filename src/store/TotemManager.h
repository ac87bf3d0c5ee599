#pragma once
#include "engine/core/Component.h"

class TotemPole;

// The village's totem poles. A totem that the player has come by rises out of the ground while the village looks on, and
// stays for ever.
class TotemManager : public Component
{
public:
    void Awake() override;

private:
    void HandleInventory();
    void HandleMapReady() { HandleInventory(); }
    void MakeRoom(size_t totems);
    Routine Present(std::vector<Ref<TotemPole>> rising);

    std::vector<Ref<TotemPole>> m_poles;
    size_t m_planted = 0; // poles of the scene; others follow when they are full
};

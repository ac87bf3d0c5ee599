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
    Routine Present(std::vector<Ref<TotemPole>> rising);

    std::vector<Ref<TotemPole>> m_poles;
};

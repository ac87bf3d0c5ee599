#pragma once
#include "engine/core/Component.h"

// Follows the orders of real-money purchases until the backend has confirmed them.
class PlayfabPurchase : public Component
{
public:
    static bool Exists() { return static_cast<bool>(s_instance); }
    void Awake() override;

private:
    static inline Ref<PlayfabPurchase> s_instance;
};

#pragma once
#include "engine/core/Component.h"
#include "persistence/SaveValue.h"

// The orders that the player's saved data know of. Purchases don't need it: the backend keeps its own account.
class PlayfabPurchase : public Component
{
public:
    static bool Exists() { return static_cast<bool>(s_instance); }
    static std::vector<std::string> GetOrders() { return s_instance ? s_instance->m_initiatedPurchases : std::vector<std::string>(); }
    void Awake() override;

private:
    void HandleGameFirstLoad(SaveData& data);

    static inline Ref<PlayfabPurchase> s_instance;
    std::vector<std::string> m_initiatedPurchases;
};

#pragma once
#include "engine/core/Component.h"
#include "persistence/SaveValue.h"

// Brings stored data of older versions up to the present one, step by step, before the game reads it.
// It works once a run and then removes itself.
class SaveUpgradeController : public Component
{
public:
    void Awake() override;
    static bool Exists() { return static_cast<bool>(s_instance); }

private:
    void HandleUpgrade(int versionLoaded, std::map<std::string, SaveValue>& data, std::map<std::string, int>& currencies);
    void ShowFailure();

    static inline Ref<SaveUpgradeController> s_instance;
};

#pragma once
#include "engine/core/Component.h"

// The way to the platform's billing service.
class GooglePlayStore : public Component
{
public:
    static bool Exists() { return static_cast<bool>(s_instance); }
    void Awake() override;

private:
    static inline Ref<GooglePlayStore> s_instance;
};

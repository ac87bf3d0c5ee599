#pragma once
#include "engine/core/Component.h"

// Offers of partners. There are none on this system.
class OfferwallController : public Component
{
public:
    static bool Exists() { return static_cast<bool>(s_instance); }
    void Awake() override;

private:
    static inline Ref<OfferwallController> s_instance;
};

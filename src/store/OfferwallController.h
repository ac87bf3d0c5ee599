#pragma once
#include "engine/core/Component.h"

// Offers of partners, for which the player would get lavastones. No partner is known on this system, so the wall
// is never ready and showing it does nothing.
class OfferwallController : public Component
{
public:
    static bool Exists() { return static_cast<bool>(s_instance); }
    static OfferwallController* Instance() { return s_instance.Get(); }
    bool IsOfferwallReady() const { return false; }
    void Show(const std::string& /*placement*/ = "") {}
    void Awake() override;

private:
    static inline Ref<OfferwallController> s_instance;
};

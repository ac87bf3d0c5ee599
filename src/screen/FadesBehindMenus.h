#pragma once
#include "engine/core/Component.h"

class TransparencyGroup;

// What stands on a screen makes room for a menu, so that nothing looks out from behind it.
class FadesBehindMenus final : public Component
{
public:
    void Awake() override;
    void Update() override;

private:
    Ref<TransparencyGroup> m_group; // on the same object
};

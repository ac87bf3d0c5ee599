#pragma once
#include "engine/core/Component.h"

class TransparencyGroup;

// What stands on a screen makes room for a menu, so that nothing looks out from behind it.
class FadesBehindMenus final : public Component
{
public:
    void Awake() override;
    void Update() override;
    static std::span<const Field> Fields();

private:
    bool m_alertsToo = false;       // for what stands where a tall alert would cut it in two
    Ref<TransparencyGroup> m_group; // on the same object
};

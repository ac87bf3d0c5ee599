#pragma once
#include "engine/core/Component.h"

class Label;

// Says which version of the game this is.
class VersionLabel : public Component
{
public:
    void OnEnable() override;
    static std::span<const Field> Fields();

private:
    Ref<Label> m_label;
};

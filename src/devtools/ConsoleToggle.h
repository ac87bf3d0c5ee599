#pragma once
#include "engine/core/Component.h"

namespace Scopix
{
class FloatingWindow;
}

// The developers' way in: makes their interface and opens its first window for three fingers, or for the keys Q, P
// and Z held together. In the players' game it removes itself.
class ConsoleToggle final : public Component
{
public:
    void Awake() override;
    void Update() override;
    static std::span<const Field> Fields();

private:
    std::string prefab;
    Ref<Scopix::FloatingWindow> mainWindow;
};

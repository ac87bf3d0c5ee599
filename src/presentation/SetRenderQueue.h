#pragma once
#include "engine/core/Component.h"

#include <optional>
#include <string>

// Keeps the sorting of the renderer beside it as written here, where animations and editors reach it.
class SetRenderQueue final : public Component
{
public:
    std::string sortingLayer;
    int sortingOrder = 0;

    void Update() override;
    static std::span<const Field> Fields();

private:
    std::optional<std::string> lastLayer;
    std::optional<int> lastOrder;
};

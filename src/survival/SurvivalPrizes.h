#pragma once
#include "engine/core/Component.h"

struct SurvivalGameDefinition;

// What bronze, silver and gold bring in a scenario: three cards with a cup, a picture and a name.
class SurvivalPrizes final : public Component
{
public:
    void Show(const SurvivalGameDefinition& scenario);
    static std::span<const Field> Fields();

private:
    std::vector<Ref<SceneObject>> m_cards; // in that order
};

#pragma once
#include "survival/SurvivalBaseEffect.h"

class InteractiveObject;

// Objects that nobody can use while it lasts.
class DisableInteractionEffect final : public SurvivalEffect<DisableInteractionEffect>
{
public:
    void StartEffect(bool goesOn) override;
    void EndEffect(bool villageCloses) override;

    // Food that villagers don't look for by themselves then.
    static inline bool farmDisabled = false;
    static inline bool fishingDisabled = false;
    static inline bool coconutDisabled = false;

private:
    std::vector<Ref<InteractiveObject>> m_objects;
};

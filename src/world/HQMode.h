#pragma once
#include "engine/core/Component.h"

// Its object shows only in high quality. It goes on listening while it is hidden.
class HQMode : public Component
{
public:
    void Awake() override;

private:
    void HandleGameLoaded();
    void HandleHighQualityToggled(bool highQuality);

    bool init = false;
};

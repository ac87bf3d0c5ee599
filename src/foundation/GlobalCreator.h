#pragma once
#include "engine/core/Component.h"

#include <string>

// The first thing that runs: asks once for the player's consent, then makes every global service of
// the game and goes.
class GlobalCreator : public Component
{
public:
    void Start() override;
    void Update() override;

private:
    void AskForConsent();
    void HandleAnswer(const std::string& alertId, int button);
    void ShowTerms();
    void CreateServices();
};

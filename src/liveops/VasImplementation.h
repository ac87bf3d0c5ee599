#pragma once
#include "engine/core/Component.h"

// Starts the ad system as soon as the backend knows the player, and is gone then. Its two lists are files of the
// content, or come from a secure address.
class VasImplementation : public Component
{
public:
    void Awake() override;
    void Start() override;
    static std::span<const Field> Fields();

private:
    Routine WaitToStart();

    std::string baseUrl;
    std::string networkAsset = "GameConfig/adnetworks.json"; // empty: from the address
    std::string campaignAsset;
    bool dontFetchCampaign = true; // the backend's catalogue has them all
};

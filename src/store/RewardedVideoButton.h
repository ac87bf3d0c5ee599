#pragma once
#include "engine/core/BoundCall.h"
#include "engine/core/Component.h"

class Button;

// Offers an advertisement for a reward. It shows only while its campaign may play, so in a game without
// advertisements nobody ever sees it.
class RewardedVideoButton final : public Component
{
public:
    void OnEnable() override { UpdateVisibility(); }
    void Update() override;
    void HandleButton();
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    void UpdateVisibility();

    double m_nextCheck = 0; // by unscaled time

    // Set in the template.
    std::string m_adId;
    Ref<Button> m_button;
    std::vector<BoundCall> m_onSuccess;
};

// The same for a group of campaigns, with a look for each of them.
class RewardedVideoGroupButton final : public Component
{
public:
    struct CampaignInfo
    {
        std::string id;
        std::string swrveId; // the remote choice of icons that this look stands for; empty: any other
        Ref<SceneObject> button;

        static std::span<const Field> Fields();
    };
    void OnEnable() override { Begin(); }
    void OnDestroy() override;
    void Update() override;
    void HandleButton();
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    void Begin();
    void HandleGroupUpdated(const std::string& group, const std::string& campaign);

    bool m_started = false;

    // Set in the template.
    std::string m_adId;
    Ref<SceneObject> m_holder;
    std::vector<CampaignInfo> m_campaignInfos;
    std::vector<BoundCall> m_onSuccess;
};

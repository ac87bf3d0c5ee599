/*
 * Offers advertisements for a reward and runs the calls set in the template once one was watched.
 * The single button asks VoskoAdSystem again every few seconds whether its campaign can play. The
 * group button has a campaign assigned to it instead, and redraws when GroupCampaignUpdated names
 * its group. Both play from HandleButton and pass a Ref to themselves, since the answer may come
 * after the component is gone.
 */
#include "store/RewardedVideoButton.h"

#include "engine/time/Time.h"
#include "engine/ui/Button.h"
#include "engine/ui/OptionalParts.h"
#include "liveops/GameSwrveBridge.h"
#include "liveops/VoskoAdSystem.h"

REGISTER_COMPONENT(RewardedVideoButton);
REGISTER_COMPONENT(RewardedVideoGroupButton);

// ---- One campaign

std::span<const Field> RewardedVideoButton::Fields()
{
    static constexpr Field fields[] = {
        FIELD(RewardedVideoButton, "adId", m_adId),
        FIELD(RewardedVideoButton, "button", m_button),
        FIELD(RewardedVideoButton, "onSuccess", m_onSuccess),
    };
    return fields;
}

std::span<const Operation> RewardedVideoButton::Operations()
{
    static constexpr Operation operations[] = {OPERATION(RewardedVideoButton, HandleButton)};
    return operations;
}

void RewardedVideoButton::Update()
{
    if (Time::UnscaledRunning() >= m_nextCheck)
        UpdateVisibility();
}

void RewardedVideoButton::UpdateVisibility()
{
    constexpr double pause = 5; // seconds
    // Pushed on by the calls from OnEnable and after an advertisement too: a check at 12 s puts
    // the next one at 17 s.
    m_nextCheck = Time::UnscaledRunning() + pause;
    // Any answer but Yes hides the button.
    SetShown(m_button, VoskoAdSystem::CanPlay(m_adId) == VoskoAdSystem::Yes);
}

void RewardedVideoButton::HandleButton()
{
    VoskoAdSystem::PlayAd(m_adId, [self = Ref<RewardedVideoButton>(this)](bool watched) {
        if (!self)
            return;
        if (watched)
            BoundCall::RunAll(self->Object(), self->m_onSuccess);
        // Done whether it was watched or not, as playing may have changed what CanPlay says;
        // otherwise the button could be out of date for up to five seconds.
        self->UpdateVisibility();
    });
}

// ---- A group of them

std::span<const Field> RewardedVideoGroupButton::CampaignInfo::Fields()
{
    static constexpr Field fields[] = {
        FIELD(CampaignInfo, "id", id),
        FIELD(CampaignInfo, "swrveId", swrveId),
        FIELD(CampaignInfo, "button", button),
    };
    return fields;
}

std::span<const Field> RewardedVideoGroupButton::Fields()
{
    static constexpr Field fields[] = {
        FIELD(RewardedVideoGroupButton, "adId", m_adId),
        FIELD(RewardedVideoGroupButton, "holder", m_holder),
        FIELD(RewardedVideoGroupButton, "campaignInfos", m_campaignInfos),
        FIELD(RewardedVideoGroupButton, "onSuccess", m_onSuccess),
    };
    return fields;
}

std::span<const Operation> RewardedVideoGroupButton::Operations()
{
    static constexpr Operation operations[] = {OPERATION(RewardedVideoGroupButton, HandleButton)};
    return operations;
}

void RewardedVideoGroupButton::Begin()
{
    // Begin runs each time the component is enabled. The flag prevents a second subscription, and
    // stays false while the group is unknown, so that a later enabling tries again.
    if (m_started)
        return;
    SetShown(m_holder, false);
    if (!VoskoAdSystem::GetGroup(m_adId))
        return;
    m_started = true;
    // Subscribed before the campaign is assigned, so that an update sent during the assignment
    // isn't missed.
    VoskoAdEvents::GroupCampaignUpdated.Subscribe(this, &RewardedVideoGroupButton::HandleGroupUpdated);
    VoskoAdSystem::AssignCampaign(m_adId);
}

void RewardedVideoGroupButton::OnDestroy() { VoskoAdEvents::GroupCampaignUpdated.Unsubscribe(this, &RewardedVideoGroupButton::HandleGroupUpdated); }

void RewardedVideoGroupButton::Update()
{
    const AdGroupSave* group = m_started ? VoskoAdSystem::GetGroup(m_adId) : nullptr;
    // Only a campaign that has run out is replaced here. A group without one is left alone, or it
    // would ask again each frame.
    if (group && !group->currentCampaign.empty() && group->GetTimeLeft() <= 0)
        VoskoAdSystem::AssignCampaign(m_adId);
}

void RewardedVideoGroupButton::HandleGroupUpdated(const std::string& group, const std::string& campaign)
{
    // The event tells of all groups, not just this one.
    if (group != m_adId)
        return;
    SetShown(m_holder, !campaign.empty());
    const std::string& icons = GameSwrveBridge::adIconRes.mainIcon;
    const auto fits = [&](const CampaignInfo& look, const std::string& icon) { return look.id == campaign && look.swrveId == icon; };
    // A look made for the current icons goes before the general one. With looks (a, x) and (a,
    // empty) for campaign a, icons x show the first, and icons y, which have no look, show the
    // second.
    const bool hasOwn = std::ranges::any_of(m_campaignInfos, [&](const CampaignInfo& look) { return fits(look, icons); });
    for (const CampaignInfo& look : m_campaignInfos)
        SetShown(look.button, fits(look, hasOwn ? icons : ""));
}

void RewardedVideoGroupButton::HandleButton()
{
    VoskoAdSystem::PlayGroup(m_adId, [self = Ref<RewardedVideoGroupButton>(this)](bool watched) {
        if (self && watched)
            BoundCall::RunAll(self->Object(), self->m_onSuccess);
    });
}

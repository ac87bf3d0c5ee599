/*
 * Slides notices into view one at a time and makes the rest wait in m_alertQueue. ShowInternal
 * either queues a notice or fills the banner and starts Animate, which slides it in, pauses,
 * celebrates and slides it out. End then puts the banner back and passes the next notice to
 * ShowInternal. The milestone and reward banners add their own contents and timing, and their
 * static calls do nothing until Awake has set the instance.
 */
#include "survival/MilestoneBanners.h"

#include "engine/core/SceneObject.h"
#include "engine/time/Time.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/events/AlertEvents.h"
#include "foundation/Utils.h"
#include "foundation/VillageInPlay.h"
#include "liveops/AnalyticSystem.h"
#include "survival/Trophies.h"

REGISTER_COMPONENT(MilestoneTracker);
REGISTER_COMPONENT(RewardsAlert);

// ---- What both do

std::span<const Field> SlidingBanner::Fields()
{
    static constexpr Field fields[] = {FIELD(SlidingBanner, "text", m_text), FIELD(SlidingBanner, "value", m_value)};
    return fields;
}

// It waits out of sight. Its object stays active, for whoever wants to show it.
void SlidingBanner::Awake()
{
    m_restX = Object().LocalPosition().x;
}

void SlidingBanner::ShowInternal(Notice notice)
{
    if (m_isShowing)
        return m_alertQueue.push_back(std::move(notice));
    m_isShowing = true;
    // Minus one means that no closing time counts, as IsShowingNow tests for zero or more.
    m_closedAt = -1;
    m_current = notice.id;
    Fill(notice);
    EventManager::System::OnAlertPopShowing(notice.id);
    StartRoutine(Animate());
}

void SlidingBanner::Fill(const Notice& notice)
{
    SetText(m_text, notice.text);
    SetText(m_value, notice.value);
}

Routine SlidingBanner::Celebrate() { co_return; }

Routine SlidingBanner::Slide(float distance, float seconds)
{
    const Vector3 from = Object().LocalPosition();
    for (float passed = 0; passed < seconds;)
    {
        co_await NextFrame();
        passed += Time::DeltaTime();
        // The factor stops at 1, so a long last frame can't carry the banner too far. With 375 in
        // 0.17 seconds it has moved 187.5 after 0.085.
        Object().SetLocalPosition({from.x + distance * std::min(passed / seconds, 1.0f), from.y, from.z});
    }
}

Routine SlidingBanner::Animate()
{
    // What was reached while nobody looked on is told to who comes back.
    co_await Until([] { return VillageInPlay::HasState(GameState::Normal); });
    // The three slides add up to nothing: 375 in, 35 back as a small bounce, 340 out.
    co_await Slide(375, 0.17f);
    co_await Slide(-35, 0.06f);
    co_await Seconds(m_pause);
    co_await Celebrate();
    co_await Slide(-340, 0.16f);
    End();
}

void SlidingBanner::End()
{
    // Has to be cleared before ShowInternal is called below, which would otherwise put the next
    // notice back into the queue.
    m_isShowing = false;
    m_closedAt = Time::Running();
    const Vector3 place = Object().LocalPosition();
    // Sets the exact place, because HideInternal can break off a slide halfway and leave the
    // banner anywhere.
    Object().SetLocalPosition({m_restX, place.y, place.z});
    if (m_alertQueue.empty())
        return;
    Notice next = std::move(m_alertQueue.front());
    m_alertQueue.pop_front();
    ShowInternal(std::move(next));
}

void SlidingBanner::HideInternal(const std::string& id)
{
    // Waiting notices go first, so that End can't bring up another one with the same id.
    std::erase_if(m_alertQueue, [&id](const Notice& waiting) { return waiting.id == id; });
    if (!m_isShowing || m_current != id)
        return;
    // Must come before End, which may start the routine of the next notice; the other way round
    // that one would be stopped too.
    StopAllRoutines();
    End();
}

// Stays true for one second after closing, so that callers see no gap right after a banner.
bool SlidingBanner::IsShowingNow() const { return m_isShowing || (m_closedAt >= 0 && Time::Running() - m_closedAt < 1); }

// ---- Goals

std::span<const Field> MilestoneTracker::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(SlidingBanner),
        FIELD(MilestoneTracker, "trophyHolder", m_trophyHolder),
        FIELD(MilestoneTracker, "bronzeTrophy", m_bronzeTrophy),
        FIELD(MilestoneTracker, "silverTrophy", m_silverTrophy),
        FIELD(MilestoneTracker, "goldTrophy", m_goldTrophy),
    };
    return fields;
}

void MilestoneTracker::Awake()
{
    SlidingBanner::Awake();
    s_instance = this;
    SetShown(m_trophyHolder, false);
}

void MilestoneTracker::Show(const std::string& milestoneType, int value, int rank, bool report)
{
    if (!s_instance)
        return;
    if (report)
        AnalyticSystem::ReportEvent("HFSG.GAME.SURVIVAL.MILESTONE_REACHED", {{"milestoneType", milestoneType}, {"value", value}, {"rank", rank}});
    // Names that begin with "AP_" are keys already; others get the prefix, so "Food" becomes
    // "Milestone_Food".
    const std::string key = milestoneType.starts_with("AP_") ? milestoneType : "Milestone_" + milestoneType;
    s_instance->ShowInternal({milestoneType, Utils::TryLocalize(key, milestoneType), Utils::NumberFormat(value), rank});
}

void MilestoneTracker::Hide(const std::string& milestoneType)
{
    if (s_instance)
        s_instance->HideInternal(milestoneType);
}

void MilestoneTracker::Fill(const Notice& notice)
{
    SlidingBanner::Fill(notice);
    // Hidden again for each notice, since Celebrate left it shown. A rank outside 1 to 3 turns on
    // none of the trophies.
    SetShown(m_trophyHolder, false);
    SetShown(m_bronzeTrophy, notice.rank == 1);
    SetShown(m_silverTrophy, notice.rank == 2);
    SetShown(m_goldTrophy, notice.rank == 3);
}

// The trophy jumps up.
Routine MilestoneTracker::Celebrate()
{
    constexpr float grows = 0.13f, shrinks = 0.06f, least = 0.65f, most = 1.3f;
    SetShown(m_trophyHolder, true);
    for (float passed = 0; passed < grows + shrinks && m_trophyHolder;)
    {
        // Grows from 0.65 to 1.3, then shrinks to 1. After 0.065 seconds the size is 0.975, after
        // 0.16 it is 1.15.
        const float size = passed < grows ? least + (most - least) * passed / grows : most + (1 - most) * (passed - grows) / shrinks;
        m_trophyHolder->SetLocalScale({size, size, 1});
        co_await NextFrame();
        passed += Time::DeltaTime();
    }
    // The loop ends between two frames, short of the final size, so that is set here. The holder
    // may also be gone by now.
    if (m_trophyHolder)
        m_trophyHolder->SetLocalScale({1, 1, 1});
    co_await Seconds(1.5);
}

// ---- Rewards

void RewardsAlert::Awake()
{
    SlidingBanner::Awake();
    // Replaces the pause that Animate waits between sliding in and Celebrate.
    m_pause = 4;
    s_instance = this;
}

void RewardsAlert::Show(const std::string& id, const std::vector<std::string>& rewards)
{
    if (s_instance)
        s_instance->ShowInternal({.id = id, .text = RewardNames(rewards)});
}

#pragma once
#include "engine/core/Component.h"

#include <deque>
#include <string>
#include <vector>

class Label;

// A small sheet that slides in from the side, tells something and slides out again; play goes on meanwhile. Of
// each kind there is one, and what comes while it shows waits its turn.
class SlidingBanner : public Component
{
public:
    void Awake() override;
    static std::span<const Field> Fields();

protected:
    struct Notice
    {
        std::string id; // what it is about
        std::string text;
        std::string value;
        int rank = 0;
    };
    void ShowInternal(Notice notice);
    void HideInternal(const std::string& id);
    bool IsShowingNow() const; // and for a second afterwards
    virtual void Fill(const Notice& notice);
    virtual Routine Celebrate();

    float m_pause = 0.5f; // seconds that it stands before it is celebrated

private:
    Routine Animate();
    Routine Slide(float distance, float seconds);
    void End();

    std::deque<Notice> m_alertQueue;
    std::string m_current;
    bool m_isShowing = false;
    double m_closedAt = -1;
    float m_restX = 0;

    // Set in the template.
    Ref<Label> m_text, m_value;
};

// A goal of the village was reached.
class MilestoneTracker final : public SlidingBanner
{
public:
    static void Show(const std::string& milestoneType, int value, int rank, bool report);
    static void Hide(const std::string& milestoneType);
    static bool IsShowing() { return s_instance && s_instance->IsShowingNow(); }
    void Awake() override;
    static std::span<const Field> Fields();

protected:
    void Fill(const Notice& notice) override;
    Routine Celebrate() override;

private:
    static inline Ref<MilestoneTracker> s_instance;
    Ref<SceneObject> m_trophyHolder, m_bronzeTrophy, m_silverTrophy, m_goldTrophy;
};

// What a new rank earns.
class RewardsAlert final : public SlidingBanner
{
public:
    static void Show(const std::string& id, const std::vector<std::string>& rewards);
    static bool IsShowing() { return s_instance && s_instance->IsShowingNow(); }
    void Awake() override;

private:
    static inline Ref<RewardsAlert> s_instance;
};

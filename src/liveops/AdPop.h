#pragma once
#include "engine/core/Component.h"
#include "engine/time/DateTime.h"
#include "liveops/VoskoAdEvents.h"

class Label;

// The cover that asks the player to wait: for the backend, or for an advertisement. It also sees to what an
// advertisement pays.
class AdPop : public Component
{
public:
    static void Show(const std::string& message); // the key of a text
    static void Hide();
    static bool IsShowing() { return s_instance && s_instance->m_isShowing; }
    // `result` is called once, however it ends. A passive one shows neither cover nor failure.
    static void ShowAd(const std::string& campaign, bool passive, std::function<void(bool watched)> result);
    static DateTime AdLastPlayedTime() { return s_instance ? s_instance->m_lastPlayed : DateTime(); }
    // What the campaign "ADC003" pays: a share of the dearest need of the village.
    static int TechPointReward();

    void Awake() override;
    void Update() override;
    static std::span<const Field> Fields();

private:
    // The sound is off and the game isn't started anew meanwhile.
    struct Quiet
    {
        Quiet();
        ~Quiet();
        Quiet(const Quiet&) = delete;
    };
    struct Play
    {
        std::string campaign;
        bool isPassive = false;
        std::function<void(bool)> result;
        std::unique_ptr<Quiet> quiet;
        double endsAt = 0; // when nothing more is heard; 0: somebody else looks after that
        bool hasFailed = false;
        bool awaitsPayment = false;
        int number = 0; // no other one has it
    };

    void SetShowing(bool showing);
    void Ask();
    void End(bool watched);
    void HandleCanShow(const std::string& campaign, bool isAvailable, const AdExtras& extras);
    void HandlePlayed(const std::string& campaign, bool wasPlayed, const AdRewards& rewards, const AdExtras& extras);
    void HandleDismissed(const std::string& campaign, const AdExtras& extras);
    void HandleFailed(const std::string& campaign, const std::string& error, const AdExtras& extras);
    // What was watched, for the reports.
    struct Watched
    {
        std::string campaign, network, type;
    };
    void HandleReply(const std::string& function, const Json& answer);
    void HandlePayment(int play, const Watched& ad, bool isPaid);
    void Credit(const Json& answer);
    static void ReportLimits(const Watched& ad);

    static inline Ref<AdPop> s_instance;
    bool m_isShowing = false;
    std::string m_message;
    float m_dotsTime = 0;
    std::optional<Play> m_play;
    int m_plays = 0;
    Watched m_last;
    DateTime m_lastPlayed;

    // Set in the template.
    Ref<SceneObject> panel;
    Ref<Label> textMessage, dots;
};

// Shown as long as it lives.
struct [[nodiscard]] AdCover
{
    explicit AdCover(const std::string& message) { AdPop::Show(message); }
    ~AdCover() { AdPop::Hide(); }
    AdCover(const AdCover&) = delete;
};

/*
 * Signing in only sets a flag in memory, while the achievements reached are kept in Preferences as
 * a JSON list of ids. That list is read anew for each use, and neither unlocking nor loading asks
 * whether the player is signed in.
 */
#include "engine/app/Preferences.h"
#include "engine/core/Log.h"
#include "engine/data/Json.h"
#include "services/GamePlatform.h"

namespace
{
class LocalGamePlatform final : public GamePlatform
{
    bool HasAccounts() const override { return false; }
    void Activate() override {}
    void SignIn(std::function<void(bool success)> answer) override
    {
        Later([this, answer = std::move(answer)] {
            // Set before the answer, so that the callback already finds IsSignedIn() true.
            m_signedIn = true;
            answer(true);
        });
    }
    void SignOut() override { m_signedIn = false; }
    bool IsSignedIn() const override { return m_signedIn; }
    void Unlock(const std::string& achievementId) override
    {
        std::vector<std::string> completed = Completed();
        // An id that is already listed ends here, so unlocking it again neither doubles it nor
        // writes the preferences.
        if (std::find(completed.begin(), completed.end(), achievementId) != completed.end())
            return;
        completed.push_back(achievementId);
        Json list = Json::List();
        for (const std::string& id : completed)
            list.Add(id);
        Preferences::SetText(key, list.Dump());
        Preferences::Write();
    }
    void LoadAchievements(std::function<void(const std::vector<std::string>& completed)> answer) override
    {
        // The list is read when the answer is given, not when it is asked for, so an achievement
        // unlocked in between is included.
        Later([answer = std::move(answer)] { answer(Completed()); });
    }
    void ShowAchievements() override
    {
        // `show` is set from outside; while it is empty, the request ends in a warning.
        if (show)
            show(Completed());
        else
            Log::Warning("Nothing shows the achievements");
    }

    static constexpr const char* key = "achievements";
    // Gives the ids in the order in which they were unlocked, since Unlock appends.
    static std::vector<std::string> Completed()
    {
        std::vector<std::string> completed;
        const Json stored = Json::TryParse(Preferences::GetText(key));
        for (const Json& id : stored.Items())
            completed.push_back(id.AsText());
        return completed;
    }

    bool m_signedIn = false;
};
}

std::unique_ptr<GamePlatform> GamePlatform::MakeDefault()
{
    return std::make_unique<LocalGamePlatform>();
}

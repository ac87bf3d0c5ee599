#pragma once
#include "services/Service.h"

#include <functional>
#include <string>
#include <vector>

// The player's profile of achievements. By default it lives on this device: signing in always works.
class GamePlatform : public Service<GamePlatform>
{
public:
    static std::unique_ptr<GamePlatform> MakeDefault();

    virtual bool HasAccounts() const { return true; } // otherwise there is nobody else to sign in as
    virtual void Activate() = 0;
    virtual void SignIn(std::function<void(bool success)> answer) = 0;
    virtual void SignOut() = 0;
    virtual bool IsSignedIn() const = 0;
    virtual void Unlock(const std::string& achievementId) = 0;
    virtual void LoadAchievements(std::function<void(const std::vector<std::string>& completed)> answer) = 0;
    virtual void ShowAchievements() = 0;

    // Shows the list of what was reached; the game's interface sets it.
    static inline std::function<void(const std::vector<std::string>& completed)> show;
};

#pragma once
#include "engine/core/Component.h"

#include <string>
#include <vector>

// The player's profile of achievements on the platform: signing in, and unlocking by the designers' ids.
class GameServices : public Component
{
public:
    static bool Exists() { return static_cast<bool>(s_instance); }
    static bool IsActive() { return s_instance && s_instance->InternalIsActive(); }
    static bool Authenticating() { return s_instance && s_instance->authenticating; }
    static bool Authenticated() { return s_instance && s_instance->authenticated; }
    static void Login();
    static void Signout();
    static void ShowAchievements();
    static void TriggerAchivement(const std::string& id);
    static void UnlockAchievement(const std::string& platformId);
    static void RetrieveAchievements();

    void Awake() override;

protected:
    virtual bool AutomaticAuthentication() const = 0;
    virtual std::string Platform() const = 0; // the key of `platformIds`
    virtual void Initialize() = 0;
    virtual void Authenticate() = 0;
    virtual void InternalUnlockAchievement(const std::string& platformId) = 0;
    virtual void InternalRetrieveAchievements() = 0;
    virtual void InternalSignout() = 0;
    virtual void InternalShowAchievements() = 0;
    virtual bool InternalIsActive() const = 0;
    virtual void InternalAuthenticatedResult(bool /*success*/) {}

    std::vector<std::string> unlockedAchievements;

private:
    void HandleAuthenticationResult(bool success);
    void HandleDefinitionLoaded();

    static inline Ref<GameServices> s_instance;
    bool authenticating = false; // the player asked for it
    bool authenticated = false;
};

// Over the service layer's profile. Who signed out, or could not sign in, is not signed in by itself at
// the next start.
class GameServicesGooglePlay : public GameServices
{
protected:
    bool AutomaticAuthentication() const override;
    std::string Platform() const override { return "gp"; }
    void Initialize() override;
    void Authenticate() override;
    void InternalUnlockAchievement(const std::string& platformId) override;
    void InternalRetrieveAchievements() override;
    void InternalSignout() override;
    void InternalShowAchievements() override;
    bool InternalIsActive() const override { return true; }
    void InternalAuthenticatedResult(bool success) override;
};

#pragma once
#include "engine/core/Component.h"
#include "engine/data/Json.h"
#include "engine/time/DateTime.h"
#include "foundation/MultiProgressTracker.h"

#include <functional>
#include <map>
#include <optional>
#include <string>

class SaveValue;
struct CurrencyValue;

// What the game asks of the online backend's client, whichever it is: by events of the hub, and by BackendRequest
// where somebody waits for the answer. One client lives from start-up to the next restart and logs in once.
class BaseClientPlugin : public Component
{
public:
    static bool BaseExists() { return static_cast<bool>(s_instance); }
    static BaseClientPlugin* Instance() { return s_instance.Get(); }
    // The last server time and what has passed since; the zero date before the first answer.
    static DateTime GetUTCTime();
    static void Initialize();
    static bool Initialized() { return s_instance && s_instance->m_initialized; }
    static void SetInitialized(bool initialized);
    static bool LoggedIn() { return s_instance && s_instance->m_loggedIn; }
    static void SetLoggedIn(bool loggedIn);
    static std::string UUID(); // the backend's name for the player
    static void SetUUID(const std::string& uuid);

    void Awake() override;
    // Who waits for a script, if anybody does.
    struct Asker
    {
        std::function<void(const Json* reply)> answer; // once everybody else has heard of it; none: nothing was changed
        std::function<bool()> isThere;                 // and has not given up
        std::optional<std::string> village;            // gets what it brings; none: the one in play
    };
    virtual void RunScript(const std::string& function, const Json& argument, const Asker& asker) = 0;

protected:
    virtual void PreInit() = 0;
    virtual void DoLoginFlow() = 0;
    virtual DateTime InternalUTCTime() const = 0;
    virtual void HandleSaveAllRequest(std::map<std::string, SaveValue>& data, std::map<std::string, CurrencyValue>& currencies) = 0;
    void HandleCloudScriptRequest(const std::string& function, const Json& argument) { RunScript(function, argument, {}); }
    virtual void HandleCloudScriptResponse(const std::string& function, const Json& result) = 0;

    MultiProgressTracker progressTracker;

private:
    void HandleInitializeRequest();

    static inline Ref<BaseClientPlugin> s_instance;
    bool m_initialized = false;
    bool m_loggedIn = false;
    std::string m_uuid;
};

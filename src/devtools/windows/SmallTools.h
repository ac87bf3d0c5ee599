#pragma once
#include "devtools/toolkit/FloatingWindow.h"
#include "engine/data/Json.h"
#include "engine/time/DateTime.h"

class LanguagePicker final : public Scopix::FloatingWindow
{
protected:
    void DrawContent() override;
};

// Sends a code to the backend as a link would, and shows the answer.
class Deeplinker final : public Scopix::FloatingWindow
{
public:
    void HandleTap();

protected:
    void DrawContent() override;

private:
    std::string m_code;
};

// The same without waiting for the answer: the game does with it what it does with every link's.
class SwrveDeepLinkTest final : public Scopix::FloatingWindow
{
public:
    void OnButtonPressed();

protected:
    void DrawContent() override;

private:
    std::string m_input;
};

// For a developer's own scripts on the backend.
class CloudScriptTesting final : public Component
{
};

// What the loading waits for.
class DebugLoadingWindow final : public Scopix::FloatingWindow
{
protected:
    void DrawContent() override;
};

// Calls to the backend that are under way, and those that have ended.
class NetworkTracker final : public Scopix::FloatingWindow
{
public:
    struct NetworkCalls
    {
        std::string id;
        DateTime startTime, endTime;
        bool running = true;
    };
    const std::vector<NetworkCalls>& Current() const { return m_current; }
    const std::vector<NetworkCalls>& Expired() const { return m_expired; }

protected:
    void OnAwake() override;
    void DrawContent() override;

private:
    void Networking_NetworkCallStarted(const std::string& id, DateTime time);
    void Networking_NetworkCallFinished(const std::string& id, DateTime time);
    std::vector<NetworkCalls> m_current, m_expired;
};

// Asks for many menus in quick succession.
class MultiPopTest final : public Scopix::FloatingWindow
{
public:
    void OnButtonPressed() { StartRoutine(AskForMenus()); }

protected:
    void DrawContent() override;

private:
    Routine AskForMenus();
};

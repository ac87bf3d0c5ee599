#pragma once
#include "devtools/toolkit/FloatingWindow.h"
#include "engine/core/Log.h"
#include "engine/time/DateTime.h"

#include <deque>

// What the game has logged, the newest first, from the moment the window exists.
class ConsoleLogs final : public Scopix::FloatingWindow
{
public:
    struct ConsoleMessage
    {
        std::string message, stackTrace;
        Log::Level type = Log::Level::Info;
        DateTime time;
        int n = 0;
        bool compact = true; // one line of it
        bool stack = false;  // where it came from, in place of the text
        std::string Text() const;
    };

    const std::deque<ConsoleMessage>& Entries() const { return m_entries; }
    void HandleLog(const std::string& message, const std::string& stackTrace, Log::Level type);
    void ClearLogs() { m_entries.clear(); }
    void HandleMaxEntryChanged(const std::string& text);
    void SetFrozen(bool frozen) { m_frozen = frozen; }

protected:
    void OnAwake() override;
    void DrawContent() override;

private:
    std::deque<ConsoleMessage> m_entries;
    int m_maxEntries = 64;
    std::string m_maxEntryText = "64";
    int m_currentLog = 0;
    bool m_frozen = false;
};

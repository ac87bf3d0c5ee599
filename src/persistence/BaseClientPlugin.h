#pragma once
#include "engine/core/Component.h"

// What the game asks of the online backend's client, whichever it is.
class BaseClientPlugin : public Component
{
public:
    // The last server time and what has passed since; the zero date before the first answer.
    static DateTime GetUTCTime();
    static void SetUTCTime(DateTime serverTime);
    static bool LoggedIn();
    static void SetLoggedIn(bool loggedIn);

private:
    static inline DateTime s_serverTime;
    static inline double s_fetchedAt = 0;
    static inline bool s_loggedIn = false;
};

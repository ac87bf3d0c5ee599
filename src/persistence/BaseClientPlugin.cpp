#include "persistence/BaseClientPlugin.h"

#include "engine/time/Time.h"

DateTime BaseClientPlugin::GetUTCTime()
{
    return s_serverTime.IsSet() ? s_serverTime.AddSeconds(Time::SinceStartup() - s_fetchedAt) : DateTime();
}

void BaseClientPlugin::SetUTCTime(DateTime serverTime)
{
    s_serverTime = serverTime;
    s_fetchedAt = Time::SinceStartup();
}

bool BaseClientPlugin::LoggedIn() { return s_loggedIn; }
void BaseClientPlugin::SetLoggedIn(bool loggedIn) { s_loggedIn = loggedIn; }

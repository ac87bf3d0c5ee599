// Launches, sessions, purchases and the player's pauses.
#include "foundation/GameSystem.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSaveProfile.h"
#include "persistence/GameSaveStore.h"
#include "persistence/SaveController.h"

// A value of the account with its key: setting a new one writes the key and asks for a save.
#define ACCOUNT_VALUE(Type, Name, member, key, Send) \
    Type GameSave::Name() { return Get().member; }   \
    void GameSave::Set##Name(Type value)             \
    {                                                \
        if (!Change(Get().member, value))            \
            return;                                  \
        Send(key, value);                            \
        SaveController::SaveGame();                  \
    }

// Each row yields a getter and a setter. Change refuses an equal value or a call without a store,
// so setting the same value twice costs neither a key write nor a save. The quoted key must match
// the one HandleGameFirstLoad reads; sessionsToday travels as "sessionsDay".
ACCOUNT_VALUE(DateTime, LastDayPlayed, lastDayPlayed, "lastDayPlayed", SendDateToSave)
ACCOUNT_VALUE(DateTime, LastDayPlayedLifetime, lastDayPlayedLifetime, "lastDayPlayedLifetime", SendDateToSave)
ACCOUNT_VALUE(int, DaysActive, daysActive, "daysActive", SendIntToSave)
ACCOUNT_VALUE(int, DaysActiveLifetime, daysActiveLifetime, "daysActiveLifetime", SendIntToSave)
ACCOUNT_VALUE(int, SessionsToday, sessionsToday, "sessionsDay", SendIntToSave)
ACCOUNT_VALUE(int, GameLaunch, gameLaunch, "gameLaunch", SendIntToSave)
ACCOUNT_VALUE(int, ResetCount, resetCount, "resetCount", SendIntToSave)
ACCOUNT_VALUE(float, USDSpent, usdSpent, "usdSpent", SendFloatToSave)
ACCOUNT_VALUE(int, SaveVersion, saveVersion, "saveVersion", SendIntToSave)
#undef ACCOUNT_VALUE

DateTime GameSave::LaunchDate() { return Exists() ? Get().launchDate : GameSystem::GetRealServerDateTime(); }
// Without a store both dates answer the current server time instead of the default date of a blank
// Account.
DateTime GameSave::FirstLaunchDate() { return Exists() ? Get().firstLaunchDate : GameSystem::GetRealServerDateTime(); }

// Writes without comparing, unlike the setters above, so the key is sent even if the field already
// holds this value. HandleGameFirstLoad uses it when no launch date could be read.
void GameSave::SetLaunchDate(DateTime value)
{
    if (!Exists())
        return;
    Get().launchDate = value;
    SendDateToSave("launchDate", value);
    SaveController::SaveGame();
}

void GameSave::SetFirstLaunchDate(DateTime value)
{
    if (!Exists())
        return;
    Get().firstLaunchDate = value;
    SendDateToSave("firstLaunchDate", value);
    SaveController::SaveGame();
}

// Zero without a store, otherwise server time since the first launch.
TimeSpan GameSave::TimeSinceInstall()
{
    return Exists() ? GameSystem::GetRealServerDateTime() - FirstLaunchDate() : TimeSpan();
}

// The two day counters run on separate dates, so one can advance without the other. If a day began
// on Monday at 20:00, a check on Tuesday at 19:00 changes nothing; one at 21:00 counts a day, and
// the next can't begin before Wednesday at 21:00.
void GameSave::CheckLastDayPlayed()
{
    if (!Exists())
        return;
    // A play day begins with the first check a whole day after the last one began.
    const DateTime now = GameSystem::GetRealServerDateTime();
    if ((now - LastDayPlayed()).TotalDays() >= 1)
    {
        SetDaysActive(DaysActive() + 1);
        SetLastDayPlayed(now);
        // Restarts at 1, not 0. An IncreaseSession after this makes it 2, while one before it is
        // overwritten.
        SetSessionsToday(1);
    }
    if ((now - LastDayPlayedLifetime()).TotalDays() >= 1)
    {
        SetDaysActiveLifetime(DaysActiveLifetime() + 1);
        SetLastDayPlayedLifetime(now);
    }
}

int GameSave::Sessions() { return Get().sessions; }
int GameSave::SessionsLifetime() { return Get().sessionsLifetime; }

// Raises the three counters together. The increment comes before the send, so a count of 4 is
// stored and sent as 5. Unlike AdViewed it doesn't ask for a save itself.
void GameSave::IncreaseSession()
{
    if (!Exists())
        return;
    Account& a = Get();
    SendIntToSave("sessions", ++a.sessions);
    SendIntToSave("sessionsLifetime", ++a.sessionsLifetime);
    SendIntToSave("sessionsDay", ++a.sessionsToday);
}

int GameSave::PauseCount() { return Get().pauseCount; }

void GameSave::SetPauseCount(int value)
{
    // An unchanged count ends here, so ForceSave runs for real changes only.
    if (!Change(Get().pauseCount, value))
        return;
    SendIntToSave("pauseCount", value);
    SaveController::ForceSave(false);
}

const std::vector<std::string>& GameSave::IAPs() { return Get().iaps; }
const std::vector<std::string>& GameSave::IAPsLifetime() { return Get().iapsLifetime; }

// Duplicates are kept: buying one product twice leaves two entries in both lists. The lists are
// sent whole each time.
void GameSave::SetIAP(const std::string& productId)
{
    if (!Exists())
        return;
    Get().iapsLifetime.push_back(productId);
    Get().iaps.push_back(productId);
    SendJson("iapsLifetime", Get().iapsLifetime);
    SendJson("iaps", Get().iaps);
    SaveController::SaveGame();
}

int GameSave::NumAdsViewed() { return Get().numAdsViewed; }
int GameSave::NumAdsViewedLifetime() { return Get().numAdsViewedLifetime; }

void GameSave::AdViewed()
{
    if (!Exists())
        return;
    SendIntToSave("numAdsViewed", ++Get().numAdsViewed);
    SendIntToSave("numAdsViewedLifetime", ++Get().numAdsViewedLifetime);
    SaveController::SaveGame();
}

const std::vector<std::string>& GameSave::TutorialCompletedLifetime() { return Get().tutorialCompletedLifetime; }

void GameSave::AddTutorialCompleted(const std::string& id)
{
    // Taking the reference before the check is possible because Get() answers a blank account when
    // there is no store.
    std::vector<std::string>& completed = Get().tutorialCompletedLifetime;
    // Each id is kept once, so repeating a finished tutorial writes nothing.
    if (!Exists() || std::find(completed.begin(), completed.end(), id) != completed.end())
        return;
    completed.push_back(id);
    SendJson("tutorialCompletedLifetime", completed);
    SaveController::SaveGame();
}

int GameSave::NumRevives() { return Village().numRevives; }

void GameSave::SetNumRevives(int value)
{
    // HasVillage comes first, since Village() would otherwise build a throwaway group just to be
    // compared.
    if (!HasVillage() || !Change(Village().numRevives, value))
        return;
    // The key carries the village's prefix, so each village counts its own revives.
    SendIntToSave(VillageKey("numRevives"), value);
    SaveController::SaveGame();
}

// ---- Pauses of a village

namespace
{
// Uses find because operator[] would add an entry for each prefix merely asked about. A prefix
// without an entry reads as the default value.
template <class T>
T ValueFor(const std::map<std::string, T>& values, const std::string& prefix)
{
    const auto found = values.find(prefix);
    return found == values.end() ? T() : found->second;
}
}

TimeSpan GameSave::UserPauseTime() { return ValueFor(Get().userPausedTimes, VillageInPlay::prefix); }
TimeSpan GameSave::MainUserPauseTime() { return ValueFor(Get().userPausedTimes, ""); }
DateTime GameSave::UserPausedAt() { return ValueFor(Get().userPausedAts, VillageInPlay::prefix); }
DateTime GameSave::MainUserPausedAt() { return ValueFor(Get().userPausedAts, ""); }

void GameSave::SetUserPauseTime(TimeSpan value)
{
    // Here operator[] does create the entry, with a default value. Setting that same default for a
    // new prefix therefore counts as no change, and no key is written.
    if (!Change(Get().userPausedTimes[VillageInPlay::prefix], value))
        return;
    SendTimeSpanToSave(VillageKey("userPause"), value);
    SaveController::SaveGame();
}

void GameSave::SetUserPausedAt(DateTime value)
{
    if (!Change(Get().userPausedAts[VillageInPlay::prefix], value))
        return;
    SendDateToSave(VillageKey("userPausedAt"), value);
    SaveController::SaveGame();
}

bool GameSave::MainHasPaused() { return MainUserPausedAt().IsSet(); }
// An empty prefix answers false even while the main village is paused; MainHasPaused is the
// question for that one.
bool GameSave::HasPaused(const std::string& prefix) { return !prefix.empty() && ValueFor(Get().userPausedAts, prefix).IsSet(); }
TimeSpan GameSave::MainHasPausedFor() { return HasPausedFor(""); }

// Unlike HasPaused, this accepts the empty prefix, and MainHasPausedFor depends on it.
TimeSpan GameSave::HasPausedFor(const std::string& prefix)
{
    const DateTime since = ValueFor(Get().userPausedAts, prefix);
    // Never negative: a pause stamped 12:00:05 while the server clock says 12:00:00 gives zero,
    // not minus five seconds.
    return since.IsSet() ? std::max(GameSystem::GetRealServerDateTime() - since, TimeSpan()) : TimeSpan();
}

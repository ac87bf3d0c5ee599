/*
 * Plays through the reports of an advertisement without asking any outside service. Each network
 * first tells that it is caching or playing and then gives its ending: success, failure, either
 * one after a wait, or one drawn by chance. A successful play is told as success first and as
 * dismissed afterwards, the order that an interstitial of the real network keeps too.
 */
#include "liveops/TestAdNetworks.h"

#include "foundation/RandomController.h"
#include "foundation/VillageInPlay.h"
#include "screen/AlertPop.h"

void TestAdNetwork::DoCache(const std::string&, const AdExtras& extra)
{
    TellCaching(extra);
    TellCached(extra);
}

void TestAdNetwork::DoPlay(const std::string& type, const AdExtras& extra)
{
    if (type == "interstitial" && !VillageInPlay::IsSurvival())
        AlertPop::ShowAlert("testAdPlay", "Boom", "Interstitial");
    TellPlaying(extra);
    TellSuccess(extra);
    TellDismissed(extra);
}

void FailAdNetwork::DoCache(const std::string&, const AdExtras& extra)
{
    TellCaching(extra);
    TellNotCached(extra);
}

void FailAdNetwork::DoPlay(const std::string&, const AdExtras& extra)
{
    TellPlaying(extra);
    TellFailed(extra);
}

void SlowAdNetwork::DoCache(const std::string&, const AdExtras& extra)
{
    TellCaching(extra);
    StartRoutine(Later(MakeExtras(*extra), false));
}

void SlowAdNetwork::DoPlay(const std::string&, const AdExtras& extra)
{
    TellPlaying(extra);
    StartRoutine(Later(MakeExtras(*extra), true));
}

// Serves both requests: without isPlay the wait ends in a cached ad, with it in a watched and
// dismissed one. extra is taken by value because the routine goes on after DoCache or DoPlay has
// returned.
Routine SlowAdNetwork::Later(AdExtras extra, bool isPlay)
{
    co_await RealSeconds(Json::TryParse(Argument("time_to_succeed")).AsDouble());
    if (!isPlay)
    {
        TellCached(extra);
        co_return;
    }
    TellSuccess(extra);
    TellDismissed(extra);
}

void RandomAdNetwork::DoCache(const std::string&, const AdExtras& extra)
{
    TellCaching(extra);
    if (Succeeds("cache_random"))
        TellCached(extra);
    else
        TellNotCached(extra);
}

void RandomAdNetwork::DoPlay(const std::string&, const AdExtras& extra)
{
    TellPlaying(extra);
    if (!Succeeds("play_random"))
        return TellFailed(extra);
    TellSuccess(extra);
    TellDismissed(extra);
}

// The argument bounds the draw. With 4, about a quarter of the draws land at or below 1; with 1,
// none can miss.
bool RandomAdNetwork::Succeeds(const std::string& argument) const
{
    return RandomController::GetFloat(Json::TryParse(Argument(argument)).AsFloat(), 0) <= 1;
}

// The gate at the loading screen: versions that the backend no longer takes, and times when the game
// is closed. Both stand in its title data.
#include "data/DataStorage.h"
#include "engine/app/GameRun.h"
#include "engine/app/Links.h"
#include "engine/text/PlainText.h"
#include "foundation/GameLinks.h"
#include "foundation/LoadingControl.h"
#include "foundation/Utils.h"
#include "screen/AlertPop.h"

namespace
{
constexpr const char* platform = "GP";

// None when the key is absent.
const std::string* Find(const std::map<std::string, std::string>& titleData, const char* key)
{
    // The keys carry the platform as a suffix: minVersion is looked up as minVersionGP.
    const auto found = titleData.find(std::string(key) + platform);
    return found == titleData.end() ? nullptr : &found->second;
}

bool IsOlderThan(const std::string* version)
{
    // A missing entry never makes the game old, and text that isn't a whole number counts as 0.
    // Bundle 120 is older than "121" but not than "120".
    return version && DataStorage::VersionBundle() < ParseWhole(*version).value_or(0);
}
}

void LoadingControl::HandleCustomTitleData(std::map<std::string, std::string>& titleData)
{
    // Kept as a copy, since the check may have to wait for a later frame.
    m_titleData = titleData;
    CheckTitleData();
}

void LoadingControl::CheckTitleData()
{
    // The backend may answer before the version file is read; without a version nobody is kept out.
    if (m_titleData.empty() || !(DataStorage::VersionFetched() || DataStorage::VersionFailed()))
        return;
    // Taking the data out makes this one check per answer, although OnUpdate calls here in each
    // frame; otherwise the alerts would be asked for again and again.
    const auto titleData = std::exchange(m_titleData, {});
    if (DataStorage::VersionFetched() && !CheckVersion(titleData))
        m_loadHalted = true;
    // Runs after a failed version check too, and also when the version couldn't be fetched.
    CheckShutdown(titleData);
}

bool LoadingControl::CheckVersion(const std::map<std::string, std::string>& titleData)
{
    // Below the minimum there is no way on: the alert ends in Quit whatever is chosen, with the
    // store page opened first for button 0, and the false result makes CheckTitleData halt the
    // loading.
    if (IsOlderThan(Find(titleData, "minVersion")))
    {
        AlertPop::Show({.id = "VersionError", .title = "AP_UnsupportedVersion_Title", .message = "AP_UnsupportedVersion_Msg",
                           .buttons = {"AP_NewVersion_Yes", "AP_Quit_Yes"},
                           .onClose =
                               [](const std::string&, int button) {
                                   if (button == 0)
                                       Links::Open(GameLinks::StorePage());
                                   GameRun::Quit();
                               }},
            true);
        return false;
    }
    // Only an offer: the result stays true and the loading isn't halted, whatever the player
    // picks.
    if (IsOlderThan(Find(titleData, "currentVersion")))
        AlertPop::ShowYesNo("VersionError", "AP_NewVersion_Title", "AP_NewVersion_Msg", "AP_NewVersion_Yes",
            [](const std::string&, int button) {
                if (button == 0)
                    Links::Open(GameLinks::StorePage());
            },
            true);
    return true;
}

void LoadingControl::CheckShutdown(const std::map<std::string, std::string>& titleData)
{
    const std::string* shutdown = Find(titleData, "shutdown");
    // A flag that can't be parsed counts as not set, so the game stays open.
    if (!shutdown || !ParseFlag(*shutdown).value_or(false))
        return;
    m_loadHalted = true;
    const std::string* key = Find(titleData, "shutdownMessage");
    const std::string message = key && Utils::CanLocalize(*key) ? Utils::Localize(*key) : "AP_GameUnavailable_Msg";
    // This points into titleData, which is gone once CheckTitleData returns; the alert's handler
    // therefore holds a copy of the address.
    const std::string* link = Find(titleData, "shutdownLink");
    const std::string* linkName = Find(titleData, "shutdownLinkName");
    std::vector<std::string> buttons;
    // The second button is added only with an address, so index 1 in the handler stands for the
    // link.
    if (link && !link->empty())
        buttons = {"AP_Okay", linkName ? *linkName : "Link"};
    AlertPop::Show({.id = "Shutdown",
                       .title = "AP_GameUnavailable_Title",
                       .message = message,
                       .buttons = buttons,
                       .harmless = 0,
                       .onClose =
                           [address = link ? *link : ""](const std::string&, int button) {
                               if (button == 1)
                                   Links::Open(address);
                               GameRun::Quit();
                           }},
        true);
}

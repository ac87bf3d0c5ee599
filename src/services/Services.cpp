/*
 * Holds the data folder and closes the services as a group. Open first closes whatever was in use,
 * then sets the folder and reads the preferences from it. Close works in the opposite direction,
 * and the folder is cleared last, so services can still ask for it while they are being destroyed.
 */
#include "services/Services.h"

#include "engine/app/Preferences.h"
#include "services/AdMediation.h"
#include "services/AppAnalytics.h"
#include "services/Attribution.h"
#include "services/Billing.h"
#include "services/CrashReports.h"
#include "services/Engagement.h"
#include "services/GamePlatform.h"
#include "services/Journal.h"
#include "services/Notifications.h"
#include "services/PushMessages.h"
#include "services/RemoteSettings.h"
#include "services/SocialNetwork.h"
#include "services/StoreReview.h"
#include "services/backend/Backend.h"

namespace
{
std::string& Folder()
{
    // Made at the first call, so it also exists for code that runs before main.
    static std::string folder;
    return folder;
}

template <class... S>
void LetGo()
{
    (S::Use(nullptr), ...);
}
}

void Services::Open(const std::string& dataFolder)
{
    Close();
    Folder() = dataFolder;
    Preferences::Open(dataFolder + "/preferences.json");
}

void Services::Close()
{
    LetGo<AdMediation, AppAnalytics, Attribution, Backend, Billing, CrashReports, Engagement, GamePlatform,
        Notifications, PushMessages, RemoteSettings, SocialNetwork, StoreReview>();
    Journal::Close();
    // Without a folder no preferences were opened here, so none are written. This also holds for
    // the Close within the first Open.
    if (!Folder().empty())
        Preferences::Write();
    Folder().clear();
}

const std::string& Services::DataFolder()
{
    return Folder();
}

/*
 * Points the function members of Windows at the game's menus during static initialisation, so that
 * code which knows only persistence/Windows.h can open them.
 */
#include "persistence/Windows.h"
#include "screen/AlertPop.h"
#include "screen/FacebookOverrideMenu.h"
#include "screen/RewardMenu.h"
#include "screen/SupportMail.h"

namespace
{
// The constant is there only to have the lambda run; its value says nothing, hence maybe_unused.
[[maybe_unused]] const bool connected = [] {
    Windows::canAsk = AlertPop::Exists;
    Windows::show = AlertPop::Show;
    Windows::hide = [](const std::string& id) { id.empty() ? AlertPop::Hide() : AlertPop::Hide(id); };
    Windows::showReward = [](int lavastones, int techPoints, int food) { RewardMenu::ShowReward(true, lavastones, techPoints, food, false); };
    Windows::askWhichVillage = FacebookOverrideMenu::PromptForFacebookOverride;
    Windows::askForHelp = SupportMail::AskForHelp;
    return true;
}();
}

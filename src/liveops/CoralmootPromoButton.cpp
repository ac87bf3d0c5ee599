/*
 * Decides by two stored preferences, a start time and a page, whether the button is active.
 * Display stores both and switches it on; Awake and the game's loading ask CanDisplay again, so
 * the reminder outlives a restart. OpenPromoUrl overwrites the start with a default DateTime and
 * switches the button off.
 */
#include "liveops/CoralmootPromoButton.h"

#include "engine/app/Links.h"
#include "engine/app/Preferences.h"
#include "engine/core/SceneObject.h"
#include "foundation/events/LoadEvents.h"
#include "foundation/GameLinks.h"
#include "foundation/GameSystem.h"
#include "liveops/AnalyticSystem.h"

REGISTER_COMPONENT(CoralmootPromoButton);

namespace
{
constexpr const char* shownSince = "CoralmootPromoDisplayTime";
constexpr const char* pageOfMessage = "CoralmootPromoPage";

std::string Page()
{
    const std::string page = Preferences::GetText(pageOfMessage);
    return page.empty() ? GameLinks::OtherGame() : page;
}

void Remember(DateTime time)
{
    Preferences::SetText(shownSince, time.ToText());
    Preferences::Write();
}
}

std::span<const Operation> CoralmootPromoButton::Operations()
{
    static constexpr Operation operations[] = {OPERATION(CoralmootPromoButton, SelectButton)};
    return operations;
}

void CoralmootPromoButton::Awake()
{
    s_instance = this;
    EventManager::Load::GameLoaded.Subscribe(this, &CoralmootPromoButton::HandleGameLoaded);
    HandleGameLoaded(); // the menu may come up later than the game
}

void CoralmootPromoButton::HandleGameLoaded() { Object().SetActive(CanDisplay()); }

bool CoralmootPromoButton::CanDisplay()
{
    // No start, or text that doesn't parse, hides the button.
    const auto since = DateTime::Parse(Preferences::GetText(shownSince));
    if (!since || Page().empty())
        return false;
    const double hours = (GameSystem::GetRealServerDateTime() - *since).TotalHours();
    // Hours since the start: 20 shows, 30 hides, 80 shows again, 100 hides.
    return hours <= 24 || (hours >= 72 && hours <= 96);
}

void CoralmootPromoButton::Display(const std::string& page)
{
    // A button already up keeps its start and page, so a second message doesn't restart the 24
    // hours.
    if (!s_instance || s_instance->Object().IsActiveSelf())
        return;
    // Stored before the test, since Page() reads it back and turns to GameLinks when it is empty.
    Preferences::SetText(pageOfMessage, page);
    if (Page().empty())
        return;
    Remember(GameSystem::GetRealServerDateTime());
    s_instance->Object().SetActive(true);
}

void CoralmootPromoButton::OpenPromoUrl(const std::string& link)
{
    if (!s_instance)
        return;
    Remember({});
    s_instance->Object().SetActive(false);
    Links::Open(link);
}

void CoralmootPromoButton::SelectButton()
{
    AnalyticSystem::ReportEvent("HFSG.CROSSPROMO.CORAL_COLLECTED");
    OpenPromoUrl(Page());
}

/*
 * Lets nobody past without consent, then builds the global services from a table and removes
 * itself. A stored acceptance leads straight to the services; otherwise the question comes back
 * after every answer except acceptance. The pop-ups answer through callbacks that hold a checked
 * reference to this component, since it may be gone by then.
 */
#include "foundation/GlobalCreator.h"

#include "engine/app/Links.h"
#include "engine/app/Preferences.h"
#include "engine/core/Log.h"
#include "engine/core/Loop.h"
#include "engine/core/SceneObject.h"
#include "engine/input/Input.h"
#include "foundation/events/LoadEvents.h"
#include "foundation/GameLinks.h"
#include "foundation/Utils.h"
#include "screen/AlertPop.h"

REGISTER_COMPONENT(GlobalCreator);

namespace
{
constexpr const char* acceptedTerms = "acceptedTerms";
constexpr int alertWidth = 800;

// In the order in which they are made: later ones may use the earlier.
struct ServiceRow
{
    // The name under which the component type is looked up; the object that carries it may be
    // called something else, as with DataStorage and Definitions.
    std::string_view type;
    const char* objectName;
};
constexpr ServiceRow services[] = {
    {"ProgressTracking", "QueryWatch"},
    {"OfferwallController", "OfferwallController"},
    {"GameSwrveBridge", "GameSwrveBridge"},
    {"BackButtonController", "BackButtonController"},
    {"AnalyticSystem", "AnalyticSystem"},
    {"DataStorage", "Definitions"},
    {"SaveUpgradeController", "SaveUpgradeController"},
    {"SoundController", "SoundController"},
    {"FacebookController", "FacebookController"},
    {"SaveController", "SaveController"},
    {"GameSaveStore", "GameSave"},
    {"LocalNotificationController", "LocalNotifications"},
    {"PlayFabClientPlugin", "PlayFabClientPlugin"},
    {"PlayfabPurchase", "PlayFabPurchases"},
    {"Deeds", "Deeds"},
    {"GameServicesGooglePlay", "GameServices"},
    {"IAPStore", "Store"},
    {"VasImplementation", "VasImplementation"},
};

bool Exists(const ComponentType& type)
{
    bool found = false;
    // The assignment is also what the callback returns. The result is that of the last component
    // visited, so this counts on the loop ending at the first true. Types are compared by address,
    // which takes one type object for each type.
    Loop::ForEachComponent([&](Component& component) { return found = &component.Type() == &type; });
    return found;
}
}

void GlobalCreator::Start()
{
    if (Preferences::GetInt(acceptedTerms) == 1)
        CreateServices();
    else
        AskForConsent();
}

// What hands on the back key later is a service itself.
void GlobalCreator::Update()
{
    // Serves the back key while the pop-ups of the consent stand, before BackButtonController is
    // made.
    if (Input::WentDown(Key::Back))
        AlertPop::GiveHarmlessAnswer();
}

void GlobalCreator::AskForConsent()
{
    // The harmless answer is set to none, so that the back key can't decide about the consent.
    AlertPop::Show({.id = "gdpr",
                       .title = Utils::Localize("gdprTitle"),
                       .message = Utils::Localize("gdprDesc"),
                       .width = alertWidth,
                       .buttons = {Utils::Localize("gdprButton1"), Utils::Localize("gdprButton2")},
                       .kinds = {AlertPop::AnswerKind::Shows, AlertPop::AnswerKind::Does},
                       .harmless = AlertPop::noAnswer,
                       .onClose =
                           [self = Ref<GlobalCreator>(this)](const std::string& id, int button) {
                               if (self)
                                   self->HandleAnswer(id, button);
                           }},
        true);
}

void GlobalCreator::HandleAnswer(const std::string& alertId, int button)
{
    if (alertId != "gdpr")
        return;
    // Button 1 accepts. Button 0 opens the privacy policy and, if that fails, shows the terms in
    // the game. After a page that did open, or any other way of closing, the question is asked
    // again.
    if (button == 1)
    {
        Preferences::SetInt(acceptedTerms, 1);
        // Written at once, before the services start, so that the consent doesn't depend on a
        // later write.
        Preferences::Write();
        return CreateServices();
    }
    if (button == 0 && !Links::Open(GameLinks::PrivacyPolicy()))
        return ShowTerms();
    AskForConsent();
}

// Without a page of their own the terms are read right here.
void GlobalCreator::ShowTerms()
{
    // Closing the text leads back to the question, so reading the terms doesn't count as accepting
    // them.
    AlertPop::ShowAlert("terms", Utils::Localize("gdprTermsTitle"), Utils::Localize("gdprTerms"),
        [self = Ref<GlobalCreator>(this)](const std::string&, int) {
            if (self)
                self->AskForConsent();
        },
        true, alertWidth);
}

void GlobalCreator::CreateServices()
{
    // A type that isn't found is logged and left out while the rest are still made. One that
    // already has a component somewhere is skipped, so that no service exists twice.
    for (const ServiceRow& row : services)
        if (const ComponentType* type = ComponentType::Find(row.type); !type)
            Log::Error("there is no service {}", row.type);
        else if (!Exists(*type))
            SceneObject::Create(row.objectName).Add(*type);
    // Raised after the last row, so that handlers find the services made, and before this object
    // goes.
    EventManager::Load::OnGlobalCreatorInitialized();
    Object().Destroy();
}

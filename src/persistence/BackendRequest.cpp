/*
 * Sends scripts to the backend and ends each request once, by a reply, a refusal or running out of
 * time. Ask shares one Request between the client's callback and a waiting routine, and whichever
 * comes first gets through End. The list of open requests holds weak pointers, so it keeps none of
 * them alive; IsOut searches it by owner.
 */
#include "persistence/BackendRequest.h"

#include "foundation/events/InventoryEvents.h"
#include "foundation/events/ScriptEvents.h"
#include "foundation/GameControlAccess.h"
#include "foundation/GameSystem.h"
#include "persistence/BaseClientPlugin.h"
#include "persistence/Windows.h"

#include <algorithm>

namespace
{
constexpr double moment = 1;    // seconds without an answer that nobody minds
constexpr double patience = 15; // until the player may go on without one

struct Request
{
    Ref<Component> owner;
    std::function<void(const Json&)> done;
    std::function<void(BackendRequest::Failure)> failed;
    BackendRequest::Notice notice;
    RoutineHandle waiting;
    bool isOver = false;
};
std::vector<std::weak_ptr<Request>> s_out;

// Whoever has gone meanwhile hears nothing.
bool End(Request& request)
{
    // The first caller wins. A reply that comes after the player was let go finds the flag set and
    // calls nobody.
    if (std::exchange(request.isOver, true))
        return false;
    request.waiting.Stop(); // and gives its locks back before anybody goes on
    std::erase_if(s_out, [](const auto& entry) { return entry.expired() || entry.lock()->isOver; });
    return static_cast<bool>(request.owner);
}

void Fail(Request& request, BackendRequest::Failure failure)
{
    if (End(request) && request.failed)
        request.failed(failure);
}

// Shows the notice for as long as the object lives. It can't be copied, because the end of the
// copy would hide the window too early.
class WaitingAlert
{
public:
    explicit WaitingAlert(const BackendRequest::Notice& notice) : m_id(notice.id)
    {
        const std::string text = notice.text;
        Windows::show({.id = m_id, .title = text + "_Title", .message = text + "_Msg"}, false);
    }
    ~WaitingAlert() { Windows::hide(m_id); }
    WaitingAlert(const WaitingAlert&) = delete;

private:
    const std::string m_id;
};

// Takes the pointer by value, since a coroutine keeps its parameters in its own frame. Touches are
// locked from the start; the notice appears after 1 second and stays for the other 15 - 1 = 14.
// The inner block ends before the events go out, so lock and notice are gone by then.
Routine WaitForAnswer(std::shared_ptr<Request> request)
{
    {
        const InputGuard lock;
        co_await RealSeconds(moment);
        const WaitingAlert alert(request->notice);
        co_await RealSeconds(patience - moment);
    }
    // The backend may have done it unheard: what the player owns and what the village is owed say so.
    EventManager::Cloud::OnCurrenciesAndServerInventoryRequest();
    EventManager::Cloud::OnCloudScriptRequest("ConvertCurrencies", Json());
    Fail(*request, BackendRequest::Failure::Unheard);
}
}

void BackendRequest::Ask(Component& owner, const std::string& script, const Json& argument, std::function<void(const Json& reply)> done,
    std::function<void(Failure)> failed, Notice notice)
{
    const auto request = std::make_shared<Request>(Request{&owner, std::move(done), std::move(failed), notice, {}});
    BaseClientPlugin* client = BaseClientPlugin::Instance();
    // Without a client the failure is reported before Ask returns, and the request never enters
    // the list.
    if (!client)
        return Fail(*request, Failure::Refused);
    // Listed before the script runs, because the client may answer from within RunScript and End
    // has to find the entry.
    s_out.push_back(request);
    const auto answer = [request](const Json* reply) {
        if (!reply)
            Fail(*request, Failure::Refused);
        else if (End(*request) && request->done)
            request->done(*reply);
    };
    client->RunScript(script, argument, {answer, [request] { return !request->isOver && request->owner; }});
    // After such an immediate answer no routine may start: End has already run and would not stop
    // it, so touches would stay locked for the full 15 seconds.
    if (!request->isOver)
        request->waiting = client->StartRoutine(WaitForAnswer(request));
}

bool BackendRequest::IsOut(const Component& owner)
{
    return std::ranges::any_of(s_out, [&owner](const auto& entry) {
        const auto request = entry.lock();
        return request && !request->isOver && request->owner == &owner;
    });
}

void BackendRequest::TellNotDeleted(Failure failure, const std::string& refused)
{
    if (failure == Failure::Refused)
        return Windows::Tell("deletingFailed", refused + "_Title", refused + "_Msg");
    // It may be gone all the same: only a new start knows.
    Windows::Tell("deletingUnheard", "AP_DeletingUnheard_Title", "AP_DeletingUnheard_Msg",
        [](const std::string&, int) { GameControlAccess::ResetGame(); });
}

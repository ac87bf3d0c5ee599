/*
 * Keeps a saved list of deeds and asks the backend for each until it answers. Owe adds a deed,
 * saves and restarts Settle, which waits for the save to be done before Ask sends the requests. An
 * answer leads to End, which strikes the deed off by its name, saves again and calls the function
 * registered for its kind. The list is also read at the first load, so that what an earlier
 * session left open is asked for again.
 */
#include "store/Deeds.h"

#include "engine/core/SceneObject.h"
#include "engine/time/Time.h"
#include "foundation/events/LoadEvents.h"
#include "foundation/GameSystem.h"
#include "foundation/VillageInPlay.h"
#include "persistence/BaseClientPlugin.h"
#include "persistence/GameSaveKeys.h"
#include "persistence/SaveController.h"
#include "persistence/SaveReading.h"
#include "screen/AlertPop.h"

#include <algorithm>

REGISTER_COMPONENT(Deeds);

namespace
{
constexpr const char* key = "deeds";
constexpr double moment = 5;         // seconds without an answer until the player hears that the present comes later
constexpr double askAgainAfter = 30; // until it is asked for again

// A static inside a function is made at its first use, so WhenSettled works even while other
// files' statics are being initialised. The keys are views: the text behind a kind must live as
// long as the map.
std::map<std::string_view, Deeds::Settled>& Kinds()
{
    static std::map<std::string_view, Deeds::Settled> kinds;
    return kinds;
}
}

std::span<const Field> Deed::Fields()
{
    static constexpr Field fields[] = {
        FIELD(Deed, "kind", kind),
        FIELD(Deed, "name", name),
        FIELD(Deed, "gives", gives),
        FIELD(Deed, "takes", takes),
        FIELD(Deed, "opens", opens),
        FIELD(Deed, "village", village),
    };
    return fields;
}

// The first function for a kind stays; a second one is not taken and the result is false.
bool Deeds::WhenSettled(std::string_view kind, Settled settled) { return Kinds().emplace(kind, settled).second; }

void Deeds::Awake()
{
    s_instance = this;
    Object().SurviveSceneLoads();
    EventManager::Load::GameFirstLoad.Subscribe(this, &Deeds::HandleGameFirstLoad);
}

void Deeds::HandleGameFirstLoad(SaveData& data)
{
    SaveReading::Read(data, key, m_owed);
    m_settling = StartRoutine(Settle());
}

void Deeds::Write() const
{
    GameSave::SendStringToSave(key, WriteValue(FieldKindOf<std::vector<Deed>>::kind, &m_owed).Dump());
    SaveController::SaveGame();
}

// The name is the identity: a deed whose name is still owed is dropped. The village is always the
// one in play now, whatever the caller filled in. Restarting the routine asks for the new deed at
// once instead of after the rest of a 30 second pause.
void Deeds::Owe(Deed deed)
{
    if (!s_instance || std::ranges::find(s_instance->m_owed, deed.name, &Deed::name) != s_instance->m_owed.end())
        return;
    deed.village = VillageInPlay::prefix;
    s_instance->m_owed.push_back(std::move(deed));
    s_instance->Write();
    s_instance->m_settling.Stop();
    s_instance->m_settling = s_instance->StartRoutine(s_instance->Settle());
}

std::string Deeds::Dated(const std::string& what) { return what + " at " + GameSystem::GetRealServerDateTime().ToText(); }

// Repeated items count each time: one deed that takes an item twice and another that takes it once
// make 3.
int Deeds::Spent(const std::string& item)
{
    int count = 0;
    for (const Deed& deed : Owed())
        count += static_cast<int>(std::ranges::count(deed.takes, item));
    return count;
}

std::vector<Deed> Deeds::Owed() { return s_instance ? s_instance->m_owed : std::vector<Deed>(); }

Routine Deeds::Settle()
{
    co_await NextFrame(); // whoever owes may have more to write down
    // The alert comes once per run of this routine at most, after its first round.
    for (bool isTold = false; !m_owed.empty(); isTold = true)
    {
        co_await SaveController::UntilSaved(false);
        // While something is still unsaved nothing is asked for in this round; otherwise the
        // backend could settle a deed that the save doesn't know. The loop goes over a copy
        // because End erases from the list, should an answer come during the call.
        if (!SaveController::ShouldSave())
            for (const Deed& deed : std::vector(m_owed))
                Ask(deed);
        const auto isSettled = [this] { return m_owed.empty(); };
        for (const double until = Time::SinceStartup() + moment; !isSettled() && Time::SinceStartup() < until;)
            co_await NextFrame();
        // Deeds that only take items or only open a sale bring no alert, as no present is late.
        const bool givesSomething = std::ranges::any_of(m_owed, [](const Deed& deed) { return !deed.gives.empty() || (!deed.opens.empty() && !deed.opens.starts_with(Deeds::sale)); });
        if (givesSomething && !isTold)
            AlertPop::ShowAlert("deed", "AP_DeedLater_Title", "AP_DeedLater_Msg");
        // An unanswered round lasts about 35 seconds: 5 of watching and 30 of pause.
        co_await RealSeconds(isSettled() ? 0 : askAgainAfter);
    }
}

void Deeds::Ask(const Deed& deed)
{
    Json gives = Json::List(), takes = Json::List();
    for (const std::string& item : deed.gives)
        gives.Add(item);
    for (const std::string& item : deed.takes)
        takes.Add(item);
    // The answer may come long after the deed's copy is gone, so it holds the name and a checked
    // reference. Without a reply the deed stays owed.
    const auto answer = [self = Ref<Deeds>(this), name = deed.name](const Json* reply) {
        if (self && reply)
            self->End(name);
    };
    BaseClientPlugin* client = BaseClientPlugin::Instance();
    if (!client)
        return;
    // A link goes alone: gives and takes are not sent with it. Both requests carry the deed's own
    // village, which needn't be the one in play when it is asked for again.
    if (deed.opens.empty())
        client->RunScript("AwardItem", Json::Object({{"items", gives}, {"takes", takes}, {"for", deed.name}}), {answer, {}, deed.village});
    else
        client->RunScript("Deeplinking", Json::Object({{"link", deed.opens}, {"for", deed.name}, {"fromOutside", deed.kind == message}}), {answer, {}, deed.village});
}

// An answer may come twice.
void Deeds::End(const std::string& name)
{
    const auto found = std::ranges::find(m_owed, name, &Deed::name);
    if (found == m_owed.end())
        return;
    // The deed is taken out and the list saved before the function runs, so that function may owe
    // something new without disturbing this one. A kind without a function is simply struck off.
    const Deed deed = std::move(*found);
    m_owed.erase(found);
    Write();
    if (const auto settled = Kinds().find(deed.kind); settled != Kinds().end())
        settled->second(deed);
}

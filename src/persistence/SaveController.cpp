/*
 * Gathers changed texts and balances and sends them in one request at a time. UpdateKey() fills
 * m_saveBuffer, or m_lockBuffer while a request is under way; Update() decides when DoSave() hands
 * a copy to the Save events. A success replaces the sent buffer with what came meanwhile, a
 * failure merges the two for another try. Ordinary locks hold back the timed saves but not forced
 * ones, and under the complete lock Update() does nothing. The static functions need the instance
 * set by Awake() and without it do nothing or give a neutral answer.
 */
#include "persistence/SaveController.h"

#include "engine/app/GameRun.h"
#include "engine/core/SceneObject.h"
#include "foundation/events/InventoryEvents.h"
#include "foundation/events/LoadEvents.h"
#include "foundation/events/SaveEvents.h"
#include "foundation/GameScreen.h"
#include "foundation/GameSystem.h"
#include "foundation/Utils.h"

#include <algorithm>

REGISTER_COMPONENT(SaveController);

namespace
{
// Serves twice: as the quiet time after the last request for a save and as the least distance from
// the last successful one.
constexpr double shortDelay = 5;
constexpr double periodicDelay = 30;
// Each request for a save puts it off, and many people at work ask for one every second: no end of the game may cost
// more play than this.
constexpr double longestDelay = 10;
constexpr double delayAfterFailure = 1;
constexpr double usualAnswer = 3;       // comes sooner
}

void SaveController::Awake()
{
    s_instance = this;
    Object().SurviveSceneLoads();
    // Counted from now, or the periodic save could fall due as soon as the object appears.
    m_lastSave = m_lastTrigger = Utils::realtimeSinceStartup();
    EventManager::Save::GameSaved.Subscribe(this, &SaveController::HandleGameSaved);
    EventManager::Save::GameSaveFailed.Subscribe(this, &SaveController::HandleGameSaveFailed);
    EventManager::Cloud::CurrenciesResponse.Subscribe(this, &SaveController::HandleCurrenciesResponse);
    EventManager::Load::GameFirstLoad.Subscribe(this, &SaveController::HandleGameFirstLoad);
}

// ---- What comes in

bool SaveController::Accept(const std::string& key, const std::string& text)
{
    // Remembers the text and tells whether it is news. It counts as accepted before it is sent, so
    // the buffers must hold it until the backend confirms: a repeat would be turned away here.
    const auto [record, isNew] = m_lastAccepted.try_emplace(key, text);
    if (isNew)
        return true;
    return std::exchange(record->second, text) != text;
}

// What arrives during a request must go to the other buffer, because HandleGameSaved() drops
// m_saveBuffer as done. Within a buffer a later text replaces the earlier one of its key.
void SaveController::UpdateKey(const std::string& key, const SaveValue& value)
{
    if (!s_instance || !s_instance->Accept(key, value.GetString()))
        return;
    (s_instance->m_isInFlight ? s_instance->m_lockBuffer : s_instance->m_saveBuffer)[key] = value;
}

void SaveController::ForgetVillage(const std::string& name)
{
    if (!s_instance)
        return;
    // "Survival1" is no part of "Survival12".
    const auto isOfVillage = [&name](const auto& entry) {
        const std::string& key = entry.first;
        // The character after the name decides: "Survival1_x" belongs to "Survival1",
        // "Survival12_x" doesn't, and neither does the bare name.
        return key.starts_with(name) && key.size() > name.size() && !std::isdigit(static_cast<unsigned char>(key[name.size()]));
    };
    // The accepted texts must go as well, or a new village's first texts would be dropped where
    // they equal the old ones.
    std::erase_if(s_instance->m_lastAccepted, isOfVillage);
    for (SaveData* waiting : {&s_instance->m_saveBuffer, &s_instance->m_lockBuffer})
        std::erase_if(*waiting, isOfVillage);
}

void SaveController::UpdateCurrency(const std::string& currency, int balance, bool dontAdd)
{
    if (!s_instance)
        return;
    CurrencyValue& value = s_instance->m_currencies[currency];
    dontAdd ? value.SetNewValue(balance) : value.SetValue(balance);
}

std::string SaveController::LastText(const std::string& key)
{
    if (!s_instance)
        return "";
    if (!key.empty())
    {
        const auto found = s_instance->m_lastAccepted.find(key);
        return found == s_instance->m_lastAccepted.end() ? "" : found->second;
    }
    // An FNV-1a hash over names and texts. The map is sorted, so equal contents give the same 16
    // digits whatever order they came in. The cast keeps letters above 127 from becoming negative
    // and flipping the upper bits.
    uint64_t mark = 14695981039346656037u;
    for (const auto& [name, text] : s_instance->m_lastAccepted)
        for (const std::string* part : {&name, &text})
            for (const char letter : *part)
                mark = (mark ^ static_cast<unsigned char>(letter)) * 1099511628211u;
    return fmt::format("{:016x}", mark);
}

int SaveController::PendingDifference(const std::string& currency)
{
    // The empty iterator only gives the expression its type; it is never looked at, since
    // s_instance is tested first below.
    const auto found = s_instance ? s_instance->m_currencies.find(currency) : decltype(m_currencies)::iterator();
    return s_instance && found != s_instance->m_currencies.end() ? found->second.Difference() : 0;
}

void SaveController::HandleGameFirstLoad(std::map<std::string, SaveValue>& data)
{
    // Loaded texts count as accepted without entering a buffer, so a game that changed nothing
    // sends nothing back.
    for (const auto& [key, value] : data)
        Accept(key, value.GetString());
}

// ---- Locks and questions

void SaveController::SaveGame()
{
    if (!s_instance)
        return;
    const double now = Utils::realtimeSinceStartup();
    // Only the first request of a series sets this; the later ones move m_lastTrigger alone. The
    // longest delay is measured from here.
    if (!IsSaving())
        s_instance->m_wantedSince = now;
    s_instance->m_retriggerSave = true;
    s_instance->m_lastTrigger = now;
}

void SaveController::ForceSave(bool saveEvenWhenLocked)
{
    if (!s_instance)
        return;
    if (SaveForceLocked() && !saveEvenWhenLocked)
        return SaveGame();
    // Some write their keys only now.
    EventManager::Save::OnPreSaveRequest();
    // Set before the attempt: if DoSave() can't send now, Update() tries again. It stays set until
    // DoSave() finds nothing left to save.
    s_instance->m_saveForced = true;
    s_instance->DoSave();
}

// Both kinds raise m_lockCount, and timer locks are counted a second time. SavesOnPause() compares
// the two, so unlocking must name the same kind as locking. The reason plays no part in the
// counting.
void SaveController::LockSave(const std::string&, SaveLock lock)
{
    if (!s_instance)
        return;
    ++s_instance->m_lockCount;
    s_instance->m_timerLocks += lock == SaveLock::Timers;
}

void SaveController::UnlockSave(const std::string&, SaveLock lock)
{
    // One unlock too many is ignored, so that it can't cancel a lock taken later.
    if (LockCount() <= 0)
        return;
    --s_instance->m_lockCount;
    if (lock == SaveLock::Timers && s_instance->m_timerLocks > 0)
        --s_instance->m_timerLocks;
}

bool SaveController::CompleteLock() { return s_instance && s_instance->m_completeLock; }

void SaveController::SetCompleteLock(bool locked)
{
    if (s_instance)
        s_instance->m_completeLock = locked;
}

bool SaveController::IsSaving() { return s_instance && (s_instance->m_isInFlight || s_instance->m_retriggerSave); }

bool SaveController::HasFailed()
{
    // Zero means that nothing has failed yet. A later success outdates the failure without
    // clearing it.
    return s_instance && s_instance->m_lastFailure > 0 && s_instance->m_lastFailure >= s_instance->m_lastSave;
}

// The disk may be well again in a moment.
const bool SaveController::s_holdsTheEnd = (GameRun::HoldWhile([] { return HasFailed() && s_instance->m_saveForced && ShouldSave(); }), true);

bool SaveController::IsHeldUp()
{
    if (!s_instance || !ShouldSave())
        return false;
    return HasFailed() || (s_instance->m_isInFlight && Utils::realtimeSinceStartup() - s_instance->m_lastRequest > usualAnswer);
}

// True also while the data is on its way, as m_saveBuffer is kept until the answer.
bool SaveController::SaveDataUpdatesPending() { return s_instance && !s_instance->m_saveBuffer.empty(); }
bool SaveController::ShouldSave() { return SaveDataUpdatesPending() || CurrencyUpdatesPending(); }

bool SaveController::CurrencyUpdatesPending()
{
    return s_instance
        && std::any_of(s_instance->m_currencies.begin(), s_instance->m_currencies.end(),
            [](const auto& currency) { return currency.second.Difference() != 0; });
}

Routine SaveController::UntilSaved(bool insists)
{
    const double start = Utils::realtimeSinceStartup();
    EventManager::Save::OnPreSaveRequest();
    const auto isSaved = [] { return !s_instance || (!ShouldSave() && !s_instance->m_isInFlight); };
    // isSaved() comes first and is true without an instance, which is why the rest may use it. A
    // failure counts only if it came after the start.
    while (!isSaved() && (insists || s_instance->m_lastFailure <= start))
    {
        // The flag falls once everything is saved; if more has come since, it is forced anew.
        if (!s_instance->m_saveForced)
            ForceSave(true);
        co_await NextFrame();
    }
}

bool SaveController::OnLoadingScreen() const
{
    const GameScreen* screen = GameSystem::ActiveGameControl();
    return screen && screen->GameScene() == GameScenes::LOADING;
}

// ---- Sending

void SaveController::Update()
{
    if (m_completeLock)
        return;
    const double now = Utils::realtimeSinceStartup();
    // Holds for forced saves too, which would otherwise be repeated with every frame while the
    // backend refuses.
    if (now - m_lastFailure < delayAfterFailure)
        return;
    if (m_saveForced && !m_isInFlight)
        return DoSave();
    // Asked every second from 100 on, the first condition stays true, but the second ends the wait
    // once 110 is passed.
    const bool isPutOff = now - m_lastTrigger <= shortDelay && now - m_wantedSince <= longestDelay;
    if (SaveForceLocked() || m_isInFlight || isPutOff || !ShouldSave() || OnLoadingScreen())
        return;
    // m_lastSave moves only with a success, so a failure doesn't start the thirty seconds again.
    if ((m_retriggerSave && now - m_lastSave > shortDelay) || now - m_lastSave > periodicDelay)
        DoSave();
}

void SaveController::DoSave()
{
    // A forced save waits until another screen is there, and for the save under way.
    if (OnLoadingScreen() || m_isInFlight)
        return;
    if (ShouldSave())
    {
        // Must come before m_isInFlight is set: keys written by the listeners then still reach
        // m_saveBuffer and travel with this request.
        EventManager::Save::OnPreSaveRequest();
        m_retriggerSave = false;
        m_lastRequest = Utils::realtimeSinceStartup();
        // Set before the request goes out, since the handlers ignore an answer while it is false.
        m_isInFlight = true;
        SaveData data = m_saveBuffer;
        EventManager::Save::OnSaveAllRequest(data, m_currencies);
        for (auto& [code, currency] : m_currencies)
            currency.Saving();
    }
    else if (std::exchange(m_saveForced, false))
    {
        // Nothing is left to send, so the forced save is over, and this is announced without a
        // request.
        EventManager::Save::OnCurrenciesSaved();
        EventManager::Save::OnGameSaved();
    }
}

// ---- Answers

void SaveController::HandleGameSaved()
{
    // Without a request under way there is nothing to confirm, and going on would throw away a
    // buffer that was never sent.
    if (!std::exchange(m_isInFlight, false))
        return;
    m_saveBuffer = std::exchange(m_lockBuffer, {});
    m_lastSave = Utils::realtimeSinceStartup();
    if (ShouldSave())
        m_retriggerSave = true;
}

void SaveController::HandleGameSaveFailed()
{
    if (!std::exchange(m_isInFlight, false))
        return;
    // The newer text wins: if a key was sent as A and became B meanwhile, B is tried next. Keys
    // that didn't change keep what was sent.
    for (auto& [key, value] : std::exchange(m_lockBuffer, {}))
        m_saveBuffer[key] = value;
    for (auto& [code, currency] : m_currencies)
        currency.Failed();
    m_lastFailure = Utils::realtimeSinceStartup();
    m_retriggerSave = true;
}

void SaveController::HandleCurrenciesResponse(std::map<std::string, int>& balances)
{
    for (const auto& [code, balance] : balances)
    {
        CurrencyValue& currency = m_currencies[code];
        currency.SetReported(balance);
        // What the backend doesn't know yet asks for a save, though without moving m_lastTrigger.
        if (currency.Difference() != 0)
            m_retriggerSave = true;
    }
}

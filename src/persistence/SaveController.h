#pragma once
#include "engine/core/Component.h"
#include "persistence/CurrencyValue.h"
#include "persistence/SaveValue.h"

#include <vector>

enum class SaveLock
{
    Whole, // what the village is now must never be found by a start
    Timers // it is sound at any moment, only nothing is saved of itself
};

// The save buffer between game and backend. It drops what repeats the text last accepted for a key,
// collects the rest, and sends it in one request, so that no price parts from what it paid for: five seconds after
// somebody last asked for a save, but at most ten after the first did; every thirty seconds otherwise; at once
// when forced. Balances travel as differences. Everything goes through the hub's Save events; the backend's client
// answers.
class SaveController : public Component
{
public:
    void Awake() override;
    void Update() override;
    static bool Exists() { return static_cast<bool>(s_instance); }

    static void UpdateKey(const std::string& key, const SaveValue& value);
    // The next village of this name saves everything anew.
    static void ForgetVillage(const std::string& name);
    // With `dontAdd` the backend knows of the change already.
    static void UpdateCurrency(const std::string& currency, int balance, bool dontAdd = false);
    // The text that was last saved under a key, or waits to be; without a key a short mark of everything.
    static std::string LastText(const std::string& key);
    // What was earned or spent since the backend last confirmed the balance.
    static int PendingDifference(const std::string& currency);

    static void SaveGame();
    static void ForceSave(bool saveEvenWhenLocked = false);
    // Counted. Meanwhile the timers send nothing; forced saves may.
    static void LockSave(const std::string& reason, SaveLock lock = SaveLock::Whole);
    static void UnlockSave(const std::string& reason, SaveLock lock = SaveLock::Whole);
    static int LockCount() { return s_instance ? s_instance->m_lockCount : 0; }
    static bool SaveForceLocked() { return LockCount() > 0; }
    // Who closes or minimises the game now keeps what was lived.
    static bool SavesOnPause() { return s_instance && s_instance->m_lockCount == s_instance->m_timerLocks; }
    static bool CompleteLock();
    static void SetCompleteLock(bool locked); // saving switched off entirely

    static bool IsSaving();
    // What was to be saved last was refused, or its answer takes long.
    static bool IsHeldUp();
    static bool ShouldSave();
    static bool SaveDataUpdatesPending();
    static bool CurrencyUpdatesPending();
    // Saves, locked or not, and ends when the backend has everything; unless `insists`, also when it
    // refuses something.
    static Routine UntilSaved(bool insists = true);

private:
    static bool HasFailed(); // what was to be saved last
    bool Accept(const std::string& key, const std::string& text);
    bool OnLoadingScreen() const;
    void DoSave();
    void HandleGameSaved();
    void HandleGameSaveFailed();
    void HandleCurrenciesResponse(std::map<std::string, int>& balances);
    void HandleGameFirstLoad(std::map<std::string, SaveValue>& data);

    static inline Ref<SaveController> s_instance;
    static const bool s_holdsTheEnd;
    std::map<std::string, std::string> m_lastAccepted;
    SaveData m_saveBuffer; // of the next save, or of the one under way
    SaveData m_lockBuffer; // what comes meanwhile
    std::map<std::string, CurrencyValue> m_currencies;
    int m_lockCount = 0;  // of both kinds
    int m_timerLocks = 0; // among them
    bool m_saveForced = false;
    bool m_isInFlight = false;
    bool m_retriggerSave = false;
    bool m_completeLock = false;
    double m_lastSave = 0;
    double m_lastTrigger = 0;
    double m_wantedSince = 0;
    double m_lastFailure = 0;
    double m_lastRequest = 0;
};

// For routines: given back however the routine ends.
class [[nodiscard]] SaveGuard
{
public:
    explicit SaveGuard(std::string reason, SaveLock lock = SaveLock::Whole) : m_reason(std::move(reason)), m_lock(lock)
    {
        SaveController::LockSave(m_reason, m_lock);
    }
    ~SaveGuard() { SaveController::UnlockSave(m_reason, m_lock); }
    SaveGuard(const SaveGuard&) = delete;

private:
    std::string m_reason;
    SaveLock m_lock;
};

/*
 * Builds the summary when the menu is asked whether it can show, replays the days that passed and
 * closes it by taps. CanShow calls SetupStats, which pops the saved statistics, sorts them and
 * hands them to ShowStat, and the lemur's to ShowLemurStat. The entry for the days becomes an
 * animation instead of a row: Update advances it, and DayTimeAnimation turns its progress into a
 * time of day. Names of the dead that find no room wait in m_untoldDead for further taps. The
 * static functions reach the menu through s_instance, which OnAwake sets.
 */
#include "screen/SummaryStatMenu.h"

#include "data/CraftingDefinitions.h"
#include "data/DataStorage.h"
#include "data/StatDefinition.h"
#include "engine/core/Scenes.h"
#include "engine/time/Time.h"
#include "engine/ui/Label.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/events/VillageEvents.h"
#include "foundation/Utils.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveSummary.h"
#include "persistence/GameSaveVillages.h"
#include "persistence/VillagerSave.h"
#include "presentation/SoundController.h"
#include "screen/CurrencyName.h"
#include "screen/HudDisplay.h"
#include "screen/LemurStatHolder.h"
#include "screen/MenuController.h"
#include "screen/Owed.h"
#include "screen/SummaryStatHolder.h"
#include "villagers/People.h"
#include "villagers/VillagerManager.h"
#include "world/CameraController.h"
#include "world/Island.h"
#include "world/Objects.h"

REGISTER_COMPONENT(SummaryStatMenu);

namespace
{
constexpr const char* daysPassed = "Stat_DaysPassed";
constexpr const char* born = "Stat_VillagerBorn";
constexpr const char* died = "Stat_VillagerDied";
constexpr const char* gathered = "Stat_FoodGain";
constexpr double secondsBetween = 300; // two summaries of one village
constexpr float firstRowDelay = 0.5f, rowDelay = 0.25f;
constexpr float statSeconds = 3, lemurSeconds = 4;
constexpr int lastStat = 5; // counted from 0, the days included
constexpr float mostDays = 5;
constexpr double dayLength = 1200, dayBegan = 500; // seconds; when the first day of a village began

struct LemurCurrency
{
    const char* code;
    const char* icon;
};
constexpr LemurCurrency lemurCurrencies[] = {
    {"LS", "Icons-Icon_Lavastone"},
    {"TP", "Icons-Icon_TechPoints"},
    {"FD", "Icons-Icon_Food"},
};

std::vector<std::string> NamesOf(const StatDefinition& stat)
{
    // A villager without a record is left out, so there may be fewer names than the statistic
    // counts.
    std::vector<std::string> names;
    for (const Ref<Villager>& villager : stat.references)
        if (const auto record = RecordOf(villager.Get()))
            names.push_back(record->firstName());
    return names;
}

// Why no child is born, as long as the player can do something about it: a village would grow old without a word.
std::string AdviceOnChildren()
{
    const VillagerManager* roster = VillagerManager::Instance();
    const InteractiveObject* hut = Island::GetTarget("breedinghut");
    if (!roster || !hut)
        return "";
    // A hut that is not fixed is worth a word only if "BreedHutFixed" was triggered before; until
    // then the text stays empty and no advice row is made.
    if (!IsFixed(*hut))
        return GameSave::HasTriggeredOnce("BreedHutFixed") ? Utils::Localize("Toll_NoChildren") : "";
    return roster->IsNoCoupleAllowedChildren() ? Utils::Localize("Summary_NobodyMayHaveChildren") : "";
}

void RemoveRows(const Ref<SceneObject>& holder)
{
    // Walks over a copy of the list, since destroying a row may change the children while they are
    // being visited.
    if (holder)
        for (SceneObject* row : std::vector(holder->Children()))
            row->Destroy();
}

void ShowPanelOf(const Ref<SceneObject>& holder, bool shown)
{
    if (holder && holder->Parent())
        holder->Parent()->SetActive(shown);
}
}

std::span<const Field> SummaryStatMenu::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(MenuBase),
        FIELD(SummaryStatMenu, "stats", m_statHolder),
        FIELD(SummaryStatMenu, "lemurStats", m_lemurStatHolder),
        FIELD(SummaryStatMenu, "goOn", m_goOn),
    };
    return fields;
}

std::span<const Operation> SummaryStatMenu::Operations()
{
    static constexpr Operation operations[] = {BASE_OPERATIONS(MenuBase), OPERATION(SummaryStatMenu, HandleTap)};
    return operations;
}

void SummaryStatMenu::RequestStats()
{
    MenuController::Show(s_instance.Get());
}

void SummaryStatMenu::ForceHide()
{
    if (CheckOpen())
        s_instance->Hide();
}

bool SummaryStatMenu::StatsShowing()
{
    return s_instance && s_instance->m_statHolder && !s_instance->m_statHolder->Children().empty();
}

// ---- Coming and going

bool SummaryStatMenu::CanShow(const MenuParameters&)
{
    // Asking has effects: SetupStats consumes the statistics and builds the rows. If it succeeds,
    // OnGameReady waits for Hiding; if not, no menu will close later to raise it, so it is raised
    // here.
    const bool isNormal = VillageInPlay::HasState(GameState::Normal);
    if (isNormal && SetupStats())
        return true;
    if (isNormal)
        Island::PanCameraToLikelyObjet();
    EventManager::Game::OnGameReady();
    return false;
}

void SummaryStatMenu::HandleTap()
{
    if (!Open())
        return;
    // Each tap does one step: it ends the days, or shows a further page of names, or closes the
    // menu. The saved records are cleared only in the last case, as the others return before that.
    if (DayTimeAnimating())
        return EndDays();
    if (!m_untoldDead.empty())
        return ShowMoreDead();
    Hide();
    // Hiding may ask for the same; a second call does nothing, because LockCamera acts only on a
    // change.
    LockCamera(false);
    GameSave::ClearLemurSummaryStats();
    GameSave::ClearSummaryStat();
    Owed::StrikeOffAll("death");
    SoundController::PlayEffect("Button Click");
    Island::PanCameraToLikelyObjet();
}

void SummaryStatMenu::Hiding(bool stillQueued)
{
    HudDisplay::Show();
    // While the menu is still queued it keeps its camera lock; the HUD, which Update hides as long
    // as the menu is open, comes back in either case.
    if (!stillQueued)
        LockCamera(false);
    EventManager::Game::OnGameReady();
}

// Others lock the camera too: only the own lock is given back.
void SummaryStatMenu::LockCamera(bool locked)
{
    // The exchange yields the former state, so CameraController hears of a change only. Releasing
    // a lock that this menu does not hold leaves the locks of others alone.
    if (std::exchange(m_cameraLocked, locked) != locked)
        CameraController::SetCameraLock(locked);
}

// ---- Rows

bool SummaryStatMenu::SetupStats()
{
    // An open menu keeps its rows and its untold names; everything below would wipe them.
    if (Open())
        return false;
    RemoveRows(m_statHolder);
    RemoveRows(m_lemurStatHolder);
    m_untoldDead.clear();
    const double now = Utils::realtimeSinceStartup();
    // Must come before the statistics are popped, so that a refusal leaves them stored for a later
    // summary. If one was shown at second 1000, the same village is refused up to 1300 inclusive.
    // Another village passes at once, and so does the first call, as m_lastVillage is still empty.
    if (m_lastVillage == VillageInPlay::prefix && now - m_lastShown <= secondsBetween)
        return false;
    std::vector<std::shared_ptr<StatDefinition>> stats;
    while (const auto stat = GameSave::PopSummaryStat())
        if (stat->count > 0)
            stats.push_back(stat);
    // Days are counted from five minutes on: who was away for less has missed nothing.
    if (std::ranges::find(stats, daysPassed, &StatDefinition::name) == stats.end())
        return false;
    m_lastShown = now;
    m_lastVillage = VillageInPlay::prefix;
    const std::map<std::string, int> lemurStats = GameSave::LemurSummaryStats();
    // Who is gone stands first, then what has happened and who was born, then what was gathered, so that nobody
    // reads only of what was eaten: a list too long for the panel leaves out something else.
    const auto place = [](const auto& stat) { return stat->name == daysPassed ? 0 : stat->name == died ? 1
                                                  : stat->isNews                                       ? 2
                                                  : stat->name == born                                 ? 3
                                                  : stat->name == gathered                             ? 4
                                                                                                       : 5; };
    // A stable sort keeps statistics of equal place in the order they were popped. The days land
    // at index 0, on which the row limit in ShowStat relies.
    std::ranges::stable_sort(stats, {}, place);
    // The days alone are nothing to tell: without another statistic or something from the lemur no
    // summary opens, and the advice below cannot open one either.
    bool hasStats = std::any_of(stats.begin(), stats.end(), [](const auto& stat) { return stat->name != daysPassed; });
    if (!hasStats && lemurStats.empty())
        return false;
    if (const std::string text = AdviceOnChildren(); !text.empty())
    {
        const auto advice = std::make_shared<StatDefinition>(text, 1);
        advice->isNews = hasStats = true;
        // Needs the sorted list: it finds the first entry of place 2 or later. After the days and
        // the dead the advice thus gets index 2, ahead of other news, and is less likely to fall
        // to the row limit.
        stats.insert(std::ranges::lower_bound(stats, place(advice), {}, place), advice);
    }
    ShowPanelOf(m_statHolder, hasStats);
    ShowPanelOf(m_lemurStatHolder, !lemurStats.empty());

    CameraController::SetZoom(0.1f);
    CameraController::SetPosition({400, 2348, 0});
    LockCamera(true);
    for (size_t i = 0; i < stats.size(); ++i)
        ShowStat(*stats[i], static_cast<int>(i));
    // Counts from 0 apart from the other list, so both panels fill at the same time.
    int index = 0;
    for (const auto& [resource, count] : lemurStats)
        ShowLemurStat(resource, count, index++);
    return true;
}

void SummaryStatMenu::ShowStat(const StatDefinition& stat, int index)
{
    if (stat.name == daysPassed)
        return BeginDays(stat.count);
    // With the days at index 0, indices 1 to 5 get a row; whatever was sorted behind them is left
    // out.
    if (index > lastStat || !m_statHolder)
        return;
    SceneObject* row = Scenes::Instantiate(stat.isNews ? "SummaryNewsRow" : "SummaryStatRow", m_statHolder.Get());
    // The name of a news entry is its finished text, not a key, so it is not localized here.
    if (stat.isNews && row && row->Get<Label>())
        row->Get<Label>()->SetText(stat.name);
    SummaryStatHolder* holder = row ? row->Get<SummaryStatHolder>() : nullptr;
    if (!holder)
        return;
    // Rows start one after another: index 1 waits 0.75 seconds, index 5 waits 1.75.
    holder->Setup(static_cast<float>(index) * rowDelay + firstRowDelay, statSeconds, stat.name, stat.count, stat.isInt);
    if (stat.name != died)
        return;
    m_untoldDead = NamesOf(stat);
    // ShowNames tells how many names from the front it has shown; only those are removed. If 4 of
    // 7 fit, 3 stay for the taps in HandleTap.
    m_untoldDead.erase(m_untoldDead.begin(), m_untoldDead.begin() + static_cast<std::ptrdiff_t>(holder->ShowNames(m_untoldDead)));
}

// A further page of names.
void SummaryStatMenu::ShowMoreDead()
{
    constexpr size_t namesARow = 5;
    RemoveRows(m_statHolder);
    ShowPanelOf(m_lemurStatHolder, false);
    const auto addRow = [this](const std::string& text) {
        SceneObject* row = Scenes::Instantiate("SummaryNewsRow", m_statHolder.Get());
        if (Label* label = row ? row->Get<Label>() : nullptr)
            label->SetText(text);
    };
    addRow(Utils::Localize("Summary_MoreDead"));
    // Starts at 1 because the heading takes up a row. Four rows of five names make 20 a page, so
    // of 23 names 3 are left for the next tap.
    for (int row = 1; row < lastStat && !m_untoldDead.empty(); ++row)
    {
        const auto end = m_untoldDead.begin() + static_cast<std::ptrdiff_t>(std::min(namesARow, m_untoldDead.size()));
        addRow(fmt::format("{}", fmt::join(m_untoldDead.begin(), end, ", ")));
        // Only after the row is written: erasing invalidates the iterators that the join reads.
        m_untoldDead.erase(m_untoldDead.begin(), end);
    }
    SoundController::PlayEffect("Button Click");
}

void SummaryStatMenu::ShowLemurStat(const std::string& resource, int count, int index)
{
    const auto currency = std::find_if(std::begin(lemurCurrencies), std::end(lemurCurrencies), [&](const LemurCurrency& one) { return resource == one.code; });
    std::string text, icon;
    if (currency != std::end(lemurCurrencies))
    {
        text = Utils::FirstLetterToUpper(CurrencyName(currency->code, count));
        icon = currency->icon;
    }
    else if (const auto item = DataStorage::GetCraftingItem(resource))
    {
        text = Utils::Localize("Resource_" + item->id);
        icon = item->sprite;
    }
    // A resource that is neither a currency nor a crafting item gets no row. Its index is used up
    // all the same, so the next row still waits as if it were there.
    if (text.empty() || !m_lemurStatHolder)
        return;
    SceneObject* row = Scenes::Instantiate("LemurStatRow", m_lemurStatHolder.Get());
    if (LemurStatHolder* holder = row ? row->Get<LemurStatHolder>() : nullptr)
        holder->Setup(static_cast<float>(index) * rowDelay + firstRowDelay, lemurSeconds, text, count, icon);
}

// ---- The days that pass

void SummaryStatMenu::BeginDays(float days)
{
    // Days and the time to replay them are limited separately: 1 day takes 2 seconds, 8 days show
    // as 5 in 8 seconds, 20 days as 5 in 10. Progress stands at 1 during the three seconds of
    // delay, so DayTimeAnimating is true from the start.
    m_secondsToAnimate = std::min(days, mostDays);
    m_animationProgress = 1;
    m_animationDelay = 3;
    m_animationTotalTime = std::clamp(days, 2.0f, 10.0f);
    m_animationTime = 0;
}

void SummaryStatMenu::EndDays()
{
    // Zeros end DayTimeAnimating and take the offset out of DayTimeAnimation, which then gives the
    // present time. Calling it again is harmless.
    m_animationDelay = m_secondsToAnimate = m_animationProgress = 0;
}

void SummaryStatMenu::Update()
{
    // Nothing of it can be used, and the sky is worth seeing. It may come up later than this menu.
    if (Open())
        HudDisplay::Hide();
    SetShown(m_goOn, !DayTimeAnimating());
    if (m_secondsToAnimate <= 0)
        return;
    const float seconds = Time::UnscaledDeltaTime();
    // Until the delay has run out, progress is untouched and the sky holds at its starting point.
    if (m_animationDelay > 0)
    {
        m_animationDelay = std::max(m_animationDelay - seconds, 0.0f);
        return;
    }
    m_animationTime = std::min(m_animationTime + seconds, m_animationTotalTime);
    // Runs from 1 down to 0: after 3 of 10 seconds it is 0.7.
    m_animationProgress = 1 - m_animationTime / m_animationTotalTime;
    if (m_animationTime >= m_animationTotalTime)
        EndDays();
}

bool SummaryStatMenu::DayTimeAnimating()
{
    return s_instance && s_instance->m_secondsToAnimate > 0 && s_instance->m_animationProgress > 0;
}

double SummaryStatMenu::DayTimeAnimation()
{
    // A village aged 1300 seconds is at 1800, which wraps to 600 of 1200: 0.5, the middle of the
    // day.
    const double now = Utils::Repeat(GameSave::VillageAge().TotalSeconds() + dayBegan, dayLength) / dayLength;
    if (!s_instance)
        return now;
    // Goes back by the days still to be replayed. With 0.25 as the present and 1.5 days left this
    // is -1.25, so Repeat has to bring it back into the range from 0 to 1.
    return Utils::Repeat(now - Utils::Smooth01(s_instance->m_animationProgress) * s_instance->m_secondsToAnimate, 1);
}

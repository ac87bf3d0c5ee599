/*
 * Lets a developer push the open village forward in time or shift the server's time offset. Each
 * row holds an amount in one unit; its Add button turns the text into a span, asks for consent if
 * the span is long, and starts a routine that simulates it over many frames. Only one simulation
 * runs at a time, and the window refuses to close until it has ended. The offset button works
 * apart from this: it sums all the fields and saves the result.
 */
#include "devtools/windows/TimeEditor.h"

#include "data/GameSettings.h"
#include "devtools/toolkit/Controls.h"
#include "devtools/windows/CheatsMain.h"
#include "foundation/events/VillageEvents.h"
#include "foundation/GameSystem.h"
#include "foundation/Utils.h"
#include "persistence/GameSaveAccount.h"
#include "persistence/GameSaveKeys.h"
#include "persistence/GameSaveProfile.h"
#include "persistence/GameSaveVillages.h"
#include "persistence/SaveController.h"
#include "villagers/VillagerManager.h"
#include "world/Island.h"

REGISTER_COMPONENT(TimeEditor);

namespace
{
struct Unit
{
    const char* name;
    double seconds; // 0: a game year
};
constexpr Unit units[] = {{"Seconds", 1}, {"Minutes", 60}, {"Hours", 3600}, {"Days", 86400}, {"Game years", 0}};

double SecondsOf(const Unit& unit)
{
    // The length of a game year is a setting, so it is looked up at each call and not kept in the
    // constant table.
    return unit.seconds > 0 ? unit.seconds : GameSettings::gameYearToRealSeconds;
}

std::string ClockText(TimeSpan span)
{
    int days = 0, hours = 0, minutes = 0;
    float seconds = 0;
    Utils::TimeSpanConvert(span, days, hours, minutes, seconds);
    return fmt::format("{}d {}:{}:{:.2f}", days, hours, minutes, seconds);
}

std::string DateText(DateTime date)
{
    static constexpr const char* months[] = {"JAN", "FEB", "MAR", "APR", "MAY", "JUN", "JUL", "AUG", "SEP", "OCT", "NOV", "DEC"};
    const DateTime::Parts parts = date.Split();
    // The order is year, day, month. Months count from 1 and the table from 0, so 5 March 2024
    // reads "2024/05/MAR".
    return fmt::format("{:04}/{:02}/{}", parts.year, parts.day, months[parts.month - 1]);
}
}

TimeSpan TimeEditor::SpanOf(const std::string& text, double secondsPerUnit)
{
    const double amount = std::atof(text.c_str());
    // A game year is recognised by its length in seconds. For it the product is cut to whole
    // seconds, so fractions count: with a year of 1000 seconds, "1.5" gives 1500. For other units
    // the amount is cut first: "1.5" hours gives 3600 seconds. Text that is no number gives 0.
    const bool isGameYear = secondsPerUnit == GameSettings::gameYearToRealSeconds;
    return TimeSpan::FromSeconds(isGameYear ? std::trunc(amount * secondsPerUnit) : std::trunc(amount) * secondsPerUnit);
}

void TimeEditor::CheckTimeSpan(TimeSpan span)
{
    constexpr double usualDays = 3;
    // The alert may be answered after this window has gone, or while another simulation runs, so
    // both are checked when the routine is about to start and not when the button was pressed.
    const auto begin = [window = Ref(this), span] {
        if (window && !window->simulation.IsRunning())
            window->simulation = window->StartRoutine(window->ProcessAge(span));
    };
    if (span.TotalDays() <= usualDays)
        return begin();
    CheatsMain::SShowAlert("Warning!", "Simulating more than 3 days at a time is discouraged! (Game logic never simulates more than that) Are you sure?", true,
        {240, 180}, {"Confirm", "Cancel"}, [begin](int button) {
            if (button == 0)
                begin();
        });
}

Routine TimeEditor::ProcessAge(TimeSpan span)
{
    constexpr int slicesPerFrame = 4;
    // Moving both stamps back by the span makes the village look as if it had last been saved that
    // much earlier. Without a loaded roster this is all that is done, and the stamps are saved at
    // once.
    GameSave::SetSimulationPauseTime(GameSave::SimulationPauseTime() - span);
    GameSave::SetVillageLastSave(GameSave::VillagerLastSave() - span, true);
    if (!VillagerManager::Exists())
    {
        SaveController::ForceSave();
        co_return;
    }
    const std::string message = "Please wait while time is being simulated...\n";
    const Ref<Scopix::AlertWindow> alert(CheatsMain::SShowAlert("Simulating...", message, true, Scopix::AlertWindow::usualSize, {}, nullptr));
    // Held in an optional so that it can be released by hand before the forced save below, not
    // only when the routine ends.
    std::optional<SaveGuard> noSaving("simulating-process age");
    progressTracker.SetCurrentJob("Loading_Simulating");
    // One query for each age slice in the span, plus one for the remainder: with slices of 100
    // seconds, 950 seconds give 9 + 1 = 10.
    progressTracker.SetupNewQueries(static_cast<int>(span.TotalSeconds() / (GameSettings::gameYearToRealSeconds / GameSettings::ageSlices)) + 1);
    const Island::BuildingCache buildings = Island::GetBuildingCache();
    bool done = false;
    for (int loop = 0; !done; ++loop)
    {
        // Four slices run before each wait, so the window keeps drawing and the progress text can
        // change. The first wait comes before slice 4.
        if (loop > 0 && loop % slicesPerFrame == 0)
            co_await NextFrame();
        // The village may have been left meanwhile.
        if (!VillagerManager::Exists())
            break;
        progressTracker.StartQuery();
        const VillageTime now = GameSystem::GetVillageDateTime();
        done = VillagerManager::Instance()->VillagersSimUpdate(loop, now, now - span, buildings);
        progressTracker.FinishQuery();
        if (alert)
            alert->SetMessage(fmt::format("{}estimated progress: {:.1f}%", message, progressTracker.Progress() * 100));
    }
    // The loop may have ended because the village was left; then there is no roster, and nothing
    // of the village is written.
    if (VillagerManager* roster = VillagerManager::Instance())
    {
        Island::SaveBuildings(Island::GetBuildingCache());
        // The simulated span is now accounted for, so the last save moves up to the present; left
        // in the past, the same time would still look unsimulated.
        GameSave::SetVillageLastSave(GameSystem::GetGameDateTime());
        roster->VillagersAliveCheck("");
        Island::SubUpdateAll();
    }
    progressTracker.FinishAllQuery();
    EventManager::Game::OnGameTick();
    noSaving.reset();
    SaveController::ForceSave();
    if (alert)
        alert->ButtonTapped(0);
    simulation = {};
}

void TimeEditor::AddServerTimeOffset()
{
    double offset = GameSave::ServerTimeOffset();
    // Fractions count here, unlike in SpanOf: 1.5 hours and 2 minutes add 5520 seconds. The sum
    // starts from the present offset, so a negative amount takes some of it back.
    for (size_t i = 0; i < std::size(units); ++i)
        offset += std::atof(m_fields[i].c_str()) * SecondsOf(units[i]);
    GameSave::SendFloatToSave("serverTimeOffset", static_cast<float>(offset));
    CheatsMain::SaveAndWait();
}

void TimeEditor::DrawContent()
{
    Controls::Text(fmt::format("Played Time: {}\nGame Time: {}\nVillager Started: {}\nServer Time Offset: {}", ClockText(GameSave::TimeSinceInstall()),
        ClockText(GameSave::VillageAge()), DateText(GameSave::VillageStartedDate().date), Utils::SecondsToString(static_cast<int>(GameSave::ServerTimeOffset()))));
    Controls::Line();
    for (size_t i = 0; i < std::size(units); ++i)
    {
        Controls::Field(units[i].name, m_fields[i], Controls::Content::Decimal);
        Controls::SameLine();
        // The field is emptied as its text is taken, so a second press does not add the same
        // amount again.
        if (Controls::Button(fmt::format("Add {}", units[i].name)))
            CheckTimeSpan(SpanOf(std::exchange(m_fields[i], ""), SecondsOf(units[i])));
    }
    Controls::Line();
    if (Controls::Button("Add to the server's time"))
        AddServerTimeOffset();
}

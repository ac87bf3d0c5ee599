/*
 * Keeps two numbers for a tutorial, the steps presented and the seconds waited, as records in the
 * same store as its progress. Noted() and Note() read and write them, and BeginAnew() uses both to
 * restart tutorials without paying their presents twice.
 */
#include "presentation/tutorial/TutorialProgress.h"

#include "data/DataStorage.h"
#include "data/TutorialDefinition.h"
#include "persistence/GameSaveProfile.h"
#include "persistence/GameSaveTutorials.h"
#include "presentation/TutorialController.h"

namespace
{
constexpr const char* first = "FirstPlay";
// The space belongs to the key: "Farm" is noted under "Farm presented".
constexpr const char* presented = " presented";
constexpr const char* waited = " waited";

int Noted(const std::string& id)
{
    const auto note = GameSave::GetTutorial(id);
    return note ? note->step : 0;
}

void Note(const std::string& id, int number)
{
    // An unknown id reads as 0, so noting 0 for it creates no record.
    if (Noted(id) != number)
        GameSave::Tutorials().SetObject(std::make_shared<TutorialSave>(TutorialSave{.id = id, .step = number}));
}
}

int Tutorial::StepsPresented(const std::string& id) { return Noted(id + presented); }
// Never goes down: with 6 noted, 4 changes nothing.
void Tutorial::SetStepsPresented(const std::string& id, int steps) { Note(id + presented, std::max(steps, StepsPresented(id))); }
int Tutorial::SecondsWaited(const std::string& id) { return Noted(id + waited); }
void Tutorial::SetSecondsWaited(const std::string& id, int seconds) { Note(id + waited, seconds); }

bool Tutorial::IsFirstKnown()
{
    const std::vector<std::string>& completed = GameSave::TutorialCompletedLifetime();
    return GameSave::TutorialCompleted(first) || std::ranges::find(completed, first) != completed.end();
}

void Tutorial::BeginAnew()
{
    TutorialController::ForceCleanAll();
    for (const auto& definition : DataStorage::Tutorials())
    {
        const auto record = GameSave::GetTutorial(definition->id);
        if (!record || definition->id.find("Survival") != std::string::npos)
            continue;
        // Has to come before the step is set to 0, or the count would be lost.
        SetStepsPresented(definition->id, record->step);
        SetSecondsWaited(definition->id, 0);
        record->step = 0;
        record->done = record->active = false;
        GameSave::Tutorials().SetObject(record);
    }
}

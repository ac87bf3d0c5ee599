// Lessons.
#include "persistence/GameSaveStore.h"
#include "persistence/GameSaveTutorials.h"

SaveObjectList<TutorialSave, std::string>& GameSave::Tutorials() { return Get().tutorialProgress; }
std::shared_ptr<TutorialSave> GameSave::GetTutorial(const std::string& id) { return Tutorials().GetObject(id); }

// A lesson without a record counts as not completed, just like one that has a record but isn't
// done.
bool GameSave::TutorialCompleted(const std::string& id)
{
    const auto tutorial = GetTutorial(id);
    return tutorial && tutorial->done;
}

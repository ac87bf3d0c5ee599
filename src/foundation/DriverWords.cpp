// What the driver can ask of the event hub and of the application's shell.
#include "data/EnumConvert.h"
#include "engine/driver/Driver.h"
#include "foundation/EventManager.h"
#include "foundation/GameScreen.h"
#include "foundation/GameSystem.h"
#include "foundation/HubEvent.h"
#include "foundation/SceneLoadControl.h"
#include "foundation/TransitionScreen.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSave.h"
#include "persistence/SaveController.h"
#include "world/CameraController.h"

namespace
{
// The screen that the player can use; none while screens change.
std::string ScreenName(std::string_view)
{
    const GameScreen* screen = GameSystem::ActiveGameControl();
    const bool changing = TransitionScreen::IsActive() || SceneLoadControl::IsActive();
    return std::string(NameOf(screen && !changing ? screen->GameScene() : GameScenes::NONE));
}

// All that are held, or those of one kind.
std::string Locks(std::string_view kind)
{
    const std::pair<std::string_view, int> locks[] = {
        {"input", GameSystem::InputLocks()}, {"save", SaveController::LockCount()}, {"camera", CameraController::IsCameraLocked()}};
    int sum = 0;
    for (const auto& [name, count] : locks)
        if (kind.empty() || kind == name)
            sum += count;
    return std::to_string(sum);
}

// By menus, one each while it is on the screen.
std::string Pauses(std::string_view)
{
    return std::to_string(EventManager::System::GamePaused.TimesRaised() - EventManager::System::GameUnpaused.TimesRaised());
}

std::string TimesRaised(std::string_view name)
{
    const HubEventBase* event = HubEventBase::Find(name);
    if (!event)
        throw Driver::Failure(fmt::format("there is no event {}", name));
    return std::to_string(event->TimesRaised());
}

// The flags in use, or whether one of them is set.
std::string State(std::string_view flag)
{
    const GameState state = VillageInPlay::state;
    if (flag.empty())
        return EnumConvert::ToStringNames(state);
    return HasAny(state, EnumConvert::ToGameState(flag)) ? "true" : "false";
}

std::string Currency(std::string_view code) { return std::to_string(GameSave::GetCurrency(std::string(code))); }

std::string Saved(std::string_view key) { return SaveController::LastText(std::string(key)); }

constexpr std::string_view entering = R"(until screen MENU 60
wait 1
tap "Play"
until screen GAME 60
wait 1
)";

// Whatever shows is answered or closed, lets go or comes to its end: then the village can be played, and nothing of all
// that is left.
constexpr std::string_view resting = R"(release
given backend delay 0
repeat 6
given tutorial done
try tap "Play"
try tap "No"
wait 0.5
try press 0
wait 0.5
try tap "Skip"
wait 0.5
try tap OptionA
wait 0.5
try tap "Go on"
wait 0.5
try tap "Open it"
wait 0.5
try tap "Okay"
wait 0.5
try tap "No thanks"
wait 0.5
try tap "Click to go on"
wait 0.5
back
wait 1
try tap "No"
wait 0.5
end
until state Normal true 30
until locks = 0 30
expect pauses = 0
expect alert = none
expect menu = none
expect quits = false
)";

[[maybe_unused]] const bool registered = Driver::Phrase("enter", entering) && Driver::Phrase("rest", resting)
    && Driver::Answer("screen", ScreenName) && Driver::Answer("locks", Locks) && Driver::Answer("pauses", Pauses)
    && Driver::Answer("raised", TimesRaised) && Driver::Answer("state", State) && Driver::Answer("currency", Currency)
    && Driver::Answer("save", Saved);
}

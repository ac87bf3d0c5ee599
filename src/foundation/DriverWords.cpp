// What the driver can ask of the event hub and of the application's shell.
#include "data/EnumConvert.h"
#include "engine/driver/Driver.h"
#include "foundation/events/SceneEvents.h"
#include "foundation/GameScreen.h"
#include "foundation/GameSystem.h"
#include "foundation/HubEvent.h"
#include "foundation/SceneLoadControl.h"
#include "foundation/TransitionScreen.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSaveCurrencies.h"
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

[[maybe_unused]] const bool registered = Driver::Answer("screen", ScreenName) && Driver::Answer("locks", Locks)
    && Driver::Answer("pauses", Pauses)
    && Driver::Answer("raised", TimesRaised) && Driver::Answer("state", State) && Driver::Answer("currency", Currency)
    && Driver::Answer("save", Saved);
}

// For driver scripts: the time of the day, the weather, and a story that happens now.
#include "data/DataStorage.h"
#include "data/IslandEventDefinition.h"
#include "engine/driver/Driver.h"
#include "foundation/events/IslandEvents.h"
#include "foundation/GameSystem.h"
#include "foundation/Utils.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/GameSaveVillages.h"
#include "world/LandLook.h"
#include "world/MapEffectsController.h"

namespace
{
// The village grows older until it is that late on another day: the first evening is longer than others.
void SetTimeOfDay(std::string_view time)
{
    const double later = Utils::Repeat(Driver::ToNumber(time) - MapEffectsController::DayTime(), 1);
    GameSave::SetVillageStartedDate(GameSave::VillageStartedDate().AddSeconds(-1200 * (1 + later)));
}

// For the next hour, at its strongest in the middle.
void SetRain(std::string_view intensity)
{
    GameSave::SetIslandRainStartTimer(GameSystem::GetVillageDateTime().AddSeconds(-1800));
    GameSave::SetIslandRainFor(3600);
    GameSave::SetIslandRainIntensity(static_cast<float>(Driver::ToNumber(intensity)));
}

void StartEvent(std::string_view id)
{
    if (!DataStorage::GetIslandEvent(std::string(id)))
        throw Driver::Failure(fmt::format("there is no island event \"{}\"", id));
    GameSave::SetIslandEventToTrigger(std::string(id));
    EventManager::Game::OnIslandEventTriggered(std::string(id));
}

[[maybe_unused]] const bool registered = Driver::Given("daytime", SetTimeOfDay) && Driver::Given("rain", SetRain) && Driver::Given("event", StartEvent)
    && Driver::Answer("daytime", [](std::string_view) { return fmt::format("{:.3f}", MapEffectsController::DayTime()); })
    && Driver::Answer("rain", [](std::string_view) { return fmt::format("{:.2f}", MapEffectsController::RainAmount()); })
    && Driver::Answer("burnt", [](std::string_view) { return fmt::format("{:.2f}", LandLook::BurntShare()); });
}

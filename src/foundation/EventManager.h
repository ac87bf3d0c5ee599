#pragma once
#include "engine/core/Scenes.h"
#include "engine/data/Json.h"
#include "foundation/GameScenes.h"
#include "foundation/HubEvent.h"

#include <any>
#include <map>
#include <memory>
#include <string>
#include <vector>

struct CurrencyValue;
namespace Cutscene { struct CutsceneDefinition; }
struct DailyRewardsItemDefinition;
struct LeaderboardEntry;
struct LocalNotificationDefinition;
struct ServerInventoryItem;
struct StatusReport;
struct StoreItemDefinition;
class InteractiveObject;
class MenuBase;
class SaveValue;
class Villager;
enum class GameState : int;
enum class SkillType : int;

// What a menu is shown with; each menu says what it takes.
using MenuParameters = std::vector<std::any>;

// The game's one hub: components that know nothing of each other react here to what happens
// elsewhere. Subscribe with EventManager::Load::UserLoaded.Subscribe(this, &X::HandleUserLoaded),
// raise with EventManager::Load::OnUserLoaded(). Handlers run at once, in order of subscription.
// Maps and lists go by reference: later handlers and the raiser see what a handler changes.
struct EventManager
{
#define AREA(Area) struct Area {
#define EVENT(Area, Name, RaiseName, ...)  \
    static HubEvent<__VA_ARGS__> Name;     \
    static void RaiseName(auto&&... args) { Name.Raise(args...); }
#define END_AREA };
#include "foundation/Events.inl"
#undef AREA
#undef EVENT
#undef END_AREA
};

#pragma once
#include "data/DataStorage.h"
#include "engine/app/App.h"
#include "engine/core/SceneObject.h"
#include "engine/time/Time.h"
#include "foundation/AssetLoader.h"
#include "foundation/EventManager.h"
#include "foundation/GameSystem.h"
#include "persistence/BaseClientPlugin.h"
#include "persistence/GameSave.h"
#include "persistence/SaveController.h"

// A backend that only tells the time.
class ClockOnly : public BaseClientPlugin
{
    void PreInit() override {}
    void DoLoginFlow() override {}
    DateTime InternalUTCTime() const override { return Time::UniversalNow(); }
    void HandleSaveRequest(std::map<std::string, SaveValue>&) override {}
    void HandleCurrencySaveRequest(std::map<std::string, CurrencyValue>&) override {}
    void HandleCloudScriptRequest(const std::string&, const Json&) override {}
    void HandleCloudScriptResponse(const std::string&, const Json&) override {}
};

// The main village, new and open, with the real content: what tests and benchmarks of the island begin
// with. The object that holds it stays when a scene replaces the others.
inline void OpenNewVillage()
{
    App::OpenContent(SOURCE_DIR "/content");
    SceneObject& game = SceneObject::Create("Game");
    game.Add<ClockOnly>();
    game.Add<SaveController>();
    game.Add<GameSave>();
    game.Add<GameSystem>();
    game.Add<DataStorage>();
    game.Add<AssetLoader>();
    game.SurviveSceneLoads();
    GameSave::LoadCustomGame("", nullptr);
    std::map<std::string, SaveValue> nothing;
    std::map<std::string, int> noMoney;
    EventManager::Save::OnCustomVillageLoaded(std::string(), nothing, noMoney);
}

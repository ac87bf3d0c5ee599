#pragma once
#include "data/DataStorage.h"
#include "engine/app/App.h"
#include "engine/core/SceneObject.h"
#include "engine/time/Time.h"
#include "foundation/AssetLoader.h"
#include "foundation/events/SaveEvents.h"
#include "foundation/GameSystem.h"
#include "persistence/BaseClientPlugin.h"
#include "persistence/GameSaveVillages.h"
#include "persistence/SaveController.h"

// A backend that tells the time, and for the rest remembers what it is asked until a test answers.
class ClockOnly : public BaseClientPlugin
{
public:
    struct Call
    {
        std::string script;
        Json argument;
        Asker asker;
    };
    static inline std::vector<Call> calls;
    // To the call that waits longest; none: it is refused.
    static void Answer(std::optional<Json> reply = std::nullopt)
    {
        const Call call = calls.front();
        calls.erase(calls.begin());
        if (call.asker.answer)
            call.asker.answer(reply ? &*reply : nullptr);
    }

private:
    void PreInit() override { calls.clear(); }
    void DoLoginFlow() override {}
    DateTime InternalUTCTime() const override { return Time::UniversalNow(); }
    void HandleSaveAllRequest(std::map<std::string, SaveValue>&, std::map<std::string, CurrencyValue>&) override {}
    void RunScript(const std::string& script, const Json& argument, const Asker& asker) override { calls.push_back({script, argument, asker}); }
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
    game.Add(*ComponentType::Find("GameSaveStore"));
    game.Add<GameSystem>();
    game.Add<DataStorage>();
    game.Add<AssetLoader>();
    game.SurviveSceneLoads();
    GameSave::LoadCustomGame("", nullptr);
    std::map<std::string, SaveValue> nothing;
    std::map<std::string, int> noMoney;
    EventManager::Save::OnCustomVillageLoaded(std::string(), nothing, noMoney);
    ClockOnly::calls.clear(); // what a village asks when it opens
}

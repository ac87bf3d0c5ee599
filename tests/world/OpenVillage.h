#pragma once
#include "data/GameSettings.h"
#include "data/ObjectProperties.h"
#include "engine/assets/Assets.h"
#include "engine/core/Loop.h"
#include "engine/core/Random.h"
#include "engine/core/Scenes.h"
#include "engine/draw/SpriteRenderer.h"
#include "foundation/events/VillagerEvents.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSaveObjects.h"
#include "persistence/StatusReport.h"
#include "presentation/CutsceneController.h"
#include "world/Island.h"
#include "world/NewVillage.h"
#include "world/Objects.h"

#include <gtest/gtest.h>

// The main village, new and open, for tests of what stands on the island: saved state, designer data,
// the island and the real content, with no backend and no map. The server's clock goes with the test's.
class OpenVillage : public testing::Test
{
protected:
    // Keeps what the player was told last.
    class Listener : public Component
    {
    public:
        void Awake() override { EventManager::Game::StatusUpdate.Subscribe(this, &Listener::Hear); }
        void Hear(const StatusReport& report) { last = report; }
        StatusReport last;
    };

    void SetUp() override
    {
        OpenNewVillage();
        SceneObject::Create("Island").Add<Island>();
        heard = &SceneObject::Create("Listener").Add<Listener>();
    }
    void TearDown() override
    {
        CutsceneController::EndWithVillage(); // or the next village waits for the stories of this one
        GameSettings::Reset();
        Random::ClearScript();
        Assets::Clear();
        Scenes::source = nullptr;
        Scenes::ForgetTemplates();
    }

    // An object with a sprite and what `more` says of its component, set up as the village does it.
    template <class T>
    static T& Place(const std::string& identifier, const std::string& more = "")
    {
        SceneObject* object = Scenes::InstantiateFrom(Json::Parse(R"({"name":")" + identifier + R"(","components":[{"type":"SpriteRenderer"},{"type":"BoxCollider"},{"type":")"
            + std::string(TypeOf<T>().name) + R"(","identifier":")" + identifier + '"' + (more.empty() ? "" : "," + more) + "}]}"));
        T& component = *object->Get<T>();
        component.Setup();
        return component;
    }
    static ObjectProperties& Row(const std::string& id)
    {
        auto row = std::make_shared<ObjectProperties>();
        row->id = id;
        DataStorage::ObjectProps().push_back(row);
        return *row;
    }
    static const std::string& SpriteOf(const InteractiveObject& object) { return PictureOf(object)->sprite; }
    // The record as the village keeps it.
    template <class Record>
    static std::shared_ptr<Record> Saved(const std::string& id)
    {
        return std::dynamic_pointer_cast<Record>(GameSave::InteractiveObjects().GetObject(id));
    }
    static void Wait(double seconds, double frame = 0.05)
    {
        for (double passed = 0; passed < seconds - frame / 2; passed += frame)
            Loop::Frame(frame);
    }

    Listener* heard = nullptr;
};

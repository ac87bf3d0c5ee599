/*
 * Runs the save system without a backend or a real clock. A test opens a village from texts it
 * made up, changes GameSave and lets time pass with Wait; what the controller sends reaches
 * RecordingClient. The client never reports success or failure by itself: until a test raises
 * OnGameSaved or OnGameSaveFailed, a request counts as still on its way.
 */
#pragma once
#include "engine/core/Loop.h"
#include "engine/core/SceneObject.h"
#include "engine/time/Time.h"
#include "foundation/events/SaveEvents.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSaveVillages.h"
#include "persistence/SaveController.h"

#include <gtest/gtest.h>

// Stands in for the backend's client: remembers requests and answers when told.
class RecordingClient : public Component
{
public:
    void Awake() override
    {
        EventManager::Save::SaveAllRequest.Subscribe(this, &RecordingClient::Take);
    }
    void Take(std::map<std::string, SaveValue>& data, std::map<std::string, CurrencyValue>& currencies)
    {
        requests.push_back(data);
        difference = currencies["LS"].Difference();
        // An empty text deletes its key, so stored can be handed to OpenVillage as the next start
        // would find it.
        for (const auto& [key, value] : data)
            if (value.GetString().empty())
                stored.erase(key);
            else
                stored[key] = value;
    }

    std::vector<SaveData> requests;
    SaveData stored;
    int difference = 0;
};

class Saving : public testing::Test
{
protected:
    void SetUp() override
    {
        client = &SceneObject::Create("Client").Add<RecordingClient>();
        SceneObject::Create("SaveController").Add<SaveController>();
        SceneObject::Create("GameSave").Add(*ComponentType::Find("GameSaveStore"));
        Wait(40);
    }
    // The prefix outlives a test and would put the next one into the wrong village.
    void TearDown() override { VillageInPlay::prefix.clear(); }
    static void Wait(double seconds)
    {
        // Goes in half seconds, so Wait(4) runs eight frames.
        for (double passed = 0; passed < seconds; passed += 0.5)
        {
            Time::AdvanceManually(0.3);
            Loop::Frame(0.2);
        }
    }
    static void OpenVillage(SaveData data = {})
    {
        GameSave::LoadCustomGame("", nullptr);
        std::map<std::string, int> none;
        EventManager::Save::OnCustomVillageLoaded(std::string(), data, none);
    }
    RecordingClient* client = nullptr;
};

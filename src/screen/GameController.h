#pragma once
#include "foundation/GameScreen.h"
#include "screen/VillageInPlay.h"

// The village screen.
class GameController : public GameScreen
{
public:
    GameScenes GameScene() const override { return GameScenes::GAME; }

    static std::string VillagePrefix() { return VillageInPlay::prefix; }
    static void SetVillagePrefix(const std::string& prefix) { VillageInPlay::prefix = prefix; }
    static void SetScenarioGiven(const std::string& /*scenario*/) {}
    static void SetNewMapSave(bool /*isNew*/) {}
    static void SetClosing() { VillageInPlay::closing = true; }
    static void WasPaused(bool /*paused*/) {}
    static void CancelInput() {}
};

#pragma once
#include "engine/core/Component.h"

#include <optional>
#include <string>

class GameScreen;

// The way from everywhere in the game to its full screens.
class GameControlAccess : public Component
{
public:
    // The village that the next end of loading goes to, none: the main menu. Outlives a restart.
    static inline std::optional<std::string> autoPlay;

    static void GotoMenu(bool survival);
    // The alternate world is that of the survival villages; only there the last two count.
    static void GotoCustomGame(const std::string& prefix, bool alternateWorld, const std::string& scenario, bool newSave);
    // A village as it was left; the main one has the empty prefix.
    static void GotoVillage(const std::string& prefix);
    static void GotoGame();
    static void GotoMap();
    static void ResetGame(); // starts the application anew
    static void SetAutoPlay(const std::string& game) { autoPlay = game; }
    static void HideViews();
    static void ShowViews();
    void IntroCutscene();
    void OpenCrafting();
    void OpenOptions();

    void Awake() override;
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    void HandleGameLoaded();

    static inline Ref<GameControlAccess> s_instance;
    Ref<SceneObject> m_gameSystemRoot;
    Ref<GameScreen> m_loadingControl, m_gameControl, m_mapControl, m_menuControl;
};

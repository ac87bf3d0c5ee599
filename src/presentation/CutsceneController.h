#pragma once
#include "engine/core/Component.h"
#include "presentation/cutscene/CutsceneDefinition.h"

#include <memory>
#include <string>

class Camera;
class Turn;

// Tells the island's stories, one after the other, over the whole screen. While one is told the input is
// locked for all but its own page, and the HUD is away. The component stands in the scene that is added
// for each story.
class CutsceneController final : public Component
{
public:
    // Waits its turn on the stage. CutsceneFinished follows unless the village is left before, without a script for
    // a story that there isn't.
    static void PlayCutscene(const std::string& id);
    // A part of what has the stage already.
    static void PlayWithin(const Turn& turn, const std::string& id);
    // Ends the present one, wherever it is.
    static void FinishPlaying();
    // The first one that waits, if it can be told now. Asked in each frame of a village.
    static void PlayNext();
    // The village is left: the present one ends where it is, and those that wait don't begin.
    static void EndWithVillage();

    // From the request until the page is closed; none: nothing is told.
    static inline std::shared_ptr<Cutscene::CutsceneDefinition> currentCutscene;
    // What draws the page.
    static Camera* GetCamera();

    void HandleSkip() { FinishPlaying(); }

    void Awake() override;
    void Start() override;
    void OnDestroy() override;
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    static std::shared_ptr<Cutscene::CutsceneDefinition> Read(const std::string& id);
    static void Begin(const std::string& id);
    static void Launch();
    static void Close();
    static void RemovePage();
    static void End();
    Routine Open();
    void PutTouchesInFront();

    static inline Ref<CutsceneController> s_instance;
    static inline bool s_isClosing = false;

    Ref<Camera> m_camera;
    Ref<SceneObject> m_touches; // what the player can touch
};

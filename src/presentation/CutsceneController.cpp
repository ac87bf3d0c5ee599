#include "presentation/CutsceneController.h"

#include "engine/core/Scenes.h"
#include "engine/draw/Camera.h"
#include "engine/ui/TransparencyGroup.h"
#include "foundation/AssetLoader.h"
#include "foundation/DebugTool.h"
#include "foundation/EventManager.h"
#include "foundation/GameScreen.h"
#include "foundation/GameSystem.h"
#include "foundation/TransitionScreen.h"
#include "presentation/cutscene/NodeController.h"
#include "screen/GameController.h"
#include "screen/MenuController.h"

REGISTER_COMPONENT(CutsceneController);

using Cutscene::CutsceneDefinition;
using Cutscene::NodeController;

namespace
{
// Whatever lies over the page or could be touched beside it. Given back however the story ends.
struct Stage
{
    Stage()
    {
        if (const GameScreen* village = GameSystem::ActiveGameControl())
            hud = village->Object().Get<TransparencyGroup>();
        ShowHud(false);
    }
    ~Stage()
    {
        ShowHud(true);
        // Another menu may have pushed it aside.
        if (menu)
            MenuController::Hide(menu.Get());
    }
    void ShowHud(bool shows) const
    {
        if (hud)
            hud->opacity = shows ? 1.0f : 0.0f;
    }

    const InputGuard input;
    const Ref<MenuBase> menu = MenuController::ShowAndGet("BlankMenu");
    Ref<TransparencyGroup> hud;
};
std::unique_ptr<Stage> s_stage; // while a page is open
}

std::span<const Field> CutsceneController::Fields()
{
    static constexpr Field fields[] = {
        FIELD(CutsceneController, "camera", m_camera),
        FIELD(CutsceneController, "touches", m_touches),
    };
    return fields;
}

std::span<const Operation> CutsceneController::Operations()
{
    static constexpr Operation operations[] = {OPERATION(CutsceneController, HandleSkip)};
    return operations;
}

// ---- From the request to the open page

void CutsceneController::PlayCutscene(const std::string& id)
{
    if (GameController::Ready() && !currentCutscene)
        Begin(id);
    else if (std::ranges::find(s_queue, id) == s_queue.end())
        s_queue.push_back(id);
}

void CutsceneController::PlayNext()
{
    // Each leaves the queue first: one that fails would stand in the way of all others.
    while (GameController::Ready() && !currentCutscene && !s_queue.empty())
    {
        const std::string id = s_queue.front();
        s_queue.erase(s_queue.begin());
        Begin(id);
    }
}

std::shared_ptr<CutsceneDefinition> CutsceneController::Read(const std::string& id)
{
    const auto text = AssetLoader::GetAsset<TextAsset>("Cutscenes/" + id, NodeController::Behavior());
    if (!text)
    {
        DebugTool::LogError("{} is not a valid cutscene!\nPerhaps not the proper case bundle?", id);
        return nullptr;
    }
    try
    {
        return std::make_shared<CutsceneDefinition>(CutsceneDefinition::Parse(text->text));
    }
    catch (const Json::Error& error)
    {
        DebugTool::LogError("Couldn't parse cutscene! id: {}\n{}", id, error.what());
        return nullptr;
    }
}

void CutsceneController::Begin(const std::string& id)
{
    currentCutscene = Read(id);
    if (!currentCutscene)
        return EventManager::Cutscenes::OnCutsceneFinished(id, nullptr);
    std::erase(s_queue, currentCutscene->id);
    GameController::UpdateGameState(false, false);
    TransitionScreen::DoTransition(Launch, {}, false);
}

// The screen is covered.
void CutsceneController::Launch()
{
    if (!GameController::Ready())
        return End();
    s_stage = std::make_unique<Stage>();
    DebugTool::Log("Play cutscene {}", currentCutscene->id);
    if (!Scenes::Load("CutsceneStripped", Scenes::Mode::Added))
        End();
}

void CutsceneController::Awake()
{
    s_instance = this;
}

void CutsceneController::Start()
{
    PutTouchesInFront();
    StartRoutine(Open());
}

// A locked input lies over the game's interface, and what may still be answered lies above that.
void CutsceneController::PutTouchesInFront()
{
    SceneObject* interface = GameSystem::UICanvasRoot();
    const SceneObject* alerts = interface ? interface->FindChild("AlertPop") : nullptr;
    if (!alerts || !m_touches)
        return;
    const int place = alerts->SiblingIndex();
    m_touches->SetParent(interface, false);
    m_touches->SetSiblingIndex(place);
}

Routine CutsceneController::Open()
{
    co_await EndOfFrame();
    NodeController::SetPositionWithoutTransition(0, true);
    NodeController::Play();
    EventManager::Cutscenes::OnCutsceneStarted(currentCutscene->id, currentCutscene);
}

// ---- The end

void CutsceneController::FinishPlaying()
{
    // The skip button may come while the last page closes by itself.
    if (s_instance && !std::exchange(s_isClosing, true))
        TransitionScreen::DoTransition(Close, {}, false);
}

void CutsceneController::Close()
{
    if (!s_instance)
        return;
    SceneObject& object = s_instance->Object();
    s_instance.Clear();
    object.Destroy();
    Scenes::UnloadLater(object.GetScene());
    End();
    PlayNext();
}

void CutsceneController::End()
{
    s_isClosing = false;
    s_stage.reset();
    if (const auto script = std::exchange(currentCutscene, nullptr))
        EventManager::Cutscenes::OnCutsceneFinished(script->id, script);
}

void CutsceneController::OnDestroy()
{
    if (m_touches)
        m_touches->Destroy();
    // The village went away in the middle of the story.
    if (s_instance.GetDying() == this)
        End();
}

Camera* CutsceneController::GetCamera()
{
    return s_instance ? s_instance->m_camera.Get() : nullptr;
}

#include "presentation/CutsceneController.h"

#include "engine/core/Scenes.h"
#include "engine/draw/Camera.h"
#include "engine/ui/TransparencyGroup.h"
#include "foundation/AssetLoader.h"
#include "foundation/DebugTool.h"
#include "foundation/events/CutsceneEvents.h"
#include "foundation/GameScreen.h"
#include "foundation/GameSystem.h"
#include "foundation/TransitionScreen.h"
#include "foundation/VillageInPlay.h"
#include "presentation/cutscene/NodeController.h"
#include "screen/GameController.h"
#include "screen/MenuController.h"
#include "screen/Owed.h"
#include "screen/Stage.h"

REGISTER_COMPONENT(CutsceneController);

using Cutscene::CutsceneDefinition;
using Cutscene::NodeController;

namespace
{
// Whatever lies over the page or could be touched beside it. Given back however the story ends.
struct Surroundings
{
    Surroundings()
    {
        if (const GameScreen* village = GameSystem::ActiveGameControl())
            hud = village->Object().Get<TransparencyGroup>();
        ShowHud(false);
    }
    ~Surroundings()
    {
        ShowHud(true);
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
std::unique_ptr<Surroundings> s_surroundings; // while a page is open

struct Request
{
    std::string id; // each once
    std::unique_ptr<Turn> turn;
};
std::vector<Request> s_queue;
std::unique_ptr<Turn> s_turn; // of the present story

std::string TakeNext()
{
    const Request next = std::move(s_queue.front());
    s_queue.erase(s_queue.begin());
    return next.id;
}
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
    if (std::ranges::find(s_queue, id, &Request::id) == s_queue.end())
        s_queue.push_back({id, std::make_unique<Turn>(Act::Scene)});
    PlayNext();
}

void CutsceneController::PlayWithin(const Turn&, const std::string& id)
{
    if (!currentCutscene)
        Begin(id);
}

void CutsceneController::PlayNext()
{
    // Each leaves the queue first: one that fails would stand in the way of all others.
    while (GameController::Ready() && !currentCutscene && !s_queue.empty() && s_queue.front().turn->Take())
    {
        s_turn = std::move(s_queue.front().turn);
        Begin(TakeNext());
        if (!currentCutscene)
            s_turn.reset();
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
    {
        Owed::StrikeOff("story", id);
        return EventManager::Cutscenes::OnCutsceneFinished(id, nullptr);
    }
    // Whatever its author has named it: who asked waits for this name.
    currentCutscene->id = id;
    GameController::UpdateGameState(false, false);
    TransitionScreen::DoTransition(Launch, {}, false);
}

// The screen is covered.
void CutsceneController::Launch()
{
    if (!GameController::Ready() || VillageInPlay::closing)
        return End();
    s_surroundings = std::make_unique<Surroundings>();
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
    RemovePage();
    Owed::StrikeOff("story", currentCutscene->id);
    std::unique_ptr<Turn> turn = std::move(s_turn);
    End();
    // The next one takes over while the screen is still covered.
    while (turn && !currentCutscene && !s_queue.empty())
        Begin(TakeNext());
    if (currentCutscene)
        s_turn = std::move(turn);
}

void CutsceneController::RemovePage()
{
    SceneObject& object = s_instance->Object();
    s_instance.Clear();
    object.Destroy();
    Scenes::UnloadLater(object.GetScene());
}

void CutsceneController::End()
{
    s_isClosing = false;
    s_surroundings.reset();
    s_turn.reset();
    if (const auto script = std::exchange(currentCutscene, nullptr))
        EventManager::Cutscenes::OnCutsceneFinished(script->id, script);
}

void CutsceneController::EndWithVillage()
{
    s_queue.clear();
    if (s_instance)
        RemovePage();
    currentCutscene.reset();
    End();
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

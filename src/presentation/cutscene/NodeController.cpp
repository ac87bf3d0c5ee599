/*
 * Leads through the nodes of the current cutscene. Play starts one routine that waits out a node's
 * times, holds until the waiting flag is cleared, moves on and announces the next node through
 * NodeChanged; after the last node it calls Stop. A tap, Enter, Space or the back button clears
 * that flag, unless a line is still being written. The static functions work on the instance that
 * Awake sets.
 */
#include "presentation/cutscene/NodeController.h"

#include "engine/core/SceneObject.h"
#include "engine/input/Input.h"
#include "engine/time/Time.h"
#include "foundation/DebugTool.h"
#include "presentation/CutsceneController.h"
#include "presentation/SoundController.h"
#include "presentation/cutscene/DialogueController.h"
#include "screen/AlertPop.h"

namespace Cutscene
{
REGISTER_COMPONENT(NodeController);

std::span<const Field> NodeController::Fields()
{
    static constexpr Field fields[] = {
        FIELD(NodeController, "continueDisplay", m_continueDisplay),
        FIELD(NodeController, "continueBlocker", m_continueBlocker),
    };
    return fields;
}

std::span<const Operation> NodeController::Operations()
{
    static constexpr Operation operations[] = {OPERATION(NodeController, HandleTapToContinue)};
    return operations;
}

void NodeController::Awake()
{
    s_instance = this;
}

void NodeController::Start()
{
    BackButtonController::Register(this);
}

void NodeController::Update()
{
    // While an alert shows, the keys don't turn the page behind it.
    if ((Input::WentDown(Key::Enter) || Input::WentDown(Key::Space)) && !AlertPop::IsShowing())
        HandleTapToContinue();
}

void NodeController::OnDestroy()
{
    // Start handed over a pointer to this object, so it has to be withdrawn before the object is
    // gone.
    BackButtonController::Unregister(this);
}

// ---- Where the story is

const NodeDefinition* NodeController::NodeAt(int position)
{
    // No cutscene and a position outside the nodes are both logged and give null. With 5 nodes the
    // positions are 0 to 4, and asking for 5 logs "5 out of 4".
    const auto& script = CutsceneController::currentCutscene;
    if (!script)
        DebugTool::LogError("Not working on a cutscene?");
    else if (position >= 0 && position < static_cast<int>(script->nodes.size()))
        return &script->nodes[static_cast<size_t>(position)];
    else
        DebugTool::LogError("Out of range! trying to reach {} out of {}", position, static_cast<int>(script->nodes.size()) - 1);
    return nullptr;
}

const NodeDefinition* NodeController::CurrentNode()
{
    return s_instance ? NodeAt(s_instance->m_currentNode) : nullptr;
}

bool NodeController::MoveTo(int position)
{
    // A refused move keeps the present position, and the callers then send no event.
    if (!NodeAt(position))
        return false;
    m_currentNode = position;
    return true;
}

void NodeController::SetPosition(int position, bool forced)
{
    if (!s_instance || !s_instance->MoveTo(position))
        return;
    SoundController::PlayEffect("Page Turn");
    NodeChanged(*CurrentNode(), forced);
}

void NodeController::SetPositionWithoutTransition(int position, bool forced)
{
    if (!s_instance || !s_instance->MoveTo(position))
        return;
    // A copy, so that the listeners see no transition while the script keeps its own time.
    // Playback reads the script and still waits the full time if it starts on this node.
    NodeDefinition node = *CurrentNode();
    node.transitionTime = 0;
    NodeChanged(node, forced);
}

// ---- Going on

void NodeController::Play()
{
    if (!s_instance)
        return;
    s_instance->m_continueBlocker->SetActive(true);
    // The position is neither reset nor announced here: the story goes on from the node that was
    // set last.
    s_instance->m_playback = s_instance->StartRoutine(s_instance->Playback());
}

Routine NodeController::Playback()
{
    const auto isTapped = [this] { return !m_isWaitingToContinue; };
    while (const NodeDefinition* node = CurrentNode())
    {
        // Read before the first wait, because the position may be changed from outside while the
        // routine sleeps.
        const bool waitsForTap = node->waitForTap;
        const double end = Time::Running() + node->transitionTime + node->timeToWait;
        while (Time::Running() <= end)
            co_await NextFrame();
        // A tap during the times above doesn't turn the page, as the flag is set only now. For a
        // node that needs no tap the flag is false and the next wait has nothing to wait for.
        Wait(waitsForTap);
        co_await Until(isTapped);
        // Counts from the position as it is now, so a jump made during the wait is respected. With
        // 3 nodes the story ends at position 2.
        if (m_currentNode + 1 >= static_cast<int>(CutsceneController::currentCutscene->nodes.size()))
            break;
        SetPosition(m_currentNode + 1, false);
    }
    Stop();
}

void NodeController::Wait(bool forTap)
{
    m_isWaitingToContinue = forTap;
    m_continueDisplay->SetActive(forTap);
}

void NodeController::Stop()
{
    if (!s_instance)
        return;
    // Playback itself comes here after the last node, so this may be the handle of the routine
    // that is just running.
    s_instance->m_playback.Stop();
    s_instance->Wait(false);
    s_instance->m_continueBlocker->SetActive(false);
    // Comes last, when the page no longer waits and the blocker is off.
    CutsceneController::FinishPlaying();
}

void NodeController::HandleTapToContinue()
{
    if (DialogueController::TypeWritterEffectActive())
        DialogueController::CancelTypeWritterEffect();
    else
        Wait(false);
}
}

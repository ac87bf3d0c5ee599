/*
 * Steers a villager who belongs to nobody by a few plans of its own: doing nothing during a
 * tutorial, going to hide, and being hidden. AdvanceState turns going to hide into hidden, and
 * GotPath shortens each walk by the part the camera cannot see.
 */
#include "villagers/Observer.h"

#include "engine/core/SceneObject.h"
#include "engine/draw/Camera.h"
#include "foundation/GameInputControl.h"
#include "presentation/TutorialController.h"
#include "villagers/VillagerAnimationController.h"
#include "world/CameraController.h"

using Tutorial::TutorialController;

REGISTER_COMPONENT(Observer);

void Observer::TouchStart(GameInputControl* handler) { handler->SkipThisObject(); }

void Observer::InitPosition()
{
    SetPosition({1500, 1090, 0});
    // Both nodes are read after the position is set, and start out the same.
    m_currentNode = m_destinationNode = GetCurrentTileNode();
}

void Observer::SetScale()
{
    if (!m_animationController)
        return;
    m_animationController->SetBodyScale(1);
    m_animationController->SetHeadScale(1);
}

// ---- It stands still while somebody learns the game, and hides otherwise.

void Observer::DecideWhatToDo() { SetIdlePlan(TutorialController::AnyTutorialActive() ? "obs_nothing" : "obs_goHide", true); }
std::string Observer::PlanWhenLost() const { return TutorialController::AnyTutorialActive() ? "obs_nothing" : "obs_hidden"; }

bool Observer::AdvanceState(Villager*)
{
    if (!IsDoingPlan("obs_hidden") && !IsDoingPlan("obs_goHide"))
        return true;
    SetIdlePlan("obs_hidden", true);
    // False tells that the hiding plans are settled here; other plans get true.
    return false;
}

void Observer::GotPath()
{
    const Camera* camera = CameraController::MainCamera();
    if (m_currentPath.empty() || !camera)
        return;
    const Rect view = camera->WorldRect();
    const int last = static_cast<int>(m_currentPath.size()) - 1;
    // The last node of the unseen stretch at the start, or -1 if the first node is in view. With
    // nodes 0 to 2 outside and 3 inside it ends at 2, so the walk enters from just beyond the
    // edge.
    int unseen = -1;
    while (unseen < last && !view.Contains(m_currentPath[static_cast<size_t>(unseen + 1)]->GetWorldPosition()))
        ++unseen;
    if (unseen < 0)
        return;
    m_currentPathStep = unseen;
    m_currentNode = m_currentPath[static_cast<size_t>(unseen)];
    // If no node is in view, the walk is already at its last node and heads straight for the
    // destination.
    m_currentPathStepDestination = unseen == last ? m_destination : m_currentNode->GetWorldPosition();
    SetPosition(m_currentNode->GetWorldPosition());
}

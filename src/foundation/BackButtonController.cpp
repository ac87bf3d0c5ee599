/*
 * Sends a press of the back key to one receiver at most. Update first drops presses that are held
 * off or come too soon, then offers the press to an open alert, and only then calls the last
 * living handler in the queue. Menus are added at the end and screens at the front, so a screen is
 * reached when nothing else is left.
 */
#include "foundation/BackButtonController.h"

#include "engine/input/Input.h"
#include "engine/time/Time.h"
#include "foundation/SceneLoadControl.h"
#include "foundation/TransitionScreen.h"
#include "liveops/AdPop.h"
#include "presentation/TutorialController.h"
#include "screen/AlertPop.h"
#include "screen/MenuController.h"

REGISTER_COMPONENT(BackButtonController);

namespace
{
constexpr double secondsBetweenPresses = 0.5;
}

void BackButtonController::Awake()
{
    s_instance = this;
}

void BackButtonController::Register(IBackButtonHandler* handler)
{
    // A handler that is not a Living, or null, is ignored. Held as a Ref, a destroyed one can be
    // recognised in Update.
    if (Living* living = dynamic_cast<Living*>(handler); living && s_instance)
        s_instance->m_queue.emplace_back(living);
}

void BackButtonController::RegisterScreen(IBackButtonHandler* screen)
{
    if (Living* living = dynamic_cast<Living*>(screen); living && s_instance)
        s_instance->m_queue.emplace(s_instance->m_queue.begin(), living);
}

void BackButtonController::Unregister(IBackButtonHandler* handler)
{
    const Living* living = dynamic_cast<Living*>(handler);
    if (!living || !s_instance)
        return;
    auto& queue = s_instance->m_queue;
    // Searches from the end, so the latest registration goes first; the decrement inside the
    // condition keeps the unsigned index from running below 0.
    for (size_t i = queue.size(); i-- > 0;)
        if (queue[i].Names(living))
        {
            queue.erase(queue.begin() + static_cast<std::ptrdiff_t>(i));
            return;
        }
}

bool BackButtonController::IsHeldOff()
{
    return SceneLoadControl::IsActive() || TransitionScreen::IsActive() || AdPop::IsShowing();
}

void BackButtonController::Update()
{
    if (!Input::WentDown(Key::Back) || IsHeldOff())
        return;
    const double now = Time::Running();
    // After a press at 10.0 one at 10.3 is dropped and one at 10.5 counts. The dropped press does
    // not move the time, and -1 stands for no press so far.
    if (lastPressed >= 0 && now - lastPressed < secondsBetweenPresses)
        return;
    lastPressed = now;
    if (AlertPop::GiveHarmlessAnswer())
        return;
    // A lesson lets the player touch only what it speaks of.
    if (!Tutorial::TutorialController::CanTouch(nullptr))
        return;
    // The menu that comes up has not registered yet, and what lies below it is not meant.
    if (MenuController::IsAnimating())
        return;
    // Handlers that were destroyed without a farewell are out of the way.
    while (!m_queue.empty() && !m_queue.back())
        m_queue.pop_back();
    // The handler stays in the queue; it leaves by Unregister or by being destroyed.
    if (!m_queue.empty())
        dynamic_cast<IBackButtonHandler&>(*m_queue.back()).DoBackAction();
}

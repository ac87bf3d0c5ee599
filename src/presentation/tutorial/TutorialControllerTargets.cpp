// What tutorials point at: finding it, locking the player's touches to it, and the arrows beside it.
#include "engine/core/Scenes.h"
#include "engine/ui/Selectable.h"
#include "presentation/tutorial/TutorialArrow.h"
#include "presentation/tutorial/TutorialTarget.h"
#include "screen/fitting/CanvasToCanvasPositioner.h"
#include "world/Island.h"
#include "world/Objects.h"

using Tutorial::TutorialArrow;
using Tutorial::TutorialController;

namespace
{
// The copy of an element stands above the blocker, since the element itself lies below it.
bool IsInterfaceElement(const SceneObject& object, const Tutorial::TargetRequest& request) { return request.forceUI || object.Get<Selectable>(); }

// Removes the whole object that carries the component. A Ref that is empty, or whose component is
// gone, is passed over.
template <class T>
void DestroyObject(const Ref<T>& component)
{
    if (component)
        component->Object().Destroy();
}
}

// "//Name" or "//A/B" is an object of the scene; all else is in the words of the island.
std::vector<SceneObject*> TutorialController::ProcessTarget(const std::string& text)
{
    std::vector<SceneObject*> objects;
    if (text.starts_with("//"))
    {
        // A path yields one object at most, while the words of the island may yield several. An
        // empty list means that nothing was found, and isn't reported here.
        if (SceneObject* object = Scenes::FindObject(text.substr(2)))
            objects.push_back(object);
    }
    else if (Island::Exists())
    {
        // ParseVillagerTarget wants a variable for the subject; what it puts there isn't used.
        InteractiveObject* subject = nullptr;
        for (InteractiveObject* found : Island::ParseVillagerTarget(text, nullptr, subject))
            if (found)
                objects.push_back(&ObjectOf(*found));
    }
    return objects;
}

void TutorialController::SetTarget(SceneObject& object, const TargetRequest& request)
{
    // An object carries one TutorialTarget, and further requests for it go to the same component.
    object.GetOrAdd<TutorialTarget>().Setup(*this, request);
}

void TutorialController::ReleaseTarget(const std::string& tutorial, SceneObject& object)
{
    if (TutorialTarget* target = object.Get<TutorialTarget>())
        target->ReleaseTutorial(tutorial);
}

void TutorialController::ReleaseTargets(const std::string& tutorial)
{
    // The sources are gathered first because releasing a target can take its lock out of
    // m_targetLocks, which would upset a walk over that list. They are kept as Refs, since one
    // release may also remove another object; hence the test in the second loop.
    std::vector<Ref<SceneObject>> sources;
    for (const TargetLock& lock : m_targetLocks)
        sources.push_back(lock.source);
    for (const Ref<SceneObject>& source : sources)
        if (source)
            ReleaseTarget(tutorial, *source);
}

// ---- Locks

TutorialController::TargetLock* TutorialController::LockOf(const SceneObject& object)
{
    // SetTargetLock keeps to one lock for each object, so the first match is the right one. The
    // pointer leads into m_targetLocks and must not be kept once locks are added or removed.
    const auto lock = std::ranges::find_if(m_targetLocks, [&](const TargetLock& one) { return one.source == &object; });
    return lock == m_targetLocks.end() ? nullptr : &*lock;
}

void TutorialController::SetTargetLock(SceneObject& object, const TargetRequest& request)
{
    const bool isInterface = IsInterfaceElement(object, request);
    if (TargetLock* lock = LockOf(object))
    {
        // A known object gets a copy only when forced input is newly switched on; while it stays
        // locked, the present copy serves. The lock's id and arrow remain those of the first
        // request.
        if (request.forcedInput && !lock->locked && isInterface)
            lock->proxy = MakeProxy(object, request);
        lock->locked = request.forcedInput;
        return;
    }
    TargetLock lock;
    lock.source = object;
    lock.id = request.id;
    if (isInterface && request.forcedInput)
        lock.proxy = MakeProxy(object, request);
    // An interface element whose copy failed doesn't count as locked, since nothing would stand
    // above the blocker to be touched. The next forced request then tries to copy it again.
    lock.locked = request.forcedInput && (!isInterface || lock.proxy);
    // An object with a LayoutRect gets the interface's arrow even if it can't be selected and so
    // has no copy.
    lock.arrow = MakeArrow(object, request, isInterface || object.Get<LayoutRect>());
    m_targetLocks.push_back(std::move(lock));
    LinkArrows();
}

SceneObject* TutorialController::MakeProxy(SceneObject& object, const TargetRequest& request)
{
    // Without a holder there is nowhere to put the copy, and the callers have to cope with null.
    SceneObject* proxy = m_lockHolder ? Scenes::Copy(object, m_lockHolder.Get()) : nullptr;
    if (!proxy)
        return nullptr;
    // Ties the copy's place to the rectangle of the original.
    proxy->GetOrAdd<CanvasToCanvasPositioner>().Setup(object.Get<LayoutRect>());
    proxy->GetOrAdd<TutorialTarget>().SetupProxy(object, request);
    return proxy;
}

void TutorialController::ReleaseTargetLock(const SceneObject& object)
{
    std::erase_if(m_targetLocks, [&](const TargetLock& lock) {
        // GetDying still finds an object that is being destroyed, so its lock can be released from
        // there, too.
        if (lock.source.GetDying() != &object)
            return false;
        // The copy and the arrow are objects of their own. Erasing the lock alone would leave them
        // on the screen.
        if (lock.proxy)
            lock.proxy->Destroy();
        DestroyObject(lock.arrow);
        return true;
    });
}

// Menus close and finds are picked up while a tutorial points at them.
void TutorialController::DropLostTargets()
{
    // Here the source is already gone, so no object can be named for ReleaseTargetLock; an empty
    // Ref marks the lock instead.
    std::erase_if(m_targetLocks, [](const TargetLock& lock) {
        if (lock.source)
            return false;
        if (lock.proxy)
            lock.proxy->Destroy();
        DestroyObject(lock.arrow);
        return true;
    });
}

// ---- Arrows

TutorialArrow* TutorialController::MakeArrow(SceneObject& follow, const TargetRequest& request, bool isInterface)
{
    // Highlights such as "Brighten" name no direction, and their locks simply have no arrow.
    const std::optional<TutorialArrow::Direction> direction = TutorialArrow::FindDirection(request.highlight);
    const Ref<TutorialArrow>& model = isInterface ? m_uiArrow : m_normalArrow;
    SceneObject* copy = direction && model ? Scenes::Copy(model->Object()) : nullptr;
    if (!copy)
        return nullptr;
    // A model that is kept switched off would otherwise give an arrow that is switched off as
    // well.
    copy->SetActive(true);
    TutorialArrow* arrow = copy->Get<TutorialArrow>();
    arrow->Setup(follow, *direction, !isInterface, request.secondary);
    return arrow;
}

// The newest lock and each earlier one may relate to each other.
void TutorialController::LinkArrows()
{
    // Takes the last lock for the new one, so this has to follow directly on push_back.
    const TargetLock& newest = m_targetLocks.back();
    for (const TargetLock& earlier : m_targetLocks)
    {
        if (&earlier == &newest)
            continue;
        // The lock whose id an arrow asks for may have come before or after the arrow's own, so
        // the question is put both ways.
        if (earlier.arrow && earlier.arrow->IsSecondary(newest.id))
            earlier.arrow->SetupSecondary(newest.source.Get());
        if (newest.arrow && newest.arrow->IsSecondary(earlier.id))
            newest.arrow->SetupSecondary(earlier.source.Get());
    }
}

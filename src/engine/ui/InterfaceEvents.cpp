/*
 * Turns each frame's touches, pointer position, wheel and keys into calls on the components of
 * interface objects. Step runs with the loop's input phase: for each touch, Aim finds what lies
 * under it and reports enter and leave, then Press, Drag or Release carry the gesture on. What a
 * finger holds stays in s_pointers between frames, while the selection lives in the class.
 * Handlers run in the middle of all this and may destroy objects, so targets are kept as Ref and
 * tested again before each call.
 */
#include "engine/ui/InterfaceEvents.h"

#include "engine/core/Loop.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Selectable.h"

#include <map>

// Without a camera the screen point is returned unchanged.
Vector2 PointerEvent::World(Vector2 screen) const
{
    return camera ? camera->ScreenToWorld(screen) : screen;
}

namespace
{
// What one finger is doing. `entered` holds the object under it and all of that object's parents,
// innermost first.
struct Pointer
{
    PointerEvent event;
    Ref<SceneObject> clicked; // gets the click if the finger is lifted above it
    std::vector<Ref<SceneObject>> entered;
    bool isDown = false;
};
// By finger. Entries are never erased and a map's nodes stay put, so a Pointer& remains valid
// while handlers run.
std::map<int, Pointer> s_pointers;
// What was only clicked isn't pressed again by Enter.
bool s_isSelectedByPointer = false;

// Initialising this constant does the subscribing; its value is of no use.
[[maybe_unused]] const bool subscribed = [] {
    Loop::Input.Subscribe(InterfaceEvents::Step);
    return true;
}();

// The object itself or the nearest above that takes part.
template <class T>
SceneObject* Taker(SceneObject* object)
{
    for (; object; object = object->Parent())
        for (Component* component : object->Components())
            if (dynamic_cast<T*>(component) && component->IsActiveAndEnabled())
                return object;
    return nullptr;
}

// The argument types come from the member pointer alone. Deduced from the arguments as well, a
// reference parameter would clash with the plain type of what is passed.
template <class T, class... Args>
void Tell(const Ref<SceneObject>& object, void (T::*operation)(Args...), std::type_identity_t<Args>... args)
{
    if (!object)
        return;
    // A handler may destroy or change the object.
    const std::vector<Component*> components = object->Components();
    // `object` is tested before each component is touched: once a handler has destroyed it, the
    // pointers left in the copy must not be followed.
    for (Component* component : components)
        if (T* taker = object ? dynamic_cast<T*>(component) : nullptr; taker && component->IsActiveAndEnabled() && component->IsAlive())
            (taker->*operation)(args...);
}

// Must run before Press, Drag and Release, which read the position and `over` that it sets.
void Aim(Pointer& pointer, Vector2 position)
{
    const std::vector<InterfaceEvents::Hit> hits = InterfaceEvents::HitsAt(position);
    PointerEvent& event = pointer.event;
    event.position = position;
    event.over = hits.empty() ? nullptr : hits.front().object;
    // A press that left its element goes on with the camera it began with.
    if (!hits.empty() && !pointer.isDown)
        event.camera = hits.front().camera;

    std::vector<Ref<SceneObject>> now;
    for (SceneObject* object = event.over.Get(); object; object = object->Parent())
        now.emplace_back(object);
    // Only the difference between the two chains is told, leaves before enters. Going from one
    // button to another in the same panel, the first gets a leave and the second an enter; the
    // panel is in both lists and hears nothing.
    const std::vector<Ref<SceneObject>> before = std::exchange(pointer.entered, now);
    const auto contains = [](const auto& list, const Ref<SceneObject>& object) { return std::find(list.begin(), list.end(), object) != list.end(); };
    for (const Ref<SceneObject>& object : before)
        if (object && !contains(now, object))
            Tell(object, &IPointerLeave::OnPointerLeave, event);
    for (const Ref<SceneObject>& object : now)
        if (object && !contains(before, object))
            Tell(object, &IPointerEnter::OnPointerEnter, event);
}

// Settles who gets the rest of the gesture. Click, drag and press are looked up separately, so a
// button in a scrolling list can take the press while the list takes the drag.
void Press(Pointer& pointer)
{
    PointerEvent& event = pointer.event;
    SceneObject* over = event.over.Get();
    pointer.isDown = true;
    pointer.clicked = Taker<IPointerClick>(over);
    event.pressPosition = event.position;
    event.dragging = false;
    event.dragged = Taker<IDrag>(over);
    event.pressed = Taker<IPointerDown>(over);
    // With no taker for the press, the click's taker stands in as `pressed`.
    if (!event.pressed)
        event.pressed = pointer.clicked;
    // Null if nothing here can be selected, so a press on empty ground clears the selection.
    InterfaceEvents::Select(Taker<ISelect>(over));
    // After Select, which resets the flag.
    s_isSelectedByPointer = true;
    Tell(event.dragged, &IDrag::OnDragPossible, event);
    Tell(event.pressed, &IPointerDown::OnPointerDown, event);
}

void Drag(Pointer& pointer)
{
    PointerEvent& event = pointer.event;
    const float threshold = static_cast<float>(InterfaceEvents::DragThreshold());
    // Strictly more than the threshold: with 8, a finger 8 pixels away is still pressing. Without
    // a taker for drags it stays a press at any distance and can still end in a click.
    if (!event.dragging && event.dragged && Distance(event.position, event.pressPosition) > threshold)
    {
        event.dragging = true;
        // What was pressed on the way to a drag is let go without a click.
        if (event.pressed != event.dragged)
            Tell(std::exchange(event.pressed, {}), &IPointerUp::OnPointerUp, event);
        Tell(event.dragged, &IBeginDrag::OnBeginDrag, event);
    }
    // Also in the frame in which the drag begins, so that its movement isn't lost.
    if (event.dragging && event.delta != Vector2{})
        Tell(event.dragged, &IDrag::OnDrag, event);
}

// Ends the gesture in a fixed order: up, then click or drop, then the end of the drag. A cancelled
// one still gets up and end, so that no element stays pressed or dragged, but neither click nor
// drop.
void Release(Pointer& pointer, bool cancelled)
{
    PointerEvent& event = pointer.event;
    // Cleared before any handler runs, so a CancelAll from one of them doesn't release this
    // pointer again.
    pointer.isDown = false;
    Tell(event.pressed, &IPointerUp::OnPointerUp, event);
    // The taker is looked up again under the finger. Leaving the element and coming back before
    // lifting still clicks, as long as no drag began.
    if (!cancelled && !event.dragging && pointer.clicked && Taker<IPointerClick>(event.over.Get()) == pointer.clicked.Get())
        Tell(pointer.clicked, &IPointerClick::OnPointerClick, event);
    if (event.dragging)
    {
        if (!cancelled)
            Tell(Ref<SceneObject>(Taker<IDrop>(event.over.Get())), &IDrop::OnDrop, event);
        Tell(event.dragged, &IEndDrag::OnEndDrag, event);
    }
    // Only now, since the handlers above receive the event with these still set.
    event.pressed.Clear();
    event.dragged.Clear();
    event.dragging = false;
    pointer.clicked.Clear();
}

// Something lies over it, or it was scrolled away.
bool IsCovered(const SceneObject& selected)
{
    const Canvas* canvas = Canvas::Of(selected);
    const LayoutRect* place = canvas ? LayoutRect::On(selected) : nullptr;
    // With the raycaster off HitsAt is empty, which would otherwise read as covered.
    if (!place || !InterfaceRaycaster::IsOn())
        return false;
    // The centre of the element stands for the whole of it.
    const std::vector<InterfaceEvents::Hit> hits = InterfaceEvents::HitsAt(canvas->ViewCamera().WorldToScreen(place->WorldBounds().Centre()));
    return hits.empty() || !hits.front().object->IsBelow(selected);
}

// At most one action a frame, tried in the order arrows, Tab, Enter, Back.
void StepKeys()
{
    const Ref<SceneObject> selected = InterfaceEvents::Selected();
    if (!selected)
        return;
    // Keys go to what lies on top.
    if (!selected->IsActive() || (Input::AnyWentDown() && IsCovered(*selected)))
        return InterfaceEvents::Select(nullptr);
    static constexpr std::pair<Key, Vector2> arrows[] = {{Key::Left, {-1, 0}}, {Key::Right, {1, 0}}, {Key::Up, {0, 1}}, {Key::Down, {0, -1}}};
    const auto* control = selected->Get<Selectable>();
    for (const auto& [key, direction] : arrows)
        if (control && control->LetsKeysMoveOn() && Input::WentDown(key))
            return InterfaceEvents::MoveSelection(direction);
    // Tab goes the same way as the down arrow.
    if (Input::WentDown(Key::Tab))
        return InterfaceEvents::MoveSelection({0, -1});
    // Moving there by arrow or Tab goes through Select, which clears the flag, so Enter works on a
    // control reached by keys.
    if (SceneObject* taker = Input::WentDown(Key::Enter) && !s_isSelectedByPointer ? Taker<ISubmit>(selected.Get()) : nullptr)
    {
        Input::Swallow(Key::Enter);
        return Tell(Ref<SceneObject>(taker), &ISubmit::OnSubmit);
    }
    SceneObject* taker = Input::WentDown(Key::Back) ? Taker<ICancel>(selected.Get()) : nullptr;
    // The first component whose OnCancel returns true uses up the key; if none does, Back is left
    // for others.
    for (Component* component : taker ? taker->Components() : std::vector<Component*>())
        if (auto* cancels = dynamic_cast<ICancel*>(component); cancels && cancels->OnCancel())
            return Input::Swallow(Key::Back);
}
}

// Cameras, drawables and elements are each walked from the end, because what comes last lies on
// top. This gives the front-most hit first without sorting.
std::vector<InterfaceEvents::Hit> InterfaceEvents::HitsAt(Vector2 screen)
{
    std::vector<Hit> hits;
    if (!InterfaceRaycaster::IsOn())
        return hits;
    std::vector<::Camera*> cameras = ::Camera::All();
    for (size_t i = cameras.size(); i-- > 0;)
    {
        ::Camera& camera = *cameras[i];
        if (camera.target || !camera.PixelRect().Contains(screen))
            continue;
        // Each camera has its own view, so the point is converted anew for each one.
        const Vector2 world = camera.ScreenToWorld(screen);
        const std::vector<Drawable*> drawables = Drawable::InOrder(camera.mask, camera.WorldRect(), true);
        for (size_t d = drawables.size(); d-- > 0;)
        {
            Canvas* canvas = dynamic_cast<Canvas*>(drawables[d]);
            if (!canvas || !canvas->IsSeenBy(camera))
                continue;
            const std::vector<Canvas::Element>& elements = canvas->Elements();
            for (size_t e = elements.size(); e-- > 0;)
                if (Graphic* graphic = elements[e].graphic.Get(); graphic && graphic->takesHits && graphic->Rectangle().Contains(world)
                    && canvas->IsOpenAt(elements[e], world))
                    hits.push_back({&graphic->Object(), graphic, &camera});
        }
    }
    return hits;
}

void InterfaceEvents::Select(SceneObject* object)
{
    // Even if the object is selected already; Press relies on this order and sets the flag
    // afterwards.
    s_isSelectedByPointer = false;
    if (s_selected == object)
        return;
    // Replaced before anyone is told, so OnDeselect already sees the new selection and may change
    // it.
    const Ref<SceneObject> before = std::exchange(s_selected, Ref(object));
    Tell(before, &ISelect::OnDeselect);
    // The one that lost the keyboard may have passed it on.
    if (s_selected == object)
        Tell(s_selected, &ISelect::OnSelect);
}

// Picks the control with the least score; if none qualifies, the selection stays where it is.
void InterfaceEvents::MoveSelection(Vector2 direction)
{
    Canvas* canvas = s_selected ? Canvas::Of(*s_selected) : nullptr;
    if (!canvas)
        return;
    const Vector2 from = s_selected->Position();
    Selectable* nearest = nullptr;
    float least = std::numeric_limits<float>::max();
    for (Selectable* control : canvas->Object().GetAllInChildren<Selectable>())
    {
        const Vector2 way = Vector2(control->Object().Position()) - from;
        // Distance along the direction, and below it the distance across. Going right, a control
        // at (50, 40) from here scores 50 + 2 * 40 = 130 and loses to one at (120, 0) with 120.
        // `ahead > 1` leaves out the selected control itself and whatever lies behind it.
        const float ahead = way.x * direction.x + way.y * direction.y;
        const float aside = std::abs(way.x * direction.y) + std::abs(way.y * direction.x);
        // What lies aside counts double, so that the keys follow rows and columns.
        if (ahead > 1 && ahead + 2 * aside < least && control->IsInteractable())
        {
            nearest = control;
            least = ahead + 2 * aside;
        }
    }
    if (!nearest)
        return;
    Select(&nearest->Object());
    nearest->m_isReached = true;
}

void InterfaceEvents::CancelAll()
{
    for (auto& [finger, pointer] : s_pointers)
        if (pointer.isDown)
            Release(pointer, true);
}

void InterfaceEvents::Step()
{
    bool mouseTouches = false;
    // A copy, so that handlers can't disturb the loop through the input's own list.
    for (const Touch& touch : std::vector(Input::Touches().begin(), Input::Touches().end()))
    {
        Pointer& pointer = s_pointers[touch.finger];
        // Finger 0 shares its pointer with the mouse.
        mouseTouches |= touch.finger == 0;
        pointer.event.finger = touch.finger;
        pointer.event.delta = touch.delta;
        // A new touch while the old one counts as down: its end never arrived, so it is cancelled
        // before Aim moves the pointer.
        if (touch.phase == Touch::Phase::Began && pointer.isDown)
            Release(pointer, true);
        Aim(pointer, touch.position);
        if (touch.phase == Touch::Phase::Began)
            Press(pointer);
        else if (pointer.isDown)
        {
            // Before the release, so a last movement beyond the threshold makes this a drag and
            // not a click.
            Drag(pointer);
            if (touch.phase == Touch::Phase::Ended || touch.phase == Touch::Phase::Cancelled)
                Release(pointer, touch.phase == Touch::Phase::Cancelled);
        }
    }
    Pointer& mouse = s_pointers[0];
    // Without a touch of finger 0 the pointer still hovers, which keeps enter, leave and the
    // wheel's target up to date.
    if (!mouseTouches)
    {
        mouse.event.delta = {};
        Aim(mouse, Input::PointerPosition());
    }
    if (SceneObject* taker = Input::Wheel() != 0 ? Taker<IScroll>(mouse.event.over.Get()) : nullptr)
    {
        // The wheel is swallowed only if something took it.
        Tell(Ref<SceneObject>(taker), &IScroll::OnScroll, mouse.event, Input::Wheel());
        Input::SwallowWheel();
    }
    // Last, so that keys go to what this frame's presses selected.
    StepKeys();
}

/*
 * Fits canvases to the cameras that view them and lists what each one paints. FitAll, subscribed
 * to the layout step, fits the enabled canvases and refreshes their lists. Elements gathers a list
 * by walking the object tree with Collect and keeps it until the tree's version changes. Each
 * element carries an index into m_contexts, where masks and groups are chained from the inside
 * out; IsOpenAt climbs that chain to decide whether a point can be hit.
 */
#include "engine/ui/Canvas.h"

#include "engine/core/Layers.h"
#include "engine/core/Loop.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Mask.h"
#include "engine/ui/TransparencyGroup.h"

REGISTER_COMPONENT(Canvas);

namespace
{
// Never destroyed: components may outlive other statics.
auto& s_canvases = *new std::vector<Canvas*>; // enabled ones
Ref<::Camera> s_interfaceCamera;

// FitAll is subscribed ahead of Layout::Run, which works with the rectangles that FitAll sizes.
[[maybe_unused]] const bool subscribed = [] {
    Loop::Layout.Subscribe(Canvas::FitAll);
    Loop::Layout.Subscribe(Layout::Run);
    return true;
}();
}

std::span<const Field> Canvas::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(Drawable),
        FIELD(Canvas, "overrideSorting", overrideSorting),
        FIELD(Canvas, "inWorld", inWorld),
        FIELD(Canvas, "camera", camera),
    };
    return fields;
}

// ---- Cameras and size

::Camera& Canvas::InterfaceCamera()
{
    if (!s_interfaceCamera)
    {
        SceneObject& object = SceneObject::Create("Interface Camera");
        object.SurviveSceneLoads();
        ::Camera& camera = object.Add<::Camera>();
        camera.mask = Layers::Mask("UI");
        camera.order = 100;
        s_interfaceCamera = camera;
    }
    // Worked out at every call, so it follows the screen. At 1080 pixels and a factor of 2 it is
    // 270: the view is 540 units high, 2 pixels to a unit.
    s_interfaceCamera->halfHeight = Screen::Size().y / CanvasScaler::Default().Factor(Screen::Size()) / 2;
    return *s_interfaceCamera;
}

::Camera& Canvas::ViewCamera() const
{
    const Canvas* above = Object().Parent() ? Of(*Object().Parent()) : nullptr;
    ::Camera* const main = inWorld && !camera && !above ? ::Camera::Main() : nullptr;
    // The canvas's own camera wins, then that of the canvas above, then the main camera for a root
    // in the world. The interface camera is the last resort.
    return camera ? *camera : above ? above->ViewCamera() : main ? *main : InterfaceCamera();
}

bool Canvas::IsSeenBy(const ::Camera& camera) const
{
    const Canvas* above = Object().Parent() ? Of(*Object().Parent()) : nullptr;
    if (above)
        return above->IsSeenBy(camera);
    // In the world, each camera that draws the layer sees the canvas; on the screen, its view
    // camera alone does.
    return inWorld ? camera.Draws(Object().layer) : &ViewCamera() == &camera;
}

float Canvas::ScaleFactor() const
{
    return CanvasScaler::Of(Object()).Factor(ViewCamera().PixelRect().Size());
}

Canvas* Canvas::Of(const SceneObject& object)
{
    return object.GetInParents<Canvas>();
}

bool Canvas::IsRoot() const
{
    return !Object().Parent() || !Of(*Object().Parent());
}

Canvas& Canvas::Root()
{
    Canvas* above = Object().Parent() ? Of(*Object().Parent()) : nullptr;
    return above ? above->Root() : *this;
}

void Canvas::Fit()
{
    if (inWorld || !IsRoot())
        return;
    const ::Camera& view = ViewCamera();
    const Vector2 pixels = view.PixelRect().Size();
    const float factor = ScaleFactor();
    // The height is a divisor below, and so is the factor.
    if (pixels.y <= 0 || factor <= 0)
        return;
    // World units for one canvas unit. With a factor of 2, a half height of 270 and 1080 pixels
    // this is 2 * 2 * 270 / 1080 = 1.
    const float scale = factor * 2 * view.halfHeight / pixels.y;
    Object().SetLocalScale({scale, scale, 1});
    const Vector3 centre = view.Object().Position();
    Object().SetPosition({centre.x, centre.y, Object().Position().z});
    LayoutRect& rectangle = Object().GetOrAdd<LayoutRect>();
    if (rectangle.Size() != pixels / factor)
        rectangle.SetSizeDelta(pixels / factor);
}

void Canvas::FitAll()
{
    // Counted by index, because a canvas enabled during the loop is appended to the vector and
    // could invalidate iterators.
    for (size_t i = 0; i < s_canvases.size(); ++i)
    {
        s_canvases[i]->Fit();
        // Called for its effect: it renews the list and the isPaintedByOther flags.
        s_canvases[i]->Elements();
    }
}

void Canvas::Awake()
{
    // The interface camera draws only the UI layer, so a screen canvas left on layer 0 is moved
    // there.
    if (Object().layer == 0 && !inWorld)
        Object().layer = Layers::Number("UI");
}

void Canvas::OnEnable()
{
    s_canvases.push_back(this);
    Fit();
}

void Canvas::OnDisable()
{
    std::erase(s_canvases, this);
    ReleaseDrawables();
    // Without this, enabling the canvas again with an unchanged tree would return the old list
    // while its drawables are no longer marked.
    m_hasCollected = false;
}

// ---- Elements

const std::vector<Canvas::Element>& Canvas::Elements()
{
    if (m_hasCollected && m_seenTree == Object().TreeVersion())
        return m_elements;
    m_hasCollected = true;
    m_seenTree = Object().TreeVersion();
    // Must run before the list is cleared, since the marked drawables are found through it.
    ReleaseDrawables();
    m_elements.clear();
    m_contexts.clear();
    // A nested canvas without its own sorting keeps an empty list; its contents are collected by a
    // canvas above.
    if (IsRoot() || overrideSorting)
        Collect(Object(), -1);
    return m_elements;
}

void Canvas::ReleaseDrawables()
{
    for (const Element& element : m_elements)
        if (Drawable* drawable = element.drawable.GetDying())
            drawable->isPaintedByOther = false;
}

// Lists an object's own elements before those of its children. `context` is a copy, so a mask or
// group entered here reaches this subtree and not the siblings.
void Canvas::Collect(SceneObject& object, int context)
{
    const auto enter = [&](Ref<Mask> mask, Ref<TransparencyGroup> group) {
        m_contexts.push_back({context, mask, group});
        context = static_cast<int>(m_contexts.size()) - 1;
    };
    Mask* mask = nullptr;
    // A group fades its own object too, a mask only cuts what is below.
    if (auto* group = object.Get<TransparencyGroup>(); group && group->IsEnabled())
        enter({}, group);
    for (Component* component : object.Components())
    {
        if (!component->IsActiveAndEnabled() || !component->IsAlive())
            continue;
        if (auto* graphic = dynamic_cast<Graphic*>(component))
            m_elements.push_back({graphic, {}, context});
        else if (auto* canvas = dynamic_cast<Canvas*>(component))
        {
            // That canvas collects its own subtree, so the walk doesn't go down into it.
            if (canvas != this && canvas->overrideSorting)
                return;
        }
        else if (auto* drawable = dynamic_cast<Drawable*>(component))
        {
            // A drawable with another layer or its own sorting is not taken into the list.
            if (object.layer == Object().layer && drawable->sortingLayer == 0 && drawable->sortingOrder == 0)
            {
                drawable->isPaintedByOther = true;
                m_elements.push_back({{}, drawable, context});
            }
        }
        else if (auto* cuts = dynamic_cast<Mask*>(component))
            mask = cuts;
    }
    // Entered only now, so the elements of the mask's own object keep the context outside it.
    if (mask)
        enter(mask, {});
    for (SceneObject* child : object.Children())
        if (child->IsActive() && child->IsAlive())
            Collect(*child, context);
}

bool Canvas::IsOpenAt(const Element& element, Vector2 world) const
{
    for (int context = element.context; context >= 0; context = m_contexts[context].above)
    {
        const Context& one = m_contexts[context];
        if (one.mask && !one.mask->WorldRect().Contains(world))
            return false;
        if (one.group && !one.group->takesHits)
            return false;
        // This group has already had its say; masks and groups further out no longer count.
        if (one.group && one.group->ignoresParents)
            break;
    }
    return true;
}

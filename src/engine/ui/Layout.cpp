/*
 * Collects what has changed in the layouts and rearranges each affected tree once per run. Changes
 * arrive in two ways: elements report through MarkChanged, and Run compares each enabled
 * controller with the tree version and size it last saw. Every changed object is traced up to the
 * root of its layout, and Rebuild goes down from there, asking the controllers to arrange.
 * Controllers enter and leave the shared list as they are enabled and disabled.
 */
#include "engine/ui/Layout.h"

void LayoutController::OnEnable()
{
    m_changed = true;
    Layout::s_controllers.push_back(this);
}

void LayoutController::OnDisable()
{
    std::erase(Layout::s_controllers, this);
    // The rest of the layout closes the gap.
    if (Object().Parent())
        Layout::MarkChanged(*Object().Parent());
}

// Adds the rectangle if the object has none, so even this const call can change the object's
// components.
LayoutRect& LayoutController::Rectangle() const
{
    LayoutRect* rectangle = LayoutRect::On(Object());
    return rectangle ? *rectangle : Object().Add<LayoutRect>();
}

void Layout::MarkChanged(const SceneObject& object)
{
    // Only what stands in a layout matters; asked here, so that the list stays short.
    const auto rules = [](const SceneObject* one) { return one && one->Get<LayoutController>(); };
    if (rules(&object) || rules(object.Parent()))
        s_changed.emplace_back(const_cast<SceneObject*>(&object));
}

// Climbs as long as the direct parent has an enabled controller; the first parent without one ends
// the layout, even if there are controllers further up.
SceneObject& Layout::RootOf(SceneObject& object)
{
    SceneObject* root = &object;
    while (SceneObject* above = root->Parent())
    {
        const LayoutController* controller = above->Get<LayoutController>();
        if (!controller || !controller->IsActiveAndEnabled())
            break;
        root = above;
    }
    return *root;
}

LayoutSizes Layout::SizesOf(const SceneObject& object, Axis axis)
{
    LayoutSizes sizes;
    const LayoutElement* own = nullptr;
    for (Component* component : object.Components())
    {
        if (!component->IsEnabled() || !component->IsAlive())
            continue;
        if (auto* element = dynamic_cast<ILayoutElement*>(component))
        {
            const LayoutSizes more = element->Sizes(axis);
            // Components don't add up; the largest wish wins for each value.
            sizes = {std::max(sizes.min, more.min), std::max(sizes.preferred, more.preferred), std::max(sizes.flexible, more.flexible)};
        }
        else if (&component->Type() == &TypeOf<LayoutElement>())
            own = static_cast<const LayoutElement*>(component);
    }
    // Kept until after the loop, so that it overrules the others wherever it stands among the
    // components.
    if (own)
        sizes = own->Apply(sizes, axis);
    // A minimum of 80 with a preferred size of 50 gives 80.
    sizes.preferred = std::max(sizes.preferred, sizes.min);
    return sizes;
}

void Layout::Rebuild(SceneObject& object)
{
    // Passed to itself, as a lambda can't name itself. Components are walked by index because
    // Arrange may add a LayoutRect through Rectangle().
    const auto arrange = [](auto&& self, const SceneObject& below, Axis axis) -> void {
        // The object's own size first: what is placed inside follows from it.
        for (const bool ownSize : {true, false})
            for (size_t i = 0; i < below.Components().size(); ++i)
                if (auto* controller = dynamic_cast<LayoutController*>(below.Components()[i]);
                    controller && controller->IsActiveAndEnabled() && controller->SizesItself() == ownSize)
                    controller->Arrange(axis);
        for (const SceneObject* child : below.Children())
            if (child->IsActive() && child->IsAlive())
                self(self, *child, axis);
    };
    arrange(arrange, object, Axis::Horizontal);
    arrange(arrange, object, Axis::Vertical);
    // Notes the state that the rebuild itself produced; otherwise the next Run would take these
    // new sizes for a change and start over.
    for (LayoutController* controller : s_controllers)
        if (controller->Object().IsBelow(object))
        {
            controller->m_changed = false;
            controller->m_seenTree = controller->Object().TreeVersion();
            controller->m_seenSize = controller->Rectangle().Size();
        }
}

void Layout::RebuildNow(SceneObject& object)
{
    Rebuild(RootOf(object));
}

void Layout::Run()
{
    // Taken out first, so that marks made during the rebuild wait for the next run instead of
    // being lost.
    std::vector<Ref<SceneObject>> changed = std::move(s_changed);
    s_changed.clear();
    for (LayoutController* controller : s_controllers)
        if (controller->m_changed || controller->m_seenTree != controller->Object().TreeVersion()
            || controller->m_seenSize != controller->Rectangle().Size())
            changed.emplace_back(controller->Object());
    // Three changed labels in one list share a root, which is rebuilt once.
    std::vector<SceneObject*> roots;
    for (const Ref<SceneObject>& object : changed)
        if (object && object->IsActive())
            if (SceneObject* root = &RootOf(*object); std::find(roots.begin(), roots.end(), root) == roots.end())
                roots.push_back(root);
    for (SceneObject* root : roots)
        Rebuild(*root);
}

// Copies of live objects.
#include "engine/core/Scenes.h"

#include <unordered_map>

namespace
{
using Twins = std::unordered_map<const SceneObject*, SceneObject*>;

// References inside the copied tree lead to the copies, others stay.
void RedirectReferences(const FieldKind& kind, void* value, const Twins& twins)
{
    // Works on the copied value in place. Records and lists are walked down to the references
    // inside them, so a list of records that hold references is covered too.
    switch (kind.form)
    {
    case FieldKind::Form::Reference:
        // The table is keyed by scene object, so a reference to a component is looked up through
        // the object that carries it. No entry means the target lies outside the copied tree.
        if (const auto twin = twins.find(kind.referred(value)); twin != twins.end())
            kind.refer(value, twin->second);
        break;
    case FieldKind::Form::Record:
        VisitFields(kind.fields(), [&](const Field& field) { RedirectReferences(*field.kind, field.In(value), twins); });
        break;
    case FieldKind::Form::List:
        for (size_t i = 0; i < kind.items.count(value); ++i)
            RedirectReferences(*kind.element, kind.items.at(value, i), twins);
        break;
    default: break;
    }
}
}

// Builds the twins from the top down and notes each pair in twinTable, which must point to a
// Twins. m_active stays false on the twins until Copy switches it on, after the references are
// right.
SceneObject* Scenes::CopyInactive(const SceneObject& original, SceneObject* parent, Scene& scene, void* twinTable)
{
    SceneObject* copy = SceneObject::CreateInactive(original.name, parent, scene);
    (*static_cast<Twins*>(twinTable))[&original] = copy;
    copy->tag = original.tag;
    copy->layer = original.layer;
    // Only the object's own switch is taken over; the effective flag depends on where the copy
    // hangs and is worked out in Copy.
    copy->m_activeSelf = original.m_activeSelf;
    copy->m_position = original.m_position;
    copy->m_rotation = original.m_rotation;
    copy->m_scale = original.m_scale;
    for (const Component* component : original.Components())
        if (Component* twin = copy->Add(component->Type()))
        {
            // References copied here still lead to the originals.
            CopyFields(component->Type().fields(), twin, component);
            twin->m_enabled = component->IsEnabled();
        }
    for (const SceneObject* child : original.Children())
        if (child->IsAlive())
            CopyInactive(*child, copy, scene, twinTable);
    return copy;
}

SceneObject* Scenes::Copy(const SceneObject& original, SceneObject* parent)
{
    // Without a parent the copy becomes a sibling of the original, not a root.
    SceneObject* above = parent ? parent : original.Parent();
    Twins twins;
    SceneObject* copy = CopyInactive(original, above, original.GetScene(), &twins);
    // This needs a second pass: if A refers to its later sibling B, B has no twin yet while A is
    // being copied.
    for (const auto& [old, twin] : twins)
        for (Component* component : twin->Components())
            VisitFields(component->Type().fields(),
                [&](const Field& field) { RedirectReferences(*field.kind, field.In(component), twins); });
    // Flags come first and callbacks second, so a callback finds the whole copy in its final
    // state.
    copy->SetEffective(copy->m_activeSelf && (!above || above->m_active));
    copy->RefreshComponents();
    return copy;
}

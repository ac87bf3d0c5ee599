/*
 * Turns the JSON form of scenes and templates into live objects. Expand comes first and works on
 * JSON alone, replacing each "template" by the merged content, since Read does not look at that
 * key. Read then builds objects, components and children from the top down, leaving them inactive
 * and collecting references as paths in m_references. ResolveReferences runs last, when all
 * possible targets exist. Problems are logged, and reading goes on with the rest.
 */
#include "engine/core/SceneReader.h"

#include "engine/core/Layers.h"
#include "engine/core/Log.h"
#include "engine/core/Scenes.h"

namespace
{
// What the override says wins; lists of components and children are merged item by item.
void Merge(Json& base, const Json& override)
{
    // Finds the partner of each item by its identity, the first match winning. Items added earlier
    // in the same run are found too, so two new children of the same name end up as one.
    const auto mergeList = [&base](std::string_view key, const char* identity, const Json& items) {
        Json& list = base.At(key);
        for (const Json& item : items.Items())
        {
            Json* same = nullptr;
            for (Json& existing : list.Items())
                // What has no name of its own is always another one.
                if (!same && item.Has(identity) && existing[identity] == item[identity])
                    same = &existing;
            if (!same)
                list.Add(item);
            else if (key == "children")
                Merge(*same, item);
            else
                for (const auto& [word, value] : item.Members())
                    same->Set(word, value);
        }
    };
    // Other keys are replaced whole: an override with a "position" sets all of it, not single
    // coordinates.
    for (const auto& [key, value] : override.Members())
        if (key == "components")
            mergeList(key, "type", value);
        else if (key == "children")
            mergeList(key, "name", value);
        else
            base.Set(key, value);
}

// Looks at the given objects and everything below them, depth first, so a path may start at any
// level. For "A/B/C" it seeks an "A" and leaves "B/C" to FindChild; if that fails, the search goes
// on.
SceneObject* FindBelow(const std::vector<SceneObject*>& objects, std::string_view path)
{
    const std::string_view first = path.substr(0, path.find('/'));
    for (SceneObject* object : objects)
    {
        if (object->name == first)
        {
            if (first.size() == path.size())
                return object;
            if (SceneObject* found = object->FindChild(path.substr(first.size() + 1)))
                return found;
        }
        if (SceneObject* found = FindBelow(object->Children(), path))
            return found;
    }
    return nullptr;
}
}

void SceneReader::Complain(const std::string& where, std::string_view problem) const
{
    Log::Error("{}: {}: {}", m_file, where, problem);
}

Json SceneReader::Expand(const Json& object, std::string_view file)
{
    Json result = object;
    if (const Json* name = object.Find("template"))
    {
        const Json* base = Scenes::FindTemplate(name->AsText());
        if (!base)
            Log::Error("{}: {}: there is no template \"{}\"", file, object["name"].AsText(), name->AsText());
        // With an unknown template the object is still built from its own keys.
        result = base ? *base : Json::Object();
        Json own = object;
        // Otherwise the merge would write the key back into the result.
        own.Remove("template");
        Merge(result, own);
    }
    // Comes after the merge, so children from the template and children added beside it are both
    // expanded.
    if (Json* children = result.Find("children"))
        for (Json& child : children->Items())
            child = Expand(child, file);
    return result;
}

SceneObject* SceneReader::Read(const Json& json, SceneObject* parent)
{
    SceneObject* object = SceneObject::CreateInactive(json["name"].AsText("Object"), parent, m_scene);
    // Sets the object's own switch only. m_active remains false, whatever the file says.
    object->m_activeSelf = json["active"].AsBool(true);
    object->tag = json["tag"].AsText();
    object->layer = parent ? parent->layer : 0;
    if (const Json* layer = json.Find("layer"))
    {
        object->layer = Layers::Number(layer->AsText());
        if (object->layer < 0)
            Complain(object->name, "unknown layer \"" + layer->AsText() + "\"");
    }
    // No list for references is given, because position and scale hold none.
    const ReadContext context{nullptr, [&](std::string_view field, std::string_view problem) {
                                  Complain(object->name + "." + std::string(field), problem);
                              }};
    // Writes past the setters, which is enough here: the object is new, has no children and has no
    // cached transform yet.
    if (const Json* position = json.Find("position"))
        ReadValue(FieldKindOf<Vector3>::kind, *position, &object->m_position, context, "position");
    if (const Json* scale = json.Find("scale"))
        ReadValue(FieldKindOf<Vector3>::kind, *scale, &object->m_scale, context, "scale");
    object->m_rotation = json["rotation"].AsFloat();
    for (const Json& component : json["components"].Items())
        ReadComponent(component, *object);
    for (const Json& child : json["children"].Items())
        Read(child, object);
    return object;
}

void SceneReader::ReadComponent(const Json& json, SceneObject& object)
{
    const std::string& typeName = json["type"].AsText();
    const ComponentType* type = ComponentType::Find(typeName);
    Component* component = type ? object.Add(*type) : nullptr;
    // Reached for an unknown name and also when the type could not create a component. The object
    // itself stays.
    if (!component)
        return Complain(object.name, "unknown component \"" + typeName + "\"");
    component->m_enabled = json["enabled"].AsBool(true);

    // Targets may stand later in the file, so references are only collected here and kept together
    // with their holder, where the search will start.
    std::vector<PendingReference> references;
    const ReadContext context{&references, [&](std::string_view field, std::string_view problem) {
                                  Complain(object.name + "." + typeName + "." + std::string(field), problem);
                              }};
    ReadFields(type->fields(), json, component, context);
    for (PendingReference& reference : references)
        m_references.push_back({std::move(reference), object});
    // Catches misspelt names, which ReadFields would have no field for.
    for (const auto& [word, value] : json.Members())
        if (word != "type" && word != "enabled" && !FindField(type->fields(), word))
            Complain(object.name + "." + typeName, "unknown member \"" + word + "\"");
}

void SceneReader::ResolveReferences(const std::vector<SceneObject*>& roots)
{
    for (const Pending& pending : m_references)
    {
        const std::string& path = pending.reference.path;
        // A single dot means the object that holds the reference.
        SceneObject* target = path == "." ? pending.holder.Get() : nullptr;
        // The nearest one is meant: below the holder, then around it, then in the file, then anywhere.
        // So several copies of a template in one file keep to their own parts.
        if (!target && pending.holder)
            target = pending.holder->FindChild(path);
        // Climbs from the holder, searching the whole subtree at each step. An Icon in a Slot that
        // asks for "Label" gets the one in its own Slot before the climb reaches other Slots.
        for (SceneObject* around = pending.holder.Get(); around && !target; around = around->Parent())
            target = FindBelow({around}, path);
        if (!target)
            target = FindBelow(roots, path);
        if (!target)
            target = Scenes::FindObject(path);
        if (target)
            pending.reference.kind->refer(pending.reference.place, target);
        // Asked again after setting, because an object of the right name may lack the component
        // the field wants; the reference then still reads as none.
        if (!target || !pending.reference.kind->referred(pending.reference.place))
            Complain(pending.holder ? pending.holder->name : "", "the reference \"" + path + "\" leads to nothing that fits");
    }
    // Keeps a later call from resolving the same references again.
    m_references.clear();
}

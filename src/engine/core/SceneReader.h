#pragma once
#include "engine/core/SceneObject.h"

// The JSON form of scenes and templates. A scene file is {"objects":[…]}, a template file one object:
//
//     {"name":"Play", "active":true, "tag":"", "layer":"UI",
//      "position":[x,y,z], "rotation":0, "scale":[1,1,1],
//      "components":[{"type":"Button", "enabled":true, …members by name…}],
//      "children":[…]}
//
// Every key may be left out. A reference to another object or its component is the object's name
// or path as text. "template":"Name" takes everything from a template; what stands beside it is
// merged in: components by type, children by name.
class SceneReader
{
public:
    // `file` names the source in messages. Reads all objects without any callback, then resolves
    // the references between them.
    SceneReader(std::string file, Scene& scene) : m_file(std::move(file)), m_scene(scene) {}
    SceneObject* Read(const Json& object, SceneObject* parent);
    void ResolveReferences(const std::vector<SceneObject*>& roots);

    // Takes the "template" of an object and all objects below it apart.
    static Json Expand(const Json& object, std::string_view file);

private:
    void ReadComponent(const Json& json, SceneObject& object);
    void Complain(const std::string& where, std::string_view problem) const;

    std::string m_file;
    Scene& m_scene;
    struct Pending
    {
        PendingReference reference;
        Ref<SceneObject> holder;
    };
    std::vector<Pending> m_references;
};

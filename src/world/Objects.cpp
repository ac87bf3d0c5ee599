/*
 * Thin free functions that pass questions and orders on to an InteractiveObject, so that callers
 * need only the forward declarations in the header and not the class itself.
 */
#include "world/Objects.h"

#include "engine/core/SceneObject.h"
#include "world/InteractiveObject.h"

InteractiveObject* InteractiveOn(const SceneObject& object) { return object.Get<InteractiveObject>(); }
SceneObject& ObjectOf(const InteractiveObject& object) { return object.Object(); }
SpriteRenderer* PictureOf(const InteractiveObject& object) { return object.MySpriteRenderer(); }
std::string IdentifierOf(const InteractiveObject& object) { return object.Identifier(); }
std::shared_ptr<const ObjectProperties> PropertiesOf(const InteractiveObject& object) { return object.GetProperties(); }
bool IsOnTheIsland(const InteractiveObject& object) { return object.IsOnTheIsland(); }
bool IsFixed(const InteractiveObject& object) { return object.IsFixed(); }
bool WouldWant(const InteractiveObject& object, const std::string& thing) { return object.WouldWant(thing); }

Json ReadingOf(InteractiveObject& object, const std::string& word)
{
    const std::span<const Reading> readings = object.Type().readings();
    const Reading* reading = FindReading(readings, word);
    // The row "*" answers for words without a row of their own, so a word is looked up by name
    // first; without either, the answer is an empty Json.
    if (!reading)
        reading = FindReading(readings, "*");
    return reading ? reading->read(object) : Json();
}

void UpdateState(InteractiveObject* object)
{
    if (object)
        object->UpdateState();
}

void ReportState(InteractiveObject& object) { object.ReportState(); }

void ShowRecord(InteractiveObject& object, bool isOther)
{
    // Another record has to be loaded before the two updates, or they would still work on the old
    // one. A change within the same record needs no loading.
    if (isOther)
        object.LoadInteractiveObjectSave(object.Identifier());
    object.UpdateState();
    object.SubUpdate();
}

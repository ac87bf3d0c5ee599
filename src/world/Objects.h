#pragma once
#include <memory>
#include <string>

class InteractiveObject;
class Json;
class SceneObject;
class SpriteRenderer;
struct ObjectProperties;

// What everybody else asks an object of the island, and tells it. InteractiveObject.h is for those who define objects or
// need to know how they work.

InteractiveObject* InteractiveOn(const SceneObject& object); // none: it is scenery
SceneObject& ObjectOf(const InteractiveObject& object);
SpriteRenderer* PictureOf(const InteractiveObject& object);
std::string IdentifierOf(const InteractiveObject& object);
std::shared_ptr<const ObjectProperties> PropertiesOf(const InteractiveObject& object);
bool IsOnTheIsland(const InteractiveObject& object);
bool IsFixed(const InteractiveObject& object);
bool WouldWant(const InteractiveObject& object, const std::string& thing); // if nobody were on the way with it
// As the conditions of riddles read it; null for a word that the object doesn't know.
Json ReadingOf(InteractiveObject& object, const std::string& word);

void UpdateState(InteractiveObject* object);
void ReportState(InteractiveObject& object);
// Somebody else changed its record, or put another one in its place.
void ShowRecord(InteractiveObject& object, bool isOther);

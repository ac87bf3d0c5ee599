// What was built against an affliction stays as scenery, until the affliction comes again and the work goes on.
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "persistence/GameSaveSurvival.h"
#include "survival/AfflictionController.h"
#include "survival/AfflictionStructure.h"
#include "world/Island.h"

namespace
{
// The last one that was begun, or the first of all.
AfflictionStructure* Foremost(const std::vector<Ref<AfflictionStructure>>& structures)
{
    // "Last" goes by the place in the list, not by time: each started structure replaces the one
    // found before it. The result may be null if the list or its first reference is empty.
    AfflictionStructure* found = structures.empty() ? nullptr : structures.front().Get();
    for (const Ref<AfflictionStructure>& structure : structures)
        if (structure && structure->Started())
            found = structure.Get();
    return found;
}
}

void AfflictionController::SetupActiveStructures()
{
    // With fewer than two structures there is no choice to make about which one shows.
    if (activeStructures.size() < 2)
        return;
    const AfflictionStructure* shown = Foremost(activeStructures);
    for (const Ref<AfflictionStructure>& structure : activeStructures)
        if (structure)
            structure->ClearSprite(structure != shown);
}

// An empty name means there is no structure to show, and AddStructure then leaves everything as it
// is.
std::string AfflictionController::GetActiveStructureSpriteName() const
{
    const AfflictionStructure* shown = Foremost(activeStructures);
    return shown ? shown->ShownSprite() : "";
}

// Gives null when the place isn't on the island or there is no sprite. The object hangs under the
// island if there is one.
SceneObject* AfflictionController::ShowStructure(const std::string& location, const std::string& sprite)
{
    const InteractiveObject* marker = Island::GetInteractiveObjectFromId(location);
    if (!marker || sprite.empty())
        return nullptr;
    SceneObject& object = SceneObject::Create("Structure", Island::Instance() ? &Island::Instance()->Object() : nullptr);
    object.SetPosition(marker->Object().Position());
    SpriteRenderer& renderer = object.Add<SpriteRenderer>();
    renderer.sprite = sprite;
    renderer.pivot = Vector2{0.5f, 0};
    renderer.colour = AfflictionStructure::TintOf(sprite);
    return &object;
}

void AfflictionController::AddStructure(const std::string& location)
{
    const std::string sprite = GetActiveStructureSpriteName();
    if (sprite.empty())
        return;
    // The old object has to go first. Writing over its map entry would lose the pointer and leave
    // the object standing beneath the new one.
    RemoveStructure(location);
    afflictionStructures[location] = sprite;
    GameSave::SetAfflictionStructures(afflictionStructures);
    // This may store null when the place isn't found. The saved sprite name is kept all the same,
    // and RemoveStructure checks for null before it destroys.
    afflictionStructureObjects[location] = ShowStructure(location, sprite);
}

// The object in the scene and the saved name are removed independently, so it works when just one
// of them exists. The save is written only if a name was really there.
void AfflictionController::RemoveStructure(const std::string& location)
{
    if (const auto shown = afflictionStructureObjects.find(location); shown != afflictionStructureObjects.end())
    {
        if (shown->second)
            shown->second->Destroy();
        afflictionStructureObjects.erase(shown);
    }
    if (afflictionStructures.erase(location) > 0)
        GameSave::SetAfflictionStructures(afflictionStructures);
}

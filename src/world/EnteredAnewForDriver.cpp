// For driver scripts: whether a village that has been open for long is the same as one that is entered anew.
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/driver/Driver.h"
#include "engine/input/BoxCollider.h"
#include "engine/ui/Button.h"
#include "world/InteractiveObject.h"
#include "world/Island.h"

#include <map>
#include <set>

namespace
{
// What a player can see and hear of the village, by the place where it shows; nothing stands there as an empty text.
using Look = std::map<std::string, std::string>;

void NotePictures(const SceneObject& object, const std::string& place, Look& look)
{
    for (const Component* component : object.Components())
        if (const auto* picture = dynamic_cast<const SpriteRenderer*>(component); picture && picture->IsEnabled() && picture->colour.a > 0 && !picture->sprite.empty())
            look[place] = picture->sprite;
    for (const SceneObject* child : object.Children())
        if (child->IsActiveSelf() && !child->Get<InteractiveObject>())
            NotePictures(*child, place + "/" + child->name, look);
}

// "ready again in 39:07": how long it still takes changes by itself.
std::string WithoutTimes(std::string text)
{
    constexpr const char* parts = "0123456789:";
    for (size_t colon = 0; (colon = text.find(':', colon)) != text.npos; ++colon)
        if (const size_t begin = text.find_last_not_of(parts, colon) + 1; begin < colon)
        {
            text.erase(begin, std::min(text.find_first_not_of(parts, colon), text.size()) - begin);
            colon = begin;
        }
    return text;
}

void NoteObject(InteractiveObject& object, Look& look)
{
    const std::string id = object.Identifier().empty() ? object.Object().name : object.Identifier();
    const BoxCollider* box = object.MyCollider() ? object.MyCollider() : object.Object().Get<BoxCollider>(); // not looked for yet
    look[id + " can be clicked"] = box && box->IsEnabled() ? "yes" : "";
    look[id + " can be used"] = object.Disabled ? "" : object.IsPOI() ? "yes" : object.IsSight() ? "no, but tells" : "";
    look[id + " tells"] = WithoutTimes(object.Introduction() + object.StillMissing());
    look[id + " is thought of"] = object.ObserveMessage();
    Refusal refusal;
    look[id + " gives work"] = object.DecidePlan(nullptr, refusal);
    look[id + " refuses"] = refusal.reason;
    NotePictures(object.Object(), id, look);
}

// Who lives here walks about, and what is found here lies where chance has put it.
bool IsThereByChance(const InteractiveObject& object)
{
    const std::string type = object.ObjectType();
    return type == "Villager" || type.starts_with("Collectible");
}

Look LookAround()
{
    Look look;
    for (const Island::ObjectList all = Island::GetInteractiveObjects(); const Ref<InteractiveObject>& object : all)
        if (object && object->Object().IsActive() && !IsThereByChance(*object))
            NoteObject(*object, look);
    if (const SceneObject* hud = Driver::FindObject("VillageHud"))
        for (const Button* button : hud->GetAllInChildren<Button>())
            look["button " + (button->Object().name == "Button" ? button->Object().Parent()->name : button->Object().name)] = "yes";
    return look;
}

// Before the village was left, and the places where nothing has changed since.
std::vector<Look> s_looks;
std::set<std::string> s_same;

// As often as a script likes: what sways, burns or blinks has several looks.
void Note(std::string_view)
{
    if (!std::exchange(s_same, {}).empty())
        s_looks.clear();
    s_looks.push_back(LookAround());
}

const std::string& At(const Look& look, const std::string& place)
{
    static const std::string nothing;
    const auto found = look.find(place);
    return found == look.end() ? nothing : found->second;
}

std::string Changes(std::string_view)
{
    if (s_looks.empty())
        throw Driver::Failure("the island was not noted before");
    const Look now = LookAround();
    std::set<std::string> places;
    for (const Look& look : s_looks)
        for (const auto& [place, value] : look)
            places.insert(place);
    for (const auto& [place, value] : now)
        places.insert(place);
    std::string changes;
    for (const std::string& place : places)
        if (std::ranges::any_of(s_looks, [&](const Look& look) { return At(look, place) == At(now, place); }))
            s_same.insert(place);
        else if (!s_same.contains(place))
            changes += fmt::format("\n    {}: \"{}\", before \"{}\"", place, At(now, place), At(s_looks.back(), place));
    return changes.empty() ? "none" : changes;
}

[[maybe_unused]] const bool registered = Driver::Given("noted", Note) && Driver::Answer("changes", Changes);
}

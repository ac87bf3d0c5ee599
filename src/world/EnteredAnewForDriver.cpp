// For driver scripts: whether a village that has been open for long is the same as one that is entered anew.
#include "engine/core/Scenes.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/driver/Driver.h"
#include "engine/figure/FigureRenderer.h"
#include "engine/input/BoxCollider.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "nature/PassiveCreature.h"
#include "world/InteractiveObject.h"
#include "world/Island.h"
#include "world/MapController.h"
#include "world/NightLight.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <set>

namespace
{
// What a player can see and hear of the village, by the place where it shows; nothing stands there as an empty text.
using Look = std::map<std::string, std::string>;

// The tint in tenths: lights flicker a little.
std::string WithTint(const std::string& picture, const Colour& colour)
{
    const auto tenths = [](float part) { return static_cast<int>(std::lround(part * 10)); };
    return colour == Colour{} ? picture : fmt::format("{} tinted {} {} {}", picture, tenths(colour.r), tenths(colour.g), tenths(colour.b));
}

std::string SeenOf(const Renderer& renderer)
{
    if (!renderer.IsEnabled())
        return {};
    if (const auto* picture = dynamic_cast<const SpriteRenderer*>(&renderer))
        return picture->sprite.empty() || picture->colour.a <= 0 ? "" : WithTint(picture->sprite, picture->colour);
    if (const auto* figure = dynamic_cast<const FigureRenderer*>(&renderer))
        return fmt::format("{} {}", figure->figure, figure->skin);
    if (const auto* smoke = dynamic_cast<const ParticleSystem*>(&renderer))
        return smoke->rate > 0 ? smoke->sprite : "";
    return "something drawn";
}

enum class Standing
{
    Still,
    Moving
};

// The objects of the island are asked one by one, windows lie before it, and lights come with the night. Several may bear
// one name. Burnt plants grow back one after the other; how many there are is told as a whole.
void NotePictures(const SceneObject& object, const std::string& place, Standing standing, Look& look)
{
    constexpr float step = 10;
    for (const Component* component : object.Components())
        if (const auto* renderer = dynamic_cast<const Renderer*>(component))
            if (const std::string seen = SeenOf(*renderer).starts_with("charred") ? object.name : SeenOf(*renderer); !seen.empty())
            {
                look[place] += (look[place].empty() ? "" : ", ") + seen;
                if (const Vector3 at = object.Position(); standing == Standing::Still)
                    look[place + " stands at"] += fmt::format("{:.0f},{:.0f} ", at.x / step, at.y / step);
            }
    for (const SceneObject* child : object.Children())
        if (child->IsActiveSelf() && !child->Get<InteractiveObject>() && !child->Get<Canvas>() && !child->Get<NightLight>())
            NotePictures(*child, place + "/" + child->name, standing, look);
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

// Animals walk about, swim or fly, boats come and go, and the observatory's idols follow the hour.
bool IsMoving(const InteractiveObject& object)
{
    return dynamic_cast<const PassiveCreature*>(&object) || object.ObjectType() == "Riverbass" || object.ObjectType() == "TradeBoat" || object.ObjectType() == "Observatory";
}

void NoteObject(InteractiveObject& object, Look& look)
{
    const std::string id = object.Identifier().empty() ? object.Object().name : object.Identifier();
    const size_t before = look.size();
    NotePictures(object.Object(), id, IsMoving(object) ? Standing::Moving : Standing::Still, look);
    const bool isSeen = look.size() > before;
    // A box around nothing that has nothing to say lets every click through.
    const BoxCollider* box = object.MyCollider() ? object.MyCollider() : object.Object().Get<BoxCollider>(); // not looked for yet
    look[id + " can be clicked"] = box && box->IsEnabled() && (isSeen || object.IsPOI() || object.IsSight()) ? "yes" : "";
    look[id + " can be used"] = object.Disabled ? "" : object.IsPOI() ? "yes" : object.IsSight() ? "no, but tells" : "";
    look[id + " tells"] = WithoutTimes(object.Introduction() + object.StillMissing());
    look[id + " is thought of"] = object.ObserveMessage();
    Refusal refusal;
    look[id + " gives work"] = object.DecidePlan(nullptr, refusal);
    look[id + " refuses"] = refusal.reason;
}

// Who lives here walks about, the ground opens and finds lie where chance will have it, the sea brings things when it likes,
// and rain fills the pond.
bool IsThereByChance(const InteractiveObject& object)
{
    constexpr std::string_view types[] = {"Villager", "VillagerBaby", "Collectible", "CollectibleResource", "Mushroom", "Crack", "Butterfly", "Firefly", "MosquitoCloud", "DailyRewardCrate"};
    return std::ranges::find(types, object.ObjectType()) != std::end(types) || object.Identifier() == "braidscrate" || object.Identifier() == "pondwater";
}

// What the weather, the hour and the view draw.
bool IsWeather(const SceneObject& object)
{
    constexpr std::string_view names[] = {"CameraRig", "Clouds", "MapEffects", "SunHolder"};
    return std::ranges::find(names, object.name) != std::end(names);
}

// The numbers that a button bears change by themselves.
std::string TextsOf(const Button& button)
{
    std::string texts;
    for (const Label* label : button.Object().GetAllInChildren<Label>())
        if (label->IsActiveAndEnabled())
            texts += (texts.empty() ? "" : ", ") + label->Text();
    std::erase_if(texts, [](char letter) { return std::string_view("0123456789").find(letter) != std::string_view::npos; });
    return texts;
}

// Where people can walk, and how: a field at a time, or the list would never end. A pond comes and goes with the rain.
void NoteGround(Look& look)
{
    constexpr float field = 128;
    const Vector2 tile = MapController::TileSize(), end = Vector2{tile.x * MapController::GridSize().x, tile.y * MapController::GridSize().y};
    for (float y = tile.y / 2; y < end.y; y += tile.y)
        for (float x = tile.x / 2; x < end.x; x += tile.x)
        {
            const std::string& type = MapController::GetTileAt({x, y, 0})->type;
            look[fmt::format("ground at {:.0f},{:.0f}", std::floor(x / field) * field, std::floor(y / field) * field)] += type == "shallow_water" ? "dirt " : type + " ";
        }
}

Look LookAround()
{
    Look look;
    if (MapController::IsReady())
        NoteGround(look);
    for (const Island::ObjectList all = Island::GetInteractiveObjects(); const Ref<InteractiveObject>& object : all)
        if (object && object->Object().IsActive() && !IsThereByChance(*object))
            NoteObject(*object, look);
    for (const Scene* scene : Scenes::All())
        for (const SceneObject* root : scene->Roots())
            if (scene != &Scenes::Survivors() && root->IsActiveSelf() && !IsWeather(*root) && !root->Get<InteractiveObject>() && !root->Get<Canvas>())
                NotePictures(*root, root->name, Standing::Still, look);
    look["burnt land, in tenths"] = fmt::format("{:.0f}", Driver::ToNumber(Driver::Ask("burnt")) * 10);
    if (const SceneObject* hud = Driver::FindObject("VillageHud"))
        for (const Button* button : hud->GetAllInChildren<Button>())
            look["button " + (button->Object().name == "Button" ? button->Object().Parent()->name : button->Object().name)] = "yes " + TextsOf(*button);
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

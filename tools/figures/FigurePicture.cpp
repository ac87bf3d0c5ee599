// Paints figures in chosen clips into a PNG, to look at their art and movements; no display needed.
// usage: figure-picture CONTENT OUT.png < sheet.json
// The sheet: {"width", "height", "zoom", "background", "seconds", "figures": [{"x", "y", "figure", "skin", "clip", "time",
// "layer", "mirror", "body", "head", "old", "colour", "show": {slot: attachment}}]} with the origin in the lower left
// corner. "template" shows an instance of it instead of a single figure. "scene" names one that lies behind them, "left" and "bottom" the part of it. The name of a group, such as "Hair", takes that group from another skin.
#include "engine/animation/StateMachine.h"
#include "engine/app/App.h"
#include "engine/core/Loop.h"
#include "engine/core/Scenes.h"
#include "engine/data/Json.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/figure/FigureRenderer.h"
#include "engine/time/Time.h"

#include <iostream>
#include <sstream>

namespace
{
void AddFigure(const Json& item)
{
    if (item.Has("template"))
    {
        if (SceneObject* object = Scenes::Instantiate(item["template"].AsText()))
        {
            object->SetPosition({item["x"].AsFloat(), item["y"].AsFloat(), (item["y"].AsFloat() - 2500) * 0.001f - 50});
            for (StateMachine* machine : object->GetAllInChildren<StateMachine>(true))
                machine->SetBool("Open", true);
            for (const Json& path : item["on"].Items())
                if (SceneObject* child = object->FindChild(path.AsText()))
                    child->SetActive(true);
        }
        return;
    }
    SceneObject& object = SceneObject::Create("Figure");
    // As everything on the island: the lower, the nearer.
    object.SetPosition({item["x"].AsFloat(), item["y"].AsFloat(), (item["y"].AsFloat() - 2500) * 0.001f - 50});
    FigureRenderer& renderer = object.Add<FigureRenderer>();
    renderer.figure = item["figure"].AsText("villager");
    renderer.clip = item["clip"].AsText("idle");
    renderer.flipX = item["mirror"].AsBool();
    renderer.colour = Colour::Parse(item["colour"].AsText("#FFFFFF")).value_or(Colour::White());
    FigurePose* pose = renderer.Pose();
    if (!pose)
        return;
    const FigureData& figure = pose->Figure();
    pose->SetSkin(figure.Mix([&](std::string_view group) -> std::string_view {
        const Json* chosen = item.Find(group);
        return chosen ? chosen->AsText() : item["skin"].AsText();
    }));
    const float body = item["body"].AsFloat(1), head = item["head"].AsFloat(1);
    pose->SetBoneScale("BodyRoot", {body, body});
    pose->SetBoneScale("Head", {head / body, head / body});
    for (const auto& [slot, attachment] : item["show"].Members())
        pose->SetAttachment(slot, attachment.AsText());
    for (const std::string_view slot : {"Hair_Front", "Hair_Behind", "Hair_Back", "Beard"})
        pose->SetSlotDye(slot, {0.93f, 0.93f, 0.92f}, item["old"].AsFloat());
    pose->Play(renderer.clip, Time::Running(), 0);
    pose->Skip(item["time"].AsFloat());
    if (item.Has("layer"))
        pose->SetLayer(1, item["layer"].AsText(), 1);

    SceneObject& shadow = SceneObject::Create("Shadow", &object);
    shadow.SetLocalPosition({0, 0, 0.0005f});
    shadow.SetLocalScale({body, body, 1});
    shadow.Add<SpriteRenderer>().sprite = "villager_shadow";
}
}

int main(int argc, char** argv)
{
    if (argc != 3 || !App::OpenContent(argv[1]))
    {
        std::cerr << "usage: figure-picture CONTENT OUT.png < sheet.json\n";
        return 2;
    }
    std::stringstream text;
    text << std::cin.rdbuf();
    const Json sheet = Json::Parse(text.str());
    const float zoom = sheet["zoom"].AsFloat(2);
    const Vector2 size{sheet["width"].AsFloat(400), sheet["height"].AsFloat(200)};
    if (!Graphics::Open(Graphics::Mode::Offscreen, size * zoom, "Figures"))
        return 1;
    Time::UseManualClock(DateTime::From({2026, 6, 1, 12, 0, 0}));

    if (sheet.Has("scene"))
    {
        Scenes::Load(sheet["scene"].AsText(), Scenes::Mode::Single);
        for (Camera* other : Camera::All())
            other->SetEnabled(false);
    }
    SceneObject& eye = SceneObject::Create("Eye");
    eye.SetPosition(Vector3(size / 2 + Vector2{sheet["left"].AsFloat(), sheet["bottom"].AsFloat()}));
    Camera& camera = eye.Add<Camera>();
    camera.halfHeight = size.y / 2;
    camera.clears = true;
    camera.background = Colour::Parse(sheet["background"].AsText("#8CC267")).value_or(Colour::White());
    for (const Json& item : sheet["figures"].Items())
        AddFigure(item);
    for (float left = sheet["seconds"].AsFloat(); left > 0; left -= 1 / 30.0f)
        Loop::Frame(1 / 30.0);
    const bool saved = Graphics::TakePicture().SavePng(argv[2]);
    Loop::Clear();
    Graphics::Close();
    return saved ? 0 : 1;
}

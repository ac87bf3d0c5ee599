// Paints posed figures into a PNG without a window, to look at the art and the clips.
// usage: figure-picture CONTENT FIGURE OUT.png < sheet.json
// The sheet: {"width", "height", "zoom", "background", "dolls": [{"x", "y", "skin", "top", "hips", "hat",
// "hair", "clip", "time", "mirror", "body", "head", "layer", "colour", "attach": {slot: name}}]}; y grows upwards.
#include "engine/data/Json.h"
#include "engine/figure/FigurePose.h"

#include <SDL_image.h>
#include <filesystem>
#include <fmt/format.h>
#include <fstream>
#include <iostream>
#include <sstream>
#include <unordered_map>

namespace
{
constexpr int Oversampling = 2;

struct Picture
{
    int width = 0, height = 0;
    Vector2 size;               // in world units
    std::vector<Colour> pixels; // premultiplied
};

std::string ReadFile(const std::filesystem::path& path)
{
    std::stringstream text;
    text << std::ifstream(path).rdbuf();
    return text.str();
}

class PictureShelf
{
public:
    PictureShelf(const std::filesystem::path& art, float zoom) : m_zoom(zoom)
    {
        for (const auto& entry : std::filesystem::recursive_directory_iterator(art))
            if (entry.path().extension() == ".svg")
                m_paths[entry.path().stem()] = entry.path();
    }
    const Picture* Find(const std::string& name)
    {
        if (const auto known = m_pictures.find(name); known != m_pictures.end())
            return &known->second;
        const auto path = m_paths.find(name);
        if (path == m_paths.end())
        {
            std::cerr << "no picture " << name << '\n';
            return nullptr;
        }
        SDL_Surface* plain = IMG_Load(path->second.c_str());
        Picture& picture = m_pictures[name];
        picture.size = {static_cast<float>(plain->w), static_cast<float>(plain->h)};
        SDL_RWops* file = SDL_RWFromFile(path->second.c_str(), "rb");
        SDL_Surface* sized = IMG_LoadSizedSVG_RW(file, static_cast<int>(std::ceil(plain->w * m_zoom)), 0);
        SDL_Surface* image = SDL_ConvertSurfaceFormat(sized, SDL_PIXELFORMAT_RGBA32, 0);
        picture.width = image->w;
        picture.height = image->h;
        for (int y = 0; y < image->h; ++y)
            for (int x = 0; x < image->w; ++x)
            {
                const uint8_t* p = static_cast<const uint8_t*>(image->pixels) + y * image->pitch + x * 4;
                const float a = p[3] / 255.0f;
                picture.pixels.push_back({p[0] / 255.0f * a, p[1] / 255.0f * a, p[2] / 255.0f * a, a});
            }
        for (SDL_Surface* surface : {plain, sized, image})
            SDL_FreeSurface(surface);
        SDL_RWclose(file);
        return &picture;
    }

private:
    float m_zoom;
    std::unordered_map<std::string, std::filesystem::path> m_paths;
    std::unordered_map<std::string, Picture> m_pictures;
};

Colour At(const Picture& picture, int x, int y)
{
    if (x < 0 || y < 0 || x >= picture.width || y >= picture.height)
        return Colour::Clear();
    return picture.pixels[y * picture.width + x];
}

Colour Sample(const Picture& picture, float x, float y)
{
    const int left = static_cast<int>(std::floor(x)), top = static_cast<int>(std::floor(y));
    const float u = x - left, v = y - top;
    return (At(picture, left, top) * (1 - u) + At(picture, left + 1, top) * u) * (1 - v)
        + (At(picture, left, top + 1) * (1 - u) + At(picture, left + 1, top + 1) * u) * v;
}

struct Canvas
{
    int width, height;
    std::vector<Colour> pixels;

    // `place` maps world units around the picture's centre to canvas pixels, y up.
    void Draw(const Picture& picture, const Transform2& place, const Colour& tint)
    {
        Rect reach{1e9f, 1e9f, 0, 0};
        Vector2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
        for (const Vector2 corner : {Vector2{-1, -1}, Vector2{1, -1}, Vector2{1, 1}, Vector2{-1, 1}})
        {
            const Vector2 p = place.Apply(picture.size * corner * 0.5f);
            low = {std::min(low.x, p.x), std::min(low.y, p.y)};
            high = {std::max(high.x, p.x), std::max(high.y, p.y)};
        }
        const Transform2 back = place.Inverse();
        for (int y = std::max(0, static_cast<int>(low.y) - 1); y <= std::min(height - 1.0f, high.y + 1); ++y)
            for (int x = std::max(0, static_cast<int>(low.x) - 1); x <= std::min(width - 1.0f, high.x + 1); ++x)
            {
                const Vector2 unit = back.Apply({x + 0.5f, y + 0.5f});
                const Colour c = Sample(picture, (unit.x / picture.size.x + 0.5f) * picture.width - 0.5f, (0.5f - unit.y / picture.size.y) * picture.height - 0.5f);
                Colour& under = pixels[(height - 1 - y) * width + x];
                under = c * Colour{tint.r * tint.a, tint.g * tint.a, tint.b * tint.a, tint.a} + under * (1 - c.a * tint.a);
            }
    }
};

FigurePose Dress(const std::shared_ptr<const FigureData>& figure, const Json& doll)
{
    auto skin = std::make_shared<FigureSkin>();
    const auto take = [&](const Json& name, std::string_view slots) {
        const FigureSkin* source = figure->FindSkin(name.AsText());
        if (!source)
            return;
        for (size_t slot = 0; slot < figure->slots.size(); ++slot)
            if (slots.find("|" + figure->slots[slot].name + "|") != std::string_view::npos)
                for (const std::string_view attachment : {"head", "open", "closed", "happy", "wide", "sad", "angry", "sick", "hair", "hat", "chest", "top", "sleeve", "hips", "thigh"})
                    if (const int number = figure->FindAttachment(attachment); const auto& shown = source->Find(static_cast<int>(slot), number))
                        skin->Set(static_cast<int>(slot), number, shown);
    };
    const auto part = [&](const char* key) -> const Json& { return doll.Has(key) ? doll[key] : doll["skin"]; };
    take(doll["skin"], "|Head_Front|Head_Back|Eyes|");
    take(part("hair"), "|Hair_Front|Hair_Behind|Hair_Back|Beard|");
    take(part("top"), "|Chest_Front|Chest_Back|Torso_Front|Torso_Back|Sleeve_L|Sleeve_R|");
    take(part("hips"), "|Legs_Front|Legs_Back|Thigh_L|Thigh_R|");
    take(part("hat"), "|Hat_Front|Hat_Back|");

    FigurePose pose(figure);
    pose.SetSkin(skin);
    const float body = doll["body"].AsFloat(1), head = doll["head"].AsFloat(1);
    const float side = doll["mirror"].AsBool() ? -1.0f : 1.0f;
    pose.SetBoneScale("BodyRoot", {body * side, body});
    pose.SetBoneScale("Head", {head / body, head / body});
    for (const auto& [slot, name] : doll["attach"].Members())
        pose.SetAttachment(slot, name.AsText());
    if (!pose.Play(doll["clip"].AsText("idle"), 0, 0))
        std::cerr << "no clip " << doll["clip"].AsText() << '\n';
    if (doll.Has("layer"))
        pose.SetLayer(1, doll["layer"].AsText(), 1);
    return pose;
}
}

int main(int argc, char** argv)
{
    if (argc != 4)
    {
        std::cerr << "usage: figure-picture CONTENT FIGURE OUT.png < sheet.json\n";
        return 2;
    }
    const std::filesystem::path content = argv[1];
    const std::string name = argv[2];
    std::vector<Json> parts;
    for (const char* part : {".skins.json", ".clips.json"})
        if (std::filesystem::exists(content / "figures" / (name + part)))
            parts.push_back(Json::Parse(ReadFile(content / "figures" / (name + part))));
    const auto figure = FigureData::Parse(Json::Parse(ReadFile(content / "figures" / (name + ".json"))), parts);

    std::stringstream text;
    text << std::cin.rdbuf();
    const Json sheet = Json::Parse(text.str());
    const float zoom = sheet["zoom"].AsFloat(2);
    PictureShelf shelf(content / "art", zoom * Oversampling);
    Canvas canvas{static_cast<int>(sheet["width"].AsInt(400) * zoom), static_cast<int>(sheet["height"].AsInt(200) * zoom), {}};
    canvas.pixels.assign(canvas.width * canvas.height, Colour::Parse(sheet["background"].AsText("#8CC267")).value_or(Colour::White()));

    for (const Json& doll : sheet["dolls"].Items())
    {
        FigurePose pose = Dress(figure, doll);
        const Transform2 place = Transform2::From(Vector2{doll["x"].AsFloat(), doll["y"].AsFloat()} * zoom, 0, {zoom, zoom});
        const Colour tint = Colour::Parse(doll["colour"].AsText("#FFFFFF")).value_or(Colour::White());
        if (!doll.Has("noShadow"))
            if (const Picture* shadow = shelf.Find("villager_shadow"))
                canvas.Draw(*shadow, place * Transform2::From({0, 0}, 0, Vector2{1, 1} * doll["body"].AsFloat(1)), Colour::White());
        for (const FigurePart& item : pose.Parts(doll["time"].AsFloat(0.01f)))
            if (const Picture* picture = shelf.Find(item.shown->sprite))
                canvas.Draw(*picture, place * item.place, item.tint * tint);
    }

    SDL_Surface* out = SDL_CreateRGBSurfaceWithFormat(0, canvas.width, canvas.height, 32, SDL_PIXELFORMAT_RGBA32);
    for (int i = 0; i < canvas.width * canvas.height; ++i)
    {
        const Colour& c = canvas.pixels[i];
        const auto byte = [](float v) { return static_cast<uint8_t>(std::clamp(v, 0.0f, 1.0f) * 255 + 0.5f); };
        uint8_t* p = static_cast<uint8_t*>(out->pixels) + i / canvas.width * out->pitch + i % canvas.width * 4;
        p[0] = byte(c.r), p[1] = byte(c.g), p[2] = byte(c.b), p[3] = 255;
    }
    return IMG_SavePNG(out, argv[3]) == 0 ? 0 : 1;
}

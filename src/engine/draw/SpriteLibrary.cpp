/*
 * Turns picture names into shared sprites and keeps them in one table for the whole program. The
 * first question lists the art folders; after that a name is loaded once, and its texture gets its
 * size at once but its pixels only later, from a stored function. A change of density gives the
 * same textures new pixels, and a change of content layers rewrites the held sprites in place, so
 * whoever holds one sees the new picture without asking again.
 */
#include "engine/draw/SpriteLibrary.h"

#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/core/Loop.h"
#include "engine/data/Json.h"
#include "engine/draw/PictureCache.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Texture.h"
#include "engine/text/PlainText.h"

#include <algorithm>
#include <functional>
#include <optional>
#include <unordered_map>

namespace
{
struct Library
{
    // Set by the first listing; a fresh Library has it false, which is what makes the next Find or
    // Exists list the files again.
    bool listed = false;
    std::unordered_map<std::string, std::string> files; // by name in lower case
    std::unordered_map<std::string, Json> notes;        // what the tables say, likewise
    std::unordered_map<std::string, float> finer;       // times the usual density, by folder
    std::unordered_map<std::string, std::shared_ptr<Sprite>> found; // missing ones as none
};

Library& Get()
{
    static Library library;
    return library;
}

void ListFiles(Library& library)
{
    library.listed = true;
    // The first path with a name keeps it, since emplace doesn't replace, so the order of this
    // list decides which layer wins.
    for (const std::string& path : Assets::ListLayered("art"))
    {
        const size_t slash = path.rfind('/'), dot = path.rfind('.');
        // "art/ui/Panel.PNG" gives the name "panel" and the ending "png". Folders are not part of
        // the name.
        const std::string name = ToLower(path.substr(slash + 1, dot - slash - 1)), ending = ToLower(path.substr(dot + 1));
        if (ending == "svg" || ending == "png")
            library.files.emplace(name, path);
        else if (name == "sprites" && ending == "json")
        {
            const Json table = Json::TryParse(Assets::Read(path).value_or(""));
            // The entry "*" speaks for the folder of the table; the others go by picture name,
            // wherever that picture lies.
            for (const auto& [sprite, notes] : table.Members())
                if (sprite == "*")
                    library.finer[path.substr(0, slash)] = notes["finer"].AsFloat(1);
                else
                    library.notes.emplace(ToLower(sprite), notes);
        }
    }
}

struct Made
{
    int width, height; // in pixels
    std::function<Picture()> make;
};

// As finely as the sprite is drawn now.
Made MakerOf(const Sprite& sprite, const std::string& key, const Library& library, std::string content)
{
    // Backgrounds are soft anyway, and large: the ground, and still more what fills the screen and is never seen from nearer.
    const float longer = std::max(sprite.size.x, sprite.size.y);
    const float share = longer >= 1280 ? 0.75f : longer > 1000 ? 0.9f : 1;
    // With a usual density of 2, an SVG 600 units long is made at 2, one of 1100 at 1.8 and one of
    // 1280 at 1.5. A PNG starts at one pixel per unit, whatever the usual density.
    float density = sprite.file.ends_with(".png") ? 1 : longer > 512 ? std::min(Sprite::density * share, 2.0f) : Sprite::density;
    if (const auto folder = library.finer.find(sprite.file.substr(0, sprite.file.rfind('/'))); folder != library.finer.end())
        density *= folder->second;
    // A density from the picture's own note replaces all of the above, the folder's factor
    // included.
    if (const auto notes = library.notes.find(key); notes != library.notes.end())
        density = notes->second["density"].AsFloat(density);
    // The limit comes last so that no note or factor can exceed it. The division needs a size
    // above zero, which Load has checked.
    density = std::min(density, Picture::longestSide / longer);
    const auto pixels = [density](float units) { return std::max(1, static_cast<int>(std::lround(units * density))); };
    const int width = pixels(sprite.size.x), height = pixels(sprite.size.y);
    // Everything is captured by value, because this runs after the sprite or the library may have
    // changed.
    return {width, height, [content = std::move(content), key, path = sprite.file, width, height] {
                Picture picture = PictureCache::Decode(key, content, width, height);
                if (picture.IsEmpty())
                    // The log belongs to the frame's thread.
                    Loop::CallLater([path] { Log::Warning("The picture {} can't be read", path); });
                return picture;
            }};
}

// Gives none if the name is unknown or the picture tells no size; Find stores that answer too.
std::shared_ptr<Sprite> Load(std::string_view name, const std::string& key, const Library& library)
{
    const auto file = library.files.find(key);
    if (file == library.files.end())
    {
        Log::WarningOnce(fmt::format("There is no picture named \"{}\"", name));
        return nullptr;
    }
    std::string content = Assets::Read(file->second).value_or("");
    const Vector2 size = Picture::ReadSize(content);
    if (size.x <= 0 || size.y <= 0)
    {
        Log::WarningOnce(fmt::format("The picture {} has no size", file->second));
        return nullptr;
    }
    auto sprite = std::make_shared<Sprite>();
    sprite->name = name;
    sprite->size = size;
    sprite->file = file->second;
    if (const auto found = library.notes.find(key); found != library.notes.end())
    {
        const Json& notes = found->second;
        const Json &border = notes["border"], &pivot = notes["pivot"];
        sprite->border = {border[size_t(0)].AsFloat(), border[1].AsFloat(), border[2].AsFloat(), border[3].AsFloat()};
        sprite->pivot = {pivot[size_t(0)].AsFloat(0.5f), pivot[1].AsFloat(0.5f)};
    }
    // This takes the content away, so the size had to be read before. The notes had no part in it:
    // MakerOf looks up the density itself.
    Made made = MakerOf(*sprite, key, library, std::move(content));
    sprite->texture = Texture::CreateLater(made.width, made.height, std::move(made.make));
    return sprite;
}
}

SpriteRef Sprite::Find(std::string_view name)
{
    Library& library = Get();
    const std::string key = ToLower(name);
    const auto known = library.found.find(key);
    if (known != library.found.end())
        return known->second;
    if (!library.listed)
        ListFiles(library);
    // A missing picture is stored as none, so the next call returns early instead of searching
    // again.
    return library.found[key] = Load(name, key, library);
}

float Sprite::Opacity(Vector2 part) const
{
    if (!Rect{0, 0, 1, 1}.Contains(part))
        return 0;
    // A sprite made by the program has no file to read and counts as opaque throughout.
    if (file.empty())
        return 1;
    if (!m_small)
    {
        // One pixel for two units is enough here: a picture 100 units wide is decoded 50 pixels
        // wide, once, and kept apart from the texture.
        constexpr float density = 0.5f;
        const auto pixels = [](float units) { return std::max(1, static_cast<int>(std::lround(units * density))); };
        m_small = std::make_shared<Picture>(Picture::Decode(Assets::Read(file).value_or(""), pixels(size.x), pixels(size.y)));
    }
    if (m_small->IsEmpty())
        return 0;
    // A share of 1 would give pixel 50 of 50, so it is held to 49. The picture's rows run from the
    // top while parts count from the bottom, hence 1 - part.y.
    const auto pixel = [](float share, int count) { return std::min(static_cast<int>(share * static_cast<float>(count)), count - 1); };
    return static_cast<float>(m_small->At(pixel(part.x, m_small->width), pixel(1 - part.y, m_small->height))[3]) / 255;
}

// Looks only at the listed names and loads nothing, so a file that can't be read still exists.
bool Sprite::Exists(std::string_view name)
{
    if (!Get().listed)
        ListFiles(Get());
    return Get().files.contains(ToLower(name));
}

void SpriteLibrary::SetDensity(float density)
{
    // The new density must be in place before MakerOf reads it below.
    if (std::exchange(Sprite::density, density) == density)
        return;
    const Library& library = Get();
    // A picture whose width comes out the same, such as a PNG, keeps its pixels.
    for (const auto& [key, sprite] : library.found)
        if (sprite)
            if (Made made = MakerOf(*sprite, key, library, Assets::Read(sprite->file).value_or("")); made.width != sprite->texture->Width())
                sprite->texture->Remake(made.width, made.height, std::move(made.make));
}

void Sprite::ReleaseUnused()
{
    // A count of 1 is the library's own hold. Missing names count 0, so they are dropped as well
    // and looked up anew when next asked for.
    std::erase_if(Get().found, [](const auto& entry) { return entry.second.use_count() <= 1; });
}

void SpriteLibrary::FindAnew()
{
    Library& library = Get();
    // Must come before the exchange, so that only sprites still held elsewhere are carried over.
    Sprite::ReleaseUnused();
    const auto shown = std::exchange(library, {}).found;
    if (shown.empty())
        return;
    ListFiles(library);
    for (const auto& [key, sprite] : shown)
    {
        if (!sprite)
            continue;
        // Only a name that now leads to another file is loaded again. If the name is gone or the
        // new file fails to load, the sprite keeps its old picture. The assignment changes the
        // object itself, because others hold pointers to it.
        if (const auto file = library.files.find(key); file != library.files.end() && file->second != sprite->file)
            if (const std::shared_ptr<Sprite> other = Load(sprite->name, key, library))
                *sprite = *other;
        library.found.emplace(key, sprite);
    }
}

void Sprite::ForgetAll()
{
    // Sprites still held live on, but the library no longer knows them: a later Find makes a
    // separate one.
    Get() = {};
}

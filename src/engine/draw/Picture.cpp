/*
 * Turns the text of a PNG or SVG file into rows of four bytes a pixel, writes such rows back as
 * PNG, and prepares them for drawing at smaller sizes. The first bytes decide the format: what
 * does not begin as PNG is taken for SVG. Decoding yields exactly the asked size or an empty
 * picture, because the decoded surface is converted, then stretched or padded before its rows are
 * copied out. Half averages bytes as they stand, so Premultiply belongs before it.
 */
#include "engine/draw/Picture.h"

#include "engine/core/Log.h"

#include <SDL_image.h>

#include <charconv>
#include <cstring>
#include <memory>

namespace
{
using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

bool IsPng(std::string_view file)
{
    // The length matters to PngSize too, which reads bytes 16 to 23 without a check of its own.
    return file.size() > 24 && file.starts_with("\x89PNG");
}

Vector2 PngSize(std::string_view file)
{
    const auto number = [file](size_t at) {
        // Through uint8_t first: where char is signed, a byte from 0x80 on would otherwise fill
        // the upper bits with ones.
        const auto byte = [file](size_t i) { return static_cast<uint32_t>(static_cast<uint8_t>(file[i])); };
        // The highest byte comes first: 0, 0, 1, 44 gives 256 + 44 = 300.
        return static_cast<float>(byte(at) << 24 | byte(at + 1) << 16 | byte(at + 2) << 8 | byte(at + 3));
    };
    return {number(16), number(20)};
}

// The number that begins an attribute of the <svg> element, or 0.
float SvgNumber(std::string_view element, std::string_view attribute, int index = 0)
{
    for (size_t at = element.find(attribute); at != element.npos; at = element.find(attribute, at + 1))
    {
        // "width" must not be found in "stroke-width".
        if (at == 0 || !std::isspace(static_cast<unsigned char>(element[at - 1])))
            continue;
        size_t from = element.find_first_of("\"'", at);
        // Only blanks and an equals sign may stand between the name and the quote, so a longer
        // name that begins alike is passed over.
        if (from == element.npos || element.substr(at + attribute.size(), from - at - attribute.size()).find_first_not_of(" =\n\t") != element.npos)
            continue;
        ++from;
        float value = 0;
        // Reads and drops the numbers before the wanted one: in "0 0 24 32", index 2 goes over 0
        // and 0 and returns 24.
        for (int i = 0; i <= index; ++i)
        {
            from = element.find_first_not_of(" ,\n\t", from);
            if (from == element.npos)
                return 0;
            const auto [end, error] = std::from_chars(element.data() + from, element.data() + element.size(), value);
            if (error != std::errc())
                return 0;
            from = end - element.data();
            // A share of something unknown is no size; the 0 sends SvgSize on to the viewBox.
            // Other units are ignored: "20px" gives 20.
            if (from < element.size() && element[from] == '%')
                return 0;
        }
        return value;
    }
    return 0;
}

Vector2 SvgSize(std::string_view file)
{
    const size_t begin = file.find("<svg");
    if (begin == file.npos)
        return {};
    // Without a closing bracket the length is still larger than what remains, and substr takes the
    // text to its end.
    const std::string_view element = file.substr(begin, file.find('>', begin) - begin);
    const Vector2 size{SvgNumber(element, "width"), SvgNumber(element, "height")};
    return size.x > 0 && size.y > 0 ? size : Vector2{SvgNumber(element, "viewBox", 2), SvgNumber(element, "viewBox", 3)};
}
}

Vector2 Picture::ReadSize(std::string_view file)
{
    const Vector2 size = IsPng(file) ? PngSize(file) : SvgSize(file);
    return std::max(size.x, size.y) <= longestSide ? size : Vector2();
}

Picture Picture::Decode(std::string_view file, int width, int height)
{
    // There is no stream of nothing.
    if (file.empty())
        return {};
    // A PNG is decoded at its own size whatever was asked, so its header must pass the limit
    // first. An SVG is drawn at the asked size and needs no such test.
    if (IsPng(file) && ReadSize(file) == Vector2())
        return {};
    SDL_RWops* stream = SDL_RWFromConstMem(file.data(), static_cast<int>(file.size()));
    Surface surface(IsPng(file) ? IMG_LoadPNG_RW(stream) : IMG_LoadSizedSVG_RW(stream, width, height), SDL_FreeSurface);
    // The loaders leave the stream open. It only points into `file`, so closing it frees no
    // picture data.
    SDL_RWclose(stream);
    // This byte order is the one that Picture keeps. The stretching below also needs both surfaces
    // in one 32-bit format, so this comes first.
    if (surface && surface->format->format != SDL_PIXELFORMAT_RGBA32)
        surface.reset(SDL_ConvertSurfaceFormat(surface.get(), SDL_PIXELFORMAT_RGBA32, 0));
    if (!surface)
        return {};
    if (IsPng(file) && (surface->w != width || surface->h != height))
    {
        Surface scaled(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32), SDL_FreeSurface);
        if (!scaled || SDL_SoftStretchLinear(surface.get(), nullptr, scaled.get(), nullptr) != 0)
            return {};
        surface = std::move(scaled);
    }
    // The reader rounds sizes its own way: a missing last row or column repeats its neighbour.
    Picture picture(width, height);
    for (int y = 0; y < height; ++y)
    {
        // Rows may be padded, hence the pitch instead of width times 4. With 99 rows for a height
        // of 100, y = 99 reads row 98 again.
        const auto* row = static_cast<const uint8_t*>(surface->pixels) + static_cast<size_t>(std::min(y, surface->h - 1)) * surface->pitch;
        const int copied = std::min(width, surface->w);
        std::memcpy(picture.At(0, y), row, static_cast<size_t>(copied) * 4);
        for (int x = copied; x < width; ++x)
            std::memcpy(picture.At(x, y), row + static_cast<size_t>(copied - 1) * 4, 4);
    }
    return picture;
}

bool Picture::WritePng(const std::string& path) const
{
    // The surface borrows the bytes of `rgba` and doesn't free them; saving only reads them, which
    // is why the const may be cast away.
    Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint8_t*>(rgba.data()), width, height, 32, width * 4, SDL_PIXELFORMAT_RGBA32), SDL_FreeSurface);
    return surface && IMG_SavePNG(surface.get(), path.c_str()) == 0;
}

bool Picture::SavePng(const std::string& path) const
{
    if (WritePng(path))
        return true;
    Log::Error("The picture {} can't be written: {}", path, SDL_GetError());
    return false;
}

void Picture::Premultiply()
{
    for (size_t i = 0; i < rgba.size(); i += 4)
    {
        const unsigned opacity = rgba[i + 3];
        // The 127 rounds to the nearest: 10 at opacity 200 is 7.84 and becomes 8, not 7. A second
        // call would darken the colours again.
        for (size_t c = 0; c < 3; ++c)
            rgba[i + c] = static_cast<uint8_t>((rgba[i + c] * opacity + 127) / 255);
    }
}

Picture Picture::Half() const
{
    // An odd last row or column is left out: 5 pixels become 2, made from the first 4. A side of 1
    // stays 1.
    Picture half(std::max(width / 2, 1), std::max(height / 2, 1));
    for (int y = 0; y < half.height; ++y)
    {
        const uint8_t* upper = At(0, std::min(2 * y, height - 1));
        const uint8_t* lower = At(0, std::min(2 * y + 1, height - 1));
        uint8_t* out = half.At(0, y);
        // In a picture one pixel wide there is no right neighbour, so each pixel counts twice
        // instead of reading into the next row.
        const int step = width > 1 ? 4 : 0;
        for (int x = 0; x < half.width; ++x, upper += 8, lower += 8, out += 4)
            for (int c = 0; c < 4; ++c)
                out[c] = static_cast<uint8_t>((upper[c] + upper[c + step] + lower[c] + lower[c + step] + 2) / 4);
    }
    return half;
}

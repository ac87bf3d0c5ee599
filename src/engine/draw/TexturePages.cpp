#include "engine/draw/TexturePages.h"

#include "engine/core/Workers.h"
#include "engine/draw/RenderTarget.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <chrono>
#include <cstring>

// Smaller copies of each picture keep far views calm. In the shared pages a picture is framed by
// `margin` pixels that repeat its edge, and lies on multiples of `margin`: then its smaller copies,
// down to an eighth, never touch those of its neighbours.
namespace
{
constexpr int margin = 8;
constexpr int sharedLevels = 4;
constexpr int ownLevels = 6;
constexpr int largestShared = 1024; // so that others have all their smaller copies

struct Shelf
{
    int layer, y, height, used;
};

struct Pages
{
    bool open = false;
    GLuint array = 0;
    int capacity = 0; // layers of the array
    std::vector<Shelf> shelves;
    std::vector<int> textures; // in each layer
    std::vector<Texture*> awaited;
    std::shared_ptr<Texture> white;
};
Pages s_pages;
uint32_t s_opening = 0; // counts the cards opened so far

int RoundUp(int pixels) { return (pixels + margin - 1) / margin * margin; }
int PaddedSize(int pixels) { return RoundUp(pixels) + 2 * margin; }
bool IsShared(const Texture& texture) { return std::max(texture.Width(), texture.Height()) <= largestShared; }

// Rows [top, top + height) of the framed picture.
Picture Framed(const Picture& picture, int top, int height)
{
    Picture framed(PaddedSize(picture.width), height);
    const int right = framed.width - margin - picture.width;
    for (int y = 0; y < height; ++y)
    {
        const int row = std::clamp(top + y - margin, 0, picture.height - 1);
        uint8_t* out = framed.At(0, y);
        for (int x = 0; x < margin; ++x, out += 4)
            std::memcpy(out, picture.At(0, row), 4);
        std::memcpy(out, picture.At(0, row), static_cast<size_t>(picture.width) * 4);
        out += static_cast<size_t>(picture.width) * 4;
        for (int x = 0; x < right; ++x, out += 4)
            std::memcpy(out, picture.At(picture.width - 1, row), 4);
    }
    return framed;
}

std::vector<Picture> WithSmallerCopies(Picture picture, int levels)
{
    std::vector<Picture> copies;
    copies.push_back(std::move(picture));
    while (static_cast<int>(copies.size()) < levels && std::max(copies.back().width, copies.back().height) > 1)
        copies.push_back(copies.back().Half());
    return copies;
}

GLuint MakeArray(int width, int height, int layers, int levels)
{
    GLuint array = 0;
    glGenTextures(1, &array);
    glBindTexture(GL_TEXTURE_2D_ARRAY, array);
    glTexStorage3D(GL_TEXTURE_2D_ARRAY, levels, GL_RGBA8, width, height, layers);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, levels > 1 ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    return array;
}

void Grow(int layers)
{
    if (layers <= s_pages.capacity)
        return;
    const int capacity = std::max(layers, s_pages.capacity * 2);
    const GLuint grown = MakeArray(TexturePages::pageSize, TexturePages::pageSize, capacity, sharedLevels);
    GLint before = 0;
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &before);
    GLuint frame = 0;
    glGenFramebuffers(1, &frame);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    for (int layer = 0; layer < s_pages.capacity; ++layer)
        for (int level = 0; level < sharedLevels; ++level)
        {
            const int size = TexturePages::pageSize >> level;
            glFramebufferTextureLayer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, s_pages.array, level, layer);
            glCopyTexSubImage3D(GL_TEXTURE_2D_ARRAY, level, 0, 0, layer, 0, 0, size, size);
        }
    glBindFramebuffer(GL_FRAMEBUFFER, static_cast<GLuint>(before));
    glDeleteFramebuffers(1, &frame);
    glDeleteTextures(1, &s_pages.array);
    s_pages.array = grown;
    s_pages.capacity = capacity;
}

Shelf& FindShelf(int width, int height)
{
    Shelf* best = nullptr;
    for (Shelf& shelf : s_pages.shelves)
        // Much lower pictures would waste a high shelf.
        if (shelf.height >= height && shelf.height <= height + height / 2 + margin && shelf.used + width <= TexturePages::pageSize
            && (!best || shelf.height < best->height))
            best = &shelf;
    if (best)
        return *best;
    for (int layer = 0;; ++layer)
    {
        if (layer == static_cast<int>(s_pages.textures.size()))
            s_pages.textures.push_back(0);
        int y = 0;
        for (const Shelf& shelf : s_pages.shelves)
            if (shelf.layer == layer)
                y = std::max(y, shelf.y + shelf.height);
        if (y + height <= TexturePages::pageSize)
            return s_pages.shelves.emplace_back(Shelf{layer, y, height, 0});
    }
}
}

void TexturePages::Open()
{
    s_pages.open = true;
    ++s_opening;
}

void TexturePages::Close()
{
    s_pages = {};
}

Texture& TexturePages::White()
{
    // Asked for without a graphics card too: painting works the same there.
    if (!s_pages.white)
        s_pages.white = Texture::Create(8, 8, std::vector<uint8_t>(8 * 8 * 4, 255).data());
    return *s_pages.white;
}

uint32_t TexturePages::SharedArray()
{
    return s_pages.array;
}

const Texture::Place& TexturePages::Use(Texture& texture)
{
    if (!s_pages.open)
        return texture.m_place;
    if (texture.m_opening != s_opening)
        Place(texture);
    const bool current = texture.m_loaded && texture.m_changedFrom >= texture.m_changedTo;
    if (!current && !texture.m_awaited)
    {
        Prepare(texture);
        texture.m_awaited = true;
        s_pages.awaited.push_back(&texture);
    }
    return texture.m_place;
}

void TexturePages::Place(Texture& texture)
{
    texture.m_opening = s_opening;
    texture.m_place = {};
    texture.m_changedFrom = 0;
    texture.m_changedTo = texture.m_pixels.height;
    texture.m_loaded = texture.m_isTarget;
    texture.m_isBlank = false;
    if (texture.m_isTarget || !IsShared(texture))
    {
        texture.m_place.own = MakeArray(texture.m_width, texture.m_height, 1, texture.m_isTarget ? 1 : ownLevels);
        // The card draws with the first row at the bottom.
        if (texture.m_isTarget)
            texture.m_place.area = {0, 0, 1, 1};
        return;
    }
    const int width = PaddedSize(texture.m_width);
    Shelf& shelf = FindShelf(width, PaddedSize(texture.m_height));
    ++s_pages.textures[shelf.layer];
    Texture::Place& place = texture.m_place;
    place.layer = shelf.layer;
    place.x = shelf.used;
    place.y = shelf.y;
    shelf.used += width;
    constexpr float size = pageSize;
    place.area = {(place.x + margin) / size, (place.y + margin + texture.m_height) / size, texture.m_width / size, -texture.m_height / size};
}

void TexturePages::Prepare(Texture& texture)
{
    const bool isLoaded = texture.m_loaded && texture.m_opening == s_opening;
    if (!s_pages.open || !texture.m_make || isLoaded || texture.m_made.valid())
        return;
    texture.m_made = Workers::Run([make = texture.m_make, width = texture.m_width, height = texture.m_height, shared = IsShared(texture)] {
        Picture picture = make();
        // What can't be read shows nothing.
        if (picture.width != width || picture.height != height)
            picture = Picture(width, height);
        PictureCells cells(picture);
        picture.Premultiply();
        return Texture::Made{shared ? WithSmallerCopies(Framed(picture, 0, PaddedSize(height)), sharedLevels) : WithSmallerCopies(std::move(picture), ownLevels),
            std::move(cells)};
    });
}

void TexturePages::LoadAwaited()
{
    if (s_pages.awaited.empty())
        return;
    Grow(static_cast<int>(s_pages.textures.size()));
    const auto until = std::chrono::steady_clock::now() + std::chrono::duration<double>(std::min(patience, 1e6));
    for (Texture* texture : s_pages.awaited)
    {
        texture->m_awaited = false;
        if (texture->m_made.valid() && texture->m_made.wait_until(until) == std::future_status::timeout)
        {
            ++s_missing;
            Blank(*texture);
        }
        else
            Load(*texture);
    }
    s_pages.awaited.clear();
}

// Its place may still hold what was there before.
void TexturePages::Blank(Texture& texture)
{
    if (std::exchange(texture.m_isBlank, true))
        return;
    ++texture.m_version;
    const Texture::Place& place = texture.m_place;
    const int width = place.own ? texture.m_width : PaddedSize(texture.m_width);
    const int height = place.own ? texture.m_height : PaddedSize(texture.m_height);
    GLuint frame = 0;
    glGenFramebuffers(1, &frame);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glColorMask(true, true, true, true);
    glClearColor(0, 0, 0, 0);
    for (int level = 0; level < (place.own ? ownLevels : sharedLevels); ++level)
    {
        glFramebufferTextureLayer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, place.own ? place.own : s_pages.array, level, place.layer);
        glScissor(place.x >> level, place.y >> level, width >> level, height >> level);
        glClear(GL_COLOR_BUFFER_BIT);
    }
    glDeleteFramebuffers(1, &frame);
}

void TexturePages::Load(Texture& texture)
{
    const bool shared = IsShared(texture);
    // Smaller copies join `margin` rows, so changed rows are taken in such groups.
    int top = 0;
    std::vector<Picture> copies;
    if (texture.m_made.valid())
    {
        Texture::Made made = texture.m_made.get();
        copies = std::move(made.copies);
        texture.m_cells = std::move(made.cells);
    }
    else if (shared)
    {
        const int last = texture.m_changedTo == texture.m_height ? PaddedSize(texture.m_height) : RoundUp(texture.m_changedTo + margin);
        top = texture.m_changedFrom == 0 ? 0 : (texture.m_changedFrom + margin) / margin * margin;
        copies = WithSmallerCopies(Framed(texture.m_pixels, top, last - top), sharedLevels);
    }
    else
        copies = WithSmallerCopies(texture.m_pixels, ownLevels);

    Texture::Place& place = texture.m_place;
    glBindTexture(GL_TEXTURE_2D_ARRAY, shared ? s_pages.array : place.own);
    for (int level = 0; level < static_cast<int>(copies.size()); ++level)
    {
        const Picture& copy = copies[level];
        glTexSubImage3D(GL_TEXTURE_2D_ARRAY, level, place.x >> level, (place.y + top) >> level, place.layer, copy.width, copy.height, 1,
            GL_RGBA, GL_UNSIGNED_BYTE, copy.rgba.data());
    }
    texture.m_changedFrom = texture.m_changedTo = 0;
    texture.m_loaded = true;
    ++texture.m_version;
}

void TexturePages::Release(Texture& texture)
{
    if (!s_pages.open || texture.m_opening != s_opening)
        return;
    if (texture.m_awaited)
        std::erase(s_pages.awaited, &texture);
    if (texture.m_place.own)
        glDeleteTextures(1, &texture.m_place.own);
    else
    {
        const int layer = texture.m_place.layer;
        // A page is used anew once nothing of it is left.
        if (--s_pages.textures[layer] == 0)
            std::erase_if(s_pages.shelves, [layer](const Shelf& shelf) { return shelf.layer == layer; });
    }
}

uint32_t TexturePages::Opening() { return s_opening; }

// ---- Render targets

std::shared_ptr<Texture> TexturePages::CreateTarget(int width, int height)
{
    std::shared_ptr<Texture> texture(new Texture(width, height));
    texture->m_isTarget = true;
    return texture;
}

void TexturePages::DrawInto(RenderTarget* target)
{
    if (!target)
        return glBindFramebuffer(GL_FRAMEBUFFER, 0);
    ++target->m_texture->m_version;
    const GLuint array = Use(*target->m_texture).own;
    if (std::exchange(target->m_opening, s_opening) == s_opening)
        return glBindFramebuffer(GL_FRAMEBUFFER, target->m_frame);
    glGenFramebuffers(1, &target->m_frame);
    glBindFramebuffer(GL_FRAMEBUFFER, target->m_frame);
    glFramebufferTextureLayer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, array, 0, 0);
    GLuint stencil = 0;
    glGenRenderbuffers(1, &stencil);
    glBindRenderbuffer(GL_RENDERBUFFER, stencil);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8, target->m_texture->Width(), target->m_texture->Height());
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, stencil);
    // Stays alive as long as the frame buffer holds it.
    glDeleteRenderbuffers(1, &stencil);
}

void TexturePages::Release(RenderTarget& target)
{
    if (s_pages.open && target.m_opening == s_opening)
        glDeleteFramebuffers(1, &target.m_frame);
}

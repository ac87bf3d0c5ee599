/*
 * Brings textures onto the graphics card, into a layer of one shared array or into an array of
 * their own. Use gives a texture its place, lets Prepare start its picture on a worker and queues
 * it. LoadAwaited then enlarges the shared array and uploads the pictures, or blanks the places of
 * those that come too late. BeginFrame drops what was not used for long and takes up remade
 * pictures. A place counts while the texture's m_opening equals s_opening. The lists hold bare
 * pointers, so Release has to take a texture out before it dies.
 */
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
// A picture with smaller copies in an array of its own has a side of more than 512 pixels, which
// can be halved nine times, so six levels are there.
constexpr int ownLevels = 6;
constexpr int largestShared = TexturePages::pageSize / 2; // larger ones would leave gaps that nothing fills

// A page fills up from its first row on: from `x` to the next step it is free from row `y` on.
struct Step
{
    int x, y;
};

struct Page
{
    // Kept in order of x and starting at 0; the last one runs to the right edge of the page.
    std::vector<Step> steps{{0, 0}};
    int textures = 0;
};

struct Pages
{
    bool open = false;
    bool isDrawnBySoftware = false;
    GLuint array = 0;
    int capacity = 0; // layers of the array
    // The index of a page is its layer in the array. There can be more pages than layers until
    // LoadAwaited calls Grow.
    std::vector<Page> pages;
    std::vector<Texture*> awaited;
    std::vector<Texture*> made; // lately, and can be made again
    std::vector<Texture*> remade;
    // Where the card draws now; none: it has to be told.
    std::optional<RenderTarget*> target;
    std::shared_ptr<Texture> white;
};
Pages s_pages;
uint32_t s_opening = 0; // counts the cards opened so far

int RoundUp(int pixels) { return (pixels + margin - 1) / margin * margin; }
// For 13 pixels this is 32: 8 before the picture, its 13, and 11 behind it.
int PaddedSize(int pixels) { return RoundUp(pixels) + 2 * margin; }
bool IsShared(int width, int height) { return std::max(width, height) <= largestShared; }
bool IsShared(const Texture& texture) { return IsShared(texture.Width(), texture.Height()); }

// Rows [top, top + height) of the framed picture.
Picture Framed(const Picture& picture, int top, int height)
{
    Picture framed(PaddedSize(picture.width), height);
    const int right = framed.width - margin - picture.width;
    for (int y = 0; y < height; ++y)
    {
        // Framed row 8 is picture row 0. Rows before the picture and behind it repeat its nearest
        // edge.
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

Picture RowsOf(const Picture& picture, int top, int bottom)
{
    Picture rows(picture.width, bottom - top);
    std::copy(picture.At(0, top), picture.At(0, top) + rows.rgba.size(), rows.rgba.begin());
    return rows;
}

std::vector<Picture> WithSmallerCopies(Picture picture, int levels)
{
    std::vector<Picture> copies;
    copies.push_back(std::move(picture));
    while (static_cast<int>(copies.size()) < levels && std::max(copies.back().width, copies.back().height) > 1)
        copies.push_back(copies.back().Half());
    return copies;
}

// The new array stays bound, which Grow needs for its copies. The size of storage from
// glTexStorage3D is fixed, so more layers mean a new array.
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

// Without a graphics card each pass under way keeps its textures, also those deleted since, until a later pass
// needs its room: with one at a time they go at once.
void FinishDrawing()
{
    if (s_pages.isDrawnBySoftware)
        glFinish();
}

// Copies each old layer with its smaller copies into a larger array. At the first call there are
// no layers yet: nothing is copied, and glDeleteTextures ignores the 0.
void Grow(int layers)
{
    if (layers <= s_pages.capacity)
        return;
    const GLuint grown = MakeArray(TexturePages::pageSize, TexturePages::pageSize, layers, sharedLevels);
    GLint before = 0;
    // Put back at the end, so that s_pages.target still tells where the card draws.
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
            FinishDrawing();
        }
    glBindFramebuffer(GL_FRAMEBUFFER, static_cast<GLuint>(before));
    glDeleteFramebuffers(1, &frame);
    glDeleteTextures(1, &s_pages.array);
    s_pages.array = grown;
    s_pages.capacity = layers;
}

// Where a picture reaches the least far down, if there is room for it.
std::optional<Step> FindRoom(const Page& page, int width, int height)
{
    // Each step is tried as the left edge; the picture then has to start behind the deepest step
    // it spans. With steps {0, 32} and {32, 0} a width of 64 would start at row 32 from the first
    // and at row 0 from the second, which wins. Among equals the leftmost stays.
    std::optional<Step> best;
    for (auto step = page.steps.begin(); step != page.steps.end() && step->x + width <= TexturePages::pageSize; ++step)
    {
        int y = step->y;
        for (auto next = step; next != page.steps.end() && next->x < step->x + width; ++next)
            y = std::max(y, next->y);
        if (y + height <= TexturePages::pageSize && (!best || y < best->y))
            best = {step->x, y};
    }
    return best;
}

void Fill(Page& page, Step room, int width, int height)
{
    std::vector<Step>& steps = page.steps;
    // The steps under the picture give way to one at its far side, and the last of them goes on to
    // the right of it. A picture of 64 by 32 on an empty page turns {0, 0} into {0, 32} and {64,
    // 0}. A step that starts exactly at `right` is taken out and put back with its own row.
    const int right = room.x + width;
    const auto first = std::ranges::find_if(steps, [&](const Step& step) { return step.x >= room.x; });
    const auto behind = std::ranges::find_if(steps, [&](const Step& step) { return step.x > right; });
    const int y = std::prev(behind)->y;
    const auto rest = steps.erase(first, behind);
    const auto filled = steps.insert(rest, {room.x, room.y + height});
    if (right < TexturePages::pageSize)
        steps.insert(std::next(filled), {right, y});
}

struct Room
{
    int page, x, y;
};

Room TakeRoom(int width, int height)
{
    // Ends at the latest with a fresh page: the largest shared picture takes 512 + 16 = 528 pixels
    // a side, which fits into 1024.
    for (size_t i = 0;; ++i)
    {
        if (i == s_pages.pages.size())
            s_pages.pages.emplace_back();
        Page& page = s_pages.pages[i];
        if (const auto room = FindRoom(page, width, height))
        {
            Fill(page, *room, width, height);
            ++page.textures;
            return {static_cast<int>(i), room->x, room->y};
        }
    }
}
}

void TexturePages::Open()
{
    s_pages.open = true;
    s_pages.isDrawnBySoftware = std::string_view(reinterpret_cast<const char*>(glGetString(GL_RENDERER))).starts_with("llvmpipe");
    // From here on the m_opening of every texture and target differs from s_opening, so each gets
    // a new place when it is used. As the count is at least 1 now, 0 stands for no place.
    ++s_opening;
}

void TexturePages::Close()
{
    // Members are assigned in their order, `open` first and `white` last. When the white texture
    // goes, Release therefore finds the card closed and leaves the emptied lists alone.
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
    // Changes when Grow makes a larger array, so it has to be asked for after LoadAwaited.
    return s_pages.array;
}

// A village is larger than its view: what has been out of reach for a while is let go, and made again when it is needed.
void TexturePages::BeginFrame()
{
    s_missing = 0;
    ++s_frame;
    constexpr int aWhile = 300; // frames
    // A texture in the shared array keeps its place there. An array of its own is deleted, and
    // with m_opening at 0 the next Use finds a new place and has the picture made again. Both
    // leave the list, and a picture not yet loaded is dropped.
    std::erase_if(s_pages.made, [](Texture* texture) {
        if (s_frame - texture->m_lastFrame < aWhile)
            return false;
        texture->m_made = {};
        if (texture->m_opening != s_opening || !texture->m_place.own)
            return true;
        glDeleteTextures(1, &texture->m_place.own);
        texture->m_cells = {};
        texture->m_opening = 0;
        return true;
    });
    // Gathered first, because TakeNext removes the texture from s_pages.remade through Release,
    // which must not happen while that list is walked. A wait of 0 seconds just asks whether the
    // picture is ready.
    std::vector<Texture*> ready;
    std::ranges::copy_if(s_pages.remade, std::back_inserter(ready),
        [](const Texture* texture) { return texture->m_next->made.wait_for(std::chrono::seconds(0)) == std::future_status::ready; });
    for (Texture* texture : ready)
        TakeNext(*texture);
}

void TexturePages::Remake(Texture& texture)
{
    constexpr int lately = 30; // frames
    // Only a picture that was on the screen lately is worth keeping meanwhile. For others the new
    // size counts at once, and the picture is made when Prepare or Use asks for it.
    const bool isSeen = s_pages.open && texture.m_loaded && texture.m_opening == s_opening && s_frame - texture.m_lastFrame < lately;
    if (!isSeen)
        return TakeNext(texture);
    texture.m_next->made = Make(texture, texture.m_next->width, texture.m_next->height);
    // Remade twice before the first is ready, it must still stand in the list once.
    std::erase(s_pages.remade, &texture);
    s_pages.remade.push_back(&texture);
}

void TexturePages::TakeNext(Texture& texture)
{
    // Comes first, as it needs the old place, m_opening and m_awaited to give back what the
    // texture holds.
    Release(texture);
    texture.m_width = texture.m_next->width;
    texture.m_height = texture.m_next->height;
    texture.m_made = std::move(texture.m_next->made);
    texture.m_next.reset();
    texture.m_opening = 0;
    texture.m_loaded = texture.m_awaited = false;
    // Release took it off this list. With a picture in hand it goes back, so that BeginFrame can
    // drop that picture if nobody draws it. Without one, Prepare adds it later.
    if (texture.m_made.valid())
        s_pages.made.push_back(&texture);
}

const Texture::Place& TexturePages::Use(Texture& texture)
{
    if (!s_pages.open)
        return texture.m_place;
    texture.m_lastFrame = s_frame;
    // Never placed, let go, or placed on an earlier card. TakeNext goes before Place, which needs
    // the final size to choose between the shared array and an own one.
    if (texture.m_opening != s_opening)
    {
        if (texture.m_next)
            TakeNext(texture);
        Place(texture);
    }
    // Update on a loaded texture leaves a range of changed rows, which queues it again. m_awaited
    // keeps it from being queued twice before LoadAwaited.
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
    // All rows count as changed, since the new place holds none of them. A render target has
    // nothing to load and is marked as loaded right away.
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
    const Room room = TakeRoom(PaddedSize(texture.m_width), PaddedSize(texture.m_height));
    Texture::Place& place = texture.m_place;
    place.layer = room.page;
    place.x = room.x;
    place.y = room.y;
    constexpr float size = pageSize;
    // Starts at the picture's last row and runs upwards, as its first row lies on top. A picture
    // of 64 by 32 in room 0, 0 begins at x 8/1024 and y 40/1024, and its height of -32/1024 leads
    // up to row 8, just behind the margin.
    place.area = {(place.x + margin) / size, (place.y + margin + texture.m_height) / size, texture.m_width / size, -texture.m_height / size};
}

void TexturePages::Prepare(Texture& texture)
{
    const bool isLoaded = texture.m_loaded && texture.m_opening == s_opening;
    // Counts as use, so that a picture prepared ahead is not let go before it is drawn.
    texture.m_lastFrame = s_frame;
    if (!s_pages.open || !texture.m_make || isLoaded)
        return;
    // Nothing of the old size is on this card, so there is nothing to keep showing until the next
    // one is ready.
    if (texture.m_next)
        TakeNext(texture);
    // Already under way, or finished and waiting for Load.
    if (texture.m_made.valid())
        return;
    s_pages.made.push_back(&texture);
    texture.m_made = Make(texture, texture.m_width, texture.m_height);
}

std::future<Texture::Made> TexturePages::Make(const Texture& texture, int width, int height)
{
    // The worker gets copies of the function and the size and never touches the texture, which may
    // change or be deleted meanwhile. IsShared has to decide here as it does in Place and Load, as
    // only shared pictures are framed.
    return Workers::Run([make = texture.m_make, width, height] {
        Picture picture = make();
        // What can't be read shows nothing.
        if (picture.width != width || picture.height != height)
            picture = Picture(width, height);
        PictureCells cells(picture);
        picture.Premultiply();
        return Texture::Made{IsShared(width, height) ? WithSmallerCopies(Framed(picture, 0, PaddedSize(height)), sharedLevels)
                                                     : WithSmallerCopies(std::move(picture), ownLevels),
            std::move(cells)};
    });
}

void TexturePages::LoadAwaited()
{
    if (s_pages.awaited.empty())
        return;
    // Use may have handed out room on pages that have no layer yet, and the uploads below need
    // one.
    Grow(static_cast<int>(s_pages.pages.size()));
    // One end for the whole queue: with a patience of 2 seconds, a first wait of 1.5 leaves 0.5
    // for the rest. The limit of 1e6 keeps a huge patience within what the clock can express.
    const auto until = std::chrono::steady_clock::now() + std::chrono::duration<double>(std::min(patience, 1e6));
    for (Texture* texture : s_pages.awaited)
    {
        // Cleared for late ones too: they are still not loaded, so their next Use queues them
        // again.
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
    // Once is enough: further frames without the picture find the place empty already. Place sets
    // the mark back.
    if (std::exchange(texture.m_isBlank, true))
        return;
    ++texture.m_version;
    const Texture::Place& place = texture.m_place;
    const int width = place.own ? texture.m_width : PaddedSize(texture.m_width);
    const int height = place.own ? texture.m_height : PaddedSize(texture.m_height);
    GLuint frame = 0;
    glGenFramebuffers(1, &frame);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    // The frame buffer bound here is deleted below, so the next DrawInto has to bind its own
    // again, even for the same target.
    s_pages.target.reset();
    glColorMask(true, true, true, true);
    glClearColor(0, 0, 0, 0);
    for (int level = 0; level < (place.own ? ownLevels : sharedLevels); ++level)
    {
        glFramebufferTextureLayer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, place.own ? place.own : s_pages.array, level, place.layer);
        // Place and size halve with each level, as the smaller copies do.
        glScissor(place.x >> level, place.y >> level, width >> level, height >> level);
        glClear(GL_COLOR_BUFFER_BIT);
        FinishDrawing();
    }
    glDeleteFramebuffers(1, &frame);
}

void TexturePages::Load(Texture& texture)
{
    const bool shared = IsShared(texture);
    // A row of the smallest copy joins many, so changed rows are taken in such groups.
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
        // Framed rows lie 8 behind those of the picture. Changed rows 10 to 20 of 100 become
        // framed rows 16 to 32, both on multiples of 8. If the first or last row has changed, the
        // margin that repeats it is taken along.
        const int last = texture.m_changedTo == texture.m_height ? PaddedSize(texture.m_height) : RoundUp(texture.m_changedTo + margin);
        top = texture.m_changedFrom == 0 ? 0 : (texture.m_changedFrom + margin) / margin * margin;
        copies = WithSmallerCopies(Framed(texture.m_pixels, top, last - top), sharedLevels);
    }
    else
    {
        // Six levels make groups of 32 rows: changed rows 40 to 50 are loaded as 32 to 64, or up
        // to the picture's end if that comes first.
        constexpr int group = 1 << (ownLevels - 1);
        top = texture.m_changedFrom / group * group;
        copies = WithSmallerCopies(RowsOf(texture.m_pixels, top, std::min((texture.m_changedTo + group - 1) / group * group, texture.m_height)), ownLevels);
    }

    Texture::Place& place = texture.m_place;
    glBindTexture(GL_TEXTURE_2D_ARRAY, shared ? s_pages.array : place.own);
    for (int level = 0; level < static_cast<int>(copies.size()); ++level)
    {
        const Picture& copy = copies[level];
        // The place and `top` are multiples of 8 in the shared array, where the shift is at most
        // 3. In an own array the place is 0 and `top` a multiple of 32, with a shift of at most 5.
        // So nothing is lost in shifting.
        glTexSubImage3D(GL_TEXTURE_2D_ARRAY, level, place.x >> level, (place.y + top) >> level, place.layer, copy.width, copy.height, 1,
            GL_RGBA, GL_UNSIGNED_BYTE, copy.rgba.data());
    }
    texture.m_changedFrom = texture.m_changedTo = 0;
    texture.m_loaded = true;
    ++texture.m_version;
}

void TexturePages::Release(Texture& texture)
{
    if (!s_pages.open)
        return;
    std::erase(s_pages.made, &texture);
    std::erase(s_pages.remade, &texture);
    // Its place was on an earlier card or has been let go, so neither an array nor a page has to
    // be given back.
    if (texture.m_opening != s_opening)
        return;
    if (texture.m_awaited)
        std::erase(s_pages.awaited, &texture);
    // The room of a single picture is not given back, just counted. The page itself stays in the
    // list when it empties, as its index is the layer that other places refer to.
    if (texture.m_place.own)
        glDeleteTextures(1, &texture.m_place.own);
    else if (Page& page = s_pages.pages[static_cast<size_t>(texture.m_place.layer)]; --page.textures == 0)
        // Used anew once nothing of it is left.
        page = {};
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
    // Use comes before the early return below, so that the target has its array and counts as
    // drawn in this frame. The version grows with each call, since what follows may change the
    // picture.
    const GLuint array = target ? Use(*target->m_texture).own : 0;
    if (target)
        ++target->m_texture->m_version;
    // An empty optional equals no pointer, not even null, so after a reset the screen is bound
    // anew too.
    if (s_pages.target == target)
        return;
    FinishDrawing();
    s_pages.target = target;
    if (!target)
        return glBindFramebuffer(GL_FRAMEBUFFER, 0);
    // A frame buffer from an earlier card is of no use on this one, so the first drawing after
    // each Open makes another.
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
    // Numbers of frame buffers belong to one card: on a later one the same number may be another
    // target's.
    if (!s_pages.open || target.m_opening != s_opening)
        return;
    // The card goes back to the screen, and another target may get this one's address.
    if (s_pages.target == &target)
        s_pages.target.reset();
    glDeleteFramebuffers(1, &target.m_frame);
}

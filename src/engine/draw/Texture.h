#pragma once
#include "engine/draw/PictureCells.h"
#include "engine/math/Rect.h"

#include <functional>
#include <future>
#include <memory>
#include <optional>

// A picture that can be drawn. Texture coordinates run from (0,0) in the lower left corner of the
// picture to (1,1) in the upper right one, wherever it lies on the graphics card.
class Texture
{
public:
    // Pixels are plain RGBA (not multiplied by opacity), rows from the top. Without pixels the
    // texture starts transparent. Works without a window too.
    static std::shared_ptr<Texture> Create(int width, int height, const uint8_t* rgba = nullptr);
    // Made when it is first drawn; `make` runs on another thread and answers plain RGBA of this size.
    static std::shared_ptr<Texture> CreateLater(int width, int height, std::function<Picture()> make);
    // The same picture in another size, for one made by CreateLater. What it shows now stays until the new one is there.
    void Remake(int width, int height, std::function<Picture()> make);
    ~Texture();
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    int Width() const { return m_width; }
    int Height() const { return m_height; }

    // Replaces a part of a texture made by Create; `x` and `y` are pixels from the upper left corner.
    void Update(int x, int y, int width, int height, const uint8_t* rgba);
    // Grows when something else is seen in its place on the card.
    uint32_t Version() const { return m_version; }
    // Known from its first drawing on.
    const PictureCells& Cells() const { return m_cells; }
    // Texture coordinates of a part given in pixels from the upper left corner.
    Rect Part(float x, float y, float width, float height) const
    {
        return {x / m_width, 1 - (y + height) / m_height, width / m_width, height / m_height};
    }

private:
    friend class TexturePages;
    Texture(int width, int height) : m_width(width), m_height(height) {}

    // Where it lies on the card: small textures share the layers of one array, so that they are
    // drawn together; the others have an array of their own.
    struct Place
    {
        uint32_t own = 0; // 0: the shared array
        int layer = 0;
        // Of texture coordinates; the height is negative where the first row lies on top.
        Rect area{0, 1, 1, -1};
        int x = 0, y = 0; // of the reserved part, in pixels
    };

    int m_width;
    int m_height;
    std::function<Picture()> m_make;
    struct Made
    {
        std::vector<Picture> copies; // in the form in which they go to the card
        PictureCells cells;
    };
    std::future<Made> m_made;
    // Of another size, that comes into its place when it is ready.
    struct Next
    {
        int width = 0, height = 0;
        std::future<Made> made;
    };
    std::optional<Next> m_next;
    PictureCells m_cells;
    uint32_t m_version = 0;
    Picture m_pixels;                       // of a texture that may change: multiplied by opacity
    int m_changedFrom = 0, m_changedTo = 0; // rows
    Place m_place;
    uint32_t m_opening = 0; // of the card on which it has its place
    int m_lastFrame = 0;    // in which it was drawn or near
    bool m_isTarget = false;
    bool m_loaded = false;
    bool m_isBlank = false; // its place was emptied until it is loaded
    bool m_awaited = false; // drawn in this frame, but not yet loaded
};

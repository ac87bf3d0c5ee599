/*
 * Keeps a picture's pixels, or the function that makes them, until TexturePages brings them to the
 * card. Create and Update work on m_pixels and note which rows have changed, while CreateLater and
 * Remake store a function instead.
 */
#include "engine/draw/Texture.h"

#include "engine/draw/TexturePages.h"

#include <algorithm>
#include <cstring>

std::shared_ptr<Texture> Texture::Create(int width, int height, const uint8_t* rgba)
{
    std::shared_ptr<Texture> texture(new Texture(width, height));
    texture->m_pixels = Picture(width, height);
    texture->m_changedTo = height;
    if (rgba)
        texture->Update(0, 0, width, height, rgba);
    return texture;
}

std::shared_ptr<Texture> Texture::CreateLater(int width, int height, std::function<Picture()> make)
{
    std::shared_ptr<Texture> texture(new Texture(width, height));
    texture->m_make = std::move(make);
    return texture;
}

void Texture::Remake(int width, int height, std::function<Picture()> make)
{
    m_make = std::move(make);
    m_next = Next{width, height, {}};
    TexturePages::Remake(*this);
}

Texture::~Texture()
{
    TexturePages::Release(*this);
}

void Texture::Update(int x, int y, int width, int height, const uint8_t* rgba)
{
    // What lies outside the picture is dropped. With x at -2 and a width of 5, columns 0 to 2 are
    // written, and each source row is read from its third pixel on.
    const int left = std::max(x, 0), right = std::min(x + width, m_pixels.width);
    const int top = std::max(y, 0), bottom = std::min(y + height, m_pixels.height);
    if (left >= right || top >= bottom)
        return;
    Picture part(right - left, bottom - top);
    for (int row = top; row < bottom; ++row)
        std::memcpy(part.At(0, row - top), rgba + (static_cast<size_t>(row - y) * width + (left - x)) * 4, static_cast<size_t>(part.width) * 4);
    part.Premultiply();
    for (int row = top; row < bottom; ++row)
        std::memcpy(m_pixels.At(left, row), part.At(0, row - top), static_cast<size_t>(part.width) * 4);
    // Rows that still wait to be loaded stay in the range: 10 to 20 and then 40 to 50 become 10 to
    // 50.
    const bool changed = m_changedFrom < m_changedTo;
    m_changedFrom = changed ? std::min(m_changedFrom, top) : top;
    m_changedTo = changed ? std::max(m_changedTo, bottom) : bottom;
}

#pragma once
#include "engine/draw/Texture.h"

// A picture that a camera draws into; sprites and interface images show its texture.
class RenderTarget
{
public:
    RenderTarget(int width, int height);
    ~RenderTarget();
    RenderTarget(const RenderTarget&) = delete;
    RenderTarget& operator=(const RenderTarget&) = delete;

    Vector2 Size() const { return {static_cast<float>(m_texture->Width()), static_cast<float>(m_texture->Height())}; }
    const std::shared_ptr<Texture>& GetTexture() const { return m_texture; }

private:
    friend class TexturePages;
    std::shared_ptr<Texture> m_texture;
    uint32_t m_frame = 0;   // the card's frame buffer
    uint32_t m_opening = 0; // of the card that made it
};

#pragma once
#include "engine/draw/Texture.h"

#include <vector>

class RenderTarget;

// The textures on the graphics card. Without a card every texture keeps its default place; when one
// is opened again, everything is loaded anew as it is drawn.
class TexturePages
{
public:
    static void Open();
    static void Close();

    // Gives the texture a place and lets its picture be made; it is loaded when LoadAwaited returns.
    static const Texture::Place& Use(Texture& texture);
    // Starts to make the picture of a texture that may come into view soon.
    static void Prepare(Texture& texture);
    // Before drawing: waits for the pictures that are needed now, which several threads make. What
    // isn't ready when the patience is over shows nothing in this frame.
    static void LoadAwaited();
    static inline double patience = 1e9; // seconds
    // How many that were since the frame began.
    static int Missing() { return s_missing; }
    static void BeginFrame();
    // Makes the next picture of a texture, in the background while the one before is to be seen.
    static void Remake(Texture& texture);
    static void Release(Texture& texture);

    // A texture that the card draws into.
    static std::shared_ptr<Texture> CreateTarget(int width, int height);
    // Makes the target the place where drawing goes; none: the screen.
    static void DrawInto(RenderTarget* target);
    // Grows with each card that is opened: what lay on the one before is gone.
    static uint32_t Opening();
    static void Release(RenderTarget& target);

    // A white one, for shapes without a picture.
    static Texture& White();
    static uint32_t SharedArray();
    static constexpr int pageSize = 1024;

private:
    static void Place(Texture& texture);
    static void Load(Texture& texture);
    static void Blank(Texture& texture);
    static std::future<Texture::Made> Make(const Texture& texture, int width, int height);
    static void TakeNext(Texture& texture);
    static inline int s_missing = 0;
    static inline int s_frame = 0;
};

/*
 * Passes text to and from the desktop's clipboard through SDL; its own copy answers without a
 * video system or desktop text.
 */
#include "engine/app/Clipboard.h"

#include <SDL.h>

std::string Clipboard::Text()
{
    if (!SDL_WasInit(SDL_INIT_VIDEO) || !SDL_HasClipboardText())
        return s_own;
    char* const text = SDL_GetClipboardText();
    const std::string copy = text;
    SDL_free(text);
    return copy;
}

void Clipboard::SetText(const std::string& text)
{
    s_own = text;
    if (SDL_WasInit(SDL_INIT_VIDEO))
        SDL_SetClipboardText(text.c_str());
}

#pragma once
#include "engine/draw/Picture.h"

// Large pictures take a third of a second to draw from their SVG file, a tenth of that to read back:
// they are kept in the user's cache folder. Everything works without it.
class PictureCache
{
public:
    // No folder: nothing is kept.
    static void Open(const std::string& folder) { s_folder = folder; }
    // The usual place for what a program can make again.
    static std::string UsualFolder();

    // As Picture::Decode; safe on any thread.
    static Picture Decode(const std::string& name, std::string_view file, int width, int height);

private:
    static inline std::string s_folder;
};

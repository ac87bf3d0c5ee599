#pragma once
#include "engine/math/Vector.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// A picture in memory: rows from the top, four bytes a pixel (red, green, blue, opacity).
struct Picture
{
    int width = 0;
    int height = 0;
    std::vector<uint8_t> rgba;

    Picture() = default;
    Picture(int width, int height) : width(width), height(height), rgba(static_cast<size_t>(width) * height * 4) {}
    bool IsEmpty() const { return rgba.empty(); }
    uint8_t* At(int x, int y) { return &rgba[(static_cast<size_t>(y) * width + x) * 4]; }
    const uint8_t* At(int x, int y) const { return &rgba[(static_cast<size_t>(y) * width + x) * 4]; }

    // No texture is larger, and a small file may claim any size.
    static constexpr int longestSide = 4096;

    // Size of an SVG or PNG file's text in its own units, read without decoding; zero when it is neither, or claims
    // to be larger than that.
    static Vector2 ReadSize(std::string_view file);
    // SVG is drawn at the asked size, other pictures are brought to it. Empty when the file is broken.
    // Safe on any thread.
    static Picture Decode(std::string_view file, int width, int height);
    bool WritePng(const std::string& path) const;
    // The same with a line in the log when it fails.
    bool SavePng(const std::string& path) const;

    // Colours times opacity: only so do neighbouring pixels mix without dark edges.
    void Premultiply();
    // Half the size; each pixel is the mean of four.
    Picture Half() const;
};

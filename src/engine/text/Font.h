#pragma once
#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <vector>

// One font file. Measures count in parts of the font size, so that lines break at the same places
// at every scale.
class Font
{
public:
    // The font that shows a character: the game's own, else one of this machine that has the sign. None
    // for signs that no font has.
    static const Font* For(uint32_t character, bool bold);
    static const Font& Main(bool bold);

    // Whether it is written from right to left.
    static bool RunsLeftward(uint32_t character);

    // The file itself, for libraries that draw with it; only of the game's own.
    const std::string& File() const;

    float Ascent() const { return m_ascent; }
    float Descent() const { return m_descent; } // below the baseline, positive
    bool Has(uint32_t character) const;

    struct Shape
    {
        uint32_t glyph = 0;
        uint32_t cluster = 0; // the first character that it shows
        float advance = 0;
        float x = 0, y = 0; // moves the ink
    };
    // In reading order, with the distances between certain pairs that the font's maker wanted.
    std::vector<Shape> Arrange(std::span<const uint32_t> characters) const;

    struct Ink
    {
        int width = 0, height = 0;
        int left = 0, top = 0; // from the pen to the upper left pixel, y up
        std::vector<uint8_t> coverage;
    };
    // At a size in pixels; `shift` moves it by quarters of a pixel to the right.
    Ink Draw(uint32_t glyph, float pixels, int shift) const;

    ~Font();
    Font(const Font&) = delete;

private:
    struct Handles;
    explicit Font(const std::string& file);
    Font(const char* path, int index);
    void Open(int index);
    static const Font* OfSystem(uint32_t character, bool bold);

    std::unique_ptr<Handles> m_handles;
    float m_ascent = 0.8f;
    float m_descent = 0.2f;
};

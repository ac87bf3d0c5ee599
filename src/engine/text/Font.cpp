#include "engine/text/Font.h"

#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/data/Files.h"

#include <cmath>
#include <cstdlib>
#include <filesystem>
#include <ft2build.h>
#include <hb.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

namespace
{
// The first of each list is the game's own, the others stand in for signs that it lacks.
constexpr const char* regularFiles[] = {"Quicksand-Medium.ttf", "DejaVuSans.ttf"};
constexpr const char* boldFiles[] = {"Quicksand-Bold.ttf", "DejaVuSans-Bold.ttf"};

FT_Library Library()
{
    static const FT_Library library = [] {
        FT_Library made = nullptr;
        FT_Init_FreeType(&made);
        return made;
    }();
    return library;
}

// Among the content first, then where the system keeps its fonts.
std::string ReadFontFile(const std::string& name)
{
    if (const auto file = Assets::Read("fonts/" + name))
        return *file;
    std::vector<std::filesystem::path> folders = {"/usr/share/fonts", "/usr/local/share/fonts"};
    if (const char* home = std::getenv("HOME"))
        folders.push_back(std::filesystem::path(home) / ".local/share/fonts");
    for (const auto& folder : folders)
    {
        std::error_code error;
        for (std::filesystem::recursive_directory_iterator entry(folder, error), end; !error && entry != end; entry.increment(error))
            if (entry->path().filename() == name)
                return ReadFile(entry->path()).value_or("");
    }
    Log::Error("the font {} is missing; tools/setup installs it", name);
    return {};
}
}

struct Font::Handles
{
    std::string file; // both libraries read from it
    FT_Face face = nullptr;
    hb_font_t* shaper = nullptr;
    hb_buffer_t* buffer = nullptr;
    float unitsPerEm = 1000;
};

Font::Font(const std::string& file) : m_handles(std::make_unique<Handles>())
{
    m_handles->file = ReadFontFile(file);
    const std::string& bytes = m_handles->file;
    if (bytes.empty()
        || FT_New_Memory_Face(Library(), reinterpret_cast<const FT_Byte*>(bytes.data()), static_cast<FT_Long>(bytes.size()), 0, &m_handles->face))
        return;
    const FT_Face face = m_handles->face;
    m_handles->unitsPerEm = face->units_per_EM;
    m_ascent = face->ascender / m_handles->unitsPerEm;
    m_descent = -face->descender / m_handles->unitsPerEm;

    hb_blob_t* blob = hb_blob_create(bytes.data(), static_cast<unsigned>(bytes.size()), HB_MEMORY_MODE_READONLY, nullptr, nullptr);
    hb_face_t* hbFace = hb_face_create(blob, 0);
    m_handles->shaper = hb_font_create(hbFace);
    hb_font_set_scale(m_handles->shaper, face->units_per_EM, face->units_per_EM);
    hb_face_destroy(hbFace);
    hb_blob_destroy(blob);
    m_handles->buffer = hb_buffer_create();
}

Font::~Font()
{
    hb_buffer_destroy(m_handles->buffer);
    hb_font_destroy(m_handles->shaper);
    if (m_handles->face)
        FT_Done_Face(m_handles->face);
}

const Font& Font::Main(bool bold)
{
    static const Font& regularFont = *new Font(regularFiles[0]);
    static const Font& boldFont = *new Font(boldFiles[0]);
    return bold ? boldFont : regularFont;
}

const Font* Font::For(uint32_t character, bool bold)
{
    const Font& main = Main(bold);
    if (main.Has(character))
        return &main;
    static const Font& regularOther = *new Font(regularFiles[1]);
    static const Font& boldOther = *new Font(boldFiles[1]);
    const Font& other = bold ? boldOther : regularOther;
    return other.Has(character) ? &other : nullptr;
}

const std::string& Font::File() const
{
    return m_handles->file;
}

bool Font::Has(uint32_t character) const
{
    return m_handles->face && FT_Get_Char_Index(m_handles->face, character) != 0;
}

std::vector<Font::Shape> Font::Arrange(std::span<const uint32_t> characters) const
{
    std::vector<Shape> shapes;
    if (!m_handles->face)
        return shapes;
    hb_buffer_t* buffer = m_handles->buffer;
    hb_buffer_reset(buffer);
    hb_buffer_add_utf32(buffer, characters.data(), static_cast<int>(characters.size()), 0, static_cast<int>(characters.size()));
    hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
    hb_buffer_guess_segment_properties(buffer);
    // Joined letters would break the rule of one glyph a character.
    static constexpr hb_feature_t features[] = {
        {HB_TAG('l', 'i', 'g', 'a'), 0, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END},
        {HB_TAG('c', 'l', 'i', 'g'), 0, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END},
    };
    hb_shape(m_handles->shaper, buffer, features, std::size(features));
    unsigned count = 0;
    const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
    const hb_glyph_position_t* positions = hb_buffer_get_glyph_positions(buffer, &count);
    const float unit = 1 / m_handles->unitsPerEm;
    for (unsigned i = 0; i < count; ++i)
        shapes.push_back({infos[i].codepoint, infos[i].cluster, positions[i].x_advance * unit, positions[i].x_offset * unit, positions[i].y_offset * unit});
    return shapes;
}

Font::Ink Font::Draw(uint32_t glyph, float pixels, int shift) const
{
    Ink ink;
    const FT_Face face = m_handles->face;
    // Hints only move outlines up and down, so that letters keep their distances.
    if (!face || FT_Set_Char_Size(face, 0, std::lround(pixels * 64), 72, 72) || FT_Load_Glyph(face, glyph, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP))
        return ink;
    FT_Outline_Translate(&face->glyph->outline, shift * 16, 0);
    if (FT_Render_Glyph(face->glyph, FT_RENDER_MODE_NORMAL))
        return ink;
    const FT_Bitmap& bitmap = face->glyph->bitmap;
    ink = {static_cast<int>(bitmap.width), static_cast<int>(bitmap.rows), face->glyph->bitmap_left, face->glyph->bitmap_top, {}};
    for (unsigned row = 0; row < bitmap.rows; ++row)
        ink.coverage.insert(ink.coverage.end(), bitmap.buffer + row * bitmap.pitch, bitmap.buffer + row * bitmap.pitch + bitmap.width);
    return ink;
}

#include "engine/text/Font.h"

#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/data/Files.h"

#include <cmath>
#include <cstdlib>
#include <filesystem>
#include <fontconfig/fontconfig.h>
#include <ft2build.h>
#include <hb.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

namespace
{
// The first of each list is the game's own, the second stands in for signs that it lacks.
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
    std::string file;
    hb_blob_t* bytes = nullptr; // both libraries read from it
    FT_Face face = nullptr;
    hb_font_t* shaper = nullptr;
    hb_buffer_t* buffer = nullptr;
    float unitsPerEm = 1000;
};

Font::Font(const std::string& file) : m_handles(std::make_unique<Handles>())
{
    m_handles->file = ReadFontFile(file);
    const std::string& bytes = m_handles->file;
    m_handles->bytes = hb_blob_create(bytes.data(), static_cast<unsigned>(bytes.size()), HB_MEMORY_MODE_READONLY, nullptr, nullptr);
    Open(0);
}

// These may be large: only what is read of them takes memory.
Font::Font(const char* path, int index) : m_handles(std::make_unique<Handles>())
{
    m_handles->bytes = hb_blob_create_from_file(path);
    Open(index);
}

void Font::Open(int index)
{
    unsigned length = 0;
    const char* bytes = hb_blob_get_data(m_handles->bytes, &length);
    if (length == 0 || FT_New_Memory_Face(Library(), reinterpret_cast<const FT_Byte*>(bytes), static_cast<FT_Long>(length), index, &m_handles->face))
        return;
    const FT_Face face = m_handles->face;
    m_handles->unitsPerEm = face->units_per_EM;
    m_ascent = face->ascender / m_handles->unitsPerEm;
    m_descent = -face->descender / m_handles->unitsPerEm;

    // The upper half of the number counts the weights and widths of one face.
    hb_face_t* hbFace = hb_face_create(m_handles->bytes, static_cast<unsigned>(index & 0xffff));
    m_handles->shaper = hb_font_create(hbFace);
    hb_font_set_scale(m_handles->shaper, face->units_per_EM, face->units_per_EM);
    if (index >> 16)
        hb_font_set_var_named_instance(m_handles->shaper, static_cast<unsigned>((index >> 16) - 1));
    hb_face_destroy(hbFace);
    m_handles->buffer = hb_buffer_create();
}

Font::~Font()
{
    hb_buffer_destroy(m_handles->buffer);
    hb_font_destroy(m_handles->shaper);
    if (m_handles->face)
        FT_Done_Face(m_handles->face);
    hb_blob_destroy(m_handles->bytes);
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
    return other.Has(character) ? &other : OfSystem(character, bold);
}

const Font* Font::OfSystem(uint32_t character, bool bold)
{
    // Fonts stay until the program ends, and so does what knows them.
    static auto& known = *new std::map<std::pair<uint32_t, bool>, const Font*>;
    static auto& opened = *new std::map<std::pair<std::string, int>, const Font*>;
    const auto [entry, isNew] = known.try_emplace({character, bold}, nullptr);
    if (!isNew)
        return entry->second;
    FcCharSet* wanted = FcCharSetCreate();
    FcCharSetAddChar(wanted, character);
    FcPattern* pattern = FcPatternBuild(nullptr, FC_FAMILY, FcTypeString, "sans-serif", FC_WEIGHT, FcTypeInteger, bold ? FC_WEIGHT_BOLD : FC_WEIGHT_MEDIUM,
        FC_CHARSET, FcTypeCharSet, wanted, FC_OUTLINE, FcTypeBool, FcTrue, nullptr);
    FcConfigSubstitute(nullptr, pattern, FcMatchPattern);
    FcDefaultSubstitute(pattern);
    FcResult result;
    FcFontSet* fonts = FcFontSort(nullptr, pattern, FcFalse, nullptr, &result);
    for (int i = 0; fonts && i < fonts->nfont && !entry->second; ++i)
    {
        FcPattern* font = fonts->fonts[i];
        FcCharSet* letters = nullptr;
        FcChar8* file = nullptr;
        FcBool isOutline = FcFalse, isColoured = FcFalse, isVariable = FcFalse;
        int index = 0;
        FcPatternGetBool(font, FC_OUTLINE, 0, &isOutline);
        FcPatternGetBool(font, FC_COLOR, 0, &isColoured);
        FcPatternGetBool(font, FC_VARIABLE, 0, &isVariable);
        FcPatternGetInteger(font, FC_INDEX, 0, &index);
        if (!isOutline || isColoured || isVariable || FcPatternGetCharSet(font, FC_CHARSET, 0, &letters) != FcResultMatch
            || !FcCharSetHasChar(letters, character) || FcPatternGetString(font, FC_FILE, 0, &file) != FcResultMatch)
            continue;
        const char* path = reinterpret_cast<const char*>(file);
        const Font*& one = opened[{path, index}];
        if (!one)
            one = new Font(path, index);
        if (one->Has(character))
            entry->second = one;
    }
    if (fonts)
        FcFontSetDestroy(fonts);
    FcPatternDestroy(pattern);
    FcCharSetDestroy(wanted);
    return entry->second;
}

bool Font::RunsLeftward(uint32_t character)
{
    constexpr uint32_t firstOfThem = 0x590;
    return character >= firstOfThem
        && hb_script_get_horizontal_direction(hb_unicode_script(hb_unicode_funcs_get_default(), character)) == HB_DIRECTION_RTL;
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
    hb_buffer_guess_segment_properties(buffer);
    // Joined letters would break the rule of one glyph a character.
    static constexpr hb_feature_t features[] = {
        {HB_TAG('l', 'i', 'g', 'a'), 0, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END},
        {HB_TAG('c', 'l', 'i', 'g'), 0, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END},
    };
    hb_shape(m_handles->shaper, buffer, features, std::size(features));
    if (HB_DIRECTION_IS_BACKWARD(hb_buffer_get_direction(buffer)))
        hb_buffer_reverse(buffer);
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

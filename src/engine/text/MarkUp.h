#pragma once
#include "engine/math/Colour.h"

#include <cstdint>
#include <string_view>

// Tags inside a text: <b>, <i>, <color=red>, <color=#RRGGBBAA>, <size=20> and their ends. What is no
// such tag is text.
struct MarkUpTag
{
    enum class Kind
    {
        None,
        Bold,
        Slanted,
        Colour,
        Size
    };
    Kind kind = Kind::None;
    bool ends = false;
    size_t length = 0; // in bytes, with both brackets
    ::Colour colour;
    float size = 0;

    // The tag that begins here, or None.
    static MarkUpTag Read(std::string_view text);
};

// Stands behind a bracket that a player typed: it is never drawn, and no tag has it.
constexpr uint32_t markUpEscape = 0x2060;

// The next character of a text; bytes that are no UTF-8 read as U+FFFD. Never reads past the end.
uint32_t ReadCharacter(std::string_view text, size_t& position);
void AppendCharacter(std::string& text, uint32_t character);

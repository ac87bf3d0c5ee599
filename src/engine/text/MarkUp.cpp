#include "engine/text/MarkUp.h"

#include <charconv>

MarkUpTag MarkUpTag::Read(std::string_view text)
{
    const size_t close = text.find('>');
    if (!text.starts_with('<') || close == text.npos)
        return {};
    std::string_view word = text.substr(1, close - 1);
    MarkUpTag tag{.length = close + 1};
    if (word.starts_with('/'))
    {
        tag.ends = true;
        word.remove_prefix(1);
    }
    const size_t equals = word.find('=');
    const std::string_view name = word.substr(0, equals);
    const std::string_view value = equals == word.npos ? std::string_view() : word.substr(equals + 1);
    const bool plain = equals == word.npos;
    if (name == "b" && plain)
        tag.kind = Kind::Bold;
    else if (name == "i" && plain)
        tag.kind = Kind::Slanted;
    else if (name == "color" && tag.ends == plain)
    {
        const std::optional<::Colour> colour = ::Colour::Parse(value);
        if (tag.ends || colour)
            tag.kind = Kind::Colour;
        tag.colour = colour.value_or(::Colour());
    }
    else if (name == "size" && tag.ends == plain)
    {
        const auto [end, error] = std::from_chars(value.data(), value.data() + value.size(), tag.size);
        if (tag.ends || (error == std::errc() && end == value.data() + value.size() && tag.size > 0 && tag.size <= 500))
            tag.kind = Kind::Size;
    }
    return tag.kind == Kind::None ? MarkUpTag() : tag;
}

uint32_t ReadCharacter(std::string_view text, size_t& position)
{
    constexpr uint32_t broken = 0xfffd;
    const auto byte = [&](size_t i) { return static_cast<uint8_t>(text[i]); };
    const uint8_t first = byte(position++);
    if (first < 0x80)
        return first;
    const int more = first >= 0xf0 && first < 0xf8 ? 3 : first >= 0xe0 ? 2 : first >= 0xc2 ? 1 : 0;
    if (more == 0 || first >= 0xf8 || position + more > text.size())
        return broken;
    uint32_t character = first & (0x3f >> more);
    for (int i = 0; i < more; ++i)
    {
        if ((byte(position + i) & 0xc0) != 0x80)
            return broken;
        character = character << 6 | (byte(position + i) & 0x3f);
    }
    position += more;
    return character;
}

void AppendCharacter(std::string& text, uint32_t character)
{
    const auto add = [&text](uint32_t byte) { text += static_cast<char>(byte); };
    if (character < 0x80)
        return add(character);
    const int more = character < 0x800 ? 1 : character < 0x10000 ? 2 : 3;
    static constexpr uint32_t heads[] = {0, 0xc0, 0xe0, 0xf0};
    add(heads[more] | character >> (6 * more));
    for (int i = more - 1; i >= 0; --i)
        add(0x80 | (character >> (6 * i) & 0x3f));
}

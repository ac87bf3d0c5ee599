/*
 * Reads colours from names or hex digits and writes them back as hex, going through whole bytes
 * from 0 to 255.
 */
#include "engine/math/Colour.h"

#include <charconv>
#include <cmath>
#include <fmt/format.h>

std::optional<Colour> Colour::Parse(std::string_view text)
{
    static constexpr struct { std::string_view name; Colour colour; } names[] = {
        {"white", {1, 1, 1, 1}},        {"black", {0, 0, 0, 1}},          {"red", {1, 0, 0, 1}},
        {"green", {0, 0.5f, 0, 1}},     {"blue", {0, 0, 1, 1}},           {"yellow", {1, 0.92f, 0.016f, 1}},
        {"grey", {0.5f, 0.5f, 0.5f, 1}}, {"cyan", {0, 1, 1, 1}},          {"magenta", {1, 0, 1, 1}},
        {"orange", {1, 0.65f, 0, 1}},   {"purple", {0.5f, 0, 0.5f, 1}},   {"brown", {0.65f, 0.16f, 0.16f, 1}},
    };
    for (const auto& entry : names)
        if (entry.name == text)
            return entry.colour;
    // The lengths count the "#": six digits without opacity, eight with it.
    if (text.empty() || text[0] != '#' || (text.size() != 7 && text.size() != 9))
        return std::nullopt;
    uint32_t value = 0;
    const auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), value, 16);
    // Reading stops at the first character that is no hex digit, so "#12G456" ends early and is
    // refused.
    if (error != std::errc() || end != text.data() + text.size())
        return std::nullopt;
    // Without opacity the colour is opaque: "#FF8000" becomes FF8000FF, which gives red 1, green
    // 128 / 255 and blue 0.
    if (text.size() == 7)
        value = value << 8 | 0xff;
    const auto part = [value](int shift) { return static_cast<float>(value >> shift & 0xff) / 255.0f; };
    return Colour{part(24), part(16), part(8), part(0)};
}

std::string Colour::ToHex() const
{
    // Sums and products may leave the range, and without the clamp a part could take more than two
    // digits. 0.5 gives 127.5, rounded to 128, or "80".
    const auto part = [](float f) { return static_cast<int>(std::lround(std::clamp(f, 0.0f, 1.0f) * 255)); };
    return fmt::format("#{:02X}{:02X}{:02X}{:02X}", part(r), part(g), part(b), part(a));
}

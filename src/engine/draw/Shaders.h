#pragma once
#include "engine/draw/Material.h"

#include <array>
#include <span>

// The shaders that materials may name. Each is one row of a table: its name, the numbers that it
// reads from the material, and the colour of one pixel.
struct Shader
{
    static constexpr size_t maxNumbers = 12;
    struct Number
    {
        std::string_view name; // "name.r" is a part of a colour
        float fallback = 0;
        float step = 0; // smaller changes show nothing new
    };
    enum class Stencil
    {
        None,
        Write, // marks its shape with the number "_Ref" instead of showing it
        Test   // shows only where that number was written
    };

    std::string_view name;
    std::array<Number, maxNumbers> numbers;
    std::string_view pixel; // GLSL: the body of `vec4 Pixel()`, which answers a colour multiplied by its opacity
    bool readsArea = false; // needs to know which part of a page its picture is
    Stencil stencil = Stencil::None;
    bool multiplies = false;   // the colours behind by its own, instead of adding these; what it leaves uncovered stays as well
    bool covers = false;       // replaces them, whatever its opacity
    bool isPlainColour = false; // shows its tint alone, so a shape of one tint looks the same wherever its corners lie
    bool keepsOpacity = false; // shows each pixel as opaque as the picture has it, so what that hides need not be drawn

    using Values = std::array<float, maxNumbers>;
    Values ValuesOf(const Material& material) const;

    static std::span<const Shader> All();
    // An unknown name is told once in the log and gives the default.
    static const Shader& Find(std::string_view name);
    static const Shader& Default() { return All().front(); }
};

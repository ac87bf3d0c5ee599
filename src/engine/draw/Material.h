#pragma once
#include "engine/math/Colour.h"

#include <map>
#include <memory>
#include <span>
#include <string>

// How something is painted: a shader by its name and the shader's named numbers, which stay readable.
struct Field;

struct Material
{
    std::string shader = "Sprites/Default";
    std::map<std::string, float, std::less<>> numbers;
    std::map<std::string, Colour, std::less<>> colours;

    float Number(std::string_view name, float fallback = 0) const
    {
        const auto found = numbers.find(name);
        return found == numbers.end() ? fallback : found->second;
    }
    static std::span<const Field> Fields();
};

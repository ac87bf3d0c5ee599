#include "engine/draw/Shaders.h"

#include "engine/core/Log.h"

// In `pixel`: Tinted(uv) is the picture's colour there times the tint; `uv` lies on the page, At(part)
// turns a place in the picture (0 to 1, y up) into one on the page and part is the pixel's own place.
std::span<const Shader> Shader::All()
{
    static constexpr Shader shaders[] = {
        {.name = "Sprites/Default", .pixel = "return Tinted(uv);"},
        {.name = "Sprites/SimpleSpriteEffects",
            .numbers = {{{"_Grayscale"}, {"_Lightness"}}},
            // A negative greyscale makes colours stronger.
            .pixel = R"(
                vec4 c = Tinted(uv);
                float grey = dot(c.rgb, vec3(0.299, 0.587, 0.114));
                return vec4(clamp(mix(c.rgb, vec3(grey), _Grayscale) + _Lightness * c.a, 0.0, c.a), c.a);)"},
        {.name = "UI/Additive",
            .numbers = {{{"_MainTex_ST.r"}, {"_MainTex_ST.g"}, {"_MainTex_ST.b", 1}, {"_MainTex_ST.a", 1}, {"_OffsetX"}, {"_OffsetY"}}},
            .pixel = R"(
                vec2 scale = vec2(_MainTex_ST_b, _MainTex_ST_a);
                scale += vec2(equal(scale, vec2(0.0)));
                vec2 place = part * scale + vec2(_MainTex_ST_r, _MainTex_ST_g) + vec2(_OffsetX, _OffsetY);
                vec4 c = textureGrad(pictures, vec3(At(fract(place)), layer), dFdx(uv) * scale, dFdy(uv) * scale) * tint;
                return vec4(c.rgb, 0.0);)",
            .readsArea = true},
        {.name = "Sprites/Blur",
            .numbers = {{{"_blurSizeXY"}}},
            // Rings of samples over smaller copies of the picture: soft at any strength with few reads.
            .pixel = R"(
                if (_blurSizeXY <= 0.0)
                    return Tinted(uv);
                vec2 pixel = 1.0 / vec2(textureSize(pictures, 0).xy);
                float copy = max(log2(_blurSizeXY) - 0.5, 0.0);
                vec2 low = min(area.xy, area.xy + area.zw), high = max(area.xy, area.xy + area.zw);
                vec4 sum = textureLod(pictures, vec3(uv, layer), copy) * 2.0;
                float weight = 2.0;
                for (int i = 0; i < 16; ++i)
                {
                    float ring = i < 6 ? 1.0 : 2.0, angle = float(i) * (i < 6 ? 1.0472 : 0.6283);
                    vec2 at = clamp(uv + vec2(cos(angle), sin(angle)) * ring * _blurSizeXY * pixel, low, high);
                    float share = ring == 1.0 ? 1.2 : 0.5;
                    sum += textureLod(pictures, vec3(at, layer), copy) * share;
                    weight += share;
                }
                return sum / weight * tint;)",
            .readsArea = true},
        {.name = "Stencils/StencilMask", .numbers = {{{"_Ref", 1}}}, .pixel = "return Tinted(uv);", .stencil = Stencil::Write},
        {.name = "Stencils/Masked", .numbers = {{{"_Ref", 1}}}, .pixel = "return Tinted(uv);", .stencil = Stencil::Test},
    };
    return shaders;
}

const Shader& Shader::Find(std::string_view name)
{
    for (const Shader& shader : All())
        if (shader.name == name)
            return shader;
    Log::WarningOnce(fmt::format("There is no shader named \"{}\"", name));
    return Default();
}

Shader::Values Shader::ValuesOf(const Material& material) const
{
    Values values{};
    for (size_t i = 0; i < maxNumbers && !numbers[i].name.empty(); ++i)
    {
        const auto& [name, fallback] = numbers[i];
        if (const size_t dot = name.find('.'); dot == name.npos)
            values[i] = material.Number(name, fallback);
        else
        {
            static constexpr float Colour::*parts[] = {&Colour::r, &Colour::g, &Colour::b, &Colour::a};
            const auto colour = material.colours.find(name.substr(0, dot));
            values[i] = colour == material.colours.end() ? fallback : colour->second.*parts[std::string_view("rgba").find(name[dot + 1])];
        }
    }
    return values;
}

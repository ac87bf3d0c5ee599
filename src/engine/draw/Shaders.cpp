#include "engine/draw/Shaders.h"

#include "engine/core/Log.h"

// In `pixel`: Tinted(uv) is the picture's colour there times the tint; `uv` lies on the page, At(part)
// turns a place in the picture (0 to 1, y up) into one on the page and part is the pixel's own place.
// Chance(place) is a fixed number from 0 to 1 for each place.
std::span<const Shader> Shader::All()
{
    // A spiral of samples over a smaller copy of the picture: soft at any strength with few reads, and as no two are
    // equally far, nothing fine shows twice.
    constexpr std::string_view blur = R"(
        if (_blurSizeXY <= 0.0)
            return Tinted(uv);
        vec2 pixel = 1.0 / vec2(textureSize(pictures, 0).xy);
        float shrunk = log2(max(length(dFdx(uv) / pixel), length(dFdy(uv) / pixel)));
        float copy = max(log2(_blurSizeXY), max(shrunk, 0.0));
        vec2 low = min(area.xy, area.xy + area.zw), high = max(area.xy, area.xy + area.zw);
        vec4 sum = vec4(0.0);
        float weight = 0.0;
        for (int i = 0; i < 17; ++i)
        {
            float away = sqrt(float(i) / 17.0), angle = float(i) * 2.4;
            vec2 at = clamp(uv + vec2(cos(angle), sin(angle)) * 2.0 * away * _blurSizeXY * pixel, low, high);
            float share = exp(-2.0 * away * away);
            sum += textureLod(pictures, vec3(at, layer), copy) * share;
            weight += share;
        }
        return sum / weight * tint;)";
    constexpr float shade = 1.0f / 256;   // less is not seen
    constexpr float landStep = 1.0f / 16; // each one draws the whole land anew
    constexpr float ashStep = 1.0f / 64;  // likewise, but it moves on while one looks
    static constexpr Shader shaders[] = {
        {.name = "Sprites/Default", .pixel = "return Tinted(uv);", .keepsOpacity = true},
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
        {.name = "Sprites/Blur", .numbers = {{{"_blurSizeXY"}}}, .pixel = blur, .readsArea = true},
        {.name = "Stencils/MaskedBlur", .numbers = {{{"_Ref", 1}, {"_blurSizeXY"}}}, .pixel = blur, .readsArea = true, .stencil = Stencil::Test},
        // Plain colours without a picture, which is the cheapest way to cover much: the first one colours
        // what lies behind as tinted glass does, the second one adds light.
        {.name = "Effects/Glass", .pixel = "return vec4(tint.rgb + 1.0 - tint.a, 1.0);", .multiplies = true, .isPlainColour = true},
        {.name = "Effects/Light", .pixel = "return vec4(tint.rgb, 0.0);"},
        // A white-hot core, where the picture covers most, in a light of the colour.
        {.name = "Effects/Lightning",
            .pixel = "vec4 c = Tinted(uv); float core = smoothstep(0.4, 0.9, c.a / max(tint.a, 0.01)); return vec4(mix(c.rgb, vec3(c.a), core), c.a * (0.75 + 0.25 * core));"},
        // Texture coordinates in pixels, for a copy without any change.
        {.name = "Effects/Copy", .pixel = "return texelFetch(pictures, ivec3(uvAndLayer), 0);", .covers = true},
        // Light that fades from the middle of the shape to its sides.
        {.name = "Effects/Glow",
            .pixel = "vec2 from = 2.0 * part - 1.0; float near = max(1.0 - dot(from, from), 0.0); return vec4(tint.rgb * near * near, 0.0);",
            .readsArea = true},
        // The same on all that is near a fire: each thing shows more of its own colours, and less of the night's blue.
        {.name = "Effects/GroundLight",
            .pixel = "vec2 from = 2.0 * part - 1.0; float near = max(1.0 - dot(from, from), 0.0); return vec4(tint.rgb, 0.1 * tint.a) * near * near;",
            .readsArea = true,
            .multiplies = true},
        // Ice that grows in from the corners.
        {.name = "Effects/Frost",
            .pixel = "vec2 from = 2.0 * part - 1.0; float far = dot(from, from), cover = min(tint.a * 2.0 * smoothstep(0.8, 2.2, far), 1.0);"
                     "return vec4(mix(tint.rgb / max(tint.a, 0.001), vec3(1.0), 0.8) * cover, cover);",
            .readsArea = true},
        // A sky over the whole shape: its colours are weighed by the light of the day. Sky and sea are made
        // for a tinted glass before them, which the weather lays over the whole view.
        {.name = "Environment/Sky",
            .numbers = {{{"_NightAmount", 0, shade}, {"_SunAmount", 1, shade}, {"_SetAmount", 0, shade}, {"_RainAmount", 0, shade}, {"_VolcanoAmount", 0, shade},
                {"_VolcanoDarkness", 0, shade}, {"_HorizontalOffset", 0, 0.0005f}}},
            .pixel = R"(
                float high = smoothstep(0.0, 0.51, part.y);
                vec3 sky = _SunAmount * mix(vec3(0.84, 0.95, 0.95), vec3(0.33, 0.69, 0.89), high)
                    + _SetAmount * mix(vec3(1.0, 0.86, 0.62), vec3(0.70, 0.58, 0.90), high)
                    + _NightAmount * mix(vec3(0.52, 0.58, 0.66), vec3(0.20, 0.24, 0.34), high)
                    + _RainAmount * mix(vec3(0.66, 0.74, 0.77), vec3(0.40, 0.48, 0.53), high)
                    + _VolcanoAmount * mix(mix(vec3(1.0, 0.68, 0.46), vec3(0.52, 0.38, 0.46), high), mix(vec3(0.62, 0.27, 0.16), vec3(0.16, 0.09, 0.10), high), _VolcanoDarkness);
                if (_NightAmount > 0.0)
                {
                    // One star in some cells of a grid, each with its own brightness.
                    vec2 field = vec2(part.x + _HorizontalOffset, part.y) * vec2(60.0, 47.0), cell = floor(field);
                    float chance = Chance(cell);
                    vec2 star = fract(field) - 0.2 - 0.6 * vec2(Chance(cell + 7.0), Chance(cell + 13.0));
                    float size = 0.05 + 0.07 * fract(chance * 57.0);
                    sky += vec3(1.0) * step(0.66, chance) * smoothstep(size, 0.0, length(star * vec2(1.0, 0.9))) * _NightAmount * high;
                }
                return vec4(sky, 1.0) * tint;)",
            .readsArea = true},
        // A painted sea in the light of the day.
        {.name = "Environment/Ocean",
            .numbers = {{{"_NightAmount", 0, shade}, {"_SunAmount", 1, shade}, {"_SetAmount", 0, shade}, {"_RainAmount", 0, shade}, {"_VolcanoAmount", 0, shade}}},
            .pixel = R"(
                vec4 c = Tinted(uv);
                vec3 light = _SunAmount * vec3(1.0) + _SetAmount * vec3(1.0, 0.90, 0.95) + _NightAmount * vec3(0.85, 0.78, 0.74)
                    + _RainAmount * vec3(0.84, 0.90, 0.92) + _VolcanoAmount * vec3(0.70, 0.50, 0.45);
                return vec4(min(c.rgb * light, c.a), c.a);)"},
        // Land in hard times: grass withers, rivers run dry, or snow lies. On the ground that comes and
        // goes in patches, whose pattern goes on in the picture beside it; what stands there wears snow on its upper edges.
        {.name = "Environment/Land",
            .numbers = {{{"_Ground"}, {"_Dry", 0, landStep}, {"_Eaten", 0, landStep}, {"_Snow", 0, landStep}}},
            .pixel = R"(
                vec4 c = Tinted(uv);
                if (c.a < 0.004 && (_Snow == 0.0 || _Ground > 0.0))
                    return c;
                vec3 own = c.rgb / max(c.a, 0.004);
                vec4 bridge = vec4(0.0);
                float light = dot(own, vec3(0.299, 0.587, 0.114));
                float green = smoothstep(0.03, 0.13, own.g - max(own.r, own.b));
                float water = smoothstep(0.05, 0.15, min(own.g, own.b) - own.r) * smoothstep(0.9, 1.0, c.a) * _Ground;
                float patches = 0.5, fine = 0.5;
                if (_Ground > 0.0)
                {
                    // Whole waves in each direction, so that they go on in the next picture. Both rest where the two overlap.
                    vec2 turn = 6.28318 * clamp((part - 0.004) / 0.992, 0.0, 1.0);
                    float wide = sin(3.0 * turn.x + 2.0 * turn.y + 1.4 * sin(4.0 * turn.y + 1.0));
                    float high = sin(4.0 * turn.y - 5.0 * turn.x + 1.6 * sin(6.0 * turn.x));
                    fine = 0.5 + 0.5 * sin(17.0 * turn.x + 2.0 * wide) * sin(12.0 * turn.y + 2.0 * high);
                    patches = 0.37 + 0.17 * (wide + high) + 0.26 * fine;
                }
                vec3 seen = own;
                if (_Dry > 0.0)
                {
                    vec3 straw = mix(vec3(0.46, 0.31, 0.16), vec3(0.93, 0.80, 0.50), smoothstep(0.3, 0.8, light + 0.25 * (patches - 0.5)));
                    seen = mix(seen, straw, green * _Dry);
                    if (water > 0.0)
                    {
                        // A dry bed of clay plates: cracks run where the two nearest of some strewn points are equally far.
                        vec2 cells = vec2(54.0, 34.0), at = part * cells, cell = floor(at);
                        float nearest = 9.0, next = 9.0;
                        for (int i = 0; i < 9; ++i)
                        {
                            vec2 other = cell + vec2(float(i % 3 - 1), float(i / 3 - 1)), key = mod(other, cells);
                            float away = length(other + 0.1 + 0.8 * vec2(Chance(key), Chance(key + 31.0)) - at);
                            next = min(next, max(nearest, away));
                            nearest = min(nearest, away);
                        }
                        vec3 clay = mix(vec3(0.70, 0.56, 0.40), vec3(0.84, 0.71, 0.52), smoothstep(0.3, 0.8, light + 0.3 * (patches - 0.5)));
                        seen = mix(seen, mix(vec3(0.42, 0.29, 0.20), clay, smoothstep(0.03, 0.13, next - nearest)), water * _Dry);
                    }
                }
                if (_Eaten > 0.0)
                {
                    float bare = _Ground > 0.0 ? smoothstep(0.46, 0.54, patches) : 0.6;
                    seen = mix(seen, mix(vec3(0.50, 0.40, 0.22), vec3(0.80, 0.70, 0.42), smoothstep(0.3, 0.8, light)), green * bare * _Eaten);
                }
                if (_Snow > 0.0)
                {
                    vec3 white = mix(vec3(0.70, 0.79, 0.92), vec3(0.85, 0.91, 0.98), smoothstep(0.3, 0.8, light + 0.3 * (fine - 0.5)));
                    vec2 size = abs(area.zw) * vec2(textureSize(pictures, 0).xy);
                    // Steep rock and planks, grey or brown, keep little of it. What is thinner than this in pixels, as the rim
                    // of a path, is covered.
                    const float thin = 5.0;
                    float steep = 1.0;
                    for (int i = 0; i < 5; ++i)
                    {
                        vec2 beside = i == 0 ? vec2(0.0) : thin / size * vec2(i < 3 ? float(2 * i - 3) : 0.0, i < 3 ? 0.0 : float(2 * i - 7));
                        vec4 there = textureLod(pictures, vec3(At(clamp(part + beside, 0.5 / size, 1.0 - 0.5 / size)), layer), 0.0);
                        vec3 hue = there.rgb / max(there.a, 0.01);
                        float grey = 1.0 - smoothstep(0.10, 0.18, max(max(hue.r, hue.g), hue.b) - min(min(hue.r, hue.g), hue.b));
                        float rock = grey * (1.0 - smoothstep(0.72, 0.84, dot(hue, vec3(0.299, 0.587, 0.114))));
                        steep = min(steep, max(rock, smoothstep(0.20, 0.30, hue.r - hue.b) * (1.0 - smoothstep(0.68, 0.76, hue.r))));
                    }
                    float lies = mix(smoothstep(0.0, 0.25, _Snow * 1.25 - patches) * (0.96 - 0.6 * steep), 0.55 * _Snow, water);
                    if (_Ground == 0.0)
                    {
                        // As thick as the thing is high; what is under open sky within that is covered, and nothing else.
                        float pixels = size.y;
                        float thick = 1.1 * sqrt(pixels) / pixels * (0.8 + 0.2 * sin(40.0 * part.x)) * _Snow, sky = 0.0, deep = 1.0;
                        // It bridges the gaps between the teeth of a leaf.
                        float bridged = log2(max(thick * pixels * 0.4, 1.0));
                        for (int i = 6; i >= 1; --i)
                        {
                            vec2 above = part + vec2(0.0, thick * float(i) / 6.0);
                            float open = above.y >= 1.0 ? 1.0 : smoothstep(0.4, 0.8, 1.0 - textureLod(pictures, vec3(At(above), layer), bridged).a);
                            sky = max(sky, open);
                            deep = mix(deep, float(i) / 6.0, open);
                        }
                        // A dark veil is the thing's shadow on the ground, and on a flame it melts.
                        float fire = smoothstep(0.5, 0.6, own.r - own.b) * smoothstep(0.75, 0.85, own.r);
                        lies = sky * max(smoothstep(0.4, 0.6, c.a), smoothstep(0.1, 0.3, light)) * (1.0 - fire);
                        // Brighter than what lies on the ground, so that it stands out from it.
                        white = mix(vec3(1.0), vec3(0.78, 0.86, 0.95), deep * deep);
                        bridge = vec4(white, 1.0) * (tint.a - c.a) * sky * smoothstep(0.3, 0.5, textureLod(pictures, vec3(uv, layer), bridged).a);
                    }
                    seen = mix(seen, white, lies);
                }
                return vec4(seen * c.a, c.a) + bridge;)",
            .readsArea = true,
            .keepsOpacity = true},
        // Burnt ground over the green one. It covers that in patches, whose pattern goes on in the picture beside it, and whose
        // rims glow while the fire spreads.
        {.name = "Environment/Ashes",
            .numbers = {{{"_Burnt", 1, ashStep}, {"_Glow"}}},
            .pixel = R"(
                // Where two pictures overlap, each ends in the middle: thin dust would show twice.
                if (any(greaterThan(abs(part - 0.5), vec2(0.49806, 0.49690))))
                    return vec4(0.0);
                vec2 turn = 6.28318 * clamp((part - 0.004) / 0.992, 0.0, 1.0);
                float wide = sin(3.0 * turn.x + 2.0 * turn.y + 1.4 * sin(4.0 * turn.y + 1.0));
                float high = sin(4.0 * turn.y - 5.0 * turn.x + 1.6 * sin(6.0 * turn.x));
                float fine = sin(17.0 * turn.x + 2.0 * wide) * sin(12.0 * turn.y + 2.0 * high);
                float ahead = _Burnt - 0.5 - 0.19 * (wide + high) - 0.09 * fine;
                vec4 c = Tinted(uv);
                if (ahead <= 0.0)
                    return vec4(0.0);
                vec3 glow = mix(vec3(1.0, 0.82, 0.42), vec3(0.92, 0.30, 0.12), smoothstep(0.0, 0.035, ahead));
                // Water and sand don't burn.
                float land = 1.0 - smoothstep(0.09, 0.16, max(max(c.r, c.g), c.b) - min(min(c.r, c.g), c.b));
                c.rgb = mix(c.rgb, glow * c.a, _Glow * land * (1.0 - smoothstep(0.02, 0.07, ahead)));
                // Ways lose their dust little by little, from when all is burnt.
                return c * mix(smoothstep(0.0, 0.7, ahead + max(0.0, 2.1 * _Burnt - 1.4)), smoothstep(0.0, 0.012, ahead), land);)",
            .readsArea = true},
        // What lies flat on burnt ground: its green is ash.
        {.name = "Environment/Scorched",
            .numbers = {{{"_Burnt", 1, landStep}}},
            .pixel = R"(
                vec4 c = Tinted(uv);
                float green = smoothstep(0.0, 0.08, (c.g - max(c.r, c.b)) / max(c.a, 0.01));
                float light = dot(c.rgb, vec3(0.299, 0.587, 0.114));
                return vec4(mix(c.rgb, light * vec3(0.80, 0.71, 0.68), green * _Burnt), c.a);)",
            .keepsOpacity = true},
        {.name = "Effects/Swell",
            .numbers = {{{"_Swell"}}},
            // The picture's middle and upper part bulge; its lower edge and its sides stay.
            .pixel = R"(
                float rise = smoothstep(0.0, 0.7, part.y);
                vec2 place = vec2(0.5 + (part.x - 0.5) / (1.0 + _Swell * rise), part.y - 0.35 * _Swell * rise * part.y);
                return textureGrad(pictures, vec3(At(place), layer), dFdx(uv), dFdy(uv)) * tint;)",
            .readsArea = true},
        // What comes out of the ground: that share of the picture, from its lower edge, doesn't show yet.
        {.name = "Effects/Rising", .numbers = {{{"_Hidden"}}}, .pixel = "return Tinted(uv) * step(_Hidden, part.y);", .readsArea = true},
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
        const auto& [name, fallback, step] = numbers[i];
        if (const size_t dot = name.find('.'); dot == name.npos)
            values[i] = material.Number(name, fallback);
        else
        {
            static constexpr float Colour::*parts[] = {&Colour::r, &Colour::g, &Colour::b, &Colour::a};
            const auto colour = material.colours.find(name.substr(0, dot));
            values[i] = colour == material.colours.end() ? fallback : colour->second.*parts[std::string_view("rgba").find(name[dot + 1])];
        }
        if (step > 0)
            values[i] = std::round(values[i] / step) * step;
    }
    return values;
}

// Contact sheet: shows SVG sprites as the game's loader draws them, or pictures of the game, side by side on one colour.
// Build: c++ -std=c++20 -O1 tools/art/sheet.cpp $(pkg-config --cflags --libs sdl2 SDL2_image) -o /tmp/sheet
// Use:   /tmp/sheet OUT.png [-s SCALE] [-w WIDTH] [-b RRGGBB] [-f] FILE.svg...
//        -f reads "file x y" lines from the standard input instead: a composition, foot points at x, y.
#include <SDL.h>
#include <SDL_image.h>
#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <iomanip>
#include <iostream>
#include <string>
#include <vector>

static SDL_Surface* Load(const std::string& file, double scale)
{
    // One load tells the size in world units, the second draws at the wanted scale.
    SDL_Surface* plain = IMG_Load(file.c_str());
    if (!plain)
    {
        std::fprintf(stderr, "%s: %s\n", file.c_str(), IMG_GetError());
        return nullptr;
    }
    const int width = std::max(1, int(plain->w * scale + 0.5));
    if (!file.ends_with(".svg"))
    {
        SDL_Surface* pixels = SDL_ConvertSurfaceFormat(plain, SDL_PIXELFORMAT_RGBA32, 0);
        SDL_Surface* scaled = SDL_CreateRGBSurfaceWithFormat(0, width, std::max(1, int(plain->h * scale + 0.5)), 32, SDL_PIXELFORMAT_RGBA32);
        SDL_SoftStretchLinear(pixels, nullptr, scaled, nullptr);
        SDL_FreeSurface(pixels);
        SDL_FreeSurface(plain);
        return scaled;
    }
    SDL_FreeSurface(plain);
    SDL_RWops* rw = SDL_RWFromFile(file.c_str(), "rb");
    SDL_Surface* drawn = IMG_LoadSizedSVG_RW(rw, width, 0);
    SDL_RWclose(rw);
    return drawn;
}

int main(int argc, char** argv)
{
    double scale = 1;
    int width = 1400, height = 900;
    unsigned colour = 0x8FC067;
    bool composition = false;
    std::vector<std::string> files;
    for (int i = 2; i < argc; ++i)
    {
        const std::string word = argv[i];
        if (word == "-s") scale = std::atof(argv[++i]);
        else if (word == "-w") width = std::atoi(argv[++i]);
        else if (word == "-h") height = std::atoi(argv[++i]);
        else if (word == "-b") colour = unsigned(std::strtoul(argv[++i], nullptr, 16));
        else if (word == "-f") composition = true;
        else files.push_back(word);
    }
    if (argc < 2) return 2;

    struct Placed { SDL_Surface* surface; int x, y; };
    std::vector<Placed> placed;
    if (composition)
    {
        std::string file;
        double x, y;
        while (std::cin >> std::quoted(file) >> x >> y)
            if (SDL_Surface* s = Load(file, scale))
                placed.push_back({s, int(x * scale - s->w / 2.0), int(y * scale - s->h)});
    }
    else
    {
        constexpr int gap = 10;
        int x = gap, y = gap, row = 0;
        size_t rowStart = 0;
        auto settle = [&] { for (size_t i = rowStart; i < placed.size(); ++i) placed[i].y = y + row - placed[i].surface->h; };
        for (const std::string& file : files)
        {
            SDL_Surface* s = Load(file, scale);
            if (!s) continue;
            if (x + s->w + gap > width && x > gap) { settle(); rowStart = placed.size(); y += row + gap; x = gap; row = 0; }
            placed.push_back({s, x, y});
            x += s->w + gap;
            row = std::max(row, s->h);
        }
        settle();
        height = y + row + gap;
    }
    SDL_Surface* sheet = SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32);
    SDL_FillRect(sheet, nullptr, SDL_MapRGB(sheet->format, colour >> 16 & 255, colour >> 8 & 255, colour & 255));
    for (const Placed& p : placed)
    {
        SDL_Rect to{p.x, p.y, 0, 0};
        SDL_SetSurfaceBlendMode(p.surface, SDL_BLENDMODE_BLEND);
        SDL_BlitSurface(p.surface, nullptr, sheet, &to);
    }
    return IMG_SavePNG(sheet, argv[1]);
}

/*
 * Turns lists of batches into OpenGL ES calls. Open makes the plain shader, the vertex layout and
 * the lasting state; the other programs are made when a batch first needs them. Draw uploads
 * corners and indices once, then sets clip, program, stencil and blending anew for each batch that
 * has triangles, because the one before leaves its own behind. Clear and Draw choose their target
 * and scissor themselves. Colours count as multiplied by their alpha. The programs and buffers
 * live in s_card and belong to the current context, so Open has to come before drawing and again
 * after Close.
 */
#include "engine/draw/Card.h"

#include "engine/core/Log.h"
#include "engine/draw/RenderTarget.h"
#include "engine/draw/TexturePages.h"

#include <GLES3/gl3.h>

#include <cstddef>

namespace
{
struct Program
{
    // 0 as long as it isn't made, and after a failure.
    GLuint id = 0;
    // A location stays -1 where the linked program doesn't use the uniform. glUniform calls ignore
    // -1, so Draw sets all three without asking.
    GLint worldToView = -1, area = -1, numbers = -1;
};

struct State
{
    // In the order of Shader::All(); each is made when it is first needed.
    std::vector<Program> programs, marking;
    GLuint arrangement = 0, corners = 0, indices = 0;
    // Set by the first batch that writes a material and kept until Close; Clear doesn't reset it.
    bool hasMarks = false;
};
State s_card;

// Masks are counted in the lower half of the stencil, materials mark and test in the upper half.
constexpr GLuint maskBits = 0x0f, materialBits = 0xf0;

constexpr std::string_view vertexText = R"(#version 300 es
uniform vec4 worldToView; // scale, offset
in vec2 position;
in vec3 place;
in vec4 colour;
out highp vec3 uvAndLayer;
out vec4 tint;
void main()
{
    uvAndLayer = place;
    tint = colour;
    gl_Position = vec4(position * worldToView.xy + worldToView.zw, 0.0, 1.0);
}
)";

// The common beginning of the pixel shaders: Make adds the #defines, the body and main. `part`
// runs from 0 to 1 across `area`, and At leads from there back to the page. Draw uploads
// Shader::maxNumbers values, so the length of `numbers` has to keep pace with that.
constexpr std::string_view pixelText = R"(#version 300 es
precision highp float;
precision highp sampler2DArray;
uniform sampler2DArray pictures;
uniform vec4 area;
uniform float numbers[12];
in vec3 uvAndLayer;
in vec4 tint;
out vec4 result;
#define uv uvAndLayer.xy
#define layer uvAndLayer.z
#define part ((uv - area.xy) / area.zw)
vec2 At(vec2 place) { return area.xy + place * area.zw; }
float Chance(vec2 place) { return fract(sin(dot(place, vec2(12.9898, 78.233))) * 43758.5453); }
// The bias prefers the finer one of two smaller copies.
vec4 Tinted(vec2 at) { return texture(pictures, vec3(at, layer), -0.3) * tint; }
)";

// Gives back the id even after a failure: linking with it fails too, and that is where Make
// notices.
GLuint Compile(GLenum kind, const std::string& text, std::string_view name)
{
    const GLuint id = glCreateShader(kind);
    const char* source = text.c_str();
    // Without lengths GL reads up to a closing zero. A std::string has one, a string_view needn't.
    glShaderSource(id, 1, &source, nullptr);
    glCompileShader(id);
    GLint done = 0;
    glGetShaderiv(id, GL_COMPILE_STATUS, &done);
    if (!done)
    {
        char message[1024] = "";
        glGetShaderInfoLog(id, sizeof message, nullptr, message);
        Log::Error("The shader {} can't be made: {}", name, message);
    }
    return id;
}

// What marks the stencil leaves out what is hardly seen; the others need no such test, which costs much.
Program Make(const Shader& shader, bool marks)
{
    std::string text(pixelText);
    // The numbers end at the first empty name. A macro's name can't hold a dot, so a "Glow.x" in
    // place 3 would become `#define Glow_x numbers[3]`.
    for (size_t i = 0; i < Shader::maxNumbers && !shader.numbers[i].name.empty(); ++i)
    {
        std::string name(shader.numbers[i].name);
        std::replace(name.begin(), name.end(), '.', '_');
        text += fmt::format("#define {} numbers[{}]\n", name, i);
    }
    // The shader's body becomes a function of its own, so it may return from anywhere and the test
    // of alpha still follows.
    text += fmt::format("vec4 Pixel()\n{{{}\n}}\nvoid main()\n{{\n    result = Pixel();\n{}}}\n", shader.pixel,
        marks ? "    if (result.a < 0.5)\n        discard;\n" : "");

    Program program{glCreateProgram()};
    const GLuint vertex = Compile(GL_VERTEX_SHADER, std::string(vertexText), shader.name);
    const GLuint pixel = Compile(GL_FRAGMENT_SHADER, text, shader.name);
    glAttachShader(program.id, vertex);
    glAttachShader(program.id, pixel);
    // Takes effect only at linking, so it has to come before. Equal places in all programs let one
    // vertex layout serve them all; they match those in Open.
    glBindAttribLocation(program.id, 0, "position");
    glBindAttribLocation(program.id, 1, "place");
    glBindAttribLocation(program.id, 2, "colour");
    glLinkProgram(program.id);
    glDeleteShader(vertex);
    glDeleteShader(pixel);
    GLint done = 0;
    glGetProgramiv(program.id, GL_LINK_STATUS, &done);
    if (!done)
        return {};
    program.worldToView = glGetUniformLocation(program.id, "worldToView");
    program.area = glGetUniformLocation(program.id, "area");
    program.numbers = glGetUniformLocation(program.id, "numbers");
    return program;
}

const Program& ProgramOf(const Shader& shader, bool marks)
{
    // The distance between the addresses is the index, so the shader must be the element of
    // Shader::All() itself, not a copy. One that failed keeps id 0 and is tried again at the next
    // call.
    Program& program = (marks ? s_card.marking : s_card.programs)[static_cast<size_t>(&shader - Shader::All().data())];
    if (!program.id)
    {
        program = Make(shader, marks);
        // It would keep several megabytes for the next one.
        glReleaseShaderCompiler();
    }
    return program;
}

// Apart from Undo, whatever is tested passes only where the lower half of the stencil equals
// `masks`, that is, inside all masks that hold.
void SetStencil(const DrawList::State& state)
{
    using Marking = DrawList::State::Marking;
    const bool isPlain = state.marking == Marking::None && state.masks == 0 && state.shader->stencil == Shader::Stencil::None;
    isPlain ? glDisable(GL_STENCIL_TEST) : glEnable(GL_STENCIL_TEST);
    const auto masks = static_cast<GLuint>(state.masks);
    // Moved to the upper half: 3 becomes 0x30. There is room for 0 to 15.
    const GLuint number = static_cast<GLuint>(state.numbers[0]) << 4;
    // Masks and marking materials change the stencil alone, not the picture.
    const bool shows = state.marking == Marking::None && state.shader->stencil != Shader::Stencil::Write;
    glColorMask(shows, shows, shows, shows);
    if (state.marking == Marking::Shapes)
    {
        // With masks = 1, a pixel of 0x21 passes and becomes 0x22; the write mask keeps the
        // material's 2. Where shapes of the same mask overlap, the second finds a count of 2 and
        // fails, so nothing is counted twice.
        glStencilMask(maskBits);
        glStencilFunc(GL_EQUAL, static_cast<GLint>(masks), maskBits);
        glStencilOp(GL_KEEP, GL_KEEP, GL_INCR);
    }
    else if (state.marking == Marking::Undo)
    {
        // Back to the count of the outer mask, where the inner one had marked.
        glStencilMask(maskBits);
        // GL compares the reference with the pixel, in this order: with masks = 1 a count of 2
        // passes, since 1 < 2, and is set to 1 again.
        glStencilFunc(GL_LESS, static_cast<GLint>(masks), maskBits);
        glStencilOp(GL_KEEP, GL_KEEP, GL_REPLACE);
    }
    else if (state.shader->stencil == Shader::Stencil::Write)
    {
        s_card.hasMarks = true;
        glStencilMask(materialBits);
        // The reference serves twice: its lower half is compared, its upper half written. With
        // number 3 and masks 1 it is 0x31, and a pixel of 0x01 becomes 0x31.
        glStencilFunc(GL_EQUAL, static_cast<GLint>(number | masks), maskBits);
        glStencilOp(GL_KEEP, GL_KEEP, GL_REPLACE);
    }
    else
    {
        const bool tests = state.shader->stencil == Shader::Stencil::Test;
        glStencilMask(0);
        // A testing material compares both halves: 0x31 passes only where number 3 was marked
        // inside one mask. The others ignore the upper half.
        glStencilFunc(GL_EQUAL, static_cast<GLint>(tests ? number | masks : masks), tests ? maskBits | materialBits : maskBits);
        glStencilOp(GL_KEEP, GL_KEEP, GL_KEEP);
    }
}

void SetClip(const Rect& view, const Rect* clip)
{
    const Rect area = clip ? view.Common({view.x + clip->x, view.y + clip->y, clip->width, clip->height}) : view;
    // The edges are rounded, not the size, so that neighbours meet without a gap: from 10.4 with a
    // width of 5.3 it goes from 10 to 16, and what begins at 15.7 begins at 16 too.
    const auto left = std::lround(area.x), bottom = std::lround(area.y);
    glScissor(static_cast<GLint>(left), static_cast<GLint>(bottom), static_cast<GLsizei>(std::lround(area.Right()) - left),
        static_cast<GLsizei>(std::lround(area.Top()) - bottom));
}
}

bool Card::Open()
{
    // ProgramOf indexes these, so they need their full length before its first call.
    s_card.programs.resize(Shader::All().size());
    s_card.marking.resize(Shader::All().size());
    // What refuses the plain one refuses them all.
    if (!ProgramOf(Shader::Default(), false).id)
        return false;
    glGenVertexArrays(1, &s_card.arrangement);
    // Bound before the buffers: it records the index buffer, and each glVertexAttribPointer ties
    // the array buffer bound at that moment to it.
    glBindVertexArray(s_card.arrangement);
    glGenBuffers(1, &s_card.corners);
    glBindBuffer(GL_ARRAY_BUFFER, s_card.corners);
    glGenBuffers(1, &s_card.indices);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, s_card.indices);
    using Corner = DrawList::Corner;
    const auto at = [](size_t offset) { return reinterpret_cast<const void*>(offset); };
    glVertexAttribPointer(0, 2, GL_FLOAT, false, sizeof(Corner), at(offsetof(Corner, position)));
    // Three floats from uv onwards, so `layer` has to follow it directly in Corner.
    glVertexAttribPointer(1, 3, GL_FLOAT, false, sizeof(Corner), at(offsetof(Corner, uv)));
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, true, sizeof(Corner), at(offsetof(Corner, tint)));
    for (GLuint i = 0; i < 3; ++i)
        glEnableVertexAttribArray(i);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glEnable(GL_SCISSOR_TEST);
    glEnable(GL_STENCIL_TEST);
    return true;
}

void Card::Close()
{
    // Only forgets the names. Graphics::Close deletes the context afterwards, and what they stood
    // for goes with it.
    s_card = {};
}

void Card::Clear(const View& view, const Colour& colour)
{
    TexturePages::DrawInto(view.target);
    SetClip(view.pixels, nullptr);
    // glClear obeys the scissor and the write masks. SetStencil may have left the stencil closed
    // to writing, and then the old masks would survive.
    glColorMask(true, true, true, true);
    glStencilMask(maskBits | materialBits);
    glClearColor(colour.r * colour.a, colour.g * colour.a, colour.b * colour.a, colour.a);
    glClearStencil(0);
    glClear(GL_COLOR_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
}

// Without a graphics card this moves memory, at a fraction of what it costs to draw a picture of the picture.
void Card::Copy(RenderTarget& from, const Rect& pixels, RenderTarget& to)
{
    const GLuint texture = TexturePages::Use(*to.GetTexture()).own;
    TexturePages::DrawInto(&from);
    glBindTexture(GL_TEXTURE_2D_ARRAY, texture);
    const auto whole = [](float number) { return static_cast<GLint>(std::lround(number)); };
    const GLint x = whole(pixels.x), y = whole(pixels.y);
    // Reads from the framebuffer of `from` and writes into layer 0 of the other's texture, at the
    // same x and y.
    glCopyTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, x, y, 0, x, y, whole(pixels.width), whole(pixels.height));
}

bool Card::HasMarks()
{
    return s_card.hasMarks;
}

void Card::Draw(const DrawList& list, const View& view)
{
    if (list.batches.empty() || view.world.width <= 0 || view.world.height <= 0)
        return;
    TexturePages::LoadAwaited();
    TexturePages::DrawInto(view.target);
    const auto whole = [](float pixels) { return static_cast<GLint>(std::lround(pixels)); };
    glViewport(whole(view.pixels.x), whole(view.pixels.y), whole(view.pixels.width), whole(view.pixels.height));

    glBindVertexArray(s_card.arrangement);
    // The vertex array brings back the index buffer but not this binding, which the upload of the
    // corners needs.
    glBindBuffer(GL_ARRAY_BUFFER, s_card.corners);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(list.corners.size() * sizeof(DrawList::Corner)), list.corners.data(), GL_STREAM_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(list.indices.size() * sizeof(uint32_t)), list.indices.data(), GL_STREAM_DRAW);

    // Brings the world to -1 to 1: with x = 10 and width = 20 the scale is 0.1 and the offset -2,
    // so 10 lands on -1 and 30 on 1.
    const Vector2 scale{2 / view.world.width, 2 / view.world.height}, centre = view.world.Centre();
    for (const DrawList::Batch& batch : list.batches)
    {
        const DrawList::State& state = batch.state;
        SetClip(view.pixels, state.isClipped ? &state.clip : nullptr);
        if (batch.count == 0)
            continue;
        // Undo needs no test of alpha: the counts in the stencil already tell which pixels it may
        // change.
        const bool marks = state.marking == DrawList::State::Marking::Shapes || state.shader->stencil == Shader::Stencil::Write;
        const Program& program = ProgramOf(*state.shader, marks);
        glUseProgram(program.id);
        glUniform4f(program.worldToView, scale.x, scale.y, -centre.x * scale.x, -centre.y * scale.y);
        glUniform4f(program.area, state.area.x, state.area.y, state.area.width, state.area.height);
        glUniform1fv(program.numbers, Shader::maxNumbers, state.numbers.data());
        SetStencil(state);
        // HasOneTint reads six indices, so the count is asked first.
        if (state.shader->isPlainColour && batch.count == 6 && list.HasOneTint(batch.first))
        {
            // What lies behind a glass of one tint is multiplied by a number, which needn't be worked out for each pixel.
            const uint32_t tint = list.corners[list.indices[batch.first]].tint;
            // Equals the blending for `multiplies` below, colour * behind + behind * (1 - alpha),
            // with `behind` taken out. Red 64 at alpha 128 gives (64 + 255 - 128) / 255, about
            // 0.75. Red is the lowest byte, alpha the highest.
            const auto part = [tint](int shift) { return static_cast<float>((tint >> shift & 255) + 255 - (tint >> 24)) / 255; };
            glBlendColor(part(0), part(8), part(16), 1);
            glBlendFunc(GL_ZERO, GL_CONSTANT_COLOR);
        }
        else if (state.shader->multiplies)
            glBlendFunc(GL_DST_COLOR, GL_ONE_MINUS_SRC_ALPHA);
        else
            glBlendFunc(GL_ONE, state.shader->covers ? GL_ZERO : GL_ONE_MINUS_SRC_ALPHA);
        glBindTexture(GL_TEXTURE_2D_ARRAY, state.ownTexture ? state.ownTexture : TexturePages::SharedArray());
        // GL wants bytes here: index 6 begins at 24.
        glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(batch.count), GL_UNSIGNED_INT, reinterpret_cast<const void*>(batch.first * sizeof(uint32_t)));
    }
    // The last batch may have drawn into the stencil alone and left colours closed to writing.
    glColorMask(true, true, true, true);
}

/*
 * Runs one Dear ImGui frame in each LateUpdate and puts its result on the screen in Paint.
 * LateUpdate passes on the input, lets the active windows below this object draw, and closes the
 * frame with Render; Paint turns the finished lists into the engine's triangles. The library
 * counts y downwards from the layer's upper left corner and the engine upwards, so positions are
 * turned over in both directions. Textures named by NameOf have to outlive Paint, so they are
 * dropped only when the next frame starts.
 */
#include "devtools/toolkit/ToolLayer.h"

#include "devtools/toolkit/Controls.h"
#include "devtools/toolkit/FloatingWindow.h"
#include "engine/app/Clipboard.h"
#include "engine/draw/Texture.h"
#include "engine/input/Input.h"
#include "engine/text/Font.h"
#include "engine/time/Time.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"

#include <imgui/imgui.h>
#include <imgui/imgui_internal.h>

REGISTER_COMPONENT(ToolLayer);

namespace
{
constexpr float letterSize = 15;

// The constructor enters the engine's numbers in KeyMap, and TakeInput writes the key states under
// the same numbers. A key that is missing here doesn't reach the library, apart from Control,
// Shift and typed text.
constexpr std::pair<Key, ImGuiKey> keys[] = {{Key::Enter, ImGuiKey_Enter}, {Key::Backspace, ImGuiKey_Backspace}, {Key::Delete, ImGuiKey_Delete},
    {Key::Left, ImGuiKey_LeftArrow}, {Key::Right, ImGuiKey_RightArrow}, {Key::Up, ImGuiKey_UpArrow}, {Key::Down, ImGuiKey_DownArrow},
    {Key::Home, ImGuiKey_Home}, {Key::End, ImGuiKey_End}, {Key::Tab, ImGuiKey_Tab}, {Key::Back, ImGuiKey_Escape}, {Key::A, ImGuiKey_A},
    {Key::C, ImGuiKey_C}, {Key::V, ImGuiKey_V}, {Key::X, ImGuiKey_X}, {Key::Z, ImGuiKey_Z}};

std::shared_ptr<Texture> LoadLetters()
{
    ImGuiIO& io = ImGui::GetIO();
    // Pairs of first and last letter, ended by 0. The array is static because the atlas keeps only
    // the pointer until it is built.
    static constexpr ImWchar ranges[] = {0x20, 0x17f, 0x2010, 0x2026, 0};
    ImFontConfig config;
    // The bytes belong to the Font; otherwise the atlas would free them when it is destroyed.
    config.FontDataOwnedByAtlas = false;
    // A letter's pixel is one of the screen, as long as the layer has its usual scale.
    const float letterDetail = std::max(CanvasScaler::Default().Factor(Screen::Size()), 1.0f);
    for (const bool bold : {false, true})
        if (const std::string& file = Font::Main(bold).File(); !file.empty())
            io.Fonts->AddFontFromMemoryTTF(const_cast<char*>(file.data()), static_cast<int>(file.size()), letterSize * letterDetail, &config, ranges);
    // Letters are drawn into the atlas enlarged and shown reduced: a factor of 2 gives letters of
    // 30, shown at 0.5 as 15. Without a font file the library adds its own font, which keeps its
    // size.
    io.FontGlobalScale = io.Fonts->Fonts.empty() ? 1 : 1 / letterDetail;
    uint8_t* pixels = nullptr;
    int width = 0, height = 0;
    io.Fonts->GetTexDataAsRGBA32(&pixels, &width, &height);
    return Texture::Create(width, height, pixels);
}

Colour ToColour(ImU32 packed)
{
    const ImVec4 colour = ImGui::ColorConvertU32ToFloat4(packed);
    return {colour.x, colour.y, colour.z, colour.w};
}
}

ToolLayer::ToolLayer()
{
    ImGui::CreateContext();
    ImGuiIO& io = ImGui::GetIO();
    // Keeps the library from storing window places in a file of its own.
    io.IniFilename = nullptr;
    for (const auto& [key, number] : keys)
        io.KeyMap[number] = static_cast<int>(key);
    io.SetClipboardTextFn = [](void*, const char* text) { Clipboard::SetText(text); };
    io.GetClipboardTextFn = [](void*) {
        // The library reads the text after this function has returned, so the string has to live
        // on.
        static std::string text;
        return (text = Clipboard::Text()).c_str();
    };
    Controls::SetStyle();
    sortingLayer = SortingLayer("CheatUI");
    sortingOrder = INT16_MAX;
}

ToolLayer::~ToolLayer()
{
    ImGui::DestroyContext();
}

void ToolLayer::Awake()
{
    s_instance = this;
    m_letters = LoadLetters();
}

const LayoutRect& ToolLayer::Own() const
{
    return *LayoutRect::On(Object());
}

// In a layer that reaches from -400 to 400 and from -300 to 300, the library's (10, 20) is the
// local point (-390, 280).
Vector2 ToolLayer::ToWorld(float x, float y) const
{
    const Rect own = Own().Local();
    return Object().ToWorld().Apply({own.Left() + x, own.Top() - y});
}

Rect ToolLayer::PlaceOf(const LayoutRect& rectangle) const
{
    const Rect own = Own().Local();
    const std::array<Vector2, 4> corners = rectangle.WorldCorners();
    const Vector2 low = Own().ToLocal(corners[0]), high = Own().ToLocal(corners[2]);
    return {low.x - own.Left(), own.Top() - high.y, high.x - low.x, high.y - low.y};
}

void* ToolLayer::NameOf(std::shared_ptr<Texture> picture)
{
    // A deque leaves its elements in place when it grows at the end, so names given earlier in the
    // frame stay valid. Paint turns the pointer back into a shared_ptr<Texture>.
    return &m_pictures.emplace_back(std::move(picture));
}

bool ToolLayer::HoldsControl()
{
    const ImGuiContext& context = *ImGui::GetCurrentContext();
    // When a window is held by its empty area, the active id is its MoveId, which doesn't count as
    // a control.
    return context.ActiveId && context.ActiveIdWindow && context.ActiveId != context.ActiveIdWindow->MoveId;
}

bool ToolLayer::OnCancel()
{
    const bool hasList = !ImGui::GetCurrentContext()->OpenPopupStack.empty();
    if (hasList)
        ImGui::ClosePopupToLevel(0, false);
    // The field takes its own text back when the key reaches it.
    return hasList || ImGui::GetIO().WantTextInput;
}

void ToolLayer::TakeInput()
{
    ImGuiIO& io = ImGui::GetIO();
    // The library demands a time step above zero for every frame after the first.
    io.DeltaTime = std::max(Time::UnscaledDeltaTime(), 0.001f);
    const Rect own = Own().Local();
    io.DisplaySize = {own.width, own.height};
    const Vector2 pointer = Own().ToLocal(Canvas::InterfaceCamera().ScreenToWorld(Input::PointerPosition()));
    io.MousePos = {pointer.x - own.Left(), own.Top() - pointer.y};
    io.MouseDown[0] = false;
    for (const Touch& touch : Input::Touches())
        io.MouseDown[0] |= touch.finger == 0 && touch.phase != Touch::Phase::Ended && touch.phase != Touch::Phase::Cancelled;
    // The notches are used up here, else the content would scroll on in each frame.
    io.MouseWheel = std::exchange(m_wheel, 0.0f);
    for (const auto& [key, number] : keys)
        io.KeysDown[static_cast<int>(key)] = Input::IsDown(key);
    io.KeyCtrl = Input::IsDown(Key::Control);
    io.KeyShift = Input::IsDown(Key::Shift);
    // With Control held the letters are commands, such as C for copying, and mustn't be typed into
    // the field as well.
    if (!io.KeyCtrl)
        io.AddInputCharactersUTF8(Input::TypedText().c_str());
}

// In the order of the scene, so that the last child lies on top.
void ToolLayer::DrawWindowsIn(SceneObject& object)
{
    // A copy, so that the loop isn't upset if a window adds or removes children while it draws. An
    // inactive child hides everything below it too.
    const std::vector<SceneObject*> children = object.Children();
    for (SceneObject* child : children)
        if (child->IsActive())
        {
            if (Scopix::FloatingWindow* window = child->Get<Scopix::FloatingWindow>())
                window->Draw(*this);
            DrawWindowsIn(*child);
        }
}

void ToolLayer::LateUpdate()
{
    m_pictures.clear();
    Controls::ForgetPlaces();
    TakeInput();
    ImGui::NewFrame();
    DrawWindowsIn(Object());
    ImGuiContext& context = *ImGui::GetCurrentContext();
    // Goes from the outermost list to the innermost, so that the innermost ends up in front. An
    // entry has no window until its list has been drawn once.
    for (const ImGuiPopupData& popup : context.OpenPopupStack)
        if (popup.Window)
            ImGui::BringWindowToDisplayFront(popup.Window);
    ShowCatcher(!context.OpenPopupStack.empty());
    ImGui::Render();
}

void ToolLayer::ShowCatcher(bool shown)
{
    if (!m_catcher && !shown)
        return;
    if (!m_catcher)
    {
        m_catcher = SceneObject::Create("Catcher", &Object());
        m_catcher->layer = Object().layer;
        m_catcher->Add<LayoutRect>().Fill();
        Canvas& canvas = m_catcher->Add<Canvas>();
        canvas.overrideSorting = true;
        canvas.sortingLayer = sortingLayer;
        canvas.sortingOrder = sortingOrder;
        m_catcher->Add<Image>().colour = Colour().WithOpacity(0);
    }
    m_catcher->SetActive(shown);
}

void ToolLayer::Paint(Painter& painter)
{
    const ImDrawData* data = ImGui::GetDrawData();
    if (!data || !data->Valid)
        return;
    for (const ImDrawList* list : std::span(data->CmdLists, static_cast<size_t>(data->CmdListsCount)))
    {
        m_corners.clear();
        // Indexes count within the whole list, so its corners are converted once and shared by all
        // its commands. The texture's v is turned over too: 0.25 becomes 0.75.
        for (const ImDrawVert& corner : list->VtxBuffer)
            m_corners.push_back({ToWorld(corner.pos.x, corner.pos.y), {corner.uv.x, 1 - corner.uv.y}, ToColour(corner.col)});
        for (const ImDrawCmd& command : list->CmdBuffer)
        {
            // The atlas was given no name, so a command without one draws with the letters.
            const auto* picture = static_cast<const std::shared_ptr<Texture>*>(command.GetTexID());
            // ClipRect holds left, top, right and bottom; (x, w) is thus the lower left corner and
            // (z, y) the upper right.
            painter.PushClip(Rect::FromCorners(ToWorld(command.ClipRect.x, command.ClipRect.w), ToWorld(command.ClipRect.z, command.ClipRect.y)));
            painter.Triangles(picture ? *picture : m_letters, m_corners, {list->IdxBuffer.Data + command.IdxOffset, command.ElemCount});
            painter.PopClip();
        }
    }
}

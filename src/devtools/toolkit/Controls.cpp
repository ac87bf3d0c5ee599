/*
 * Draws the controls of developers' windows with Dear ImGui and adds the game's mark-up, which the
 * library doesn't know. Each text with mark-up is cut into runs of one colour and weight that are
 * drawn side by side. Most controls also note the middle of what they drew in s_places, where
 * FindPlace looks a text up for the Driver and turns it into a screen point. The notes pile up
 * until ForgetPlaces is called, so that has to happen for each new drawing of the windows.
 */
#include "devtools/toolkit/Controls.h"

#include "devtools/toolkit/ToolLayer.h"
#include "engine/driver/Driver.h"
#include "engine/text/MarkUp.h"
#include "engine/text/PlainText.h"
#include "engine/text/TextLayout.h"
#include "engine/ui/Canvas.h"

#include <imgui/imgui.h>
#include <imgui/imgui_stdlib.h>

namespace
{
struct Place
{
    std::string text;
    Vector2 centre; // from the layer's upper left corner, y down
};
// In the order of drawing, which FindPlace relies on to prefer what lies on top.
std::vector<Place> s_places;

// An upper bound: in a narrow window a field takes the room that is left.
constexpr float fieldWidth = 190;

// The library tells its controls apart by what stands behind the marks.
std::string Named(std::string_view id)
{
    // "speed" becomes "##speed", which shows no label but still gives the control its identity.
    return fmt::format("##{}", id);
}

ImVec4 ToVector(const Colour& colour)
{
    return {colour.r, colour.g, colour.b, colour.a};
}

// Runs of letters that look the same.
struct Run
{
    std::string text;
    Colour colour;
    bool bold = false;
};

// Cuts a text at its tags: "a<b>b</b>c" gives "a", a bold "b" and "c". The tags themselves are
// left out.
std::vector<Run> RunsOf(std::string_view text)
{
    const ImVec4 usual = ImGui::GetStyleColorVec4(ImGuiCol_Text);
    // A stack, so that colours can be nested. The usual text colour at the bottom is never popped,
    // so a closing tag too many does no harm.
    std::vector<Colour> colours{{usual.x, usual.y, usual.z, usual.w}};
    std::vector<Run> runs{{"", colours.back()}};
    bool bold = false;
    // There is no step in the loop's head: reading a character or skipping a tag moves the
    // position on.
    for (size_t position = 0; position < text.size();)
    {
        const MarkUpTag tag = MarkUpTag::Read(text.substr(position));
        if (tag.kind == MarkUpTag::Kind::None)
        {
            // The escape character is read past but not shown.
            if (const uint32_t character = ReadCharacter(text, position); character != markUpEscape)
                AppendCharacter(runs.back().text, character);
            continue;
        }
        position += tag.length;
        if (tag.kind == MarkUpTag::Kind::Bold)
            bold = !tag.ends;
        else if (tag.kind == MarkUpTag::Kind::Colour && !tag.ends)
            colours.push_back(tag.colour);
        else if (tag.kind == MarkUpTag::Kind::Colour && colours.size() > 1)
            colours.pop_back();
        // Every tag starts a new run, even when nothing stands between two tags; the empty ones
        // are removed at the end.
        runs.push_back({"", colours.back(), bold});
    }
    std::erase_if(runs, [](const Run& run) { return run.text.empty(); });
    return runs;
}

// Draws one line of text, its runs joined without a gap. Line breaks are split off before, in
// Text.
void DrawRuns(std::string_view text)
{
    const ImGuiIO& io = ImGui::GetIO();
    bool first = true;
    for (const Run& run : RunsOf(text))
    {
        if (!std::exchange(first, false))
            ImGui::SameLine(0, 0);
        // Bold needs a second font in the atlas; without it the run is drawn in the usual one.
        const bool bold = run.bold && io.Fonts->Fonts.Size > 1;
        if (bold)
            ImGui::PushFont(io.Fonts->Fonts[1]);
        ImGui::PushStyleColor(ImGuiCol_Text, ToVector(run.colour));
        // Unformatted, so that a percent sign in the text is shown as it is.
        ImGui::TextUnformatted(run.text.data(), run.text.data() + run.text.size());
        ImGui::PopStyleColor();
        if (bold)
            ImGui::PopFont();
    }
    // A line without any letters still takes up its height, which keeps the empty lines of a
    // longer text.
    if (first)
        ImGui::NewLine();
}

// A field for whole numbers takes no other letters, and nothing that is too large for one.
int KeepWhole(ImGuiInputTextCallbackData* data)
{
    // Answering 1 makes the library drop the typed character.
    if (data->EventFlag == ImGuiInputTextFlags_CallbackCharFilter)
        return data->EventChar == '-' || (data->EventChar >= '0' && data->EventChar <= '9') ? 0 : 1;
    // From here on the whole text is judged after an edit. An empty field and a lone minus must
    // pass, or no negative number could be typed.
    const std::string_view now(data->Buf, static_cast<size_t>(data->BufTextLen));
    if (now.empty() || now == "-" || ParseWhole(now))
        return 0;
    // Field passes the text as it was before this frame's edit; it is put back when the new one
    // isn't a number.
    const auto& before = *static_cast<const std::string*>(data->UserData);
    data->DeleteChars(0, data->BufTextLen);
    data->InsertChars(0, before.data(), before.data() + before.size());
    return 0;
}

// Gives the screen point of the middle of a noted text. Without a layer the count starts at 0, so
// nothing is searched and the answer is empty.
std::optional<Vector2> FindPlace(std::string_view text)
{
    const ToolLayer* layer = ToolLayer::Instance();
    // The window that was drawn last lies on top.
    for (size_t i = layer ? s_places.size() : 0; i-- > 0;)
        if (s_places[i].text == text)
        {
            const LayoutRect& own = *LayoutRect::On(layer->Object());
            // The notes count downwards and the layer's own coordinates upwards: with the top at
            // 300, a centre 40 below it lies at 260.
            const Vector2 local{own.Local().Left() + s_places[i].centre.x, own.Local().Top() - s_places[i].centre.y};
            return Canvas::InterfaceCamera().WorldToScreen(layer->Object().ToWorld().Apply(local));
        }
    return std::nullopt;
}

// The variable exists for its initialiser, which registers FindPlace while the program's static
// objects are set up.
[[maybe_unused]] const bool toldToDriver = Driver::FindText(FindPlace);
}

void Controls::SetStyle()
{
    // Has to come first, because it fills the whole colour table and would undo the colours set
    // below.
    ImGui::StyleColorsDark();
    ImGuiStyle& style = ImGui::GetStyle();
    style.WindowPadding = {8, 6};
    style.WindowMinSize = {1, 1};
    style.WindowRounding = 5;
    style.ChildRounding = style.FrameRounding = style.GrabRounding = style.PopupRounding = 3;
    style.ScrollbarSize = 12;
    style.Colors[ImGuiCol_WindowBg] = {0.13f, 0.15f, 0.17f, 1};
    style.Colors[ImGuiCol_PopupBg] = {0.13f, 0.15f, 0.17f, 1};
    for (const ImGuiCol colour : {ImGuiCol_Button, ImGuiCol_Header, ImGuiCol_SliderGrab, ImGuiCol_CheckMark, ImGuiCol_PlotHistogram})
        style.Colors[colour] = {0.12f, 0.5f, 0.53f, 1};
    for (const ImGuiCol colour : {ImGuiCol_ButtonHovered, ImGuiCol_HeaderHovered, ImGuiCol_SliderGrabActive})
        style.Colors[colour] = {0.16f, 0.6f, 0.63f, 1};
    for (const ImGuiCol colour : {ImGuiCol_ButtonActive, ImGuiCol_HeaderActive})
        style.Colors[colour] = {0.1f, 0.4f, 0.43f, 1};
}

// Reads the rectangle of the library's last item, so it must be called right after the control it
// names. "Save##2" is noted as "Save".
void Controls::NotePlace(std::string_view text)
{
    // What is scrolled out of its list can't be touched.
    if (!ImGui::IsItemVisible())
        return;
    const ImVec2 low = ImGui::GetItemRectMin(), high = ImGui::GetItemRectMax();
    // What tells controls of one name apart isn't shown.
    s_places.push_back({TextLayout::WithoutMarkUp(std::string(text.substr(0, text.find("##")))), {(low.x + high.x) / 2, (low.y + high.y) / 2}});
}

void Controls::ForgetPlaces()
{
    s_places.clear();
}

void Controls::Text(std::string_view text)
{
    // The group makes one item of all the lines, so that NotePlace gets the middle of the whole
    // block.
    ImGui::BeginGroup();
    // With <= an empty text, or one that ends in a line break, still gives its empty last line.
    // Each line is drawn on its own, so a colour or bold doesn't carry over a line break.
    for (size_t from = 0; from <= text.size();)
    {
        const size_t end = std::min(text.find('\n', from), text.size());
        DrawRuns(text.substr(from, end - from));
        from = end + 1;
    }
    ImGui::EndGroup();
    NotePlace(text);
}

void Controls::Paragraph(std::string_view text, bool centred)
{
    // Wrapping works on a single plain text, so the mark-up is dropped here and not drawn.
    const std::string plain = TextLayout::WithoutMarkUp(std::string(text));
    const float width = ImGui::GetContentRegionAvail().x;
    // The text is moved as one block, and only if it fits unwrapped: 80 wide in 200 moves it by
    // 60. A wider one starts at the left edge.
    if (const float own = ImGui::CalcTextSize(plain.c_str()).x; centred && own < width)
        ImGui::SetCursorPosX(ImGui::GetCursorPosX() + (width - own) / 2);
    ImGui::PushTextWrapPos(0);
    ImGui::TextUnformatted(plain.data(), plain.data() + plain.size());
    ImGui::PopTextWrapPos();
    NotePlace(text);
}

// The text is also the control's identity, so two buttons of the same name in one window need
// different endings after "##". A disabled button is noted too.
bool Controls::Button(std::string_view text, bool isUsable)
{
    ImGui::BeginDisabled(!isUsable);
    const bool pressed = ImGui::Button(std::string(text).c_str());
    ImGui::EndDisabled();
    NotePlace(text);
    return pressed;
}

bool Controls::Check(std::string_view text, bool& value)
{
    const bool changed = ImGui::Checkbox(std::string(text).c_str(), &value);
    NotePlace(text);
    return changed;
}

// An unnamed selectable takes the click, and the text is drawn over it, since the library's own
// label couldn't show colours. The place is noted before the text is drawn; later it would be that
// of the last run.
bool Controls::Row(std::string_view id, std::string_view text, bool isSelected)
{
    const ImVec2 place = ImGui::GetCursorPos();
    const bool chosen = ImGui::Selectable(Named(id).c_str(), isSelected);
    NotePlace(text);
    const ImVec2 after = ImGui::GetCursorPos();
    ImGui::SetCursorPos(place);
    DrawRuns(text);
    // The next control goes on below the row, not behind its text.
    ImGui::SetCursorPos(after);
    return chosen;
}

bool Controls::Field(std::string_view label, std::string& text, Content content, bool isUsable)
{
    if (!label.empty())
    {
        ImGui::AlignTextToFramePadding();
        DrawRuns(label);
        ImGui::SameLine();
    }
    // Indexed by Content, so the order must match that enumeration. KeepWhole is always handed
    // over but acts just for Whole, whose flags ask for it.
    static constexpr ImGuiInputTextFlags flags[] = {ImGuiInputTextFlags_None, ImGuiInputTextFlags_CallbackCharFilter | ImGuiInputTextFlags_CallbackEdit, ImGuiInputTextFlags_CharsDecimal};
    std::string before = text;
    ImGui::SetNextItemWidth(std::min(fieldWidth, ImGui::GetContentRegionAvail().x));
    ImGui::BeginDisabled(!isUsable);
    const bool changed = ImGui::InputText(Named(label).c_str(), &text, flags[static_cast<size_t>(content)], KeepWhole, &before);
    ImGui::EndDisabled();
    // The label is noted at the input box, so that a tap on the name reaches the field.
    NotePlace(label);
    return changed;
}

bool Controls::Choice(std::string_view label, int& index, std::span<const std::string> options)
{
    if (!label.empty())
    {
        ImGui::AlignTextToFramePadding();
        DrawRuns(label);
        ImGui::SameLine();
    }
    // An index outside the options is allowed and shows an empty choice.
    const bool isOption = index >= 0 && index < static_cast<int>(options.size());
    ImGui::SetNextItemWidth(std::min(fieldWidth * 1.5f, ImGui::GetContentRegionAvail().x));
    bool changed = false;
    const bool open = ImGui::BeginCombo(Named(label).c_str(), isOption ? options[static_cast<size_t>(index)].c_str() : "");
    // Noted before the early return, so that a closed list can be found as well.
    NotePlace(label);
    if (!open)
        return false;
    for (int i = 0; i < static_cast<int>(options.size()); ++i)
    {
        const std::string& option = options[static_cast<size_t>(i)];
        // The number in front keeps equal options apart: two of "A" become "0A" and "1A".
        if (Row(fmt::format("{}{}", i, option), option, i == index))
        {
            index = i;
            changed = true;
        }
    }
    ImGui::EndCombo();
    return changed;
}

bool Controls::Slide(std::string_view id, std::string_view text, float& value, float from, float to)
{
    Text(text);
    ImGui::SetNextItemWidth(-1);
    // The empty format hides the number; the caller's text above stands in for it.
    const bool changed = ImGui::SliderFloat(Named(id).c_str(), &value, from, to, "");
    NotePlace(id);
    return changed;
}

bool Controls::Bar(std::string_view label, float& value, float width)
{
    ImGui::SetNextItemWidth(width);
    // The label serves as the format of the number, so the bar shows its name in place of the
    // value.
    const bool changed = ImGui::SliderFloat(Named(label).c_str(), &value, 0, 1, std::string(label).c_str());
    NotePlace(label);
    return changed;
}

void Controls::Show(std::shared_ptr<Texture> picture, const Rect& place)
{
    // Painted straight into the window in screen coordinates; it takes no room in the layout. A
    // ToolLayer must exist.
    ImGui::GetWindowDrawList()->AddImage(ToolLayer::Instance()->NameOf(std::move(picture)), {place.x, place.y}, {place.x + place.width, place.y + place.height});
}

void Controls::GoTo(Vector2 place)
{
    ImGui::SetCursorScreenPos({place.x, place.y});
}

void Controls::SameLine()
{
    ImGui::SameLine();
}

void Controls::Line()
{
    ImGui::Separator();
}

Controls::List::List(std::string_view id, Vector2 size)
{
    ImGui::BeginChild(std::string(id).c_str(), {size.x, size.y}, true);
}

Controls::List::~List()
{
    // The library wants this call whatever BeginChild answered, so a List must go out of scope
    // before its window ends.
    ImGui::EndChild();
}

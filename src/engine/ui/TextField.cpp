/*
 * Edits a line of text with a caret and a mark, both counted in characters, while the string
 * itself is cut by bytes. Each frame of editing, Update handles Enter, then shortcuts, then typing
 * and single keys, and at last places the caret. Changes to the text go through SetText, which
 * keeps caret and mark inside it, refreshes the labels and tells the listeners. The label's layout
 * supplies the positions by which the pointer finds a gap and the caret is drawn.
 */
#include "engine/ui/TextField.h"

#include "engine/app/Clipboard.h"
#include "engine/input/Input.h"
#include "engine/text/Font.h"
#include "engine/text/MarkUp.h"
#include "engine/time/Time.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

REGISTER_COMPONENT(TextField);

namespace
{
// A character may take several bytes, so size() would not do for the caret or the limit.
int CountCharacters(std::string_view text)
{
    int count = 0;
    for (size_t position = 0; position < text.size(); ++count)
        ReadCharacter(text, position);
    return count;
}

// The byte at which a character begins: 0 for zero or less, the size of the text for a number past
// its end. Callers rely on both.
size_t ByteAt(std::string_view text, int character)
{
    size_t position = 0;
    while (character-- > 0 && position < text.size())
        ReadCharacter(text, position);
    return position;
}
}

std::span<const Field> TextField::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(Selectable),
        FIELD(TextField, "label", label),
        FIELD(TextField, "placeholder", placeholder),
        FIELD(TextField, "text", m_text),
        FIELD(TextField, "kind", kind),
        FIELD(TextField, "characterLimit", characterLimit),
        FIELD(TextField, "onChanged", onChanged),
        FIELD(TextField, "onEnded", onEnded),
    };
    return fields;
}

std::span<const Operation> TextField::Operations()
{
    static constexpr Operation operations[] = {OPERATION(TextField, SetText)};
    return operations;
}

// ---- Text

void TextField::SetText(std::string text)
{
    // ByteAt never exceeds the size, so this only shortens, and never in the middle of a
    // character.
    if (characterLimit > 0)
        text.resize(ByteAt(text, characterLimit));
    if (text == m_text)
        return;
    m_text = std::move(text);
    // Caret and mark are put right before the listeners run, as these may read or change the
    // field.
    m_caret = std::min(m_caret, CountCharacters(m_text));
    m_mark = std::min(m_mark, m_caret);
    Show();
    // A copy, so that a listener that sets another text does not alter what the next one is given.
    const std::string now = m_text;
    Changed.Raise(now);
    BoundCall::RunAll(Object(), onChanged, now);
}

bool TextField::Accepts(uint32_t character) const
{
    if (kind == Kind::Free)
        return character >= ' ' && character != 0x7f;
    // A minus only goes in at the very beginning and a point only once. This tests single
    // characters as they are typed or pasted; SetText does not ask it.
    return (character >= '0' && character <= '9') || (character == '-' && m_caret == 0 && !m_text.starts_with('-'))
        || (kind == Kind::Decimal && character == '.' && m_text.find('.') == m_text.npos);
}

void TextField::Type(const std::string& typed)
{
    // Goes first so that the marked letters make room under the limit and the caret stands where
    // they began.
    EraseMarked();
    for (size_t position = 0; position < typed.size();)
    {
        const uint32_t character = ReadCharacter(typed, position);
        // Refused characters are left out and the rest goes on: a pasted line break is dropped,
        // the words around it stay.
        if (!Accepts(character) || (characterLimit > 0 && CountCharacters(m_text) >= characterLimit))
            continue;
        std::string text = m_text, added;
        AppendCharacter(added, character);
        text.insert(ByteAt(text, m_caret), added);
        // Moved before SetText, whose listeners then find the caret behind the new letter. They
        // are called once for each letter.
        m_mark = ++m_caret;
        SetText(std::move(text));
    }
}

void TextField::Erase(int from, int to)
{
    // Backspace at the beginning asks for -1 to 0 and Delete at the end for one past it; both come
    // out as an empty stretch, and SetText then sees no change.
    const size_t begin = ByteAt(m_text, std::max(from, 0)), end = ByteAt(m_text, to);
    m_mark = m_caret = std::max(from, 0);
    SetText(m_text.substr(0, begin) + m_text.substr(end));
}

bool TextField::EraseMarked()
{
    if (m_mark == m_caret)
        return false;
    Erase(std::min(m_mark, m_caret), std::max(m_mark, m_caret));
    return true;
}

std::string TextField::Marked() const
{
    const size_t begin = ByteAt(m_text, std::min(m_mark, m_caret));
    return m_text.substr(begin, ByteAt(m_text, std::max(m_mark, m_caret)) - begin);
}

void TextField::MoveTo(int caret, bool marks)
{
    // Callers may pass -1 or INT32_MAX to mean the ends.
    m_caret = std::clamp(caret, 0, CountCharacters(m_text));
    if (!marks)
        m_mark = m_caret;
    // Restarts the blinking with the visible part, so the caret can be seen while it moves.
    m_blink = 0;
}

// ---- Keyboard

bool TextField::Strikes(::Key key)
{
    constexpr float firstDelay = 0.4f, nextDelay = 0.035f;
    if (Input::WentDown(key))
    {
        m_repeat = firstDelay;
        return true;
    }
    // One countdown serves all keys; a new press sets it anew. A held key strikes again after 0.4
    // s, then every 0.035 s, but at most once a frame.
    if (!Input::IsDown(key) || (m_repeat -= Time::UnscaledDeltaTime()) > 0)
        return false;
    m_repeat = nextDelay;
    return true;
}

void TextField::Update()
{
    Selectable::Update();
    if (!IsEditing())
        return;
    m_blink += Time::UnscaledDeltaTime();
    if (Input::WentDown(::Key::Enter))
    {
        InterfaceEvents::Select(nullptr);
        return Input::Swallow(::Key::Enter);
    }
    // A shortcut that was carried out uses up the frame, so its letter is not typed as well.
    if (!HandleShortcuts())
        HandleKeys();
    ShowCaret();
}

void TextField::HandleKeys()
{
    const bool marks = Input::IsDown(::Key::Shift);
    // Without Shift a step from marked letters leads to their edge.
    const auto step = [&](int way) {
        // With the mark at 2 and the caret at 5, Left leads to 2 and Right to 5.
        const int edge = way < 0 ? std::min(m_mark, m_caret) : std::max(m_mark, m_caret);
        MoveTo(marks || m_mark == m_caret ? NextTo(m_caret, way) : edge, marks);
    };
    // Typed text goes before the keys: in a frame that has both, only the text counts.
    if (!Input::TypedText().empty())
        Type(Input::TypedText());
    else if (Strikes(::Key::Backspace))
    {
        if (!EraseMarked())
            Erase(m_caret - 1, m_caret);
    }
    else if (Strikes(::Key::Delete))
    {
        if (!EraseMarked())
            Erase(m_caret, NextTo(m_caret, 1));
    }
    else if (Strikes(::Key::Left))
        step(-1);
    else if (Strikes(::Key::Right))
        step(1);
    else if (Input::WentDown(::Key::Home))
        MoveTo(0, marks);
    else if (Input::WentDown(::Key::End))
        MoveTo(INT32_MAX, marks);
}

bool TextField::HandleShortcuts()
{
    if (!Input::IsDown(::Key::Control))
        return false;
    if (Input::WentDown(::Key::A))
    {
        // Leaves the mark at the beginning and takes the caret to the end, which marks everything.
        MoveTo(0, false);
        MoveTo(INT32_MAX, true);
    }
    else if (Input::WentDown(::Key::V))
        Type(Clipboard::Text());
    else if (m_mark != m_caret && (Input::WentDown(::Key::C) || Input::WentDown(::Key::X)))
    {
        Clipboard::SetText(Marked());
        if (Input::WentDown(::Key::X))
            EraseMarked();
    }
    else
        return false;
    return true;
}

// ---- Pointer

// The nearest gap between two letters.
int TextField::CaretAt(const PointerEvent& event) const
{
    const float x = label->Rectangle().ToLocal(event.World()).x;
    int nearest = 0;
    // Goes by NextTo, so the caret never lands between a letter and its accent. Of two equally
    // near gaps the earlier one wins.
    for (int caret = 0, last = label->Layout().CharacterCount(); caret < last;)
        if (caret = NextTo(caret, 1); std::abs(CaretX(caret) - x) < std::abs(CaretX(nearest) - x))
            nearest = caret;
    return nearest;
}

// What takes no room of its own is passed together with the letter before it: accents, and what is drawn with that as one.
int TextField::NextTo(int caret, int way) const
{
    caret += way;
    if (label)
        for (const auto& glyphs = label->Layout().Glyphs(); caret > 0 && caret < std::ssize(glyphs) && glyphs[caret].advance == 0;)
            caret += way;
    return caret;
}

void TextField::OnPointerDown(PointerEvent& event)
{
    Selectable::OnPointerDown(event);
    if (IsInteractable() && label)
        MoveTo(CaretAt(event), false);
}

void TextField::OnDrag(PointerEvent& event)
{
    if (IsEditing() && label)
        MoveTo(CaretAt(event), true);
}

void TextField::OnPointerClick(PointerEvent& event)
{
    constexpr double doubleClick = 0.4;
    if (!IsInteractable() || !label)
        return;
    const double now = Time::SinceStartup();
    // m_clickedAt starts at -1, so the first click is at least a second away from it and never
    // counts as the second of a pair.
    const bool isSecond = now - std::exchange(m_clickedAt, now) < doubleClick;
    MoveTo(isSecond ? 0 : CaretAt(event), false);
    if (isSecond)
        MoveTo(INT32_MAX, true);
}

void TextField::OnSelect()
{
    if (!IsInteractable())
        return InterfaceEvents::Select(nullptr);
    // Kept for OnCancel, which puts it back.
    m_textBefore = m_text;
    MoveTo(INT32_MAX, false);
    Show();
}

void TextField::OnDeselect()
{
    Show();
    ShowCaret();
    const std::string now = m_text;
    Ended.Raise(now);
    BoundCall::RunAll(Object(), onEnded, now);
}

bool TextField::OnCancel()
{
    // With nothing to take back the key is for whatever the field stands in.
    const bool isChanged = Text() != m_textBefore;
    SetText(m_textBefore);
    InterfaceEvents::Select(nullptr);
    return isChanged;
}

// ---- Look

void TextField::Show()
{
    if (label)
    {
        // What was typed is never read as mark-up.
        label->style.markUp = false;
        label->style.wraps = false;
        // While it is written it is pushed aside instead.
        label->style.overflow = IsEditing() ? TextOverflow::Show : TextOverflow::Shrink;
        label->SetText(m_text);
    }
    if (placeholder)
        placeholder->SetEnabled(m_text.empty() && !IsEditing());
}

float TextField::CaretX(int index) const
{
    const std::vector<TextLayout::Glyph>& glyphs = label->Layout().Glyphs();
    const float middle = label->Rectangle().Local().Centre().x;
    // Without letters the alignment decides: an alignX of 0, 1 or 2 gives the left edge, the
    // middle or the right edge.
    if (glyphs.empty())
        return middle + label->Rectangle().Size().x * (static_cast<float>(label->style.alignX) - 1) / 2;
    const bool isEnd = index >= std::ssize(glyphs);
    const TextLayout::Glyph& glyph = isEnd ? glyphs.back() : glyphs[index];
    // The caret stands where a letter begins, or behind the last one at the end. For letters that
    // run leftward the two sides change places, so they begin at pen.x plus the advance.
    return middle + glyph.pen.x + (isEnd != Font::RunsLeftward(glyph.character) ? glyph.advance : 0);
}

SceneObject& TextField::AddLine(const char* name, float opacity) const
{
    SceneObject& line = SceneObject::Create(name, &label->Object());
    line.Add<LayoutRect>().SetSizeDelta({2, label->style.fontSize * 1.2f});
    Image& image = line.Add<Image>();
    image.colour = label->colour.WithOpacity(opacity);
    image.takesHits = false;
    return line;
}

void TextField::ShowCaret()
{
    if (!label)
        return;
    // The lines are made at the first editing and then kept; until then there is nothing to place.
    if (!m_caretLine && IsEditing())
    {
        m_markedArea = AddLine("Marked", 0.25f);
        m_caretLine = AddLine("Caret", 1);
    }
    if (!m_caretLine)
        return;
    // A text longer than the field is pushed aside until its caret is in view.
    LayoutRect& place = label->Rectangle();
    // With the right edge at 100 and the caret at 130 the label moves by -32: 30 to reach it and 2
    // for the line. A caret in view gives 0.
    const float shift = IsEditing() ? std::min(place.Local().Right() - CaretX(m_caret) - 2, 0.0f) : 0;
    // Only the difference from the last shift is added, so the label keeps the position it was
    // given, and leaving the field takes the whole shift back.
    place.SetAnchoredPosition(place.AnchoredPosition() + Vector2{shift - m_shift, 0});
    m_shift = shift;
    // Visible for the first 0.55 of each second.
    m_caretLine->SetActive(IsEditing() && std::fmod(m_blink, 1.0f) < 0.55f);
    const float middle = label->Rectangle().Local().Centre().y;
    m_caretLine->SetLocalPosition({CaretX(m_caret), middle});
    m_markedArea->SetActive(IsEditing() && m_mark != m_caret);
    m_markedArea->Get<LayoutRect>()->SetSize(LayoutRect::Axis::Horizontal, std::abs(CaretX(m_caret) - CaretX(m_mark)));
    m_markedArea->SetLocalPosition({(CaretX(m_caret) + CaretX(m_mark)) / 2, middle});
}

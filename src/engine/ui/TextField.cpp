#include "engine/ui/TextField.h"

#include "engine/input/Input.h"
#include "engine/text/MarkUp.h"
#include "engine/time/Time.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

REGISTER_COMPONENT(TextField);

namespace
{
int CountCharacters(std::string_view text)
{
    int count = 0;
    for (size_t position = 0; position < text.size(); ++count)
        ReadCharacter(text, position);
    return count;
}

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
    if (characterLimit > 0)
        text.resize(ByteAt(text, characterLimit));
    if (text == m_text)
        return;
    m_text = std::move(text);
    m_caret = std::min(m_caret, CountCharacters(m_text));
    Show();
    const std::string now = m_text;
    Changed.Raise(now);
    BoundCall::RunAll(Object(), onChanged, now);
}

bool TextField::Accepts(uint32_t character) const
{
    if (kind == Kind::Free)
        return character >= ' ' && character != 0x7f;
    return (character >= '0' && character <= '9') || (character == '-' && m_caret == 0 && !m_text.starts_with('-'))
        || (kind == Kind::Decimal && character == '.' && m_text.find('.') == m_text.npos);
}

void TextField::Type(const std::string& typed)
{
    for (size_t position = 0; position < typed.size();)
    {
        const uint32_t character = ReadCharacter(typed, position);
        if (!Accepts(character) || (characterLimit > 0 && CountCharacters(m_text) >= characterLimit))
            continue;
        std::string text = m_text, added;
        AppendCharacter(added, character);
        text.insert(ByteAt(text, m_caret), added);
        ++m_caret;
        SetText(std::move(text));
    }
}

void TextField::Erase(int from, int to)
{
    const size_t begin = ByteAt(m_text, std::max(from, 0)), end = ByteAt(m_text, to);
    m_caret = std::max(from, 0);
    SetText(m_text.substr(0, begin) + m_text.substr(end));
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
    const auto strikes = [this](::Key key) { return Strikes(key); };
    const int count = CountCharacters(m_text);
    const int caret = m_caret;
    m_blink += Time::UnscaledDeltaTime();
    if (!Input::TypedText().empty())
        Type(Input::TypedText());
    else if (strikes(::Key::Backspace))
        Erase(m_caret - 1, m_caret);
    else if (strikes(::Key::Delete))
        Erase(m_caret, m_caret + 1);
    else if (strikes(::Key::Left))
        m_caret = std::max(m_caret - 1, 0);
    else if (strikes(::Key::Right))
        m_caret = std::min(m_caret + 1, count);
    else if (Input::WentDown(::Key::Home))
        m_caret = 0;
    else if (Input::WentDown(::Key::End))
        m_caret = count;
    else if (Input::WentDown(::Key::Enter))
        return InterfaceEvents::Select(nullptr);
    if (m_caret != caret)
        m_blink = 0;
    ShowCaret();
}

void TextField::OnPointerClick(PointerEvent& event)
{
    if (!IsInteractable() || !label)
        return;
    // The caret goes to the nearest gap between two letters.
    const float x = label->Rectangle().ToLocal(event.World()).x - label->Rectangle().Local().Centre().x;
    m_caret = 0;
    for (const TextLayout::Glyph& glyph : label->Layout().Glyphs())
        m_caret += x > glyph.pen.x + glyph.advance / 2;
    m_blink = 0;
}

void TextField::OnSelect()
{
    if (!IsInteractable())
        return InterfaceEvents::Select(nullptr);
    m_textBefore = m_text;
    m_caret = CountCharacters(m_text);
    m_blink = 0;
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
    SetText(m_textBefore);
    InterfaceEvents::Select(nullptr);
    return true;
}

// ---- Look

void TextField::Show()
{
    if (label)
    {
        // What was typed is never read as mark-up.
        label->style.markUp = false;
        label->style.wraps = false;
        label->SetText(m_text);
    }
    if (placeholder)
        placeholder->SetEnabled(m_text.empty() && !IsEditing());
}

float TextField::CaretX(int index) const
{
    const std::vector<TextLayout::Glyph>& glyphs = label->Layout().Glyphs();
    const float middle = label->Rectangle().Local().Centre().x;
    if (glyphs.empty())
        return middle + label->Rectangle().Size().x * (static_cast<float>(label->style.alignX) - 1) / 2;
    if (index < static_cast<int>(glyphs.size()))
        return middle + glyphs[index].pen.x;
    return middle + glyphs.back().pen.x + glyphs.back().advance;
}

void TextField::ShowCaret()
{
    if (!label)
        return;
    if (!m_caretLine && IsEditing())
    {
        SceneObject& line = SceneObject::Create("Caret", &label->Object());
        line.Add<LayoutRect>().SetSizeDelta({2, label->style.fontSize * 1.2f});
        Image& image = line.Add<Image>();
        image.colour = label->colour;
        image.takesHits = false;
        m_caretLine = line;
    }
    if (!m_caretLine)
        return;
    // A text longer than the field is pushed aside until its caret is in view.
    LayoutRect& place = label->Rectangle();
    const float shift = IsEditing() ? std::min(place.Local().Right() - CaretX(m_caret) - 2, 0.0f) : 0;
    place.SetAnchoredPosition(place.AnchoredPosition() + Vector2{shift - m_shift, 0});
    m_shift = shift;
    m_caretLine->SetActive(IsEditing() && std::fmod(m_blink, 1.0f) < 0.55f);
    m_caretLine->SetLocalPosition({CaretX(m_caret), label->Rectangle().Local().Centre().y});
}

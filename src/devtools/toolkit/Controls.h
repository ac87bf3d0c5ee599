#pragma once
#include "engine/math/Rect.h"

#include <memory>
#include <span>
#include <string>
#include <string_view>

class Texture;

// What developers' windows are made of. Each call draws the control and answers what was done with it in this
// frame. Texts may carry the game's mark-up; what a control shows is noted, so that scripts can tap it.
namespace Controls
{
void SetStyle();

void Text(std::string_view text);
// A text that breaks its lines at the window's edge, each line in the middle when asked.
void Paragraph(std::string_view text, bool centred = false);
bool Button(std::string_view text, bool isUsable = true);
bool Check(std::string_view text, bool& value);
// A line of a list; true when it is chosen.
bool Row(std::string_view id, std::string_view text, bool isSelected);

enum class Content
{
    Free,
    Whole,
    Decimal
};
// The label stands before the field. True for each change of the text.
bool Field(std::string_view label, std::string& text, Content content = Content::Free, bool isUsable = true);
bool Choice(std::string_view label, int& index, std::span<const std::string> options);
// The text above it may change while it is moved, the identifier may not.
bool Slide(std::string_view id, std::string_view text, float& value, float from, float to);
// Fills a rectangle of the window; see ToolLayer::PlaceOf.
void Show(std::shared_ptr<Texture> picture, const Rect& place);
// A bar from 0 to 1 with its name in it.
bool Bar(std::string_view label, float& value, float width);

void SameLine();
void GoTo(Vector2 place); // of the same counting: the next control stands there
void Line();

// A list that scrolls; a width or height of 0 takes what is left, less than 0 leaves so much.
struct [[nodiscard]] List
{
    explicit List(std::string_view id, Vector2 size = {});
    ~List();
    List(const List&) = delete;
};

// For scripts: where a text of these windows stands.
void NotePlace(std::string_view text);
void ForgetPlaces();
}

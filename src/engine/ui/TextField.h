#pragma once
#include "engine/core/BoundCall.h"
#include "engine/core/Event.h"
#include "engine/ui/Selectable.h"

class Label;
enum class Key;

// A line of text that the player types. It has the keyboard while it is selected. Letters are marked by
// dragging, by a second click, or with Shift and Control as in other programs.
class TextField final : public Selectable, public IPointerClick, public IDrag, public ICancel
{
public:
    enum class Kind
    {
        Free,
        WholeNumber,
        Decimal
    };
    Ref<Label> label;
    Ref<Label> placeholder; // shows while there is no text
    Kind kind = Kind::Free;
    int characterLimit = 0;            // 0: none
    Event<const std::string&> Changed; // by code too
    Event<const std::string&> Ended;   // Enter was pressed or the keyboard went elsewhere
    std::vector<BoundCall> onChanged, onEnded;

    const std::string& Text() const { return m_text; }
    void SetText(std::string text); // cut to the limit
    bool LetsKeysMoveOn() const override { return false; }
    bool IsEditing() const { return InterfaceEvents::Selected() == &Object(); }

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerClick(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnSelect() override;
    void OnDeselect() override;
    bool OnCancel() override;
    void Awake() override { Show(); }
    void Update() override;
    void OnFieldsWritten() override { Show(); }
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    bool Accepts(uint32_t character) const;
    void Type(const std::string& typed);
    void Erase(int from, int to); // characters
    bool EraseMarked();
    std::string Marked() const;
    void MoveTo(int caret, bool marks); // marks what it passes, or nothing
    int CaretAt(const PointerEvent& event) const;
    int NextTo(int caret, int way) const;
    bool Strikes(::Key key); // pressed now, or held long enough to repeat
    void HandleKeys();
    bool HandleShortcuts();
    void End();
    void Show();
    void ShowCaret();
    SceneObject& AddLine(const char* name, float opacity) const;
    float CaretX(int index) const;

    std::string m_text;
    std::string m_textBefore; // when editing began
    int m_caret = 0;          // characters before it
    int m_mark = 0;           // the other end of what is marked
    double m_clickedAt = -1;
    float m_repeat = 0;
    float m_blink = 0;
    float m_shift = 0; // of the label
    Ref<SceneObject> m_caretLine;
    Ref<SceneObject> m_markedArea;
};
ENUM_NAMES(TextField::Kind, ENUM_NAME(TextField::Kind, Free), ENUM_NAME(TextField::Kind, WholeNumber), ENUM_NAME(TextField::Kind, Decimal));

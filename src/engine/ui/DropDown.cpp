/*
 * Shows the chosen option in a caption and opens a list of all options. Show copies the template,
 * fills it with rows, fits its size and place, and lays a blocker behind it; the fit measures the
 * rows, so they must exist by then. A change of a row's toggle closes the list and calls Pick,
 * which by default goes through SetValue to the caption and the listeners. A click on the blocker
 * only closes the list.
 */
#include "engine/ui/DropDown.h"

#include "engine/core/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Toggle.h"

REGISTER_COMPONENT(DropDown);

namespace
{
constexpr int listOrder = 30000; // above everything that a menu shows; the blocker lies just below
}

std::span<const Field> DropDown::Option::Fields()
{
    static constexpr Field fields[] = {
        FIELD(Option, "text", text),
        FIELD(Option, "sprite", sprite),
    };
    return fields;
}

std::span<const Field> DropDown::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(Selectable),
        FIELD(DropDown, "listTemplate", listTemplate),
        FIELD(DropDown, "caption", caption),
        FIELD(DropDown, "captionImage", captionImage),
        FIELD(DropDown, "options", m_options),
        FIELD(DropDown, "value", m_value),
        FIELD(DropDown, "onChanged", onChanged),
    };
    return fields;
}

std::span<const Operation> DropDown::Operations()
{
    static constexpr Operation operations[] = {OPERATION(DropDown, SetValue), OPERATION(DropDown, Show), OPERATION(DropDown, Hide)};
    return operations;
}

void DropDown::Awake()
{
    // The template is only a pattern; Show turns on a copy of it.
    if (listTemplate)
        listTemplate->SetActive(false);
    Refresh();
}

void DropDown::OnDisable()
{
    Selectable::OnDisable();
    // The blocker hangs under the root canvas, not under this object, so it would stay behind
    // without this.
    Hide();
}

// ---- Options and value

void DropDown::SetValue(int value)
{
    // With three options, 7 becomes 2. With none, the upper bound is held at 0, because clamp
    // needs bounds in order.
    value = std::clamp(value, 0, std::max(static_cast<int>(m_options.size()) - 1, 0));
    if (value == m_value)
        return;
    m_value = value;
    Refresh();
    Changed.Raise(value);
    BoundCall::RunAll(Object(), onChanged, value);
}

void DropDown::Refresh()
{
    // Fields are written without the clamp of SetValue, so the index may be out of range; the
    // caption is then empty and its image off.
    const bool chosen = m_value >= 0 && m_value < static_cast<int>(m_options.size());
    const Option option = chosen ? m_options[m_value] : Option();
    if (caption)
        caption->SetText(option.text);
    if (captionImage)
    {
        captionImage->SetSprite(option.sprite);
        captionImage->SetEnabled(!option.sprite.empty());
    }
}

// ---- List

void DropDown::Show()
{
    Canvas* canvas = Canvas::Of(Object());
    // An open list stops a second Show, so one list and one blocker exist at a time.
    if (!IsActiveAndEnabled() || !IsInteractable() || m_list || !canvas || !listTemplate)
        return;
    SceneObject* list = Scenes::Copy(*listTemplate);
    list->name = "Dropdown List";
    // A canvas of its own lifts the list out of its place among the elements. It shares the root's
    // sorting layer, so the order alone decides there.
    Canvas& own = list->GetOrAdd<Canvas>();
    own.overrideSorting = true;
    own.sortingLayer = canvas->Root().sortingLayer;
    own.sortingOrder = listOrder;
    list->SetActive(true);
    m_list = list;
    Fill(*list);
    Fit(*list);
    MakeBlocker(*list);
}

void DropDown::Fill(SceneObject& list)
{
    Toggle* pattern = list.GetInChildren<Toggle>(true);
    if (!pattern)
        return;
    SceneObject& item = pattern->Object();
    for (int i = 0; i < static_cast<int>(m_options.size()); ++i)
    {
        const Option& option = m_options[i];
        SceneObject* row = Scenes::Copy(item);
        row->name = fmt::format("Item {}{}{}", i, option.text.empty() ? "" : ": ", option.text);
        if (Label* label = row->GetInChildren<Label>(true))
            label->SetText(option.text);
        if (SceneObject* icon = row->FindChild("Icon"))
        {
            icon->SetActive(!option.sprite.empty());
            if (Image* image = icon->Get<Image>())
                image->SetSprite(option.sprite);
        }
        row->SetActive(true);
        Toggle* toggle = row->Get<Toggle>();
        // Set before the subscription below, so that marking the chosen row is not taken for a
        // pick.
        toggle->SetOn(IsChosen(i));
        // The first row is a fallback for the keyboard: with option 2 chosen, row 0 is selected
        // first and row 2 then takes over.
        if (i == 0 || IsChosen(i))
            toggle->Select();
        // The new state is ignored, so switching the chosen row off also counts as picking it. `i`
        // is captured by value, since the loop goes on.
        toggle->Changed.Subscribe(this, [this, i](bool) {
            // Closed first: who hears of the choice may open the list again or destroy it.
            Hide();
            Pick(i);
        });
    }
    item.SetActive(false);
}

// The list is as high as its rows, at most as high as the template, and stays on the screen.
void DropDown::Fit(SceneObject& list) const
{
    LayoutRect* rectangle = LayoutRect::On(list);
    const LayoutRect* screen = LayoutRect::On(Canvas::Of(Object())->Root().Object());
    const Toggle* pattern = list.GetInChildren<Toggle>(true);
    if (!rectangle || !screen || !pattern)
        return;
    SceneObject& rows = *pattern->Object().Parent();
    // The rows are new, and their height is needed right now rather than after the next layout.
    Layout::RebuildNow(rows);
    const LayoutRect* content = LayoutRect::On(rows);
    // A window of 200 over rows of 120 takes 80 off the list and leaves the frame around the
    // window as it was. Rows of 300 take off nothing, and the list keeps the template's height.
    if (const LayoutRect* window = content ? content->Parent() : nullptr)
        rectangle->SetSize(LayoutRect::Axis::Vertical, rectangle->Size().y - std::max(window->Size().y - content->Size().y, 0.0f));
    const Rect place = rectangle->WorldBounds(), visible = screen->WorldBounds();
    if (place.Bottom() >= visible.Bottom())
        return;
    // Below there is no room: the list opens upwards.
    const Vector2 flipped{rectangle->Pivot().x, 1 - rectangle->Pivot().y};
    const Vector2 position = rectangle->AnchoredPosition();
    // Mirrors the list vertically about its parent: anchors at 0 with pivot 1 hang it below the
    // lower edge, and become anchors at 1 with pivot 0, standing on the upper edge. An offset of
    // -2 becomes 2.
    rectangle->SetAnchors({rectangle->AnchorMin().x, 1 - rectangle->AnchorMin().y}, {rectangle->AnchorMax().x, 1 - rectangle->AnchorMax().y});
    rectangle->SetPivot(flipped);
    rectangle->SetAnchoredPosition({position.x, -position.y});
}

void DropDown::MakeBlocker(const SceneObject& list)
{
    Canvas& root = Canvas::Of(Object())->Root();
    SceneObject& blocker = SceneObject::Create("Blocker", &root.Object());
    blocker.Add<LayoutRect>().Fill();
    Canvas& canvas = blocker.Add<Canvas>();
    canvas.overrideSorting = true;
    canvas.sortingLayer = list.Get<Canvas>()->sortingLayer;
    canvas.sortingOrder = listOrder - 1;
    // Shows nothing, but gives the button a surface over the whole root.
    blocker.Add<Image>().colour = Colour::Clear();
    blocker.Add<Button>().Clicked.Subscribe(this, &DropDown::Hide);
    m_blocker = blocker;
}

bool DropDown::OnCancel()
{
    // Asked before Hide, which clears m_list.
    const bool wasOpen = IsOpen();
    Hide();
    return wasOpen;
}

void DropDown::Hide()
{
    // The keyboard comes back from the list.
    if (m_list && InterfaceEvents::Selected() && InterfaceEvents::Selected()->IsBelow(*m_list))
        Select();
    if (m_list)
        m_list->Destroy();
    if (m_blocker)
        m_blocker->Destroy();
    // Cleared at once, so IsOpen is false for whoever is called next and a repeated Hide does
    // nothing.
    m_list.Clear();
    m_blocker.Clear();
}

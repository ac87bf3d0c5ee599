/*
 * Runs a developer's window that can be dragged, resized, pinned, minimised, maximised and closed,
 * and draws it with Dear ImGui. Its frame lives in m_rect: pointer events and animations change it
 * there, and Draw asks ToolLayer where it lies. The order of siblings under the holder decides
 * what is on top, so BringToFocus moves the object and then updates all windows from the root
 * down. Opening, minimising and maximising are routines, and IsBusy keeps a second one from being
 * started meanwhile. Derived windows join in through the Handle methods, some of which can refuse
 * a step.
 */
#include "devtools/toolkit/FloatingWindow.h"

#include "devtools/toolkit/Controls.h"
#include "devtools/toolkit/ToolLayer.h"
#include "engine/time/Time.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/Utils.h"

#include <imgui/imgui.h>
#include <imgui/imgui_internal.h>

namespace Scopix
{
REGISTER_COMPONENT(FloatingWindow);

namespace
{
constexpr float titleHeight = 22;
constexpr float animationLength = 0.5f;
// Enough stays inside to take hold of the window again.
constexpr float visibleRim = 16; // of a window that is pushed out of its holder
constexpr float handleSize = 16;
constexpr std::string_view boldStart = "<b>", boldEnd = "</b>";
}

std::span<const Field> FloatingWindow::Fields()
{
    // Static, because the returned span only points at the array.
    static constexpr Field fields[] = {
        FIELD(FloatingWindow, "draggable", m_draggable),
        FIELD(FloatingWindow, "resizable", m_resizable),
        FIELD(FloatingWindow, "defaultPinned", m_defaultPinned),
        FIELD(FloatingWindow, "defaultMaximized", m_defaultMaximized),
        FIELD(FloatingWindow, "defaultClosed", m_defaultClosed),
        FIELD(FloatingWindow, "defaultCentered", m_defaultCentered),
        FIELD(FloatingWindow, "focusOnOpen", m_focusOnOpen),
        FIELD(FloatingWindow, "hasFrame", m_hasFrame),
        FIELD(FloatingWindow, "title", m_title),
        FIELD(FloatingWindow, "minimumSize", m_minimumSize),
        FIELD(FloatingWindow, "limitSize", m_limitSize),
        FIELD(FloatingWindow, "region", m_region),
        FIELD(FloatingWindow, "holder", m_holder),
    };
    return fields;
}

// Finds the window's parts, then applies the default states. m_rect has to be set first, since
// GetFrame and the centring read it.
void FloatingWindow::Awake()
{
    m_rect = LayoutRect::On(Object());
    m_image = Object().Get<Image>();
    if (m_hasFrame && !m_image)
    {
        m_image = Object().Add<Image>();
        // Fully transparent: what is seen of the window is drawn in Draw.
        m_image->colour = Colour().WithOpacity(0);
    }
    m_size = GetFrame();
    // A region or holder set in the fields wins over the child "Region" and the parent.
    if (const SceneObject* region = m_region ? nullptr : Object().FindChild("Region"))
        m_region = region->Get<LayoutRect>();
    if (!m_holder && Object().Parent())
        m_holder = LayoutRect::On(*Object().Parent());
    UpdateState();
    // Tell stays silent until the end of Awake, so closing by default isn't reported to
    // HandleCloseBegin.
    m_ignoreTriggers = true;
    if (m_defaultPinned)
        StartRoutine(waitForPin());
    if (m_defaultMaximized)
        StartRoutine(waitForMaximize());
    // Comes before the window may close, so a derived class is set up even if it starts hidden.
    OnAwake();
    if (m_defaultClosed)
        QuickToggleClose();
    else if (m_defaultCentered)
    {
        CenterWindow();
        // Centred once and for all. A window that starts closed keeps the flag instead, and Toggle
        // centres it at each animated opening.
        m_defaultCentered = false;
    }
    m_ignoreTriggers = false;
}

// Pinning waits until Awake is long over, as it moves the window among its siblings and updates
// the tree.
Routine FloatingWindow::waitForPin()
{
    co_await EndOfFrame();
    co_await Seconds(0.1);
    TogglePinned(true);
}

// By the time this runs m_ignoreTriggers is off again, so unlike the default closing it is
// reported.
Routine FloatingWindow::waitForMaximize()
{
    co_await EndOfFrame();
    co_await Seconds(0.1);
    QuickToggleMaximize();
}

// ---- Title, place and size

std::string FloatingWindow::Title() const
{
    // Focus is shown by bold marks within m_title itself, and this takes them off: "<b>Log</b>"
    // has 10 letters, 3 and 4 of them marks, which leaves "Log".
    const bool isMarked = m_title.starts_with(boldStart) && m_title.ends_with(boldEnd);
    return isMarked ? m_title.substr(boldStart.size(), m_title.size() - boldStart.size() - boldEnd.size()) : m_title;
}

void FloatingWindow::SetTitle(const std::string& title)
{
    m_title = title;
    // UpdateState passes the plain title through here at each change of focus, which adds or
    // removes the marks.
    if (m_hadFocus && !title.starts_with(boldStart) && !title.ends_with(boldEnd))
        m_title = fmt::format("{}{}{}", boldStart, title, boldEnd);
    else
        m_title = Title();
}

FloatingWindow::Frame FloatingWindow::GetFrame() const
{
    return {m_rect->AnchoredPosition(), m_rect->Size()};
}

void FloatingWindow::SetFrame(const Frame& frame)
{
    SetSize(frame.size);
    m_rect->SetAnchoredPosition(frame.position);
}

void FloatingWindow::SetSize(Vector2 size)
{
    m_rect->SetSize(size);
}

void FloatingWindow::CenterWindow()
{
    // A maximised window already fills its holder and must stay at its corner.
    if (!m_holder || m_maximized)
        return;
    const Vector2 room = m_holder->Size(), own = m_rect->Size();
    // Places count from the holder's upper left corner with y negative downwards: 240 by 128 in
    // 1000 by 600 goes to (380, -236). Cutting off the fraction keeps it on whole units.
    m_rect->SetAnchoredPosition({std::trunc(room.x / 2 - own.x / 2), std::trunc(-(room.y / 2 - own.y / 2))});
}

// Pushes the window back until a rim of it lies within the holder on both axes.
void FloatingWindow::CheckBound()
{
    if (!m_holder)
        return;
    // In a room of 1000 a window 240 wide may start anywhere from -224 to 984.
    const auto bounded = [](float from, float length, float room) {
        return from > room - visibleRim ? room - visibleRim : from < visibleRim - length ? visibleRim - length : from;
    };
    const Vector2 room = m_holder->Size();
    const Frame now = GetFrame();
    // The height is reckoned downwards like the width, so y is negated on the way in and again on
    // the way out.
    m_rect->SetAnchoredPosition({bounded(now.position.x, now.size.x, room.x), -bounded(-now.position.y, now.size.y, room.y)});
}

// Shrinks a window that is larger than its holder, which may have changed while the window was
// closed; it never enlarges one.
void FloatingWindow::FitSize()
{
    if (!m_holder)
        return;
    const Vector2 room = m_holder->Size(), own = m_rect->Size();
    SetSize({std::min(own.x, room.x), std::min(own.y, room.y)});
}

// For the windows in this one's region, after the region has changed its size.
void FloatingWindow::CheckInnerBounds()
{
    for (FloatingWindow* window : GetWindows())
        window->CheckBound();
}

// ---- The other windows

std::vector<FloatingWindow*> FloatingWindow::GetWindows() const
{
    std::vector<FloatingWindow*> windows;
    if (m_region)
        for (const SceneObject* child : m_region->Object().Children())
            if (FloatingWindow* window = child->Get<FloatingWindow>(); window && window != this)
                windows.push_back(window);
    return windows;
}

std::vector<FloatingWindow*> FloatingWindow::GetWindowsRecursively() const
{
    // Unlike GetWindows this goes through all levels below the region. The window itself is taken
    // out should it be among them.
    std::vector<FloatingWindow*> windows = m_region ? m_region->Object().GetAllInChildren<FloatingWindow>(true) : std::vector<FloatingWindow*>();
    std::erase(windows, this);
    return windows;
}

// The windows that share the region of the window around this one, this one included. Without a
// window around there are none.
std::vector<FloatingWindow*> FloatingWindow::GetParentWindows() const
{
    const FloatingWindow* around = m_holder ? m_holder->Object().GetInParents<FloatingWindow>() : nullptr;
    return around ? around->GetWindows() : std::vector<FloatingWindow*>();
}

FloatingWindow* FloatingWindow::GetRootWindow()
{
    // The search goes up through the holders, not through the plain parents of the objects.
    FloatingWindow* around = m_holder ? m_holder->Object().GetInParents<FloatingWindow>() : nullptr;
    return around ? around->GetRootWindow() : this;
}

// ---- Focus

void FloatingWindow::TogglePinned(bool value)
{
    if (value == m_pinned)
        return;
    // Set before the focus call, because the position on top depends on it.
    m_pinned = value;
    BringToFocus();
}

// How many pinned windows must stay above this one. A pinned window, or one that forces attention,
// yields to none; closed ones don't count.
int FloatingWindow::PinnedCount() const
{
    if (m_pinned || m_forceAttention)
        return 0;
    const std::vector<FloatingWindow*> windows = GetParentWindows();
    return static_cast<int>(std::count_if(windows.begin(), windows.end(), [](const FloatingWindow* window) { return window->m_pinned && !window->m_closed; }));
}

// The highest sibling index this window may take: with 5 children and 2 open pinned windows it is
// 5 - 1 - 2 = 2. It needs a holder, which the callers check first.
int FloatingWindow::TopPosition() const
{
    return static_cast<int>(m_holder->Object().Children().size()) - 1 - PinnedCount();
}

void FloatingWindow::InternalBringToFocus()
{
    if (m_holder)
        Object().SetSiblingIndex(TopPosition());
}

// Raises this window and every window around it, since an inner one can't be on top while its
// outer one is covered. The update from the root then lets those that lost the focus know.
void FloatingWindow::BringToFocus()
{
    for (FloatingWindow* window = this; window; window = window->m_holder ? window->m_holder->Object().GetInParents<FloatingWindow>() : nullptr)
        window->InternalBringToFocus();
    GetRootWindow()->UpdateStateRecursively();
}

// Brings focus, title, attention and visibility in line with the sibling order and m_closed. It
// has to run after either has changed.
void FloatingWindow::UpdateState()
{
    const bool isOnTop = !m_holder || Object().SiblingIndex() == TopPosition();
    // A closed window gives up the top by going to the bottom, which leaves the place to an open
    // one.
    if (isOnTop && m_closed)
        Object().SetSiblingIndex(0);
    else if (isOnTop != m_hadFocus)
    {
        // Set before SetTitle, which reads it to decide on the bold marks.
        m_hadFocus = isOnTop;
        SetTitle(Title());
        HandleFocusChanged(isOnTop);
    }
    // Otherwise the blanket would go on covering the other windows after this one has closed.
    if (m_closed && m_forceAttention)
        ForceAttention(false);
    Object().SetActive(!m_closed);
}

void FloatingWindow::UpdateStateRecursively()
{
    UpdateState();
    for (FloatingWindow* window : GetWindows())
        window->UpdateStateRecursively();
}

// Puts the window above everything with a blanket beneath it, or takes both back. Asking twice is
// harmless: a blanket that exists isn't made again, and turning it off without one just clears the
// flag.
void FloatingWindow::ForceAttention(bool active)
{
    if (active && !m_blanket && m_holder && m_holder->Object().Parent())
    {
        // Raised with the flag already on, so PinnedCount is 0 and the window passes the pinned
        // ones too.
        m_forceAttention = true;
        BringToFocus();
        ShowBlanket();
    }
    else if (!active)
    {
        m_forceAttention = false;
        if (m_blanket)
        {
            // The canvas goes along with the blanket, so the window is sorted with its siblings
            // again.
            m_blanket->Destroy();
            if (Canvas* canvas = Object().Get<Canvas>())
                canvas->Destroy();
        }
    }
}

// Window and blanket get canvases in the same sorting layer, the window with order 2 and the
// blanket with 1, so that the blanket covers the rest but not the window.
void FloatingWindow::ShowBlanket()
{
    const auto lift = [](SceneObject& object, int order) {
        Canvas& canvas = object.GetOrAdd<Canvas>();
        canvas.overrideSorting = true;
        canvas.sortingLayer = Drawable::SortingLayer("CheatUI");
        canvas.sortingOrder = order;
    };
    lift(Object(), 2);
    m_blanket = SceneObject::Create("Blanket", Object().Parent());
    m_blanket->layer = Object().layer;
    m_blanket->SetSiblingIndex(Object().SiblingIndex());
    m_blanket->Add<LayoutRect>().Fill();
    // Transparent here; the visible shade is drawn in Draw.
    m_blanket->Add<Image>().colour = Colour().WithOpacity(0);
    lift(*m_blanket, 1);
}

// ---- Opening, closing, minimising, maximising

bool FloatingWindow::IsBusy() const
{
    return m_closeRoutine.IsRunning() || m_minimizeRoutine.IsRunning() || m_maximizeRoutine.IsRunning();
}

void FloatingWindow::Tell(Notification notification)
{
    // For the begin and end notices. Those for each animation step are called directly and aren't
    // held back by m_ignoreTriggers.
    if (!m_ignoreTriggers)
        (this->*notification)();
}

// Moves the frame from one place and size to another over half a second and calls the notification
// at each step. With frames of 0.2 s the curve is asked at 0, 0.4 and 0.8 and never at 1, so the
// callers must set the final frame themselves.
Routine FloatingWindow::Animate(Frame from, Frame to, float (*curve)(float), Notification notification)
{
    for (float elapsed = 0; elapsed <= animationLength; elapsed += Time::DeltaTime())
    {
        const float part = curve(elapsed / animationLength);
        SetFrame({from.position + (to.position - from.position) * part, from.size + (to.size - from.size) * part});
        (this->*notification)();
        co_await NextFrame();
    }
}

// A wish rather than a command: Toggle ignores it while an animation runs or if the window's
// handler refuses.
void FloatingWindow::SetShowing(bool showing)
{
    if (showing != Showing())
        ToggleClose();
}

void FloatingWindow::Toggle(bool skipAnimation)
{
    // The gate is asked only if nothing is running, and a refusal leaves everything unchanged.
    if (IsBusy() || !(m_closed ? HandleOpen() : HandleClose()))
        return;
    if (m_closed)
    {
        // The object of a closed window is off, so it is turned on before it is fitted and its
        // routine started.
        Object().SetActive(true);
        FitSize();
        if (m_defaultCentered && !skipAnimation)
            CenterWindow();
    }
    // Told before the routine starts, because that changes m_closed, which chooses the notice.
    Tell(m_closed ? &FloatingWindow::HandleOpenBegin : &FloatingWindow::HandleCloseBegin);
    m_closeRoutine = StartRoutine(CloseRoutine(skipAnimation));
}

void FloatingWindow::ToggleClose()
{
    Toggle(false);
}

void FloatingWindow::QuickToggleClose()
{
    Toggle(true);
}

Routine FloatingWindow::CloseRoutine(bool skipAnimation)
{
    const Frame full = GetFrame();
    // The collapsed frame sits at the middle of the full one: (100, -50) with 240 by 128 shrinks
    // towards (220, -114).
    const Frame collapsed{full.position + Vector2{full.size.x, -full.size.y} * 0.5f, m_limitSize};
    const bool opens = m_closed;
    if (opens)
    {
        // An opening window counts as open from its first step, a closing one until its last, so
        // the object stays on during both animations.
        m_closed = false;
        UpdateState();
        if (m_focusOnOpen)
            BringToFocus();
    }
    if (!skipAnimation && opens)
        co_await Animate(collapsed, full, Utils::Spring01, &FloatingWindow::HandleOpening);
    else if (!skipAnimation)
        co_await Animate(full, collapsed, Utils::ReverseSpring01, &FloatingWindow::HandleClosing);
    // Also after closing, so that the next opening finds the full frame and not the collapsed one.
    SetFrame(full);
    // Cleared before the end notice, so that IsBusy no longer blocks a handler that toggles the
    // window again.
    m_closeRoutine = {};
    if (!opens)
    {
        m_closed = true;
        UpdateState();
    }
    Tell(opens ? &FloatingWindow::HandleOpenEnd : &FloatingWindow::HandleCloseEnd);
}

void FloatingWindow::ToggleMinimize()
{
    if (!IsBusy())
        m_minimizeRoutine = StartRoutine(MinimizeRoutine(false));
}

void FloatingWindow::QuickToggleMinimize()
{
    if (!IsBusy())
        m_minimizeRoutine = StartRoutine(MinimizeRoutine(true));
}

Routine FloatingWindow::MinimizeRoutine(bool skipAnimation)
{
    // m_size holds one frame for both states, so the maximised window is restored before its frame
    // is stored again.
    if (m_maximized)
        co_await MaximizeRoutine(false);
    const Frame now = GetFrame();
    const bool minimises = !m_minimized;
    if (!(minimises ? HandleMinimize() : HandleRestore()))
    {
        // A refused step must clear the handle too, just like a finished one.
        m_minimizeRoutine = {};
        co_return;
    }
    Frame target = now;
    if (minimises)
    {
        Tell(&FloatingWindow::HandleMinimizeBegin);
        // Remembers the height to come back to; the title bar alone remains.
        m_size = now;
        target.size.y = titleHeight;
    }
    else
    {
        // Shown before the window grows, while minimising hides it only at the end, so that the
        // content is seen during both.
        SetShown(m_region, true);
        Tell(&FloatingWindow::HandleRestoreBegin);
        // The present width is kept and just the height comes from the stored frame. The position
        // isn't touched either, so a minimised window that was moved stays where it is.
        m_size.size.x = now.size.x;
        target.size = m_size.size;
    }
    if (!skipAnimation && minimises)
        co_await Animate(now, target, Utils::ReverseSpring01, &FloatingWindow::HandleMinimizing);
    else if (!skipAnimation)
        co_await Animate(now, target, Utils::Spring01, &FloatingWindow::HandleRestoring);
    SetSize(target.size);
    m_minimized = minimises;
    SetShown(m_region, !minimises);
    m_minimizeRoutine = {};
    Tell(minimises ? &FloatingWindow::HandleMinimizeEnd : &FloatingWindow::HandleRestoreEnd);
    BringToFocus();
}

void FloatingWindow::ToggleMaximize()
{
    if (!IsBusy())
        m_maximizeRoutine = StartRoutine(MaximizeRoutine(false));
}

void FloatingWindow::QuickToggleMaximize()
{
    if (!IsBusy())
        m_maximizeRoutine = StartRoutine(MaximizeRoutine(true));
}

Routine FloatingWindow::MaximizeRoutine(bool skipAnimation)
{
    // A minimised window gets its height back first, so that the frame stored below is the full
    // one.
    if (m_minimized)
        co_await MinimizeRoutine(false);
    const Frame now = GetFrame();
    const bool maximises = !m_maximized;
    if (!(maximises ? HandleMaximize() : HandleRestore()))
    {
        m_maximizeRoutine = {};
        co_return;
    }
    Tell(maximises ? &FloatingWindow::HandleMaximizeBegin : &FloatingWindow::HandleRestoreBegin);
    if (maximises)
        m_size = now;
    // Fills the holder from its upper left corner; without a holder the size stays. Restoring
    // brings back place and size, unlike the return from the minimised state.
    const Frame target = maximises ? Frame{{}, m_holder ? m_holder->Size() : now.size} : m_size;
    if (!skipAnimation)
        co_await Animate(now, target, Utils::Spring01, maximises ? &FloatingWindow::HandleMaximizing : &FloatingWindow::HandleRestoring);
    SetFrame(target);
    m_maximized = maximises;
    // The region is smaller again, so inner windows may now lie outside it.
    if (!maximises)
        CheckInnerBounds();
    m_maximizeRoutine = {};
    Tell(maximises ? &FloatingWindow::HandleMaximizeEnd : &FloatingWindow::HandleRestoreEnd);
    BringToFocus();
}

// ---- Moving and resizing

Rect FloatingWindow::ResizeHandle() const
{
    const Rect own = m_rect->Local();
    return {own.Right() - handleSize, own.Bottom(), handleSize, handleSize};
}

// The gate is asked at each step; the begin is told once for a gesture.
bool FloatingWindow::AsksForGesture(bool (FloatingWindow::*gate)(), Notification begin)
{
    // A refusal leaves m_gestureBegan off, so a later step of the same drag can still begin the
    // gesture.
    if (!(this->*gate)())
        return false;
    if (!std::exchange(m_gestureBegan, true))
        Tell(begin);
    return true;
}

void FloatingWindow::OnPointerDown(PointerEvent& event)
{
    // The press decides whether the drag that may follow resizes or moves.
    if (m_resizable && !m_maximized && !m_minimized && ResizeHandle().Contains(m_rect->ToLocal(event.World())))
        m_resizing = true;
}

void FloatingWindow::OnPointerClick(PointerEvent&)
{
    // The handle was only touched: the next drag moves the window again.
    m_resizing = false;
    BringToFocus();
}

void FloatingWindow::OnBeginDrag(PointerEvent& event)
{
    m_gestureBegan = false;
    // Pulling a slider or the like inside the window must not drag the window along. On the resize
    // handle this isn't asked.
    m_movesControl = !m_resizing && ToolLayer::HoldsControl();
    if (!m_draggable || m_maximized || m_movesControl)
        return;
    BringToFocus();
    // Measured from where the pointer was pressed, not from where the drag was noticed, so the
    // window doesn't jump. At (100, 40) and pressed at (130, 50) the offset is (-30, -10); a
    // pointer at (150, 60) puts it at (120, 50).
    if (!m_resizing)
        m_dragOffset = Vector2(Object().Position()) - event.World(event.pressPosition);
}

void FloatingWindow::SetDraggedPosition(const PointerEvent& event)
{
    const Vector2 place = event.World() + m_dragOffset;
    Object().SetPosition({place.x, place.y, Object().Position().z});
    CheckBound();
}

// The size is the distance of the pointer from the upper left corner. With a minimum of 120 by 80,
// a pointer 300 to the right and 50 below gives 300 by 80.
void FloatingWindow::SetResizedPosition(const PointerEvent& event)
{
    const Rect own = m_rect->Local();
    const Vector2 corner = m_rect->ToLocal(event.World());
    SetSize({std::max(corner.x - own.Left(), m_minimumSize.x), std::max(own.Top() - corner.y, m_minimumSize.y)});
    CheckBound();
}

void FloatingWindow::OnDrag(PointerEvent& event)
{
    if (m_resizing)
    {
        if (!AsksForGesture(&FloatingWindow::HandleResize, &FloatingWindow::HandleResizeBegin))
            return;
        SetResizedPosition(event);
        // Inner windows are pushed back at each step, since the region may have shrunk past them.
        CheckInnerBounds();
        HandleResizing();
    }
    else if (m_draggable && !m_maximized && !m_movesControl && AsksForGesture(&FloatingWindow::HandleDrag, &FloatingWindow::HandleDragBegin))
    {
        SetDraggedPosition(event);
        HandleDragging();
    }
}

void FloatingWindow::OnEndDrag(PointerEvent& event)
{
    if (m_resizing)
    {
        if (!AsksForGesture(&FloatingWindow::HandleResize, &FloatingWindow::HandleResizeBegin))
            return;
        // The place of release counts as a last step, before the end is told.
        SetResizedPosition(event);
        m_resizing = false;
        Tell(&FloatingWindow::HandleResizeEnd);
        CheckInnerBounds();
    }
    else if (m_draggable && !m_maximized && !m_movesControl && AsksForGesture(&FloatingWindow::HandleDrag, &FloatingWindow::HandleDragBegin))
    {
        BringToFocus();
        SetDraggedPosition(event);
        Tell(&FloatingWindow::HandleDragEnd);
    }
}

void FloatingWindow::OnScroll(PointerEvent&, float notches)
{
    // The wheel reaches the window's object first and is passed on, so that lists inside can
    // scroll.
    if (ToolLayer* layer = ToolLayer::Instance())
        layer->AddWheel(notches);
}

// ---- Drawing

void FloatingWindow::DrawTitle()
{
    struct TitleButton
    {
        const char* sign;
        const char* name;
        void (FloatingWindow::*press)();
    };
    // Minimise, maximise and close from left to right; the width kept free below follows from
    // their number.
    static constexpr TitleButton buttons[] = {{"–", "Minimize", &FloatingWindow::ToggleMinimize}, {"+", "Maximize", &FloatingWindow::ToggleMaximize},
        {"×", "Close", &FloatingWindow::ToggleClose}};
    constexpr float buttonWidth = 18;
    if (m_hadFocus)
    {
        const ImVec2 corner = ImGui::GetWindowPos();
        ImGui::GetWindowDrawList()->AddRectFilled(corner, {corner.x + ImGui::GetWindowWidth(), corner.y + titleHeight}, ImGui::GetColorU32(ImGuiCol_Header), ImGui::GetStyle().WindowRounding);
    }
    ImGui::PushStyleVar(ImGuiStyleVar_FramePadding, {2, 0});
    Controls::Text(m_title);
    // In a window 240 wide the buttons start at 182, 200 and 218, with the pin at 164. At 58 or
    // less there is no room and all four are left out.
    const float right = ImGui::GetWindowWidth() - buttonWidth * std::size(buttons) - 4;
    if (right > 0)
    {
        ImGui::SameLine(std::max(right - buttonWidth, 0.0f));
        if (ImGui::SmallButton(m_pinned ? "•" : "o"))
            TogglePinned(!m_pinned);
        // The window's title is part of the name, as in "Close Log", so that scripts can tell the
        // buttons of several windows apart.
        Controls::NotePlace(fmt::format("Pin {}", Title()));
        float place = right;
        for (const TitleButton& button : buttons)
        {
            ImGui::SameLine(std::exchange(place, place + buttonWidth));
            // Kept until the place is noted, because NotePlace reads the last item and pressing
            // may change the window.
            const bool pressed = ImGui::SmallButton(button.sign);
            Controls::NotePlace(fmt::format("{} {}", button.name, Title()));
            if (pressed)
                (this->*button.press)();
        }
    }
    ImGui::PopStyleVar();
}

// Draws the window where its layout rectangle lies. The library's own title bar, moving, resizing
// and reordering are switched off, since all of that is done by this class.
void FloatingWindow::Draw(ToolLayer& layer)
{
    constexpr ImGuiWindowFlags flags = ImGuiWindowFlags_NoTitleBar | ImGuiWindowFlags_NoMove | ImGuiWindowFlags_NoResize | ImGuiWindowFlags_NoCollapse
        | ImGuiWindowFlags_NoSavedSettings | ImGuiWindowFlags_NoScrollbar | ImGuiWindowFlags_NoScrollWithMouse | ImGuiWindowFlags_NoBringToFrontOnFocus;
    if (!m_hasFrame)
        return;
    const Rect place = layer.PlaceOf(*m_rect);
    if (m_blanket)
    {
        const Rect shade = layer.PlaceOf(*m_blanket->Get<LayoutRect>());
        ImGui::SetNextWindowPos({shade.x, shade.y});
        ImGui::SetNextWindowSize({shade.width, shade.height});
        // Just the half-black rectangle below is to be seen, not the usual background.
        ImGui::SetNextWindowBgAlpha(0);
        // It takes the pointer from the controls below, as the blanket does from their windows.
        ImGui::Begin(fmt::format("Shade {}", static_cast<const void*>(this)).c_str(), nullptr, flags);
        // Lets the shade reach to its very edges, without being clipped by the window's inner
        // area.
        ImGui::GetWindowDrawList()->PushClipRectFullScreen();
        ImGui::GetWindowDrawList()->AddRectFilled({shade.x, shade.y}, {shade.x + shade.width, shade.y + shade.height}, IM_COL32(0, 0, 0, 128));
        ImGui::GetWindowDrawList()->PopClipRect();
        ImGui::BringWindowToDisplayFront(ImGui::GetCurrentWindow());
        ImGui::End();
    }
    ImGui::SetNextWindowPos({place.x, place.y});
    ImGui::SetNextWindowSize({place.width, place.height});
    // The address serves as identity, so a new title or two equal ones don't confuse the library.
    if (ImGui::Begin(fmt::format("{}", static_cast<const void*>(this)).c_str(), nullptr, flags))
    {
        DrawTitle();
        if (!m_minimized)
        {
            ImGui::Separator();
            // What a small window can't show scrolls, below the title.
            ImGui::BeginChild("Content");
            DrawContent();
            ImGui::EndChild();
        }
        if (m_resizable && !m_maximized && !m_minimized)
        {
            const ImVec2 corner{place.x + place.width - 2, place.y + place.height - 2};
            // Marks the corner for resizing, under the same conditions that OnPointerDown sets.
            ImGui::GetWindowDrawList()->AddTriangleFilled(corner, {corner.x - 10, corner.y}, {corner.x, corner.y - 10}, ImGui::GetColorU32(ImGuiCol_Button));
        }
    }
    // Each window comes to the front as it is drawn, so the order of the Draw calls decides what
    // covers what, and this one lies above its own shade.
    ImGui::BringWindowToDisplayFront(ImGui::GetCurrentWindow());
    // Must be called even when Begin answered false, so it stands outside the condition.
    ImGui::End();
}
}

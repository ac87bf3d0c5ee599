#pragma once
#include "engine/ui/PointerEvents.h"

#include <string>
#include <vector>

class Image;
class LayoutRect;
class ToolLayer;

namespace Scopix
{
// A developers' window: it is moved, resized, minimised, maximised, pinned and closed by hand or by code.
// Windows nest: a child named "Region" holds the windows inside, the last child on top. Positions count from
// the upper left corner of the holder, y up.
//
// An heir draws its controls in DrawContent and overrides what it wants to hear. Each operation asks its gate
// (HandleOpen), which may refuse, then tells its begin, each frame on the way, and its end.
class FloatingWindow : public Component, public IPointerDown, public IPointerClick, public IBeginDrag, public IDrag, public IEndDrag, public IScroll
{
public:
    bool Showing() const { return !m_closed; }
    void SetShowing(bool showing);
    std::string Title() const;
    void SetTitle(const std::string& title); // the focused window's is bold
    bool Pinned() const { return m_pinned; }
    void TogglePinned(bool value);
    bool IsFocussed() const { return m_hadFocus; }

    void ToggleClose();
    void QuickToggleClose();
    void ToggleMinimize();
    void QuickToggleMinimize();
    void ToggleMaximize();
    void QuickToggleMaximize();

    void CenterWindow();
    void BringToFocus();
    void ForceAttention(bool active); // nothing else can be touched meanwhile
    void CheckBound();                // a part stays inside the holder
    void FitSize();                   // no larger than the holder
    void UpdateState();
    void UpdateStateRecursively();

    std::vector<FloatingWindow*> GetWindows() const;
    std::vector<FloatingWindow*> GetWindowsRecursively() const;
    std::vector<FloatingWindow*> GetParentWindows() const; // this one and those beside it
    FloatingWindow* GetRootWindow();

    // Frame and content, in their place among the other windows.
    void Draw(ToolLayer& layer);

    void Awake() override;
    void OnPointerDown(PointerEvent& event) override;
    void OnPointerClick(PointerEvent& event) override;
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
    void OnScroll(PointerEvent& event, float notches) override;
    static std::span<const Field> Fields();

protected:
    virtual void OnAwake() {}
    virtual void DrawContent() {}

    virtual bool HandleClose() { return true; }
    virtual void HandleCloseBegin() {}
    virtual void HandleCloseEnd() {}
    virtual void HandleClosing() {}
    virtual bool HandleOpen() { return true; }
    virtual void HandleOpenBegin() {}
    virtual void HandleOpenEnd() {}
    virtual void HandleOpening() {}
    virtual bool HandleMinimize() { return true; }
    virtual void HandleMinimizeBegin() {}
    virtual void HandleMinimizeEnd() {}
    virtual void HandleMinimizing() {}
    virtual bool HandleMaximize() { return true; }
    virtual void HandleMaximizeBegin() {}
    virtual void HandleMaximizeEnd() {}
    virtual void HandleMaximizing() {}
    virtual bool HandleRestore() { return true; }
    virtual void HandleRestoreBegin() {}
    virtual void HandleRestoreEnd() {}
    virtual void HandleRestoring() {}
    virtual void HandleFocusChanged(bool /*focussed*/) {}
    virtual bool HandleResize() { return true; }
    virtual void HandleResizeBegin() {}
    virtual void HandleResizeEnd() {}
    virtual void HandleResizing() {}
    virtual bool HandleDrag() { return true; }
    virtual void HandleDragBegin() {}
    virtual void HandleDragEnd() {}
    virtual void HandleDragging() {}

    LayoutRect& Rectangle() const { return *m_rect; }
    void SetSize(Vector2 size);
    bool IsResizing() const { return m_resizing; }

    Ref<LayoutRect> m_region;
    Ref<LayoutRect> m_holder;

private:
    struct Frame
    {
        Vector2 position, size;
    };
    using Notification = void (FloatingWindow::*)();
    Frame GetFrame() const;
    void SetFrame(const Frame& frame);
    Rect ResizeHandle() const; // in the window's own space
    int PinnedCount() const;
    int TopPosition() const;
    void InternalBringToFocus();
    bool IsBusy() const;
    void Tell(Notification notification);
    void Toggle(bool skipAnimation);
    bool AsksForGesture(bool (FloatingWindow::*gate)(), Notification begin);
    void SetDraggedPosition(const PointerEvent& event);
    void SetResizedPosition(const PointerEvent& event);
    void CheckInnerBounds();
    void DrawTitle();
    void ShowBlanket();

    Routine Animate(Frame from, Frame to, float (*curve)(float), Notification notification);
    Routine CloseRoutine(bool skipAnimation);
    Routine MinimizeRoutine(bool skipAnimation);
    Routine MaximizeRoutine(bool skipAnimation);
    Routine waitForPin();
    Routine waitForMaximize();

    // Set in the scene.
    bool m_draggable = true;
    bool m_resizable = true;
    bool m_defaultPinned = false;
    bool m_defaultMaximized = false;
    bool m_defaultClosed = false;
    bool m_defaultCentered = true;
    bool m_focusOnOpen = true;
    bool m_hasFrame = true; // without one it only holds other windows
    std::string m_title;
    Vector2 m_minimumSize{42, 32};
    Vector2 m_limitSize{64, 32}; // of the smallest frame while it opens and closes

    Ref<LayoutRect> m_rect;
    Ref<Image> m_image; // feels the pointer
    Ref<SceneObject> m_blanket;
    Frame m_size; // to which it is restored
    Vector2 m_dragOffset;
    bool m_minimized = false;
    bool m_maximized = false;
    bool m_closed = false;
    bool m_pinned = false;
    bool m_hadFocus = false;
    bool m_forceAttention = false;
    bool m_resizing = false;
    bool m_ignoreTriggers = false;
    bool m_gestureBegan = false;
    bool m_movesControl = false; // the pointer went down on a control
    RoutineHandle m_closeRoutine;
    RoutineHandle m_minimizeRoutine;
    RoutineHandle m_maximizeRoutine;
};
}

#pragma once
#include "engine/draw/Camera.h"

// What a finger does on the interface. Components take part by deriving from the small classes below,
// after Component or its descendant. Presses, drags and clicks go to the hit element or, when nothing
// there takes them, to the nearest object above that does.
struct PointerEvent
{
    int finger = 0;
    Vector2 position; // screen pixels
    Vector2 delta;    // movement since the last frame
    Vector2 pressPosition;
    Ref<::Camera> camera;     // draws the canvas that was hit
    Ref<SceneObject> over;    // the front-most element under the finger
    Ref<SceneObject> pressed; // took the press
    Ref<SceneObject> dragged; // takes the drag
    bool dragging = false;

    // A position on the screen, as a rule this event's, as the camera sees it.
    Vector2 World() const { return World(position); }
    Vector2 World(Vector2 screen) const;
};

struct IPointerDown
{
    virtual void OnPointerDown(PointerEvent& event) = 0;
};
struct IPointerUp // only to who took the press
{
    virtual void OnPointerUp(PointerEvent& event) = 0;
};
struct IPointerClick // pressed and released on the same element, without a drag
{
    virtual void OnPointerClick(PointerEvent& event) = 0;
};
struct IPointerEnter // also when the pointer comes to a child
{
    virtual void OnPointerEnter(PointerEvent& event) = 0;
};
struct IPointerLeave
{
    virtual void OnPointerLeave(PointerEvent& event) = 0;
};
struct IBeginDrag
{
    virtual void OnBeginDrag(PointerEvent& event) = 0;
};
struct IDrag // an object without this one takes no drags at all
{
    // A press that may become a drag of this object.
    virtual void OnDragPossible(PointerEvent& /*event*/) {}
    virtual void OnDrag(PointerEvent& event) = 0;
};
struct IEndDrag
{
    virtual void OnEndDrag(PointerEvent& event) = 0;
};
struct IDrop // something was dragged elsewhere and let go here
{
    virtual void OnDrop(PointerEvent& event) = 0;
};
struct IScroll
{
    virtual void OnScroll(PointerEvent& event, float notches) = 0;
};

// Keyboard events of the selected element, or of the nearest object above that takes them.
struct ISelect
{
    virtual void OnSelect() = 0;
    virtual void OnDeselect() = 0;
};
struct ISubmit
{
    virtual void OnSubmit() = 0;
};
struct ICancel
{
    // Whether there was something to give up; otherwise the key goes on to the game.
    virtual bool OnCancel() = 0;
};

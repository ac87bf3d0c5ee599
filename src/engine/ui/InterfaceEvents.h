#pragma once
#include "engine/ui/PointerEvents.h"

#include <vector>

class Graphic;

// Brings fingers, wheel and keys to the interface elements.
class InterfaceEvents
{
public:
    struct Hit
    {
        SceneObject* object;
        Graphic* graphic;
        ::Camera* camera;
    };
    // Every element under a point of the screen that takes hits, the front-most first. Empty while the
    // raycaster is disabled.
    static std::vector<Hit> HitsAt(Vector2 screen);
    static bool IsOverInterface(Vector2 screen) { return !HitsAt(screen).empty(); }

    // The element that has the keyboard.
    static SceneObject* Selected() { return s_selected.Get(); }
    static void Select(SceneObject* object);
    // To the nearest usable control in a direction, of the same canvas.
    static void MoveSelection(Vector2 direction);

    // Pixels that a finger moves before a press turns into a drag.
    static int DragThreshold() { return s_dragThreshold; }
    static void SetDragThreshold(int pixels) { s_dragThreshold = pixels; }

    // Ends all presses and drags, as if the fingers were lifted elsewhere.
    static void CancelAll();

    // One step for this frame's input; the frame loop calls it.
    static void Step();

private:
    static inline Ref<SceneObject> s_selected;
    static inline int s_dragThreshold = 8;
};

// One of these serves all canvases. While it is disabled no element is hit; without any, all are.
class InterfaceRaycaster final : public Component
{
public:
    ~InterfaceRaycaster() override;
    static bool IsOn();
    void Awake() override;
};

// Swallows all touches of the whole screen while somebody holds it.
class InputBlocker
{
public:
    static void Lock();
    static void Unlock(); // one too many does no harm
    static int Count() { return s_count; }
    static void Clear();

private:
    static void Show(bool on);
    static inline int s_count = 0;
    static inline Ref<SceneObject> s_blocker;
};

// For routines: given back however the routine ends.
class [[nodiscard]] InputBlock
{
public:
    InputBlock() { InputBlocker::Lock(); }
    ~InputBlock() { InputBlocker::Unlock(); }
    InputBlock(const InputBlock&) = delete;
};

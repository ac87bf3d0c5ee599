/*
 * Sets the drag threshold of the interface once, from the screen's density, after the canvas
 * scaler has appeared on the object.
 */
#include "engine/ui/CanvasScaler.h"
#include "engine/draw/Camera.h"
#include "engine/ui/InterfaceEvents.h"
#include "foundation/DebugTool.h"

// A finger moves further on a dense screen before a press counts as a drag.
class DragTresholdFix final : public Component
{
public:
    float m_referencePixelDrag = 8;

    void Awake() override { StartRoutine(Fix()); }
    static std::span<const Field> Fields()
    {
        static constexpr Field fields[] = {FIELD(DragTresholdFix, "referencePixelDrag", m_referencePixelDrag)};
        return fields;
    }

private:
    Routine Fix()
    {
        while (!Object().Get<CanvasScaler>())
            co_await NextFrame();
        co_await NextFrame();
        constexpr float referencePixelsPerUnit = 1;
        // At 320 dpi and a reference of 8 the threshold is 40 pixels, at 160 dpi it is 20. A
        // larger reference makes it smaller.
        const int pixels = static_cast<int>(std::lround(Screen::Dpi() / (referencePixelsPerUnit * m_referencePixelDrag)));
        InterfaceEvents::SetDragThreshold(pixels);
        DebugTool::Log("drag threshold {}", pixels);
    }
};
REGISTER_COMPONENT(DragTresholdFix);

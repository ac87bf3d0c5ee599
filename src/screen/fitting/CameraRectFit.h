#pragma once
#include "engine/draw/Camera.h"
#include "screen/fitting/LastFit.h"

// Base of those that stand in a camera's view, less a border at each side, given in parts of the view.
class CameraRectFit : public Component
{
public:
    float borderLeft = 0;
    float borderRight = 0;
    float borderTop = 0;
    float borderBottom = 0;

    void Start() override { FitIfNeeded(); }
    void Update() override { FitIfNeeded(); }
    static std::span<const Field> Fields();

protected:
    struct Inputs
    {
        Rect viewport;
        Vector2 screen;
        Rect borders;
        bool operator==(const Inputs&) const = default;
    };
    // Whether what the class itself looks at besides the view differs from the last time.
    virtual bool HasChanged() { return false; }
    virtual void Fit(const Rect& area) = 0;
    // The one given, else the one that draws this object.
    ::Camera* ViewCamera();

private:
    void FitIfNeeded();

    Ref<::Camera> m_camera;
    LastFit<Inputs> m_fitted;
};

/*
 * Picks one of two scales by the screen's aspect ratio when the screen size is new. The setters
 * only clear m_fitted, so that the next Update() applies the new value.
 */
#include "screen/fitting/ScaleForAspect.h"

#include "engine/draw/Camera.h"

REGISTER_COMPONENT(ScaleForAspect);

std::span<const Field> ScaleForAspect::Fields()
{
    static constexpr Field fields[] = {
        FIELD(ScaleForAspect, "scaleUnder", m_scaleUnder),
        FIELD(ScaleForAspect, "scaleOver", m_scaleOver),
        FIELD(ScaleForAspect, "aspect", m_aspect),
        FIELD(ScaleForAspect, "transforms", m_transforms),
    };
    return fields;
}

void ScaleForAspect::SetScaleUnder(float scale)
{
    m_scaleUnder = scale;
    m_fitted = {};
}

void ScaleForAspect::SetScaleOver(float scale)
{
    m_scaleOver = scale;
    m_fitted = {};
}

void ScaleForAspect::SetAspect(float aspect)
{
    m_aspect = aspect;
    m_fitted = {};
}

void ScaleForAspect::ApplyScale(float scale)
{
    for (const Ref<SceneObject>& object : m_transforms)
        if (object)
            object->SetLocalScale({scale, scale, 1});
}

void ScaleForAspect::Update()
{
    const Vector2 screen = Screen::Size();
    // 1920 by 1080 is 1.7778 and gets m_scaleOver; 1024 by 768 is 1.33 and gets m_scaleUnder. A
    // height of 0 is turned away before it is noted or divided by.
    if (screen.y > 0 && m_fitted.IsOutdated(screen))
        ApplyScale(m_aspect <= screen.x / screen.y ? m_scaleOver : m_scaleUnder);
}

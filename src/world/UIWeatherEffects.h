#pragma once
#include "engine/core/Component.h"
#include "engine/math/Colour.h"
#include "foundation/GameScenes.h"

class Camera;
class SpriteRenderer;

// What the weather lays over the whole view: a tint, and frost at its edges. Also tells the sounds of
// the world how near the camera is.
class UIWeatherEffects : public Component
{
public:
    // Without an overlay nothing happens.
    static void SetCloud(const Colour& colour, float snowStrength);
    static float Shade(); // the share of the light that the tint takes away

    void Awake() override;
    void OnEnable() override;
    void LateUpdate() override;
    static std::span<const Field> Fields();

private:
    void HandleSceneFullyChanged(GameScenes now, GameScenes before);
    void HandleHighQualityToggled(bool highQuality);
    void ShowOverlays(bool show);
    void TellSounds();

    static inline Ref<UIWeatherEffects> s_instance;
    Ref<SpriteRenderer> cloudSprite;
    Ref<SpriteRenderer> snowSprite;
    Ref<Camera> camera; // while the village is shown
    float cameraLastSize = -1;
};

#pragma once
#include "engine/core/Component.h"
#include "presentation/cutscene/CutsceneDefinition.h"

#include <functional>

class BlurControl;
class Graphic;
class FitSpriteInCameraRect;
class LayoutRect;
class ScaleMeshInCameraRect;
class SpriteRenderer;

namespace Cutscene
{
// The backdrop of a story, or two side by side. What differs from the page before changes within the
// page's transition time, each aspect for itself.
class BackgroundController final : public Component
{
public:
    void OnEnable() override;
    void OnDisable() override;
    static std::span<const Field> Fields();

private:
    // One of the two backdrops: the left or only one, and the right one.
    struct Half
    {
        Ref<SpriteRenderer> picture;
        Ref<BlurControl> blur;
        Ref<FitSpriteInCameraRect> fit;
        Ref<ScaleMeshInCameraRect> mask; // the part of the screen that it may cover
        Ref<Graphic> blackout;

        // As the last page wants it; the screen may still be on the way there.
        std::string shownId;
        bool isBlurred = false;
        bool isBlack = false;
        static std::span<const Field> Fields();
    };

    void HandleNodeChanged(const NodeDefinition& node, bool forced);
    void Change(RoutineHandle& running, float seconds, std::function<void(float)> show);
    void ChangeBlackout(const NodeDefinition& node);
    void ChangePicture(const NodeDefinition& node);
    void ChangeFocus(const NodeDefinition& node);
    void ChangeSplit(const NodeDefinition& node);
    void ShowSplit(float share);

    Half m_primary, m_secondary;
    Ref<LayoutRect> m_seam;
    bool m_isSplit = true;
    RoutineHandle m_blackoutChange, m_pictureChange, m_focusChange, m_splitChange;
};
}

#pragma once
#include "engine/core/Component.h"
#include "engine/math/Vector.h"

#include <vector>

class ParallaxObject;
class SkyMaterialSet;

// Gives the island depth: what lies behind the plane of the ground moves less than the ground when the
// view pans, and the sea's waves run on. Moves the ParallaxObjects on its object and below.
class ParallaxController : public Component
{
public:
    // How far the view's pan shifts what is seen at this point.
    Vector2 GetPerspectiveOffsets(const Vector3& point) const;
    Vector3 GetPerspective(const Vector3& point) const { return point + GetPerspectiveOffsets(point); }

    void Awake() override;
    void LateUpdate() override;
    static std::span<const Field> Fields();

private:
    Ref<SkyMaterialSet> skyController;
    Ref<SkyMaterialSet> oceanController;
    Ref<SceneObject> camera;
    Ref<SceneObject> centerDepth; // what lies as deep as this does not shift
    float horizontalPerspective = 1;
    float verticalPerspective = 1;
    std::vector<Ref<ParallaxObject>> objects;
    float oceanAnim = 0; // from 0 to 1, over and over
};

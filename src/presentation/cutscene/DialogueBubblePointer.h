#pragma once
#include "engine/core/Component.h"
#include "engine/math/Vector.h"

#include <vector>

class LayoutRect;

namespace Cutscene
{
// Keeps the speaker's bubble beside the speaker and on the page, and small bubbles on the way between them.
class DialogueBubblePointer final : public Component
{
public:
    Ref<SceneObject> target; // the speaker
    float pinch = 1;         // above 1 the small bubbles crowd at the speaker
    float scale = 1;         // the part of the way that they take

    void Update() override;
    static std::span<const Field> Fields();

private:
    Ref<LayoutRect> m_bubble;
    std::vector<Ref<SceneObject>> m_trail;
};
}

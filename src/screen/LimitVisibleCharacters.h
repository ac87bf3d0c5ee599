#pragma once
#include "engine/ui/Graphic.h"

// Draws only the first letters of the label beside it. Mark-up doesn't count.
class LimitVisibleCharacters final : public Component, public IMeshEffect
{
public:
    int VisibleCharacterCount() const { return m_visibleCharacterCount; }
    void SetVisibleCharacterCount(int count);

    void ModifyMesh(GraphicMesh& mesh) override;
    static std::span<const Field> Fields();

private:
    int m_visibleCharacterCount = 0;
};

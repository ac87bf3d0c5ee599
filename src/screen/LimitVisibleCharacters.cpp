/*
 * Cuts the label's mesh down to its first letters: a new count marks the label's vertices as
 * changed, and ModifyMesh shortens the mesh.
 */
#include "screen/LimitVisibleCharacters.h"

REGISTER_COMPONENT(LimitVisibleCharacters);

std::span<const Field> LimitVisibleCharacters::Fields()
{
    static constexpr Field fields[] = {FIELD(LimitVisibleCharacters, "visibleCharacterCount", m_visibleCharacterCount)};
    return fields;
}

void LimitVisibleCharacters::SetVisibleCharacterCount(int count)
{
    if (std::exchange(m_visibleCharacterCount, count) == count)
        return;
    if (Graphic* label = Object().Get<Graphic>())
        label->SetVerticesChanged();
}

void LimitVisibleCharacters::ModifyMesh(GraphicMesh& mesh)
{
    // Four corners and two triangles for each letter.
    const auto letters = static_cast<size_t>(std::max(m_visibleCharacterCount, 0));
    // A count of 3 keeps 12 vertices and 18 indices. A shorter mesh stays as it is, since resizing
    // would add empty corners.
    if (letters * 4 >= mesh.vertices.size())
        return;
    mesh.vertices.resize(letters * 4);
    mesh.indices.resize(letters * 6);
}

#pragma once
#include "engine/core/SceneObject.h"
#include "engine/ui/Label.h"

// For references that a template may leave empty: what isn't there shows nothing.
inline void SetText(const Ref<Label>& label, const std::string& text)
{
    if (label)
        label->SetText(text);
}

template <class Part>
void SetShown(const Ref<Part>& part, bool shown)
{
    if (!part)
        return;
    if constexpr (std::is_same_v<Part, SceneObject>)
        part->SetActive(shown);
    else
        part->Object().SetActive(shown);
}

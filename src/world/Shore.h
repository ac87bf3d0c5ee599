#pragma once
#include "engine/core/Component.h"

// Where the sea ends, as it is painted: the map's cells are too coarse to tell who has wet feet. On its object lie the
// pictures of a spring tide, which comes and goes slowly.
class Shore : public Component
{
public:
    static bool IsInSea(Vector2 place);
    // Whether there is water all around the feet; who stands at its edge has dry ones.
    static bool Wades(Vector2 feet);
    static inline bool springTide = false; // the sea has climbed the beach

    void Awake() override { ShowTide(0); }
    void Update() override;

private:
    void ShowTide(float share);

    float m_shown = 0;
    bool m_isOpen = false;
};

#pragma once
#include "nature/Pet.h"

// Base of the large birds. They rest on a perch, where they stand in the scene, and rise into the air for their ways.
class PerchBird : public Pet
{
public:
    void OnSetup() override;
    static std::span<const Field> Fields();

protected:
    // The first thing of each frame: it rises or comes down. True while it pauses and does nothing else.
    bool Pauses();
    void SetHeight(bool up);
    bool IsUp() const { return m_isUp; }
    bool Stands() const { return !m_isUp && m_heightAnim <= 0; }
    // One frame of the way there; before, it opens its wings.
    void FlyTo(Vector2 goal);
    void FlyToPerch();
    void SetFlying(bool flying); // begins a pause when that is new
    void Face(Vector2 goal);
    void Fidget();
    bool IsNear(Vector2 place, float distance) const { return (place - Place()).SquareLength() < distance * distance; }

    bool perching = true;
    float waitTime = 0;

private:
    float Height() const;
    void ShowHeight();

    Vector2 m_perch;
    bool m_isUp = false;
    float m_lastHeight = 0;
    float m_heightAnim = 0; // seconds until the new height is reached
    Vector2 perchOffset;    // set in the scene
};

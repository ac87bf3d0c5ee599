#pragma once
#include "engine/ui/Graphic.h"

// Bend the label beside them, so that it follows a slice of a wheel.
class TextBend : public Component, public IMeshEffect
{
public:
    enum class Mode
    {
        TextArea, // from the first letter to the last
        FullRect  // over the whole rectangle
    };
    Mode mode = Mode::TextArea;
    static std::span<const Field> Fields();

protected:
    Rect Bounds(const GraphicMesh& mesh) const;
    void RedrawLabel() const;
};

ENUM_NAMES(TextBend::Mode, ENUM_NAME(TextBend::Mode, TextArea), ENUM_NAME(TextBend::Mode, FullRect));

// Lifts the middle by half the strength and leaves both ends in place.
class CurveEffect final : public TextBend
{
public:
    float Strength() const { return m_strength; }
    void SetStrength(float strength);
    void ModifyMesh(GraphicMesh& mesh) override;
    static std::span<const Field> Fields();

private:
    float m_strength = 1;
};

// Moves the four corners.
class SkewEffect final : public TextBend
{
public:
    struct Corners
    {
        Vector2 upperLeft, upperRight, lowerLeft, lowerRight;
    };
    const Corners& Offsets() const { return m_offsets; }
    void SetOffsets(const Corners& offsets);
    void ModifyMesh(GraphicMesh& mesh) override;
    static std::span<const Field> Fields();

private:
    Corners m_offsets;
};

// Sets the letters upright on a circle around a point so far below the label, each undistorted.
class ArcEffect final : public TextBend
{
public:
    void ModifyMesh(GraphicMesh& mesh) override;
    static std::span<const Field> Fields();

private:
    float m_radius = 100;
};

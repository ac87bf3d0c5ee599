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

// Lifts each part of the label as high as its curve is there, times the strength.
class CurveEffect final : public TextBend
{
public:
    // The way from one to the next is smooth; a tangent is the slope there.
    struct Key
    {
        float time = 0; // 0: the label's left end, 1: its right one
        float value = 0;
        float inTangent = 0;
        float outTangent = 0;

        bool operator==(const Key&) const = default;
        static std::span<const Field> Fields();
    };

    float Strength() const { return m_strength; }
    void SetStrength(float strength);
    const std::vector<Key>& Curve() const { return m_curve; }
    void SetCurve(std::vector<Key> curve); // from left to right
    void ModifyMesh(GraphicMesh& mesh) override;
    static std::span<const Field> Fields();

private:
    float HeightAt(float time) const;

    std::vector<Key> m_curve{{.outTangent = 2}, {.time = 1, .inTangent = -2}}; // half a strength high in the middle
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

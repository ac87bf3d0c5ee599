#pragma once
#include "engine/draw/Renderer.h"
#include "engine/figure/FigurePose.h"

// Draws a paper doll at its object's place, the feet at the object's origin.
class FigureRenderer final : public Renderer
{
public:
    std::string figure = "villager"; // figures/<name>.json
    std::string skin;                // a whole skin by name; Pose().SetSkin() may give a mixed one instead
    std::string clip = "idle";       // what it plays unless a FigureDriver stands on the same object
    Colour colour;                   // of the whole figure
    bool flipX = false;
    bool realTime = false; // goes on while the game stands still, as figures in menus do

    // None when the figure's file can't be read.
    FigurePose* Pose();
    double Now() const;
    // A bone in the world, with the figure as it stands now.
    std::optional<Transform2> BonePlace(std::string_view bone);

    Rect WorldBounds() const override;
    static std::span<const Field> Fields();

private:
    void PaintShape(Painter& painter) override;
    void Follow(FigurePose& pose);
    Transform2 Place() const;

    std::string m_posedFigure;
    std::string m_wornSkin;
    std::string m_playedClip;
    std::unique_ptr<FigurePose> m_pose;
};

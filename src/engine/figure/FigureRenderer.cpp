/*
 * Finds a figure by name, dresses and poses it for the current time and paints its parts. Pose()
 * and Follow() compare the public fields with what was applied last, so a changed name takes
 * effect at the next use. Painting and BonePlace() both go through them, in that order.
 */
#include "engine/figure/FigureRenderer.h"

#include "engine/figure/FigureDriver.h"
#include "engine/time/Time.h"

REGISTER_COMPONENT(FigureRenderer);

std::span<const Field> FigureRenderer::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(Renderer),
        FIELD(FigureRenderer, "figure", figure),
        FIELD(FigureRenderer, "skin", skin),
        FIELD(FigureRenderer, "clip", clip),
        FIELD(FigureRenderer, "colour", colour),
        FIELD(FigureRenderer, "flipX", flipX),
        FIELD(FigureRenderer, "realTime", realTime),
    };
    return fields;
}

double FigureRenderer::Now() const
{
    return realTime ? Time::UnscaledRunning() : Time::Running();
}

FigurePose* FigureRenderer::Pose()
{
    if (figure != m_posedFigure)
    {
        // Set before the lookup, so a name that leads nowhere is tried once and not in every
        // frame.
        m_posedFigure = figure;
        m_wornSkin.clear();
        m_playedClip.clear();
        const std::shared_ptr<const FigureData> data = FigureData::Find(figure);
        m_pose = data ? std::make_unique<FigurePose>(data) : nullptr;
    }
    // Compares names alone, so a skin given through Pose().SetSkin() stays until the field or the
    // figure changes.
    if (m_pose && skin != m_wornSkin)
    {
        m_wornSkin = skin;
        // The skin lives as long as the figure's data, which it keeps alive.
        const FigureSkin* worn = m_pose->Figure().FindSkin(skin);
        m_pose->SetSkin(worn ? std::make_shared<FigureSkin>(*worn) : nullptr);
    }
    return m_pose.get();
}

void FigureRenderer::Follow(FigurePose& pose)
{
    if (FigureDriver* driver = Object().Get<FigureDriver>())
        driver->Drive(pose, Now());
    else if (clip != m_playedClip)
    {
        m_playedClip = clip;
        pose.Play(clip, Now());
    }
}

Transform2 FigureRenderer::Place() const
{
    // The mirror stands on the right and so acts first, about the figure's own origin: a point at
    // 10, 20 goes to -10, 20 before the object places it.
    return flipX ? Object().ToWorld() * Transform2{-1, 0, 0, 1, 0, 0} : Object().ToWorld();
}

std::optional<Transform2> FigureRenderer::BonePlace(std::string_view bone)
{
    FigurePose* pose = Pose();
    if (!pose)
        return std::nullopt;
    Follow(*pose);
    const std::optional<Transform2> own = pose->BonePlace(bone, Now());
    return own ? std::optional(Place() * *own) : std::nullopt;
}

Rect FigureRenderer::WorldBounds() const
{
    // Being const, this can't build the pose. Until there is one, a box from -50 to 50 across and
    // -50 to 100 up stands in.
    const Rect own = m_pose ? m_pose->Figure().bounds : Rect{-50, -50, 100, 150};
    return Object().ToWorld().Bounds(own);
}

void FigureRenderer::PaintShape(Painter& painter)
{
    FigurePose* pose = Pose();
    if (!pose || colour.a <= 0)
        return;
    Follow(*pose);
    const Transform2 place = Place();
    for (const FigurePart& part : pose->Parts(Now()))
    {
        const FigureAttachment& shown = *part.shown;
        // The outcome is kept on the attachment, a failure too, so a missing sprite isn't searched
        // for in every frame.
        if (!shown.picture && !shown.isMissing)
        {
            shown.picture = Sprite::Find(shown.sprite);
            shown.isMissing = !shown.picture;
        }
        if (shown.picture)
            painter.Draw(*shown.picture, place * part.place, part.tint * colour, {0.5f, 0.5f});
    }
}

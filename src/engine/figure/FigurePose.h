#pragma once
#include "engine/figure/FigureData.h"

#include <span>

// One picture of a posed figure, in the figure's own space.
struct FigurePart
{
    const FigureAttachment* shown;
    Transform2 place;
    Colour tint;
};

// One paper doll: how it is dressed, tinted and scaled, and which clips it plays. Nothing moves by
// itself: the pose is worked out for the moment that is asked for, so a doll nobody sees costs nothing.
class FigurePose
{
public:
    explicit FigurePose(std::shared_ptr<const FigureData> figure);
    const FigureData& Figure() const { return *m_figure; }

    // ---- Clips. Times are seconds of whatever clock the owner keeps to.
    // A clip that plays already goes on, unless it shall begin anew.
    bool Play(std::string_view clip, double now, float fadeSeconds = 0.12f, bool anew = false);
    void Play(const FigureClip& clip, double now, float fadeSeconds = 0.12f, bool anew = false);
    const FigureClip* Playing() const { return m_now.clip; }
    bool HasEnded(double now) const;
    void SetSpeed(float speed, double now);
    // Moves the playing clip ahead, so that a crowd doesn't move in step.
    void Skip(double seconds);
    // Lies over the clip where both move the same bone; weight 0 takes it away.
    void SetLayer(int layer, std::string_view clip, float weight);

    // ---- Looks
    void SetSkin(std::shared_ptr<const FigureSkin> skin);
    // Holds for slots that no playing clip switches. An unknown slot is skipped, an unknown or empty name shows nothing.
    void SetAttachment(std::string_view slot, std::string_view attachment);
    void SetSlotColour(std::string_view slot, const Colour& colour);
    // Replaces a share of the colours that the skin gives to a slot, as hair turns grey.
    void SetSlotDye(std::string_view slot, const Colour& dye, float share);
    // Whatever the slot would show, as a child's beard.
    void SetSlotHidden(std::string_view slot, bool hidden);
    // Slots show again what they show at the start; all else stays.
    void SetToSetupPose();

    // ---- A bone's own scale, which no clip changes
    void SetBoneScale(std::string_view bone, Vector2 scale);
    Vector2 BoneScale(std::string_view bone) const; // (0, 0) for an unknown bone

    // ---- The pose at a moment
    std::span<const FigurePart> Parts(double now);
    std::optional<Transform2> BonePlace(std::string_view bone, double now);

private:
    struct Track
    {
        const FigureClip* clip = nullptr;
        double start = 0;
        float speed = 1;

        float TimeAt(double now) const { return clip->Inside((now - start) * speed); }
    };
    struct Layer
    {
        const FigureClip* clip = nullptr;
        float weight = 0;
    };
    struct SlotLook
    {
        int attachment;
        Colour colour;
        Colour dye;
        float dyeShare = 0;
        bool hidden = false;
    };

    void Refresh(double now);
    void Apply(const FigureClip& clip, float time, float weight);

    std::shared_ptr<const FigureData> m_figure;
    std::shared_ptr<const FigureSkin> m_skin;
    std::vector<Vector2> m_boneScales;
    std::vector<SlotLook> m_looks;
    std::vector<Layer> m_layers;
    Track m_now;
    Track m_before; // fades out
    double m_fadeStart = 0;
    float m_fadeSeconds = 0;

    // The latest answer.
    double m_posedAt = 0;
    bool m_isPosed = false;
    std::vector<BoneOffset> m_offsets;
    std::vector<Transform2> m_places;
    std::vector<int> m_shown;
    std::vector<FigurePart> m_parts;
};

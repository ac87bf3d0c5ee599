/*
 * Shows the backgrounds of a cutscene, one picture or two halves side by side. For each new node
 * it compares what is wanted with what was last shown and starts a transition for blackout,
 * picture, focus and split where they differ. The transitions run side by side over the node's
 * time, each with its own handle, and share the blur between picture and focus. That is why the
 * order of the checks in HandleNodeChanged counts.
 */
#include "presentation/cutscene/BackgroundController.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Graphic.h"
#include "foundation/AssetLoader.h"
#include "presentation/BlurControl.h"
#include "presentation/cutscene/NodeController.h"
#include "presentation/cutscene/Transition.h"
#include "screen/fitting/FitSpriteInCameraRect.h"
#include "screen/fitting/ScaleMeshInCameraRect.h"
#include "world/LandLook.h"

#include <numbers>

namespace Cutscene
{
REGISTER_COMPONENT(BackgroundController);

namespace
{
// How far a picture blurs on its way to the next one, which hides the moment of the change.
constexpr float swapBlur = 15;

float Part(bool flag) { return flag ? 1.0f : 0.0f; }
}

std::span<const Field> BackgroundController::Half::Fields()
{
    static constexpr Field fields[] = {
        FIELD(Half, "picture", picture),
        FIELD(Half, "blur", blur),
        FIELD(Half, "fit", fit),
        FIELD(Half, "mask", mask),
        FIELD(Half, "blackout", blackout),
    };
    return fields;
}

std::span<const Field> BackgroundController::Fields()
{
    static constexpr Field fields[] = {
        FIELD(BackgroundController, "primary", m_primary),
        FIELD(BackgroundController, "secondary", m_secondary),
        FIELD(BackgroundController, "seam", m_seam),
    };
    return fields;
}

void BackgroundController::OnEnable()
{
    NodeController::NodeChanged.Subscribe(this, &BackgroundController::HandleNodeChanged);
}

void BackgroundController::OnDisable()
{
    // The event is static and doesn't end with this object, so a disabled controller must leave
    // it. Nodes that pass meanwhile are not seen; the next one is compared with the state from
    // before.
    NodeController::NodeChanged.Unsubscribe(this, &BackgroundController::HandleNodeChanged);
}

// The right half is compared only if the node has one, so its leftover values start nothing. A
// forced change runs all four, even if nothing differs.
void BackgroundController::HandleNodeChanged(const NodeDefinition& node, bool forced)
{
    const CutsceneBackgroundDefinition& left = node.background;
    const CutsceneBackgroundDefinition& right = node.secondaryBackground;
    const bool isSplit = node.IsSplit();
    if (forced || m_primary.isBlack != left.blackout || (isSplit && m_secondary.isBlack != right.blackout))
        ChangeBlackout(node);
    // Must stay before the change of focus: ChangePicture reads from the old isBlurred whether the
    // focus is about to change, and ChangeFocus overwrites it.
    if (forced || m_primary.shownId != left.id || (isSplit && m_secondary.shownId != right.id))
        ChangePicture(node);
    if (forced || m_primary.isBlurred != left.blur || (isSplit && m_secondary.isBlurred != right.blur))
        ChangeFocus(node);
    if (forced || m_isSplit != isSplit)
        ChangeSplit(node);
}

void BackgroundController::Change(RoutineHandle& running, float seconds, std::function<void(float)> show)
{
    // Two transitions of one kind would both write the same values in each frame.
    running.Stop();
    running = StartRoutine(Transition(seconds, std::move(show)));
}

void BackgroundController::ChangeBlackout(const NodeDefinition& node)
{
    // Taken before the flags change, or both ends of the fade would be equal. From clear to black
    // the alpha goes from 0 to 1 and is 0.25 at a quarter; without a split the right half goes to
    // clear.
    const float before[] = {Part(m_primary.isBlack), Part(m_secondary.isBlack)};
    m_primary.isBlack = node.background.blackout;
    m_secondary.isBlack = node.IsSplit() && node.secondaryBackground.blackout;
    Change(m_blackoutChange, node.transitionTime, [this, left = before[0], right = before[1]](float part) {
        m_primary.blackout->colour.a = Lerp(left, Part(m_primary.isBlack), part);
        m_secondary.blackout->colour.a = Lerp(right, Part(m_secondary.isBlack), part);
    });
}

void BackgroundController::ChangeFocus(const NodeDefinition& node)
{
    // As with the blackout, the old resting values have to be read before the flags are
    // overwritten.
    const float before[] = {m_primary.blur->Lasting(m_primary.isBlurred), m_secondary.blur->Lasting(m_secondary.isBlurred)};
    m_primary.isBlurred = node.background.blur;
    m_secondary.isBlurred = node.IsSplit() && node.secondaryBackground.blur;
    Change(m_focusChange, node.transitionTime, [this, left = before[0], right = before[1]](float part) {
        m_primary.blur->value = Lerp(left, m_primary.blur->Lasting(m_primary.isBlurred), part);
        m_secondary.blur->value = Lerp(right, m_secondary.blur->Lasting(m_secondary.isBlurred), part);
    });
}

void BackgroundController::ChangePicture(const NodeDefinition& node)
{
    const CutsceneBackgroundDefinition& left = node.background;
    const CutsceneBackgroundDefinition& right = node.secondaryBackground;
    const auto load = [this](const CutsceneBackgroundDefinition& half) {
        // The burnt picture needs a name of its own and more than half of the land burnt: a share
        // of 0.6 takes it, exactly 0.5 doesn't. An empty id gives no picture at all.
        const std::string& id = !half.burnt.empty() && LandLook::BurntShare() > 0.5f ? half.burnt : half.id;
        return id.empty() ? nullptr : AssetLoader::GetSprite("BG/" + id, this);
    };
    // A change of focus has the blur for itself. A sharp right half swings along with the left one.
    const bool leftSwings = m_primary.isBlurred == left.blur && m_primary.shownId != left.id;
    const bool rightSwings = m_secondary.isBlurred == (node.IsSplit() && right.blur && m_secondary.shownId != right.id);
    // Only now, since the comparisons above need the ids that were shown before.
    m_primary.shownId = left.id;
    m_secondary.shownId = right.id;
    const float leftRest = m_primary.blur->Lasting(left.blur), rightRest = m_secondary.blur->Lasting(node.IsSplit() && right.blur);
    const auto show = [=, this, isSplit = node.IsSplit(), leftPicture = load(left), rightPicture = load(right)](float part) {
        // Half a sine wave: no extra blur at the start, about 10.6 at a quarter, the full 15 in
        // the middle. At the end it is set to 0 outright, because the sine of a rounded pi isn't
        // quite 0 and a trace of blur would stay.
        const float swing = part < 1 ? swapBlur * std::sin(std::numbers::pi_v<float> * part) : 0;
        if (leftSwings)
            m_primary.blur->value = leftRest + swing;
        if (rightSwings)
            m_secondary.blur->value = rightRest + swing;
        // The old pictures stay until the middle, where the blur is strongest and hides the
        // exchange.
        if (part < 0.5f)
            return;
        m_primary.picture->SetSprite(leftPicture);
        // Without a right half it keeps its picture until it is out of sight.
        if (isSplit)
            m_secondary.picture->SetSprite(rightPicture);
    };
    Change(m_pictureChange, node.transitionTime, show);
}

void BackgroundController::ChangeSplit(const NodeDefinition& node)
{
    // The right half has either 0.5 of the screen or nothing. Halfway through opening, its share
    // is 0.25.
    const float before = m_isSplit ? 0.5f : 0;
    m_isSplit = node.IsSplit();
    Change(m_splitChange, node.transitionTime, [this, before, after = m_isSplit ? 0.5f : 0](float part) { ShowSplit(Lerp(before, after, part)); });
}

// The share of the screen that the right half has.
void BackgroundController::ShowSplit(float share)
{
    // Both halves meet at 1 - share. With 0.25 the left one leaves a quarter free on its right and
    // the right one begins at 0.75; with 0 it begins at the very edge and has no width. Picture,
    // mask and blackout have to move together, or one would show beyond the other.
    m_primary.fit->borderRight = m_primary.mask->borderRight = share;
    m_secondary.fit->borderLeft = m_secondary.mask->borderLeft = 1 - share;
    LayoutRect& left = m_primary.blackout->Rectangle();
    LayoutRect& right = m_secondary.blackout->Rectangle();
    left.SetAnchorMax({1 - share, left.AnchorMax().y});
    right.SetAnchorMin({1 - share, right.AnchorMin().y});
    // Out of sight while there is one half only.
    m_seam->SetPivot({std::min(0.5f, 10 * share), m_seam->Pivot().y});
}
}

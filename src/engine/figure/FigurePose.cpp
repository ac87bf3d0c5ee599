/*
 * Works out which pictures a doll shows, where and in which tint. The setters only note what is
 * wanted, and those that affect the pose mark it as outdated. Parts and BonePlace then call
 * Refresh, which lays the constant clip, the playing clip with its fade, and the layers over each
 * other and places the bones. All times must come from the same clock, because starts and fades
 * are kept as moments of it.
 */
#include "engine/figure/FigurePose.h"

#include <algorithm>
#include <cmath>
#include <utility>

FigurePose::FigurePose(std::shared_ptr<const FigureData> figure) : m_figure(std::move(figure))
{
    m_boneScales.assign(m_figure->bones.size(), {1, 1});
    for (const FigureSlot& slot : m_figure->slots)
        m_looks.push_back({slot.attachment});
}

bool FigurePose::Play(std::string_view clip, double now, float fadeSeconds, bool anew)
{
    const FigureClip* found = m_figure->FindClip(clip);
    if (found)
        Play(*found, now, fadeSeconds, anew);
    return found;
}

void FigurePose::Play(const FigureClip& clip, double now, float fadeSeconds, bool anew)
{
    // Callers may ask for the same clip again and again: it neither restarts nor fades anew.
    if (m_now.clip == &clip && !anew)
        return;
    // A doll seen from behind doesn't melt into one seen from the front.
    const bool fades = m_now.clip && m_now.clip->view == clip.view && fadeSeconds > 0;
    // Has to be taken before m_now changes. An empty track has no clip, and Refresh then skips the
    // fade.
    m_before = fades ? m_now : Track{};
    m_fadeStart = now;
    m_fadeSeconds = fadeSeconds;
    m_now = {&clip, now, m_now.speed};
    m_isPosed = false;
}

bool FigurePose::HasEnded(double now) const
{
    // No clip counts as ended, and a looping one never ends.
    return !m_now.clip || (!m_now.clip->loops && (now - m_now.start) * m_now.speed >= m_now.clip->length);
}

void FigurePose::SetSpeed(float speed, double now)
{
    if (speed == m_now.speed)
        return;
    // The clip goes on from where it is.
    if (speed > 0)
        m_now.start = now - (now - m_now.start) * m_now.speed / speed;
    // The start was moved first so that the time in the clip stays the same. Begun at 0 and
    // changed from speed 1 to 2 at second 4, the start becomes 2, and (4 - 2) * 2 is still 4.
    m_now.speed = speed;
    m_isPosed = false;
}

void FigurePose::Skip(double seconds)
{
    // These are seconds of the owner's clock: at speed 2, skipping 1 moves the clip by 2. Play
    // sets a new start, so Skip belongs after it.
    m_now.start -= seconds;
    m_isPosed = false;
}

void FigurePose::SetLayer(int layer, std::string_view clip, float weight)
{
    if (m_layers.size() <= static_cast<size_t>(layer))
        m_layers.resize(layer + 1);
    // An unchanged layer keeps the finished pose. At weight 0 the clip's name makes no difference,
    // as Refresh passes the layer over.
    if (m_layers[layer].weight == weight && (weight <= 0 || (m_layers[layer].clip && m_layers[layer].clip->name == clip)))
        return;
    m_layers[layer] = {m_figure->FindClip(clip), weight};
    m_isPosed = false;
}

void FigurePose::SetSkin(std::shared_ptr<const FigureSkin> skin)
{
    m_skin = std::move(skin);
    m_isPosed = false;
}

void FigurePose::SetAttachment(std::string_view slot, std::string_view attachment)
{
    if (const int index = m_figure->FindSlot(slot); index >= 0)
        m_looks[index].attachment = m_figure->FindAttachment(attachment);
    m_isPosed = false;
}

void FigurePose::SetSlotColour(std::string_view slot, const Colour& colour)
{
    if (const int index = m_figure->FindSlot(slot); index >= 0)
        m_looks[index].colour = colour;
    m_isPosed = false;
}

// The pose needn't be worked out again: Parts reads the dye afresh at each call, and likewise
// whether a slot is hidden.
void FigurePose::SetSlotDye(std::string_view slot, const Colour& dye, float share)
{
    if (const int index = m_figure->FindSlot(slot); index >= 0)
    {
        m_looks[index].dye = dye;
        m_looks[index].dyeShare = share;
    }
}

void FigurePose::SetSlotHidden(std::string_view slot, bool hidden)
{
    if (const int index = m_figure->FindSlot(slot); index >= 0)
        m_looks[index].hidden = hidden;
}

void FigurePose::SetToSetupPose()
{
    for (size_t i = 0; i < m_looks.size(); ++i)
        m_looks[i].attachment = m_figure->slots[i].attachment;
    m_isPosed = false;
}

void FigurePose::SetBoneScale(std::string_view bone, Vector2 scale)
{
    if (const int index = m_figure->FindBone(bone); index >= 0)
        m_boneScales[index] = scale;
    m_isPosed = false;
}

Vector2 FigurePose::BoneScale(std::string_view bone) const
{
    const int index = m_figure->FindBone(bone);
    return index < 0 ? Vector2{} : m_boneScales[index];
}

std::optional<Transform2> FigurePose::BonePlace(std::string_view bone, double now)
{
    const int index = m_figure->FindBone(bone);
    if (index < 0)
        return std::nullopt;
    // The places are empty until the first Refresh and may belong to another moment after that.
    Refresh(now);
    return m_places[index];
}

void FigurePose::Apply(const FigureClip& clip, float time, float weight)
{
    for (const FigureTrack& track : clip.tracks)
    {
        float& value = m_offsets[track.bone].*track.channel;
        // Goes from the value so far towards the track's, rather than adding to it: from 10
        // towards 20 at weight 0.5 gives 15. At weight 1 the track replaces what lies below.
        value += (track.At(time, clip.length, clip.loops) - value) * weight;
    }
    // Pictures can't be mixed, so a clip decides on them only from half weight on.
    if (weight >= 0.5f)
        for (const FigureSwitch& change : clip.switches)
            m_shown[change.slot] = change.At(time);
}

void FigurePose::Refresh(double now)
{
    // Several questions about the same moment share one pose.
    if (m_isPosed && m_posedAt == now)
        return;
    m_isPosed = true;
    m_posedAt = now;

    m_offsets.assign(m_figure->bones.size(), {});
    m_shown.clear();
    // What the slots were set to comes first, and the switches of the clips below write over it.
    for (const SlotLook& look : m_looks)
        m_shown.push_back(look.attachment);

    // Runs from the same start as the playing clip but without its speed, so Skip shifts it, too.
    if (m_figure->always)
        Apply(*m_figure->always, m_figure->always->Inside(now - m_now.start), 1);
    const float fade = m_fadeSeconds > 0 ? static_cast<float>((now - m_fadeStart) / m_fadeSeconds) : 1;
    // Play sets both tracks together, so there is a current clip whenever there is an earlier one.
    if (m_before.clip && fade < 1)
    {
        // Bones that only one of the two clips moves have to glide as well.
        Apply(*m_before.clip, m_before.TimeAt(now), 1);
        const std::vector<BoneOffset> before = std::exchange(m_offsets, std::vector<BoneOffset>(m_offsets.size()));
        // Only the offsets glide. The new clip's switches take hold as soon as the fade begins.
        Apply(*m_now.clip, m_now.TimeAt(now), 1);
        // A moment before the start of the fade would give a negative share, and so counts as its
        // beginning.
        const auto blend = [fade](float from, float& to) { to = from + (to - from) * std::max(0.0f, fade); };
        // Whoever has turned a somersault stands as before it, and has nothing to turn back.
        constexpr float wholeTurn = 360;
        for (size_t i = 0; i < before.size(); ++i)
        {
            blend(before[i].x, m_offsets[i].x);
            blend(before[i].y, m_offsets[i].y);
            // An old rotation of 370 is taken as 10, so halfway to 0 the bone stands at 5 and not
            // at 185.
            blend(std::fmod(before[i].rotation, wholeTurn), m_offsets[i].rotation);
            blend(before[i].scaleX, m_offsets[i].scaleX);
            blend(before[i].scaleY, m_offsets[i].scaleY);
        }
    }
    else if (m_now.clip)
        Apply(*m_now.clip, m_now.TimeAt(now), 1);
    // Layers follow the clock itself, so a change of the playing clip doesn't restart them. Later
    // layers lie over earlier ones.
    for (const Layer& layer : m_layers)
        if (layer.clip && layer.weight > 0)
            Apply(*layer.clip, layer.clip->Inside(now), layer.weight);

    m_places.resize(m_offsets.size());
    for (size_t i = 0; i < m_places.size(); ++i)
    {
        const FigureBone& bone = m_figure->bones[i];
        const BoneOffset& offset = m_offsets[i];
        const Transform2 own = Transform2::From(bone.position + Vector2{offset.x, offset.y}, bone.rotation + offset.rotation,
            Vector2{offset.scaleX, offset.scaleY} * m_boneScales[i]);
        // A parent always comes earlier in the list, so its place is already worked out for this
        // moment.
        m_places[i] = bone.parent < 0 ? own : m_places[bone.parent] * own;
    }
}

// The span points into m_parts, so it holds only until the next call. Parts come in the order of
// the view, back to front. Without a clip the first view is used.
std::span<const FigurePart> FigurePose::Parts(double now)
{
    Refresh(now);
    m_parts.clear();
    if (m_figure->views.empty())
        return m_parts;
    const FigureSkin& skin = m_skin ? *m_skin : m_figure->DefaultSkin();
    for (const int slot : m_figure->views[m_now.clip ? m_now.clip->view : 0])
    {
        if (m_shown[slot] == FigureData::NoAttachment || m_looks[slot].hidden)
            continue;
        const FigureAttachment* shown = skin.Find(slot, m_shown[slot]).get();
        // A skin may lack a picture, as a mixed one can; the default skin then helps out, and if
        // that has none either, the slot is left out.
        if (!shown)
            shown = m_figure->DefaultSkin().Find(slot, m_shown[slot]).get();
        if (!shown)
            continue;
        const FigureSlot& data = m_figure->slots[slot];
        const SlotLook& look = m_looks[slot];
        // The dye acts on the attachment's own colour first, and the slot's colour multiplies the
        // result. A channel of 1 with a dye of 0.5 and a share of 0.5 becomes 0.75.
        const Colour tint = (look.dyeShare > 0 ? Lerp(shown->colour, look.dye, look.dyeShare) : shown->colour) * look.colour;
        // The tone comes from the doll's own skin even where the picture was borrowed from the
        // default one.
        m_parts.push_back({shown, m_places[data.bone] * shown->place, data.toned ? tint * skin.Tone() : tint});
    }
    return m_parts;
}

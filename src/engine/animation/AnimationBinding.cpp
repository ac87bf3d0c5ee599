/*
 * Writes one animation track into a scene object or a component's field for a given time. The
 * constructor finds the target by name once and, if the first key comes later than 0, remembers
 * the value found there as the starting point. Write then picks the two keys around the time,
 * blends them and passes the result to Store, which goes either to the field's memory or to the
 * object's own position, scale, rotation or activity. A target that cannot be found gives one
 * warning, and writing does nothing.
 */
#include "engine/animation/AnimationBinding.h"

#include "engine/core/Log.h"

using Form = FieldKind::Form;

namespace
{
float Eased(AnimationKey::Ease ease, float t)
{
    using Ease = AnimationKey::Ease;
    switch (ease)
    {
    case Ease::Linear: return t;
    case Ease::Smooth: return t * t * (3 - 2 * t);
    case Ease::In: return t * t;
    case Ease::Out: return 1 - (1 - t) * (1 - t);
    case Ease::Spring:
    {
        // Runs past the goal and comes back: it starts at 0, is about 1.10 at t = 0.6 and ends at
        // exactly 1.
        const float rest = t - 1;
        return 1 + rest * rest * (2.7f * rest + 1.7f);
    }
    case Ease::Step: return t < 1 ? 0.0f : 1.0f;
    }
    return t;
}

// How many numbers a member consists of, and where they are; none for kinds that only step.
size_t CountNumbers(const FieldKind& kind)
{
    // The count is used to copy floats straight from and to the member, so a kind listed here must
    // be laid out as that many floats in a row.
    switch (kind.form)
    {
    case Form::Float: return 1;
    case Form::Vector2: return 2;
    case Form::Vector3: return 3;
    case Form::Colour:
    case Form::Rect: return 4;
    default: return 0;
    }
}
}

AnimationBinding::AnimationBinding(const AnimationTrack& track, SceneObject& root, bool mirrored)
    : m_track(&track), m_object(track.object.empty() ? &root : root.FindChild(track.object)), m_side(mirrored ? -1.0f : 1.0f)
{
    if (m_object && !track.component.empty())
    {
        // There is no early exit, so of several living components of that type the last one is
        // used.
        for (Component* component : m_object->Components())
            if (component->TypeName() == track.component && component->IsAlive())
                m_component = component;
        if (m_component)
            m_field = FindField(m_component->Type().fields(), track.member);
    }
    if (!m_object || (!track.component.empty() && !m_field))
        Log::WarningOnce(fmt::format("{}: an animation writes {}/{}.{}, which does not exist", root.name, track.object, track.component, track.member));
    else if (track.keys.front().time > 0)
        m_start = Present();
}

std::array<float, 4> AnimationBinding::Present() const
{
    std::array<float, 4> numbers{};
    if (m_field)
        std::copy_n(static_cast<const float*>(m_field->In(static_cast<const void*>(m_component.Get()))), CountNumbers(*m_field->kind), numbers.begin());
    else if (m_track->member == "position")
        numbers = {m_side * m_object->LocalPosition().x, m_object->LocalPosition().y, m_object->LocalPosition().z};
    else if (m_track->member == "scale")
        numbers = {m_object->LocalScale().x, m_object->LocalScale().y, m_object->LocalScale().z};
    else if (m_track->member == "rotation")
        numbers = {m_side * m_object->LocalRotation()};
    else if (m_track->member == "active")
        numbers = {m_object->IsActiveSelf() ? 1.0f : 0.0f};
    return numbers;
}

void AnimationBinding::Write(float time) const
{
    // Covers a target never found and one that has gone since; a track that names a component must
    // not fall through to the object's own members.
    if (!m_object || (m_field && !m_component) || (!m_field && !m_track->component.empty()))
        return;
    const std::vector<AnimationKey>& keys = m_track->keys;
    size_t next = 0;
    // Afterwards next is the first key later than the time. Past the last key its value is held.
    while (next < keys.size() && keys[next].time <= time)
        ++next;
    if (next == keys.size())
        return Store(keys.back().numbers, keys.back().value);
    const AnimationKey& to = keys[next];
    const float fromTime = next ? keys[next - 1].time : 0;
    const std::array<float, 4>& from = next ? keys[next - 1].numbers : m_start;
    // With linear keys of 10 at 1 s and 20 at 3 s, time 2 gives 0.5 and so 15. Before the first
    // key the blend runs from m_start at time 0. The divisor is above zero for times from 0 on, as
    // the key ahead is later than the time.
    const float part = Eased(to.ease, (time - fromTime) / (to.time - fromTime));
    std::array<float, 4> numbers = from;
    // There is nothing between on and off.
    for (size_t i = 0; i < numbers.size() && m_track->member != "active"; ++i)
        numbers[i] = from[i] + (to.numbers[i] - from[i]) * part;
    // A field that only steps takes the value of the key behind it. Before the first key there is
    // none, so the field is left as it is.
    if (next || m_field == nullptr || CountNumbers(*m_field->kind) > 0)
        Store(numbers, next ? keys[next - 1].value : Json());
}

void AnimationBinding::Store(const std::array<float, 4>& numbers, const Json& value) const
{
    if (!m_field)
        return StoreInObject(numbers);
    void* place = m_field->In(static_cast<void*>(m_component.Get()));
    if (const size_t count = CountNumbers(*m_field->kind))
        std::copy_n(numbers.begin(), count, static_cast<float*>(place));
    else
        ReadValue(*m_field->kind, value, place);
    // The memory was written directly, so the component has to be told afterwards.
    m_component->OnFieldsWritten();
}

void AnimationBinding::StoreInObject(const std::array<float, 4>& numbers) const
{
    if (m_track->member == "position")
        m_object->SetLocalPosition({m_side * numbers[0], numbers[1], m_object->LocalPosition().z});
    else if (m_track->member == "scale")
        m_object->SetLocalScale({numbers[0], numbers[1], 1});
    else if (m_track->member == "rotation")
        m_object->SetLocalRotation(m_side * numbers[0]);
    else if (m_track->member == "active")
        m_object->SetActive(numbers[0] >= 1);
    else
        Log::WarningOnce("an animation writes \"" + m_track->member + "\", which no object has");
}

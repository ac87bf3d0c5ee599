/*
 * Shows a character as sprites. SetExpression loads the pictures of a face and shows the first;
 * when there are two or more, it starts a routine that changes them by the clock, at the times of
 * an optional table.
 */
#include "presentation/cutscene/SpriteCharacterHolder.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/text/PlainText.h"
#include "engine/time/Time.h"
#include "foundation/AssetLoader.h"
#include "foundation/Utils.h"

namespace Cutscene
{
REGISTER_COMPONENT(SpriteCharacterHolder);

std::span<const Field> SpriteCharacterHolder::Fields()
{
    static constexpr Field fields[] = {BASE_FIELDS(CharacterHolder), FIELD(SpriteCharacterHolder, "sprite", m_sprite)};
    return fields;
}

Vector2 SpriteCharacterHolder::Size() const
{
    return m_sprite->DrawnSize();
}

void SpriteCharacterHolder::SetTint(const Colour& colour)
{
    m_sprite->colour = colour;
}

void SpriteCharacterHolder::SetExpression(const CutsceneCharacterDefinition& record)
{
    // Has to come first: the running routine uses the pictures and times that are replaced below.
    m_animation.Stop();
    const bool isPlain = record.expression.empty() || Utils::ToUpper(record.expression) == "NORMAL";
    // For "elder", the face "happy" gives "PER/elder-happy"; "normal" in any case, or none, gives
    // "PER/elder".
    const std::string name = "PER/" + record.id + (isPlain ? "" : "-" + record.expression);
    m_frames = AssetLoader::GetAllSprites(name, this);
    m_times.clear();
    m_sprite->SetSprite(m_frames.empty() ? nullptr : m_frames.front());
    if (m_frames.size() < 2)
        return;
    // A line that is no number is kept as 0, so the times after it stay with their own pictures.
    if (const auto table = AssetLoader::GetAsset<TextAsset>(name + "timetable", this))
        for (const std::string& line : SplitText(table->text, '\n'))
            m_times.push_back(ParseFraction(line).value_or(0));
    // A speed of 0 or less becomes 1, since SecondsOf divides by it.
    m_animation = StartRoutine(Animation(record.speed > 0 ? record.speed : 1, record.loop));
}

float SpriteCharacterHolder::SecondsOf(size_t frame, float speed) const
{
    // A time of 0.5 at speed 2 lasts 0.25 seconds.
    return (frame < m_times.size() && m_times[frame] > 0 ? m_times[frame] : 1) / speed;
}

Routine SpriteCharacterHolder::Animation(float speed, bool loop)
{
    float timer = 0;
    // Without the loop, three pictures end at index 2, and the last one stays.
    for (size_t frame = 0; loop || frame + 1 < m_frames.size();)
    {
        while (timer < SecondsOf(frame, speed))
        {
            co_await NextFrame();
            timer += Time::DeltaTime();
        }
        // The rest is carried over, so slow frames don't delay the animation: with 0.1 seconds a
        // picture, a frame of 0.25 moves two pictures on and keeps 0.05.
        timer -= SecondsOf(frame, speed);
        frame = (frame + 1) % m_frames.size();
        m_sprite->SetSprite(m_frames[frame]);
    }
}
}

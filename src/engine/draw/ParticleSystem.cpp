/*
 * Emits, ages and paints particles, but only when somebody asks. Update and Advance merely gather
 * seconds; CatchUp then turns them in one step into births and deaths, and painting works out each
 * place from the age alone. Whatever changes how particles are emitted has to catch up first, so
 * that the time already gone is still handled the old way. Clear instead throws the gathered time
 * away.
 */
#include "engine/draw/ParticleSystem.h"

#include "engine/time/Time.h"

REGISTER_COMPONENT(ParticleSystem);

namespace
{
constexpr float degree = std::numbers::pi_v<float> / 180;

// Reads a row of evenly spaced values at a share from 0 to 1. With three values, 0.75 gives place
// 1.5, halfway between the second and the third. The index stops at the last but one, so that 1
// gives the last value without reading past the end.
template <class T>
T Along(const std::vector<T>& values, float part, T fallback)
{
    if (values.size() < 2)
        return values.empty() ? fallback : values[0];
    const float place = std::clamp(part, 0.0f, 1.0f) * static_cast<float>(values.size() - 1);
    const size_t index = std::min(static_cast<size_t>(place), values.size() - 2);
    return Lerp(values[index], values[index + 1], place - static_cast<float>(index));
}
}

std::span<const Field> ParticleSystem::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(Renderer),
        FIELD(ParticleSystem, "emits", m_emits),
        FIELD(ParticleSystem, "rate", rate),
        FIELD(ParticleSystem, "burst", burst),
        FIELD(ParticleSystem, "loops", loops),
        FIELD(ParticleSystem, "duration", duration),
        FIELD(ParticleSystem, "playsOnEnable", playsOnEnable),
        FIELD(ParticleSystem, "most", most),
        FIELD(ParticleSystem, "area", area),
        FIELD(ParticleSystem, "movesAlong", movesAlong),
        FIELD(ParticleSystem, "sprite", sprite),
        FIELD(ParticleSystem, "life", life),
        FIELD(ParticleSystem, "speed", speed),
        FIELD(ParticleSystem, "direction", direction),
        FIELD(ParticleSystem, "spread", spread),
        FIELD(ParticleSystem, "gravity", gravity),
        FIELD(ParticleSystem, "drag", drag),
        FIELD(ParticleSystem, "size", size),
        FIELD(ParticleSystem, "sizes", sizes),
        FIELD(ParticleSystem, "colours", colours),
        FIELD(ParticleSystem, "rotation", rotation),
        FIELD(ParticleSystem, "spin", spin),
        FIELD(ParticleSystem, "facesMotion", facesMotion),
    };
    return fields;
}

template <class Visit>
void ParticleSystem::ForEachBelow(bool withChildren, const Visit& visit)
{
    if (!withChildren)
        return visit(*this);
    for (ParticleSystem* system : Object().GetAllInChildren<ParticleSystem>(true))
        visit(*system);
}

void ParticleSystem::Play(bool withChildren)
{
    ForEachBelow(withChildren, [](ParticleSystem& system) {
        // The time gathered so far still belongs to the earlier round, and the clock must be
        // current before births are shifted by it.
        system.CatchUp();
        system.m_playing = true;
        // Particles of an earlier round keep their age.
        for (Particle& particle : system.m_particles)
            particle.born -= system.m_time;
        system.m_time = 0;
        system.m_due = 0;
        // CatchUp leaves this alone when no time is pending; an old place would string the first
        // particles out along the way from there.
        system.m_lastPlace = system.Object().Position();
    });
}

void ParticleSystem::StopEmitting(bool withChildren)
{
    ForEachBelow(withChildren, [](ParticleSystem& system) {
        // Particles due before the stop are still made.
        system.CatchUp();
        system.m_playing = false;
    });
}

void ParticleSystem::Clear(bool withChildren)
{
    ForEachBelow(withChildren, [](ParticleSystem& system) {
        system.m_particles.clear();
        // Otherwise the next CatchUp would fill the system again with births from before the
        // clearing.
        system.m_pending = 0;
    });
}

void ParticleSystem::SetEmits(bool emits)
{
    if (emits == m_emits)
        return;
    // Settles the gathered time under the old setting. While emission is off the clock runs on, so
    // rounds keep their beat.
    CatchUp();
    m_emits = emits;
}

void ParticleSystem::Advance(float seconds)
{
    m_pending += seconds;
}

size_t ParticleSystem::LiveCount()
{
    CatchUp();
    return m_particles.size();
}

bool ParticleSystem::IsAlive(bool withChildren)
{
    bool alive = false;
    ForEachBelow(withChildren, [&alive](ParticleSystem& system) {
        // LiveCount catches up, so it has to stand before `m_time` is read. A looping system
        // counts as alive for as long as it plays, even with no particles.
        alive = alive || system.LiveCount() > 0 || (system.m_playing && (system.loops || system.m_time <= system.duration));
    });
    return alive;
}

void ParticleSystem::OnEnable()
{
    if (playsOnEnable)
        Play();
}

void ParticleSystem::OnDisable()
{
    m_playing = false;
    Clear();
}

void ParticleSystem::Update()
{
    m_pending += Time::DeltaTime();
}

// Its own chance: what is only seen must not take draws from the game.
float ParticleSystem::Draw(Vector2 range)
{
    // 0 stands for not yet started, and the shifts below would never leave it; the lowest bit is
    // set so that the start is not 0. A shared counter gives systems different rows of numbers.
    if (m_chance == 0)
    {
        static uint32_t next = 0;
        m_chance = (next += 0x9E3779B9) | 1;
    }
    m_chance ^= m_chance << 13;
    m_chance ^= m_chance >> 17;
    m_chance ^= m_chance << 5;
    // The upper 24 bits fit a float exactly, and divided by 2 to the 24th they give a share from 0
    // to just below 1.
    return range.x + (range.y - range.x) * static_cast<float>(m_chance >> 8) / 16777216.0f;
}

// Brings clock and particles up to now in one step, however long that is. Births are worked out
// for the moment they were due, not for the end of the step.
void ParticleSystem::CatchUp()
{
    if (m_pending <= 0)
        return;
    const double from = m_time, to = from + std::exchange(m_pending, 0.0f);
    const Vector2 place = Object().Position();
    if (m_playing && m_emits)
    {
        // Where the object was at that time; what would be gone again by now is never made.
        const auto emitAt = [&](double time) {
            // The share of the step still to come after the birth: from 10 to 12, a birth at 11.5
            // gives 0.25, so it lies a quarter of the way back to the last place.
            const auto left = static_cast<float>((to - time) / (to - from));
            if (time + life.y > to)
                Emit(time, movesAlong ? Vector2() : (m_lastPlace - place) * left);
        };
        const double until = loops ? to : std::min<double>(to, duration);
        // The bursts of the rounds that begin in this stretch of time.
        const bool repeats = loops && duration > 0;
        // Starts at the first round that is new and whose particles could still live. With rounds
        // of 5 seconds, a step from 4 to 11 and a longest life of 2, this is ceil(9 / 5) = 2, so
        // only the burst at 10 is made.
        double round = repeats ? std::ceil(std::max(from, to - life.y) / duration) : 0;
        // The start of the step counts and its end does not, so a burst on the border falls into
        // just one step. Without repeats, round 0 fits only the first step after Play.
        for (double begin = round * duration; burst > 0 && begin >= from && begin < to; begin = ++round * duration)
        {
            for (int i = 0; i < burst; ++i)
                emitAt(begin);
            // With a duration of 0 the beginning would stay at 0 and the loop would not end.
            if (!repeats)
                break;
        }
        if (rate > 0 && until > from)
        {
            // With 0.4 left over, a rate of 10 and 0.25 seconds, 2.9 are due: two are born, 0.06
            // and 0.16 seconds into the step, and 0.9 is carried on.
            const double due = m_due + rate * (until - from);
            // After a long pause only the latest are tried: with 5000 due and at most 1000
            // allowed, it begins at 4000.
            for (double i = std::max(1.0, std::floor(due) - most); i <= due; ++i)
                emitAt(from + (i - m_due) / rate);
            m_due = due - std::floor(due);
        }
    }
    m_time = to;
    m_lastPlace = place;
    // Comes after the births, since emitAt reckons with the longest life and a particle may have
    // drawn a shorter one.
    std::erase_if(m_particles, [to](const Particle& particle) { return to - particle.born >= particle.life; });
}

void ParticleSystem::Emit(double time, Vector2 offset)
{
    // A full system drops the birth; it is not made up for later. A negative `most` counts as 0,
    // as the cast would make it huge.
    if (m_particles.size() >= static_cast<size_t>(std::max(most, 0)))
        return;
    Particle particle{.born = time, .life = Draw(life)};
    particle.position = {Draw({-area.x / 2, area.x / 2}), Draw({-area.y / 2, area.y / 2})};
    const float angle = (direction + Draw({-spread, spread})) * degree;
    particle.velocity = Vector2{std::cos(angle), std::sin(angle)} * Draw(speed);
    particle.gravity = gravity;
    particle.size = Draw(size);
    particle.rotation = Draw(rotation);
    particle.spin = Draw(spin);
    // Free particles are fixed in the world at birth, so later moves of the object leave them
    // alone. The others stay in its space, and PaintShape places them anew each time. Gravity is
    // not turned here, so for free ones it holds in world directions.
    if (!movesAlong)
    {
        const Transform2& toWorld = Object().ToWorld();
        particle.position = toWorld.Apply(particle.position) + offset;
        particle.velocity = toWorld.ApplyDirection(particle.velocity);
        particle.size *= Vector2{toWorld.yx, toWorld.yy}.Length();
    }
    m_particles.push_back(particle);
}

Vector2 ParticleSystem::Travelled(const Particle& particle, float age) const
{
    // The way covered at a speed that fades as exp(-drag * age). With drag 2 and age 1 this is
    // about 0.43 instead of 1. Without drag the formula would divide by zero, so the plain age is
    // used.
    const float straight = drag > 0 ? (1 - std::exp(-drag * age)) / drag : age;
    return particle.velocity * straight + particle.gravity * (age * age / 2);
}

Rect ParticleSystem::WorldBounds() const
{
    // Highest speed over the longest life, plus the fall and the size; drag is left out because it
    // only shortens the way. Speed 50, life 1 and size 10 without gravity give 60 to each side.
    const float reach = std::max(std::abs(speed.x), std::abs(speed.y)) * life.y + gravity.Length() * life.y * life.y / 2 + std::max(size.x, size.y);
    return Object().ToWorld().Bounds(Rect::FromCentre({}, area + Vector2{reach, reach} * 2));
}

void ParticleSystem::PaintShape(Painter& painter)
{
    CatchUp();
    if (m_particles.empty())
        return;
    if (!m_shown || m_shown->name != sprite)
        m_shown = Sprite::Find(sprite);
    if (!m_shown)
        return;
    const float aspect = m_shown->size.x / m_shown->size.y;
    const Rect& uv = m_shown->uv;
    const auto flush = [&] {
        painter.Triangles(m_shown->texture, m_vertices, m_indices);
        m_vertices.clear();
        m_indices.clear();
    };
    for (const Particle& particle : m_particles)
    {
        const auto age = static_cast<float>(m_time - particle.born);
        const float part = age / particle.life;
        const Colour colour = Along(colours, part, Colour());
        const float height = particle.size * Along(sizes, part, 1.0f);
        if (colour.a <= 0 || height <= 0 || age < 0)
            continue;
        float turn = particle.rotation + particle.spin * age;
        if (facesMotion)
        {
            // The speed that belongs to the path in Travelled, so the sprite follows its curve. An
            // upward motion has the angle 90, which must leave an upright sprite unturned.
            const Vector2 motion = particle.velocity * std::exp(-drag * age) + particle.gravity * age;
            turn += std::atan2(motion.y, motion.x) / degree - 90;
        }
        const Vector2 at = particle.position + Travelled(particle, age);
        // The corners below run from -1 to 1, hence half the height and half the width.
        Transform2 place = Transform2::From(at, turn, {height * aspect / 2, height / 2});
        if (movesAlong)
            place = Object().ToWorld() * place;
        const auto first = static_cast<uint16_t>(m_vertices.size());
        m_vertices.insert(m_vertices.end(), {{place.Apply({-1, -1}), uv.Min(), colour}, {place.Apply({1, -1}), {uv.Right(), uv.y}, colour},
                                                {place.Apply({1, 1}), uv.Max(), colour}, {place.Apply({-1, 1}), {uv.x, uv.Top()}, colour}});
        for (const int corner : {0, 1, 2, 0, 2, 3})
            m_indices.push_back(static_cast<uint16_t>(first + corner));
        // Indices have 16 bits, so a full batch goes out and counting begins again at 0. That
        // happens at 65532 vertices, or 16383 particles.
        if (m_vertices.size() > UINT16_MAX - 4)
            flush();
    }
    flush();
}

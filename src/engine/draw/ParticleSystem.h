#pragma once
#include "engine/draw/Renderer.h"

#include <vector>

// Many short-lived sprites: smoke, rain, sparks. Each moves on a path that is known from its birth,
// so nothing is computed while nobody looks. Pairs of numbers are the lowest and the highest value.
class ParticleSystem final : public Renderer
{
public:
    // ---- Emission
    float rate = 10; // a second
    int burst = 0;   // at once, at the start of each round
    bool loops = true;
    float duration = 5; // seconds of one round
    bool playsOnEnable = true;
    int most = 1000;         // alive at the same time
    Vector2 area;            // they are born in this rectangle around the object
    bool movesAlong = false; // with the object; else they stay where they were born

    // ---- One particle
    std::string sprite;
    Vector2 life{1, 1};              // seconds
    Vector2 speed{50, 50};           // units a second
    float direction = 90;            // degrees; 90 is up
    float spread = 0;                // degrees to either side
    Vector2 gravity;                 // units a second, each second
    float drag = 0;                  // share of the speed lost each second
    Vector2 size{10, 10};            // height; the width follows the sprite
    std::vector<float> sizes;        // factors over its life, evenly spaced
    std::vector<Colour> colours{{}}; // likewise
    Vector2 rotation;                // degrees
    Vector2 spin;                    // degrees a second
    bool facesMotion = false;        // its upper side leads

    // `withChildren`: all systems below the object too, inactive ones included.
    void Play(bool withChildren = false);
    void StopEmitting(bool withChildren = false); // what is alive lives on
    void Clear(bool withChildren = false);
    void Advance(float seconds); // as if that time had passed
    // Switches emission on or off, while the system goes on playing.
    void SetEmits(bool emits);
    size_t LiveCount();
    bool IsAlive(bool withChildren); // still emits, or something still lives
    using Component::IsAlive;

    void OnEnable() override;
    void OnDisable() override;
    void Update() override;
    Rect WorldBounds() const override;
    static std::span<const Field> Fields();

private:
    struct Particle
    {
        double born;
        float life;
        Vector2 position, velocity, gravity;
        float size, rotation, spin;
    };

    void PaintShape(Painter& painter) override;
    void CatchUp();
    void Emit(double time, Vector2 offset);
    float Draw(Vector2 range);
    Vector2 Travelled(const Particle& particle, float age) const;
    template <class Visit>
    void ForEachBelow(bool withChildren, const Visit& visit);

    std::vector<Particle> m_particles;
    std::vector<Vertex> m_vertices;
    std::vector<uint16_t> m_indices;
    SpriteRef m_shown;
    double m_time = 0;   // since it was last started
    float m_pending = 0; // seconds that nobody has looked at yet
    double m_due = 0;    // parts of the next particle
    Vector2 m_lastPlace;
    uint32_t m_chance = 0;
    bool m_emits = true;
    bool m_playing = false;
};

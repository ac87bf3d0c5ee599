#pragma once
#include "engine/core/Component.h"

#include <memory>
#include <optional>

class SpriteRenderer;
struct Material;

// How the island's ground and all that stands on it look in hard times: dry, eaten bare, under snow, or burnt by
// the volcano. One material each for ground and things does the weather; burnt ground has pictures of its own
// (`<piece>_burnt`), which show alone where nothing is green. On an ordinary day there is none of it.
class LandLook : public Component
{
public:
    // ---- What the weather of survival villages switches
    static inline bool isDry = false;
    static inline bool isEaten = false; // by locusts, which are about
    // How much of the island the eruption has left burnt, from 1 to 0: the green comes back in three steps, with the
    // riddles of the second chapter.
    static float BurntShare();
    // While the volcano erupts, how far its fire has come; none: as the chapter has it.
    static inline std::optional<float> fire;

    void Awake() override;
    void Update() override;
    static std::span<const Field> Fields();

private:
    struct Amounts
    {
        float dry = 0, eaten = 0, snow = 0, burnt = 0;
        bool operator==(const Amounts&) const = default;
    };
    static Amounts Wanted();
    void Show();
    void ShowScenery(SpriteRenderer& plant) const;
    void ShowAshes(SceneObject& ground) const;
    void ShowWater() const;

    std::shared_ptr<Material> m_ground, m_things, m_ashes, m_scorched;
    Amounts m_shown;
    float m_untilNextLook = 0;    // seconds
    std::pair<bool, bool> m_told; // dry and eaten, as farm and spring know it
    float m_openFor = 0;          // seconds
    bool m_isBurning = false;     // the volcano erupts, as was last shown
    // ---- Set in the scene
    Ref<SceneObject> swarms;             // of locusts
    std::vector<Ref<SceneObject>> water; // with pictures of its own: it runs dry, and is as always in any other weather
    std::vector<Ref<SceneObject>> spray; // of falls
};

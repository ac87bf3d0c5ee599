#pragma once
#include "engine/core/Component.h"

class InteractiveObject;

// The sister of the pond's kraken. She looks out of the sea as long as she besieges a village, and throws water at
// its huts.
class KrakensSister : public Component
{
public:
    // The player sees her rise, as soon as nothing else is in the way.
    static void Come();
    // One after the other; nothing where there is no sea for her.
    static void Attack(std::vector<std::string> targets);

    void Awake() override { s_instance = this; }
    void Update() override;
    static std::span<const Field> Fields();

private:
    Routine Present();
    Routine Throw(std::vector<std::string> targets);
    Routine Dive();
    void Play(const char* state) const;

    static inline Ref<KrakensSister> s_instance;
    bool m_isUp = false;
    bool m_isExpected = false; // the view is on its way to where she will rise

    // Set in the scene.
    Ref<SceneObject> body;
    Ref<SceneObject> ball; // of water
};

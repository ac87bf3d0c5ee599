#pragma once
#include "world/InteractiveObject.h"

// From here the player sends the eagle round the island: for some minutes everybody is twice as fast. Nothing of it
// is saved.
class EagleOfSpeedPerch : public InteractiveObject
{
public:
    void OnSetup() override;
    bool IsPOI() const override { return IsAvailable("ClothingHut"); }
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    void TouchStart(GameInputControl* handler) override;
    bool InteractWithObject(Vector3 sourcePosition, InteractiveObject* other, bool userInteraction) override;
    void Update() override;
    void OnDisable() override;
    static std::span<const Field> Fields();

    // Who is still learning the game has no eagle: this tutorial comes first.
    static bool IsAvailable(const char* tutorial);
    static EagleOfSpeedPerch* Instance() { return s_instance.Get(); }
    float TimeLeft() const { return speedUpDuration; }
    bool SpeedUpActivated() const { return speedUpDuration > 0; }

private:
    void Offer();
    void BeginSpeedUp();
    void EaseSpeed();
    void PlaceShadow();

    static inline Ref<EagleOfSpeedPerch> s_instance;
    float currentSpeed = 1;    // at which the game aims
    float speedUpDuration = 0; // seconds left
    bool m_changesSpeed = false;
    // Set in the scene.
    Ref<SceneObject> eagleShadow;
    Vector3 eagleCenterAround;
};

#pragma once
#include "world/InteractiveObject.h"

class Villager;

// A thing that lies on the island until a villager picks it up. The first one of its kind is shown in a popup.
class CollectibleResource : public InteractiveObject
{
public:
    std::string CollectedSpriteId; // for the popup

    std::string ObjectType() const override { return "CollectibleResource"; }
    bool Highlight() override { return false; }
    std::string ObserveMessage() override;
    bool Welcomes(Villager* villager) override;
    bool InteractWithObject(Vector3 source, InteractiveObject* other, bool userInteraction) override;
    void InteractionAborted(InteractiveObject* other) override;
    bool AdvanceState(Villager* source) override; // taken, then gathered
    static std::span<const Field> Fields();

protected:
    // ---- What things that move about do otherwise
    virtual void DestroySelf(bool forced);
    virtual void OnCollected(int /*count*/) {}
    virtual bool Collected() const; // the village knows it

    bool IsHeld() const { return objectInteracting || objectPresenting; }
    // For those that live only for a while: whoever was on the way shakes the head.
    void EndLife(Villager* source);
    void BurstInto(const std::string& popUp, int count);

    bool objectInteracting = false;
    bool objectPresenting = false; // in the popup, which then removes it

private:
    void Gather(Villager* source);
};

// Jumps out of the fire and glows until it is cold.
class FireAmberResource final : public CollectibleResource
{
public:
    bool AlwaysShowInterest() const override { return true; }
    void OnSetup() override;
    void OnPropertiesLoaded() override;
    void Update() override;
    void LateUpdate() override;
    bool InteractWithObject(Vector3 source, InteractiveObject* other, bool userInteraction) override;

protected:
    void DestroySelf(bool forced) override;
    void OnCollected(int count) override;

private:
    float lifeTime = 0;
    float totalLife = 0;
    float curveHeight = 0;
    bool gotSource = false;
    Vector3 source; // where it jumped out
    Ref<Villager> sourceVillager;
};

// Drifts over the island for a quarter of a minute and pushes people about.
class WhirlWindResource final : public CollectibleResource
{
public:
    void OnSetup() override;
    void Update() override;
    bool InteractWithObject(Vector3 source, InteractiveObject* other, bool userInteraction) override;

protected:
    void DestroySelf(bool forced) override;
    void OnCollected(int count) override;

private:
    void PushVillagers(float strength) const;

    float lifeTime = 0;
    Ref<Villager> sourceVillager;
};

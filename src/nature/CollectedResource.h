#pragma once
#include "world/InteractiveObject.h"

// A small thing that bursts out when something is gathered. One that the village has never had before
// is shown in a popup; all others vanish.
class CollectedResource : public InteractiveObject
{
public:
    std::string CollectedSpriteId; // shown in the popup
    bool AlwaysShowCollected = false;
    bool ForceNotShow = false;
    bool FromLemur = false;

    std::string ObjectType() const override { return "CollectibleResource"; }
    void OnSetup() override;
    void Update() override;
    static std::span<const Field> Fields();

    // Makes the generic one an item without a template of its own.
    void ShowAs(const std::string& item);

    // The village has seen the popup of this item.
    static bool IsKnown(const std::string& item);
    static void SetKnown(const std::string& item);

private:
    Routine Burst(Vector2 offset);
    void Announce();

    float timer = 0; // seconds until the popup
    RoutineHandle burst;
    Ref<SceneObject> shadow; // set in the template
};

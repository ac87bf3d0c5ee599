#pragma once
#include "engine/time/DateTime.h"
#include "world/InteractiveObject.h"

class MushroomController;

// The one wild mushroom of the island.
class MushroomObject final : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "Mushroom"; }
    void OnSetup() override { Hide(); }
    void UpdateState() override; // nobody sees it while it is carried
    void HandleArrived(const std::string& thing) override;
    void HandleReturned(const std::string& thing, Vector3 place) override;
    static std::span<const Field> Fields();

    void Activate(Vector2 place, MushroomController* controller);
    void Hide();

private:
    Ref<MushroomController> mushroomController;
};

// Lets it grow somewhere in its areas, and elsewhere when nobody comes. While a villager carries it, none grows.
class MushroomController final : public Component
{
public:
    void Update() override;
    static std::span<const Field> Fields();
    void Awake() override { GrowAgain(); }
    void GrowAgain();

private:
    void PlaceMushroom();

    DateTime m_next; // it shows up, or moves on

    // Set in the scene.
    std::vector<Ref<BoxCollider>> spawnPoints;
    Ref<MushroomObject> mushroom;
};

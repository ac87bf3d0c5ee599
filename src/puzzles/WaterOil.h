#pragma once
#include "persistence/QuestSaves.h"
#include "world/InteractiveObject.h"

class Reservoir;
class SpriteRenderer;

// The oil on the water that the volcano leaves. Two loads of cement seal its source, and what is left goes when the
// reservoir is finished.
class WaterOil final : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "OilWater"; }
    std::string ObserveMessage() override { return GetSealed() ? "OilSealedObs" : "OilWaterObs"; }
    void OnSetup() override { AwaitVillagers(); }
    void UpdateState() override;
    std::span<const Taking> Takings() const override;
    void Update() override;
    void OnSaveLoaded() override;
    bool Welcomes(Villager*) override { return false; }
    bool InteractWithObject(Vector3, InteractiveObject*, bool) override { return false; }
    bool AdvanceState(Villager* source) override;
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    int GetCement() const;
    static constexpr int cementNeeded = 2;
    bool GetSealed() const { return GetCement() >= cementNeeded; }
    void FadeIn(); // one layer after the other

protected:
    std::string Introduction() const override;

private:
    int CementWanted() const;
    void FillCrack();
    Saved<OilWaterSave> save{m_record};
    bool fadeIn = false;
    float percentage = 0; // of both layers, from 0 to 2

    // Set in the scene.
    Ref<SpriteRenderer> oil1, oil2;
    Ref<SceneObject> cementFill;
    Ref<Reservoir> reservoir;
};

// The upper pond; algae turn it green.
class TopPond final : public InteractiveObject
{
public:
    void OnSetup() override;
    static std::span<const Field> Fields();

private:
    void HandleTrigger(const std::string& trigger, bool retrigger);

    Colour green;
};

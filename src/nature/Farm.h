#pragma once
#include "persistence/NatureSaves.h"
#include "world/InteractiveObject.h"

class CrowEntity;
class Scarecrow;

// The village's field. Crops grow by the island's clock, once the village knows something about
// farming, and each harvest takes some. From the second chapter on crows keep everybody away until the
// scarecrow wears its pumpkin.
class Farm : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "Farm"; }
    std::string ObserveMessage() override;
    void OnSetup() override { AwaitVillagers(); }
    void UpdateState() override;
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    const char* DisabledThought() const override { return "farmLandObserve"; }
    void TouchStart(GameInputControl* handler) override;
    int Holds(const std::string& thing) const override;
    Vector2 GetStandPoint(Villager*) override { return RandomStandPoint(); }
    static std::span<const Field> Fields();

    // Never below 0 nor above the field's yield; each change is saved and drawn at once.
    int CropsRemaining() const;
    void SetCropsRemaining(int value);
    void Activate() { UpdateState(); } // the village has learnt farming

protected:
    void HandleVillagersReady() override;

private:
    bool HasCrows() const; // they are there, or should be
    // The old tree has branches for the scarecrow only as long as that needs some.
    bool NeedsBranches() const;
    void ShowField();
    void CreateCrows(bool forced);
    Routine CrowFlyin();
    Routine CrowFlyoff();
    Routine SendCrows(bool home);

    Saved<FarmSave> save{m_record};
    std::vector<Ref<CrowEntity>> crows;

    // Set in the scene.
    std::vector<Ref<SceneObject>> cropObjects; // shown one after the other, the more crops there are
    std::vector<std::string> plants;           // their own pictures, for when no locusts are about
    Ref<Scarecrow> scarecrow;
    Vector3 crowFlyOff; // where crows come from and go to
};

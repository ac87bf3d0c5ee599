#pragma once
#include "persistence/QuestSaves.h"
#include "world/InteractiveObject.h"

#include <array>
#include <optional>

class ClothingHut;
class FirePit;
class HerbPlant;
class LightningBoltEffect;
class MiniStatue;
class ParticleSystem;
class ScienceBoard;

// One of the three statues that rise when the kraken statue is worshipped. Three puzzles give it its parts, the craft
// hut makes its glass, and when each of the three holds its glass they strike the kraken.
class StatueBase : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "StatueBase"; }
    std::string ObserveMessage() override { return GetHasGlass() ? Identifier() + "Touched" : InteractiveObject::ObserveMessage(); }
    void OnSetup() override;
    void UpdateState() override;
    void OnSaveLoaded() override;
    bool Welcomes(Villager* villager) override;
    bool InteractWithObject(Vector3 source, InteractiveObject* other, bool userInteraction) override;
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    bool GetRevealed() const;
    bool GetHasGlass() const;
    bool GetPartA() const;
    bool GetPartB() const;
    bool GetPartC() const;
    bool GetAllPartsRevealed() const { return GetPartA() && GetPartB() && GetPartC(); }
    // Seconds since it was placed; 0 without it.
    float GetPartARevealedFor() const;
    float GetPartBRevealedFor() const;
    float GetPartCRevealedFor() const;

    void Reveal(); // it shows when it is drawn the next time
    void ActivatePartA();
    void ActivatePartB();
    void ActivatePartC();

    // ---- The end of the kraken, as the island directs it
    void ChargeUp();
    void StopCharging();
    void StrikeKraken(); // a bolt from the glass to the kraken
    void StopBolt();

protected:
    std::string Introduction() const override;
    // What its next part asks for: none means no answer, an empty one a mere shake of the head.
    virtual std::optional<std::string> Hint() const { return {}; }
    virtual bool TakesBuilders() const { return false; }
    bool WantsGlass() const { return GetRevealed() && GetAllPartsRevealed() && !GetHasGlass(); }
    bool LacksPartA() const { return !GetPartA(); }
    bool LacksPartB() const { return !GetPartB(); }
    bool LacksPartC() const { return !GetPartC(); }
    void ActivateGlass();

private:
    // What a villager learns who is dropped here.
    std::optional<std::string> Answer() const;
    enum Part
    {
        partOfA,
        partOfB,
        partOfC
    };
    static constexpr Part allParts[] = {partOfA, partOfB, partOfC}; // from below
    bool HasPart(Part part) const;
    void Place(Part part, bool& placed, VillageTime& placedAt);
    const Ref<SceneObject>& Piece(Part part) const;
    Routine ShowRising(Part part); // the view goes there
    Routine RiseFoot();
    Routine Rise(Part part);
    void StackParts();
    static void HideFoot(SceneObject& piece, float height);
    void FitBox();

    Saved<StatueBaseSave> save{m_record};
    bool revealed = false;          // has been drawn as risen
    std::vector<float> m_heights;   // of the parts in the whole statue
    std::array<float, 3> m_below{}; // how far each has yet to rise
    Ref<LightningBoltEffect> lightningBolt;

    // Set in the scene.
    Ref<SceneObject> partA, partB, partC;
    Ref<SceneObject> mask; // while a piece rises: dust where it comes out
    Ref<SceneObject> glass, kraken;
    Ref<ParticleSystem> chargingGlow;
    Colour lightningColor;
};

class StatueBaseBlue final : public StatueBase
{
public:
    std::span<const Taking> Takings() const override;
    static std::span<const Field> Fields();

protected:
    std::optional<std::string> Hint() const override;

private:
    Ref<FirePit> firePit;
    Ref<MiniStatue> miniStatue;
};

class StatueBaseRed final : public StatueBase
{
public:
    std::span<const Taking> Takings() const override;
    void UpdateState() override;
    bool SubUpdateLoop() override { return true; }
    void SubUpdate() override; // a day after the first part, braids drift ashore
    static std::span<const Field> Fields();

protected:
    std::optional<std::string> Hint() const override;

private:
    const char* BraidHint() const;

    std::vector<Ref<HerbPlant>> plants;
    Ref<ClothingHut> clothinghut;
};

// Three enlightened masters build its last part.
class StatueBaseYellow final : public StatueBase
{
public:
    std::span<const Taking> Takings() const override;
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    Vector2 GetStandPoint(Villager*) override { return RandomStandPoint(); }
    bool AdvanceState(Villager* source) override;
    static std::span<const Field> Fields();

protected:
    std::optional<std::string> Hint() const override;
    bool TakesBuilders() const override { return GetPartA() && GetPartB() && !GetPartC(); }

private:
    void FinishBuilding();

    std::vector<Ref<Villager>> villagersBuilding;
    Ref<ScienceBoard> scienceBoard;
};

#pragma once
#include "persistence/QuestSaves.h"
#include "puzzles/PairJob.h"
#include "world/InteractiveObject.h"

#include <array>
#include <deque>

class Bear;
class Observatory;
class ScienceBoard;

// Where the parts of the observatory come from.

// Rubble that a child looks into and a master builder blows up. Something lies below.
class Digsite final : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "Digsite"; }
    std::string ObserveString(Villager*) override { return GetRevealed() ? "DigsiteObsInfo" : "DigsiteObsRubble"; }
    void OnVillagePrep(bool forced) override;
    void UpdateState() override;
    void OnSaveLoaded() override;
    void TouchStart(GameInputControl* handler) override;
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    std::span<const Taking> Takings() const override;
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    bool AdvanceState(Villager* source) override;
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    bool GetRevealed() const;
    bool GetExploded() const;
    bool AwaitsExplosive() const { return GetRevealed() && !GetExploded(); }
    void Explode();

private:
    Saved<DigsiteSave> save{m_record};
    Ref<InteractiveObject> toActivate;
    Ref<SceneObject> hole;
};

// Too heavy for one: two villagers carry it to the observatory, one behind the other and the piece between them. Where one
// of them is dragged away, it lies.
class HeavyPiece : public InteractiveObject
{
public:
    void UpdateState() override;
    void LateUpdate() override; // the leader has moved
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    void InteractionAborted(InteractiveObject* other) override;
    bool AdvanceState(Villager* source) override;
    bool LiesWhereLeft() const override { return true; }
    bool IsMovedBy(const Villager& villager) const override { return m_carrying.IsUnderWay() && m_carrying.Leader() == &villager; }
    static std::span<const Field> Fields();

protected:
    explicit HeavyPiece(const PairJob::Plans& plans) : m_carrying(*this, plans) {}
    virtual bool IsDelivered() const = 0;
    virtual const char* Thing() const = 0;                                   // as the observatory knows it
    virtual bool IsUncovered() const;                                        // lies where everybody sees it
    virtual float Tilt(Vector2 leader, Vector2 partner, bool flipped) const; // degrees

    Ref<Observatory> observatory;
    Ref<Digsite> digSite;

private:
    void Follow(Villager& partner, Vector2 leader);
    void ShowInHands(const std::array<Villager*, 2>& carriers, bool inHands);

    PairJob m_carrying;
    std::deque<Vector2> m_footsteps; // the leader's, in which the partner steps
    bool m_goesRight = false;

    // Set in the scene.
    Vector3 moveOffset;          // from the one who leads
    Ref<SpriteRenderer> carried; // how it looks between two; its pivot is in the leader's hands
};

class ObservatoryWoodLog final : public HeavyPiece
{
public:
    ObservatoryWoodLog() : HeavyPiece({"observatoryWoodMoveWait", "observatoryWoodMove1", "observatoryWoodDoMove", "observatoryWoodMove2"}) {}
    std::string State() const override;
    void UpdateState() override;
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    bool AdvanceState(Villager* source) override; // the first time it is carved
    static std::span<const Field> Fields();

protected:
    bool IsDelivered() const override;
    const char* Thing() const override { return "fallentree"; }
    bool IsUncovered() const override { return true; }
    float Tilt(Vector2 leader, Vector2 partner, bool flipped) const override;

private:
    bool IsCarved() const;

    Ref<Bear> bear;
    Ref<ScienceBoard> scienceBoard;
};

class Idol : public HeavyPiece
{
public:
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;

protected:
    using HeavyPiece::HeavyPiece;
    std::string Introduction() const override;

private:
    bool HasPlace() const;
};

class SunIdol final : public Idol
{
public:
    SunIdol() : Idol({"sunIdolMoveWait", "sunIdolMove1", "sunIdolDoMove", "sunIdolMove2"}) {}

protected:
    bool IsDelivered() const override;
    const char* Thing() const override { return "sunidol"; }
};

class MoonIdol final : public Idol
{
public:
    MoonIdol() : Idol({"moonIdolMoveWait", "moonIdolMove1", "moonIdolDoMove", "moonIdolMove2"}) {}

protected:
    bool IsDelivered() const override;
    const char* Thing() const override { return "moonidol"; }
};

// Has a cog inside.
class ObservatoryTreeTrunk final : public InteractiveObject
{
public:
    void UpdateState() override;
    std::string ObserveMessage() override;
    int Holds(const std::string& thing) const override;
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    static std::span<const Field> Fields();

protected:
    std::string Introduction() const override;

private:
    Ref<Observatory> observatory;
    Ref<SceneObject> cogHole;
};

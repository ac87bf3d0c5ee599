/*
 * Declares the building at the centre of a shared puzzle, whose progress sits in one save record.
 * The inline getters read that record directly, so no second copy has to be kept in step. The
 * sites around it ask these getters whether their own piece is carved, delivered or has a place
 * yet, and show or refuse themselves accordingly. In the other direction they report to this
 * object: a carried piece is given to it, and the log tells it about the carving.
 */
#pragma once
#include "engine/math/Rect.h"
#include "persistence/QuestSaves.h"
#include "world/InteractiveObject.h"

class Digsite;
class MoonIdol;
class ObservatoryTreeTrunk;
class ObservatoryWoodLog;
class SunIdol;

// Where the village studies the sky. It keeps what has been built of it, shows every stage and takes what villagers
// bring from its sites (ObservatorySites.h). The two idols circle it with the day.
class Observatory final : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "Observatory"; }
    bool Highlight() override { return HasWork(); }
    std::string ObserveMessage() override;
    void TouchStart(GameInputControl* handler) override;
    void OnSetup() override { AwaitVillagers(); }
    void UpdateState() override;
    void Update() override { SetIdols(); }
    void OnSaveLoaded() override;
    // Narrows the base answer: without a place of its own it counts as not on the island, whatever
    // the base says.
    bool IsOnTheIsland() const override { return InteractiveObject::IsOnTheIsland() && HasPlace(); }
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    std::span<const Taking> Takings() const override;
    int Holds(const std::string& thing) const override;
    bool Predisposable() const override { return GetFinished(); }
    // HasWork is asked first, so a villager with empty hands is turned away before the base rules
    // are looked at.
    bool Welcomes(Villager* villager) override { return HasWork() && InteractiveObject::Welcomes(villager); }
    bool InteractWithObject(Vector3 source, InteractiveObject* other, bool userInteraction) override;
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    bool AdvanceState(Villager* source) override;
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    bool GetFinished() const { return save->finished; }
    int GetFraming() const { return save->framing; }
    // The idols read 0 as the sign that there is room for them. With a rest above 0 they refuse to
    // be carried.
    int GetFramingNeeded() const;
    // The sites compare this with >= and <= against moved, so the order of the enum's values
    // matters, not just their names.
    TreeTrunkState GetTreeTrunkState() const { return save->TrunkState(); }
    int GetTreeTrunkInteger() const { return static_cast<int>(GetTreeTrunkState()); }
    bool GetSunMonument() const { return save->sunIdol; }
    bool GetMoonMonument() const { return save->moonIdol; }
    bool GetHasUnpolishedMirror() const { return save->hasMirror; }
    int GetMirrorPolishProgress() const { return save->mirrorPolish; }
    int GetMirrorPolishNeeded() const;
    bool GetMirrorPlaced() const { return save->mirrorPlaced; }
    // Called by the log when it is advanced while the trunk is still normal. The log reads its
    // carved look from GetTreeTrunkState, so it changes once that state has moved on.
    void HandleLogCarved();

private:
    bool HasPlace() const;
    int BambooWanted() const;
    bool IsWanted(const std::string& item) const;
    void Add(const std::string& item);
    bool HasWork() const; // for somebody who brings nothing
    void SetIdols();
    void Change();

    Saved<ObservatorySave> save{m_record};

    // Set in the scene.
    Ref<ObservatoryWoodLog> woodLog;
    Ref<ObservatoryTreeTrunk> treeTrunk;
    Ref<Digsite> digSite;
    Ref<SunIdol> sunIdolWorld;
    Ref<MoonIdol> moonIdolWorld;
    Ref<SceneObject> woodLogMoved, woodLogPlaced, woodLogMirror, cogs;
    Ref<SceneObject> bambooBase1, bambooBase2, bambooBase3, bambooBase4;
    Ref<SpriteRenderer> mirror, sunIdol, moonIdol, sunBase, moonBase;
    Rect baseCircle; // the idols' way, around the object
};

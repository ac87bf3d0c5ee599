#pragma once
#include "persistence/QuestSaves.h"
#include "world/InteractiveObject.h"

class LemurEntity;
class ParticleSystem;

// An opening in the ground that appears now and then, stays for a while and closes again. Who has a rope
// climbs in and comes back with a prize; so does the lemur. The island decides when a crack opens.
class GroundCrack : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "Crack"; }
    std::string SetupIdentifier() const override { return "crack"; }
    void OnPropertiesLoaded() override;
    void UpdateState() override;
    void OnSaveLoaded() override;
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    std::span<const Taking> Takings() const override;
    bool AdvanceState(Villager* villager) override; // somebody climbs down
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    bool SubUpdateLoop() override { return true; }
    void SubUpdate() override;
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    bool IsOpening() const { return effect.IsRunning(); } // the player watches
    virtual bool CanCollect() const;
    float GetLastShown() const; // seconds since it opened; -1 while closed
    void PerformEffect(bool quickly);
    void ShowActiveRope(); // somebody is down there
    virtual void Search(Villager* villager);
    virtual void LemurAdvanceState(LemurEntity* lemur);

protected:
    // Also for who came in time and is still on the way or down there.
    bool HasPrize() const { return CanCollect() || (m_hasPrize && VillagerInteractingCount() > 0); }
    bool m_hasPrize = false; // since it opened, nobody has taken what lies in it

    // The finder gets it, and the player hears of it. Answers what reports call it.
    static std::string Give(InteractiveObject& finder, const std::string& id, int amount);

    Saved<CrackObjectSave> save{m_record};

private:
    Routine DoEffect(bool quickly);
    void SetSmoke(float rate);
    struct Prize;
    Prize DrawPrize(bool mayFail) const;
    void EndVisit(const Prize& prize, const std::string& reward, const char* report);

    float activeFor = 0;  // seconds
    RoutineHandle effect; // of opening

    // Set in the scene.
    std::vector<std::string> spriteList; // one of them, each time
    Ref<ParticleSystem> smoke1, smoke2;
    Ref<SceneObject> activeRope;
    std::string failString, failIcon;
};

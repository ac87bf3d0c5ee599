#pragma once
#include "data/ModifierDefinitions.h"
#include "engine/math/Colour.h"
#include "foundation/ClockTime.h"
#include "persistence/VillagerSave.h"
#include "villagers/ActivePlan.h"
#include "villagers/PeopleAtWork.h"
#include "world/InteractiveObject.h"
#include "world/MapController.h"

#include <map>
#include <optional>

class BaseEffect;
class QuickAnimator;
class SoundSource;
class StateMachine;
class VillagerAnimationController;
class VillagerBaby;
class VillagerSlotController;
struct QuickAnimAnimation;
struct SoundInfo;

// Somebody who lives on the island. What lasts of a villager stands in its record; this component
// walks, works, carries, thinks and is dragged about. Copies that panels show are the same class with
// the dummy mark: they neither live on nor save. Without a record every question has a neutral answer.
//
// One class, a .cpp file per job: VillagerSetup (record, island, saving), VillagerArrival (its first place
// and steps), VillagerCondition (who it is, age, health, sickness, death), VillagerSkills, VillagerLooks,
// VillagerPlans (which plan), VillagerSteps and VillagerJourneys (what each word of a plan does),
// VillagerWalking, VillagerDragging, VillagerCarrying, VillagerEncounters (two villagers), VillagerBubble,
// VillagerVoice, VillagerDecisions (what next), VillagerSimulation (time away).
class Villager : public InteractiveObject
{
public:
    static constexpr float usualBubbleTime = 4.5f; // seconds
    using Text = std::optional<std::string>;       // in thoughts "none" and "empty" differ
    // By identifier: the buildings and food sources that simulated work looks for.
    using BuildingCache = std::map<std::string, InteractiveObject*>;

    struct Holdable
    {
        std::string id; // under which it is carried
        Ref<InteractiveObject> obj;
        bool alreadyInWorld = false; // goes back to its place; others exist only while carried
        Ref<SceneObject> originalParent;
        int originalIndex = 0;
        bool resource = false;       // out of the crafting hut's store
        Ref<InteractiveObject> from; // whose it is until somebody has taken it
    };

    bool aggressive = false;   // an invader, from its creation on
    bool hidden = false;       // one of the village's own who attacks it in disguise
    GameTime jobStepStartedAt; // game time; the zero date: not yet
    float jobRandTime = 0;     // seconds that the timed step takes
    bool userActivatedPlan = false;
    bool isHidden = false; // by a step
    std::string DeathHint;
    bool KilledByAffliction = false;
    Colour skeletonColor;

    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

    // ---- As an object of the island
    std::string ObjectType() const override { return "Villager"; }
    std::string Identifier() const override;
    std::vector<SpriteRenderer*> GetSpritesForOverlay(Vector3) override { return {}; }
    void OnSetup() override;
    void Save() override; // with the next timed update
    bool InteractWithObject(Vector3 source, InteractiveObject* other, bool userInteraction) override;
    bool Welcomes(Villager* dropped) override;
    Vector2 GetStandPoint(Villager* source) override;
    void InteractionAborted(InteractiveObject* other) override;
    void TouchStart(GameInputControl* handler) override;
    bool SubUpdateLoop() override { return true; }
    void SubUpdate() override;
    SoundSource* PlaySound(const std::string& collection) override;

    // ---- What other kinds of villagers do otherwise, in a fixed order
    virtual void SetNecklace(const std::string& id);
    virtual void UpdateModifiers();
    virtual void ApplyTotemModifiers(const std::string& totemId, const std::string& type, float bonus);
    virtual bool IsAlreadyBuried() { return m_wasBuried; }
    virtual void SetBuried(bool state) { m_wasBuried = state; }
    virtual void UpdateTotems();
    virtual void UpdateNecklace();
    virtual int Age() const; // in game years
    virtual float PreciseAge() const;
    virtual int LastAge() const; // when it was last simulated
    virtual float PreciseLastAge() const;
    virtual float ExtraLife() const { return m_modifiers.extraLife; }
    virtual std::string Name() const;
    virtual void SetName(const std::string& name);
    virtual std::string FirstName() const;
    virtual std::string LastName() const;
    virtual int Reincarnation() const;
    virtual void InitAggressiveVillagerPosition();
    virtual void InitPosition();
    virtual bool ChanceOfDisease();
    virtual void DecideWhatToDo();
    virtual bool DecideOnCuriousBehavior();
    virtual bool DecideOnEnlightenedBehavior();
    virtual bool DecideOnDayToDayBehavior();
    virtual bool DecideOnRecreation();
    virtual bool DecideOnExoticBehavior();
    virtual bool DecideOnSickBehavior(int chanceOfDoing);
    virtual bool InitiateWorkPlan(SkillType skill);
    virtual bool DecideOnInteraction(Villager* target);
    virtual SkillType DecideOnWork();
    virtual bool DecideOnIdle(int chanceOfBeingIdle);
    virtual void DecideOnNursingBehavior();
    virtual bool DecideOnChildBehavior();
    virtual void HandlePath(bool success, const TilePath& path);
    virtual void GotPath() {}
    virtual void CanDrag(GameInputControl* handler);
    virtual bool AttemptSkill(const std::string& skill, const std::string& item = {});
    virtual void SetScale();
    virtual void SimPregnancy();
    virtual bool IsBusyWithAnotherVillager();
    virtual bool IsDoingUserPlan();
    virtual bool DecideOnAutoBreed();
    virtual void SimAutoBreed();
    virtual void SimWork(const BuildingCache& cache);
    virtual bool SimSickness(); // false: died
    virtual void SimFoodEaten();
    virtual void ShowBubble(const std::string& spriteId, float time = usualBubbleTime);

    // ---- Identity
    int ID() const { return m_id; }
    void SetID(int id) { m_id = id; }
    const std::shared_ptr<VillagerSave>& GetStatus() const { return m_status; }
    bool IsDummy() const { return m_isDummy; }
    bool Sleep() const { return m_sleep; } // on an arriving boat: neither alive nor dead
    void SetSleep(bool sleep) { m_sleep = sleep; }
    int Gender() const; // -1 without a record
    std::string Necklace() const;
    const GenericModifierCollection& Modifiers() const { return m_modifiers; }
    VillagerAnimationController* GetAnimator() const { return m_animationController.Get(); }
    VillagerSlotController* GetSlotController() const { return m_slotController.Get(); }
    std::string GetAnalyticStatus() const;

    // ---- Condition
    bool IsAlive() const; // of the villager; a destroyed component reads as none
    bool IsDead() const;
    bool IsAdult() const;
    bool IsNotAdult() const; // without a record it is neither
    bool IsBreedableAdult() const;
    bool IsHealthy() const;
    bool IsPregnant() const;
    VillageTime ImpregnatedAt() const;
    bool CanBreed() const;         // and the village has room for a child
    bool IsFertile() const;        // the same without looking at the village
    bool IsPastMotherhood() const; // for men no age is too late
    bool MayHaveChildrenWith(const Villager& other) const;
    bool CanWork() const;
    bool AgingPotionUsed();
    int Health() const;
    void SetHealth(int value);
    bool IsSick() const;
    void SetSick(bool sick);
    void SetSickness(); // shows it
    std::string CauseOfSickness() const;
    void SetCauseOfSickness(const std::string& cause);
    void SetDead(const std::string& reason);
    void Revive();

    // ---- Likes
    bool Likes(VillagerLikes type) const;
    bool Dislikes(VillagerLikes type) const;
    std::vector<VillagerLikes>& LikesList(); // the record's own
    std::vector<VillagerLikes>& DislikesList();
    void AddDislike(VillagerLikes dislike);

    // ---- Marks and looks
    bool IsEnlighted() const;
    void SetEnlighted();
    void ResetEnlighted();
    bool IsChief() const;
    void SetChief();
    void SetClothing(const std::string& outfit);
    void UpdateAccessories();
    void HandleNewTotemAdded() { UpdateModifiers(); }
    void SetupSkeleton(bool ui);
    void SetLayer(std::string_view layer);
    void SetSortingLayer(std::string_view layer);
    void SetSortingOrder(int order);
    void UpdateNecklaceShowing();
    void ForceUpdateNecklaceShowing();

    // ---- Skills. Values are the learnt ones or the floor that a necklace gives.
    SkillSet& Skills();
    int GetSkill(SkillType type) const;
    int GetSkill(std::string_view name) const;
    void SetSkill(SkillType type, int value);
    void SetSkill(std::string_view name, int value);
    int SkillConstruction() const { return GetSkill(SkillType::construction); }
    int SkillBreeding() const { return GetSkill(SkillType::breeding); }
    int SkillHealing() const { return GetSkill(SkillType::healing); }
    int SkillFarming() const { return GetSkill(SkillType::farming); }
    int SkillResearch() const { return GetSkill(SkillType::research); }
    int SkillCrafting() const { return GetSkill(SkillType::crafting); }
    int TotalSkillValues() const;
    int MaxSkillValue() const; // breeding does not count
    SkillType MaxSkillType() const;
    SkillType PreferedSkill() const;
    void SetPreferedSkill(SkillType skill);
    int PreferedSkillValue() const;
    void ModifySkill(SkillType skill, int change);
    void ModifySkill(std::string_view skill, int change);
    void MultiplySkill(std::string_view skill, float factor);

    // ---- Plans
    // False when the villager refuses, or has nothing to do there.
    bool SetCurrentObject(InteractiveObject* other, const Approach& approach = {});
    void SetIdlePlan(const std::string& id, bool forgetPlans, bool triggerAbort = true);
    void SetIdlePlan(std::shared_ptr<const VillagerPlan> plan, bool forgetPlans, bool triggerAbort = true);
    void AddVillagerPlan(std::shared_ptr<const VillagerPlan> plan);
    void ForgetPlans(bool triggerAbort = true, bool ignoreCarrying = false);
    void DoPlanLoop();
    void StepFinished(bool isSim = false);
    bool TimedStep(std::string_view clips = {});
    InteractiveObject* GetCurrentObject() const { return m_currentObject.Get(); }
    const std::shared_ptr<PlanSteps>& CurrentStep() const { return m_currentStep; }
    const std::vector<std::shared_ptr<ActivePlan>>& Plans() const { return m_plans; } // the first one runs
    float GetCurrentPlanLength() const;
    bool IsDoingPlan(std::string_view id) const;
    bool IsDoingAnyPlan(std::span<const std::string> ids) const;
    void SetPredisposedObject(const std::string& id);
    bool IsHidden() const { return isHidden; }
    void SetHidden();
    void SetLastDecision(std::string_view value);
    void LeaveIsland(); // an invader

    // Reports of what villagers try. Nobody listens, so nobody sends them.
    void SendAttemptSkillEvent(const std::string&, bool, const std::string&, const std::string& = {}) {}
    void SendRequirementFailEvent(const std::string&, const std::string&) {}
    void SendSuccessfulInteractionEvent(const std::string&) {}

    // ---- Thoughts and voice
    void SetCurrentThought(const Text& messageID, const Text& myID, const Text& targetID = {});
    std::string GetCurrentThought() const { return m_thought.message.value_or(""); }
    std::string GetCurrentAdvice() const { return m_thought.advice.empty() ? GetCurrentThought() : m_thought.advice; } // how the thought ends
    void SendCurrentThought();
    void CloseBubble();
    bool IsShowingBubble() const;
    void StopSound();

    // ---- Walking
    void TimedUpdate(); // once a frame
    void SetDestination(Vector2 position, Vector2 random, bool forced = false);
    bool FollowPath(); // true on arrival
    void UpdateEffects();
    void UpdateCurrentNode();
    TileNode* GetCurrentTileNode() const;
    void SetPosition(const Vector3& position);
    bool IsSwimming() const;
    Vector2 RestingPlace() const; // where it stands, or will when it arrives
    bool TakesRoom() const;       // others can't stand there

    // ---- Being dragged
    bool Drag();
    void StopDrag();
    void TakeBack(); // to where it was lifted, to go on
    bool BeingDragged() const { return m_dragging; }
    InteractiveObject* WhoGetsItAt(Vector2 place) { return LookBelow(place).object.Get(); } // when it is let go there
    const Vector3& GetOffset() const { return m_offset; }

    // ---- Carrying
    void SetCarrying(const std::string& id, bool destroy, bool checkForExisting = false, const std::string& customId = {});
    void SetCarryingBaby(int count, bool destroy);
    void ReleaseEverything(); // babies of a pregnancy included
    // Takes a thing of the object along; false when there is none left.
    bool Carry(const std::string& id, InteractiveObject* from);
    // Out of the hands for good; answers whose it was.
    Ref<InteractiveObject> HandOver(const std::string& id);
    InteractiveObject* GetCarryingObject() const;
    InteractiveObject* GetCarryingObject(std::string_view id) const;
    const Holdable* GetCarryingHoldable(std::string_view id) const;
    bool HasCarryingObject(std::string_view id) const { return GetCarryingHoldable(id) != nullptr; }
    bool IsCarryingObjects() const { return !m_carryingObjects.empty(); }
    std::vector<InteractiveObject*> GetCarryingObjects() const;
    std::vector<std::string> GetCarryingObjectIds() const;
    std::vector<VillagerBaby*> GetCarryingBabies() const;
    Villager* GetCarryingVillager() const;
    bool BeingCarried() const { return m_beingCarried; }
    void SetBeingCarried(bool carry);
    void SwitchSkeleton();
    static Vector3 GetCarryingObjectOffset(int index, int count);

    // ---- Two villagers
    void Impregnate(Villager* from, SkillType topSkill, int skillValue);

    // ---- Set-up
    void SetupLoad(std::shared_ptr<VillagerSave> status, bool dummy);
    void ForceSave();
    bool IsReady() const { return m_ready; }
    void OnEnable() override;
    void OnDestroy() override;

    // ---- Deciding on work
    bool InitiatePredisposition();
    std::string GetBuildingPlan(std::string& plan);
    std::string GetBuildingForConstruction();
    InteractiveObject* GetBuildingForConstruction(const BuildingCache& cache);

    // ---- Time away
    void CheckForDeath(const std::string& reason, const std::string& saveReason);
    void CheckForSickness(const std::string& reason);
    void MakePregnant(Villager* target);
    void EndPregnancy();
    void RealtimeWorkDone(const BuildingCache& cache);
    bool SimInitiatePredisposition();
    void UseFarmingObject(const BuildingCache& cache);
    void UseFarmingObject(const std::string& object);
    void UseBuildingObject(const std::string& building);
    void UseBuildingObject(InteractiveObject* building);
    void UseBuildingObject(const BuildingCache& cache);

protected:
    struct Thought
    {
        Text message = "";
        Text identifier = "";
        Text target = "";
        std::string advice = {}; // a text that follows the message
        bool operator==(const Thought&) const = default;
    };

    // ---- Set-up
    void Init();
    void DummyInit();
    void FillSkins();
    Routine DelayedInit();
    void HandleVillagerReady();
    bool IsNewcomer() const;
    void BeginAtWork();
    void PlaceForStep(const PlanSteps& step);
    void StandAt(TileNode* tile);
    void HandleMapReady();
    void HandleSimulationEnded() { m_simAlreadySick = false; }
    void HandleUpdateSavedPosition();

    // ---- What each word of a plan does, once a frame until it ends its step
    using StepFunction = void (Villager::*)(const PlanSteps& step);
    struct StepWord;
    static StepFunction FindStep(std::string_view action);
    void UpdateSound(const PlanSteps& step);
    void UpdateAdvance(const PlanSteps& step);
    void UpdateAttack(const PlanSteps& step);
    void UpdateNothing(const PlanSteps& step);
    void UpdateWork(const PlanSteps& step);
    void UpdateHide(const PlanSteps& step);
    void UpdateShow(const PlanSteps& step);
    void UpdateAppear(const PlanSteps& step);
    void UpdateDisappear(const PlanSteps& step);
    void UpdateEffectStep(const PlanSteps& step);
    void UpdateDecision(const PlanSteps& step);
    void UpdateCarry(const PlanSteps& step);
    void UpdateGive(const PlanSteps& step);
    void UpdateLearn(const PlanSteps& step);
    void UpdateAbort(const PlanSteps& step);
    void UpdateLogic(const PlanSteps& step);
    void UpdateTransform(const PlanSteps& step);
    void UpdateAnimation(const PlanSteps& step); // VillagerJourneys.cpp, as the next three
    void UpdateMove(const PlanSteps& step);
    void UpdateGoto(const PlanSteps& step);
    void UpdateWandering(const PlanSteps& step);
    void UpdateEmbrace(const PlanSteps& step); // VillagerEncounters.cpp, as the next two
    void UpdateHeal(const PlanSteps& step);
    void UpdateBreeding(const PlanSteps& step);

    void ChangeSkill(SkillType skill, int value);
    void Strike();
    void Vanish();

    // ---- Plans
    void BeginPlan(const std::shared_ptr<const VillagerPlan>& plan);
    bool LacksLikeFor(const VillagerPlan& plan) const;
    bool DislikesPlan(const VillagerPlan& plan) const;
    void LetGoOfObject(bool triggerAbort);
    void DropCarriedThings(); // but no babies
    void Die();               // lets go of everything
    void Appear();
    std::string CurrentObjectId() const; // empty without one
    void React(const char* plan, const char* icon, const char* sound);
    void SetAnimationOfPlan();
    enum class Walk
    {
        Begins, // the step says where to go
        GoesOn,
        Arrives
    };
    Walk ContinueWalk();
    // Plans are written for the island; some villages lie on its mirror image.
    static float Mirrored(int x);
    Vector2 PlaceBeside(InteractiveObject& target, const PlanSteps& step);
    void FaceTowards(const InteractiveObject& object);
    void FacePlayer();
    bool IsSelected() const;

    // ---- Walking
    void UpdateHoldingPosition();
    void PlaceCarriedThings(); // in its hands
    virtual std::string PlanWhenLost() const { return "nothing"; }
    void ReturnToGround(bool anywhere); // there even where nobody can walk
    Routine ShowGearIcon();             // a way takes long to find
    void QuickAnimStopped(const QuickAnimAnimation& animation, int step);

    // ---- Being dragged
    // What gets the villager when it is let go here.
    struct Below
    {
        Ref<InteractiveObject> object;
        bool refuses = false;
        Thought reason;
    };
    Below LookBelow(Vector2 place);
    struct EmptyHands;
    InteractiveObject* LookBeside();
    void ShowWhatIsBelow();
    void LeaveHand();
    void Land();
    bool OfferItself(const Ref<InteractiveObject>& object, const Vector3& source);

    // ---- At a place without work for them (VillagerAdvice.cpp)
    static constexpr const char* fetchIt = "eSayFetchIt";
    Thought AdviceAt(InteractiveObject& object, const std::string& reason); // the reason is the object's own
    // What lies in the crafting hut and the villager could bring to the object now; empty: nothing.
    std::string StoredItemFor(InteractiveObject& object);
    void SetCurrentThought(const Thought& thought);

    // ---- Carrying
    Holdable TakeInHand(const std::string& id, const std::string& name, bool checkForExisting);
    static void LetGo(const Holdable& entry);
    Holdable Release(const std::string& id);
    static void PutBack(const Holdable& entry);
    void ShowCarryingPose();

    // ---- Two villagers
    bool CallsForHelp() const; // at what it works at
    void BeRejected(Villager& target, bool attempted);

    // ---- Thoughts and voice
    // What the villager thinks aloud while it is asked goes into `unsaid`, and nobody hears it.
    template <class Question>
    auto AskQuietly(Thought& unsaid, Question question)
    {
        m_keptThought = &unsaid;
        const auto answer = question();
        m_keptThought = nullptr;
        return answer;
    }
    void SetBubbleIcon(const std::string& spriteId);
    Routine BubbleWaitForClose(std::string spriteId);
    bool IsBubbleOpen(std::string_view icon) const;
    void HandleSoundStopped(SoundSource* source, const SoundInfo& info);

    std::shared_ptr<VillagerSave> m_status = std::make_shared<VillagerSave>();
    int m_id = -1;
    bool m_isDummy = false;
    bool m_sleep = false;
    bool m_ready = false;
    bool m_initDelayed = false;
    bool m_wasBuried = false;
    bool m_saveRequest = false;
    bool m_showDebug = false;
    GenericModifierCollection m_modifiers;
    bool m_showingNecklace = false;
    // Hair, head, torso, hat and legs that it wears over its own for a while. The record, and so what is
    // saved, keeps the own ones. Empty: it looks like itself.
    std::vector<std::string> m_disguise;

    std::vector<std::shared_ptr<ActivePlan>> m_plans;
    std::shared_ptr<PlanSteps> m_currentStep;
    Ref<InteractiveObject> m_currentObject;
    bool m_isLettingGo = false; // of the current object, which may call back
    Vector3 m_animationSource;
    std::string m_lastDecision;
    Thought m_thought;
    Thought* m_keptThought = nullptr; // see AskQuietly

    Vector3 m_offset;
    Vector2 m_aim; // what the player holds it over
    Vector3 m_dragStarted;
    float m_deltaX = 0;
    bool m_dragging = false;

    bool m_waitingForPath = false;
    uint64_t m_waitingForPathId = 0;
    RoutineHandle m_pathIcon;
    Vector2 m_destination{-10000, -10000};
    TileNode* m_destinationNode = nullptr;
    TileNode* m_currentNode = nullptr;
    Vector3 m_oldPosition;
    TilePath m_currentPath;
    Vector2 m_currentPathStepDestination;
    int m_currentPathStep = -1;
    bool m_ignoreAnimation = false;
    float m_randomAnimTimer = 1;
    Ref<BaseEffect> m_currentEffect;
    std::string m_currentEffectType;

    std::vector<Holdable> m_carryingObjects;
    bool m_beingCarried = false;
    Ref<BoxCollider> m_myCollider;
    bool m_simAlreadySick = false;

    // Set in the template.
    Ref<VillagerAnimationController> m_animationController;
    Ref<VillagerSlotController> m_slotController;
    Ref<SpriteRenderer> m_skeletonSprite;
    Ref<StateMachine> m_infoBubbleAnimator;
    Ref<SpriteRenderer> m_infoBubbleSprite;
    Ref<QuickAnimator> m_quickAnim;
    Ref<SceneObject> m_ideaHolder;

    std::string m_infoBubbleCurrent;
    RoutineHandle m_bubbleWaitClosing;
    float m_bubbleTimer = 0;
    Ref<SoundSource> m_currentSound; // one that loops
};

#pragma once
#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/math/Colour.h"
#include "engine/math/Rect.h"
#include "persistence/SavedRecord.h"
#include "world/Refusal.h"

#include <limits>
#include <memory>
#include <span>
#include <string>
#include <vector>

class BoxCollider;
class CollisionPrintShape;
class GameInputControl;
class SoundSource;
class SpriteRenderer;
class Villager;
struct ObjectProperties;
struct Taking;
struct VillagerPlan;

// Base of every usable thing on the island, and of the villager itself. It has an identifier, a row
// of designer data, a saved record, visibility by chapter, the villagers who work at it, and the
// operations through which villagers, the island and the game screen drive any object without
// knowing its class. A new object overrides what it needs and registers its class.
//
// It is set up once the village's roster and the designer data are there (InteractiveObjectSetup.cpp):
// OnSetup, the designer row, OnPropertiesLoaded, its record, OnSaveLoaded, then the island knows it.
class InteractiveObject : public Component
{
public:
    // ---- Set per object in the scene
    std::string identifier;
    std::string setupIdentifier; // designer row; empty means the same as the identifier
    bool isPointOfInterest = false;
    bool autoSetZOnAwake = false;
    std::vector<Vector2> standPoints; // offsets from the object
    bool predisposedTask = false;
    int chapterUnlock = 0;  // hidden before this chapter
    int chapterDestroy = 0; // hidden from this chapter on
    Ref<SpriteRenderer> mySprite;
    Ref<BoxCollider> myBoxCollider;

    // ---- State
    std::vector<Ref<SpriteRenderer>> allSprites;
    std::shared_ptr<const ObjectProperties> properties; // none when the designer data has no such row
    Ref<CollisionPrintShape> collisionPrintShape;
    Event<> DestroyEvent;
    bool activeCollider = true;
    Rect myRect;
    Colour afflictionColor;
    bool saveAfterSim = false;
    bool Disabled = false;
    bool DestroyedFromAffliction = false;
    std::string DestroyedText;
    bool FromSurvival = false;

    InteractiveObject();
    ~InteractiveObject() override;
    void Awake() override;
    void OnDestroy() override;
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

    // ---- What an object is
    virtual std::string ObjectType() const { return "BaseObject"; }
    // A touch target even while its main sprite is hidden.
    virtual bool AlwaysShowInterest() const { return false; }
    virtual bool HasSpriteForOverlay();
    virtual std::vector<SpriteRenderer*> GetSpritesForOverlay(Vector3 position);
    virtual bool Savable() const { return m_record.open != nullptr; }
    virtual std::string Identifier() const { return identifier; }
    virtual std::string SetupIdentifier() const { return setupIdentifier.empty() ? Identifier() : setupIdentifier; }
    virtual void SetIdentifier(const std::string& id) { identifier = id; }
    virtual void SetSetupIdentifier(const std::string& id) { setupIdentifier = id; }
    virtual bool Highlight() { return true; }
    virtual std::string ObserveString(Villager* /*source*/) { return ObserveMessage(); }
    virtual std::string ObserveMessage();
    // What a touch tells of an object that has nothing else to say.
    virtual std::string Introduction() const;
    // What both of them tell of it as it is now, as a text's key. Empty: what is true at all times.
    virtual std::string State() const { return {}; }

    // ---- Set-up and look
    virtual void OnSetup() {}
    virtual void OnPropertiesLoaded() {}
    virtual void OnVillagePrep(bool /*forced*/) {}
    virtual void UpdateState() {}
    virtual void UpdateInterestRect();
    virtual bool IsPOI() const { return isPointOfInterest; }
    virtual void DisablePointOfInterest(bool disableCollider);
    virtual void DisableCollider();
    virtual void EnableCollider();
    void LoadInteractiveObjectSave(const std::string& id);
    virtual void OnSaveLoaded() {} // its record is the village's now
    virtual void Save();

    // ---- Work of villagers
    virtual std::shared_ptr<const VillagerPlan> GetPlan(Villager* villager);
    // The plan that the villager carries out here; empty, with a refusal, when there is none. Only a question: what the
    // work changes, it changes in its steps.
    virtual std::string DecidePlan(const Villager* /*source*/, Refusal& refusal) const
    {
        refusal = {};
        return {};
    }
    virtual bool Predisposable() const { return predisposedTask; }
    virtual bool InteractWithObject(Vector3 sourcePosition, InteractiveObject* other, bool userInteraction);
    // Whether who is held over it would be taken; if not, the villager thinks of the reason. Asking changes
    // nothing else.
    virtual bool Welcomes(Villager* villager);
    virtual void InteractionAborted(InteractiveObject* /*other*/) {}
    virtual void InteractionInitiated(Villager* /*source*/, const std::string& /*planId*/) {}
    virtual bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue);
    virtual bool MeetsVillageTechRequirement() const;
    // Of a villager who comes where an affliction or the village's story forbids the work; a touch tells the same.
    virtual const char* DisabledThought() const { return "notNeededHere"; }
    virtual bool CuriousState() { return false; } // worth a curious villager's visit
    virtual bool SpiritualState() { return false; }
    virtual void SetZ(float offset = 0); // things further down the island stand in front
    virtual void TouchStart(GameInputControl* handler);
    // One step of work is done here; true lets the plan go on.
    virtual bool AdvanceState(Villager* /*source*/) { return true; }
    virtual bool SubUpdateLoop() { return false; } // asked once, when the island takes the object up
    virtual void SubUpdate() {}                    // about every five seconds
    virtual Vector2 GetStandPoint(Villager* source);
    virtual SoundSource* PlaySound(const std::string& collection);
    virtual void DestroyFromAffliction(Colour tint, const std::string& hint);
    virtual void AddSteps(int steps);
    // Of building or repairing it: steps done, and how many it takes. The roster asks its nine buildings.
    virtual int Progress() const { return 0; }
    virtual int StepsToComplete() const;
    virtual bool IsFixed() const { return false; }
    virtual void ReportState() {} // how far it is, to the player; nothing when there is nothing to do

    // ---- Things in villagers' hands (InteractiveObjectHands.cpp)
    // What this object takes, one row a thing.
    virtual std::span<const Taking> Takings() const { return {}; }
    const Taking* FindTaking(const std::string& item) const;
    // How many it could still take, those apart that others are bringing.
    int Wants(const std::string& item, const Villager* bringer = nullptr) const;
    bool WouldWant(const std::string& item) const;            // if nobody were on the way with it
    const Taking* WantedFrom(const Villager& villager) const; // the row of what it has in hand, or none
    // False when it isn't wanted; then nothing has changed.
    bool HandleGive(Villager* source, const std::string& item);
    // What somebody thinks whose thing isn't taken.
    virtual const char* WhyNotTaken(const std::string& /*item*/) const { return "eSayNotNeededNow"; }
    std::string StillMissing() const; // how many of what, after a space; empty when nothing is counted
    // For the crafting hut; the message is what the villager thinks on the way.
    virtual bool MeetsCraftedObjectRequirement(Villager* villager, const std::string& item, std::string& message);
    // How many of its things villagers can carry off, those under way included.
    virtual int Holds(const std::string& /*thing*/) const { return std::numeric_limits<int>::max(); }
    int Away(std::string_view thing) const; // on the way in somebody's hands
    bool Keeps(const std::string& thing) const { return Holds(thing) > Away(thing); }
    void Lend(InteractiveObject& thing);
    void CallBack(std::string_view thing);                                // its carrier gives up
    virtual void HandleArrived(const std::string& /*thing*/) {}           // it belongs to somebody else now
    virtual void HandleReturned(const std::string& thing, Vector3 place); // its carrier was stopped there
    // Where it fell, it lies, also after a start.
    virtual bool LiesWhereLeft() const { return false; }
    virtual bool IsMovedBy(const Villager& /*villager*/) const { return false; } // dragged along, in nobody's hands
    void RememberPlace(Vector2 place) const;

    // ---- The same for all objects
    SpriteRenderer* MySpriteRenderer() const { return mySprite.Get(); }
    BoxCollider* MyCollider() const { return myBoxCollider.Get(); }
    const std::shared_ptr<const ObjectProperties>& GetProperties() const { return properties; }
    // None for those that remember nothing; their class knows more of it (Saved).
    const std::shared_ptr<InteractiveObjectSave>& GetRecord() const { return m_record.record; }
    const std::string& GetName() const { return identifier; }
    const Rect& GetRect() const { return myRect; }
    bool PointWithin(Vector2 point) const { return myRect.Contains(point); }
    bool RectWithin(const Rect& check) const; // touching edges count
    void EnablePOI();
    // Nothing is left to do there, yet whoever clicks it or drops somebody there hears what it is.
    void BecomeSight();
    bool IsSight() const { return m_isSight; }
    void UpdateInterestRectPositionOnly();
    bool ActiveForChapter() const;
    // Whether the opened village has it: then people walk around it.
    virtual bool IsOnTheIsland() const { return ActiveForChapter(); }

    int VillagerInteractingCount() const { return static_cast<int>(Interacting().size()); }
    bool VillagerIsInteractingWith(const Villager* villager) const { return VillagerInteractingIndex(villager) >= 0; }
    int VillagerInteractingIndex(const Villager* villager) const;
    Villager* VillagerInteractingWith(int index) const;
    bool VillagerInteractingIsCarrying(const std::string& itemId) const;
    void AddInteractingVillager(Villager* villager);
    void RemoveInteractingVillager(Villager* villager);
    std::vector<Villager*> InteractingVillagers() const; // in the order they joined

    void Setup();
    void HandleObjectRegister();
    void HandleVillagePrep(bool forced);
    void PostSimSave();

protected:
    RecordHolder m_record; // for a Saved<...> of the class

    // ---- What most classes of objects need (InteractiveObjectHelp.cpp)
    bool IsLoaded() const { return m_isLoaded; } // its record is the village's
    // Nobody has saved a new one yet.
    bool IsStored() const;
    // The operation below is called once the roster is there: now or later.
    void AwaitVillagers();
    virtual void HandleVillagersReady() { UpdateState(); }
    // A target for touches and villagers, or neither.
    void SetUsable(bool usable);
    // For TouchStart: what the object does for the player once the finger lifts on the spot.
    void WhenTapped(std::function<void()> answer) const;
    // Tells the player something important about this object, in place of what it told before.
    void Report(const std::string& message) const;
    static inline Ref<const InteractiveObject> s_answers; // of all below one finger the one that speaks
    // What keeps everybody from working here, as a text's key; empty while there is work.
    std::string WhyNoWork() const;
    // For MeetsRequirement: names the failure and lets the villager think of the reason. Always false.
    static bool Refuse(Villager* villager, std::string& failure, const char* name, const char* thought);
    // Old and young enough for the designer row, with free hands if that matters, and without a baby.
    enum class Hands
    {
        Any,
        Free
    };
    bool IsFit(Villager& villager, std::string& failure, Hands hands) const;
    bool IsOfAge(Villager& villager, std::string& failure) const; // this alone
    // The villager shakes its head below a bubble; with a reason it also says it.
    void ShowRefusal(Villager* villager, const std::string& icon, const std::string& reason = {}) const;
    // Sets the first of these one-time flags that a tutorial waits for; answers whether there was one.
    static bool TriggerAwaited(std::initializer_list<const char*> flags);
    void LieAt(Vector3 place);
    // For GetStandPoint of objects where everybody looks for a place of their own.
    Vector2 RandomStandPoint() const;

private:
    void ReturnToPlaceLeft();
    void VillagersAreReady();
    BoxCollider* FindCollider();

    std::vector<Ref<Villager>>& Interacting() const; // without those that are gone

    static inline int s_toldInFrame = -1; // when an object spoke to the player

    bool m_isLoaded = false;
    bool m_isSight = false;
    mutable std::vector<Ref<Villager>> m_villagersInteracting;
    mutable std::vector<Ref<InteractiveObject>> m_away; // in villagers' hands
};

// A carried thing, or another object whose type tag is set in the scene.
class CarriedObject : public InteractiveObject
{
public:
    std::string objectType = "CarriedObject";
    std::string ObjectType() const override { return objectType; }
    static std::span<const Field> Fields();
};

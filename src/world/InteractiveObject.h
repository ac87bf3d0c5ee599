#pragma once
#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/math/Colour.h"
#include "engine/math/Rect.h"

#include <memory>
#include <string>
#include <vector>

class BoxCollider;
class CollisionPrintShape;
class GameInputControl;
class SoundSource;
class SpriteRenderer;
class Villager;
struct InteractiveObjectSave;
struct ObjectProperties;
struct VillagerPlan;

// Why an object has no work for a villager: a text key and the icon of the thought.
struct Refusal
{
    std::string reason;
    std::string icon;
};

// Base of every usable thing on the island, and of the villager itself. It has an identifier, a row
// of designer data, a saved record, visibility by chapter, the villagers who work at it, and the
// operations through which villagers, the island and the game screen drive any object without
// knowing its class. A new object overrides what it needs and registers its class.
//
// It is set up once the village's roster and the designer data are there (InteractiveObjectSetup.cpp):
// OnSetup, the designer row, OnPropertiesLoaded, LoadInteractiveObjectSave, then the island knows it.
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
    std::shared_ptr<ObjectProperties> properties; // none when the designer data has no such row
    std::shared_ptr<InteractiveObjectSave> save;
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
    virtual bool Savable() const { return false; }
    virtual std::string Identifier() const { return identifier; }
    virtual std::string SetupIdentifier() const { return setupIdentifier.empty() ? Identifier() : setupIdentifier; }
    virtual void SetIdentifier(const std::string& id) { identifier = id; }
    virtual void SetSetupIdentifier(const std::string& id) { setupIdentifier = id; }
    virtual bool Highlight() { return true; }
    virtual std::string ObserveString(Villager* /*source*/) { return ObserveMessage(); }
    virtual std::string ObserveMessage();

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
    virtual void LoadInteractiveObjectSave(const std::string& id);
    virtual void Save();

    // ---- Work of villagers
    virtual std::shared_ptr<VillagerPlan> GetPlan(Villager* villager);
    virtual void HandleGive(Villager* /*source*/, const std::string& /*item*/) {}
    // The plan that the villager carries out here; empty, with a refusal, when there is none.
    virtual std::string DecidePlan(Villager* /*source*/, Refusal& refusal, bool /*fromHut*/)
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
    virtual bool MeetsVillageTechRequirement();
    virtual bool MeetsCraftedObjectRequirement(Villager* /*villager*/, const std::string& /*item*/, std::string& /*message*/, bool defaultTrue)
    {
        return defaultTrue;
    }
    // Of a villager who comes while an affliction forbids the work; none: no words.
    virtual const char* DisabledThought() const { return nullptr; }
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
    virtual int Progress() { return 0; }
    virtual int StepsToComplete();
    virtual bool IsFixed() { return false; }

    // ---- The same for all objects
    SpriteRenderer* MySpriteRenderer() const { return mySprite.Get(); }
    BoxCollider* MyCollider() const { return myBoxCollider.Get(); }
    const std::shared_ptr<ObjectProperties>& GetProperties() const { return properties; }
    const std::string& GetName() const { return identifier; }
    const Rect& GetRect() const { return myRect; }
    bool PointWithin(Vector2 point) const { return myRect.Contains(point); }
    bool RectWithin(const Rect& check) const; // touching edges count
    void EnablePOI();
    void UpdateInterestRectPositionOnly();
    bool ActiveForChapter() const;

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
    // ---- What most classes of objects need (InteractiveObjectHelp.cpp)
    // The stored record when it is of this class; otherwise a new one, which is stored at its first Save.
    template <class Record>
    std::shared_ptr<Record> LoadRecord(const std::string& id);
    // The operation below is called once the roster is there: now or later.
    void AwaitVillagers();
    virtual void HandleVillagersReady() { UpdateState(); }
    // A target for touches and villagers, or neither.
    void SetUsable(bool usable);
    // Tells the player something important about this object, in place of what it told before.
    void Report(const std::string& message) const;
    // What a touch tells of an object that has nothing else to say.
    std::string Introduction() const;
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
    // For GetStandPoint of objects where everybody looks for a place of their own.
    Vector2 RandomStandPoint() const;

private:
    void VillagersAreReady();
    BoxCollider* FindCollider();

    std::vector<Ref<Villager>>& Interacting() const; // without those that are gone

    static inline int s_toldInFrame = -1; // when an object spoke to the player

    mutable std::vector<Ref<Villager>> m_villagersInteracting;
};

template <class Record>
std::shared_ptr<Record> InteractiveObject::LoadRecord(const std::string& id)
{
    InteractiveObject::LoadInteractiveObjectSave(id);
    std::shared_ptr<Record> record = std::dynamic_pointer_cast<Record>(save);
    if (!record)
    {
        record = std::make_shared<Record>();
        record->id = id;
        save = record;
    }
    return record;
}

// A carried thing, or another object whose type tag is set in the scene.
class CarriedObject : public InteractiveObject
{
public:
    std::string objectType = "CarriedObject";
    std::string ObjectType() const override { return objectType; }
    static std::span<const Field> Fields();
};

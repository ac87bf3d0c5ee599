#pragma once
#include "engine/core/Component.h"
#include "engine/math/Colour.h"
#include "foundation/ClockTime.h"

#include <map>
#include <string>
#include <vector>

class GroundCrack;
class InteractiveObject;
class SceneObject;
class SimpleSpriteEffects;
class SpriteRenderer;
class Villager;
class VillagerAnimationController;
struct IslandActionDefinition;
struct ServerInventoryItem;
enum class SkillType : int;

// Knows every object of the open village, looks them up for everybody, gives some of them a slow
// update, carries out what villagers' work and island events do, and runs the island's own rules. A .cpp
// file a job: IslandRegistry (who is there), IslandTargets (finding them by name or by description),
// IslandSteps (what work yields), IslandRewards (what events do), IslandOutlines, IslandCreatures …
// Without an island every static operation answers nothing and changes nothing.
class Island : public Component
{
public:
    static Island* Instance() { return s_instance.Get(); }
    static bool Exists() { return static_cast<bool>(s_instance); }

    // ---- Registry, in the order in which objects came; villagers are in it too
    using ObjectList = std::vector<Ref<InteractiveObject>>;
    static const ObjectList& GetInteractiveObjects();
    static int GetInteractiveObjectsCount() { return static_cast<int>(GetInteractiveObjects().size()); }
    static int GetSubUpdateObjectCount();
    static std::vector<std::string> GetInteractiveObjectsIds(); // without villagers
    static void OutputObjectIds();
    static void SubUpdate(); // one object a call
    static void SubUpdateAll();
    // Where an object of this name can be.
    static const ObjectList& ObjectsThatMayBe(const std::string& id);
    void AddObject(InteractiveObject* object);
    void RemoveObject(InteractiveObject* object);

    // ---- Look-ups
    // The object that came last under this identifier, else the villager of that name.
    static InteractiveObject* GetTarget(const std::string& id);
    static InteractiveObject* GetRandomTarget(const InteractiveObject* source = nullptr);
    static InteractiveObject* GetRandomTargetFromIdList(const std::vector<std::string>& ids);
    // The object that came first, and never a villager by its name.
    static InteractiveObject* GetInteractiveObjectFromId(const std::string& id);
    static bool IsValidCuriousObject(const std::string& name);
    static bool IsObjectPointOfInterest(const std::string& name);
    static bool IsValidSpiritualObject(const std::string& name);
    static InteractiveObject* GetInteractibleObjectGeneratingResource(const std::string& resourceId);
    static InteractiveObject* GetRandomInteractibleObject(Villager* villager);
    // Where the villager can bring a crafted thing now, and what it thinks on the way there.
    struct Errand
    {
        Ref<InteractiveObject> place;
        std::string message;
        bool isCovered = false; // others are bringing as many as it needs
    };
    static std::vector<Errand> GetErrands(const std::string& craftedId, Villager* villager);
    // The first of them.
    static InteractiveObject* GetInteractibleObjectForCraftedObject(const std::string& craftedId, Villager* villager, std::string& message);
    // The buildings that the simulation of the time away asks for again and again.
    using BuildingCache = std::map<std::string, InteractiveObject*>;
    static BuildingCache GetBuildingCache();
    static void SaveBuildings(const BuildingCache& buildings); // what waited for the end of a simulation
    // "ALL-VILLAGERS;BUT;VILLAGER" and the like; `subject` is set when the text marks one.
    static std::vector<InteractiveObject*> ParseVillagerTarget(const std::string& target, Villager* villager, InteractiveObject*& subject);

    // ---- What work and events do
    // A villager's step is carried out; true when the plan may go on.
    static bool AdvanceState(Villager* villager, InteractiveObject* target, const std::string& state);
    static std::string ApplyGenericReward(const IslandActionDefinition* reward, Villager* villager, const std::string& eventId);
    static void ShowChapter(); // that of the village's record, as whoever enters the village finds it

    // ---- Outlines of what a dragged villager is held over
    static void ShowOutLine(const Vector3& position, InteractiveObject* object);
    static void ShowOutLine(const Vector3& position, Villager* villager);
    static void DisableOutLine();
    static void Tint(const Colour& colour); // everything on the island

    // ---- Creatures, boats and camera (IslandCreatures.cpp, IslandBoats.cpp)
    // A copy of "IslandPrefabs/<path>/<id>"; none when there is no such template.
    static SceneObject* CreatePrefab(const std::string& id, const std::string& path = "", const std::string& name = "", SceneObject* parent = nullptr);
    static void DestroyInteractiveObject(InteractiveObject* object);
    static void PanCameraTo(const std::string& id);
    static void PanCameraToLikelyObjet();
    // What has come to the island for the first time: the flag that brought it.
    static void ShowSight(const std::string& flag);
    // Newcomers, and the revived, come over the sea. Without a boat they are there at once.
    static void DropOffBoat(const std::vector<Ref<Villager>>& villagers);
    static void GhostBoat(const std::vector<Ref<Villager>>& villagers);
    static int VillagerOnBoatCount();
    static bool BoatsActive();
    static bool IsShowingCrack(); // its presentation is under way

    // ---- The island's own rules, asked once a second while the village is open
    static void CheckForCropRegrowth();
    static void CheckForSimCropGrowth(VillageTime currentSimTime);
    static void CheckForIslandCracks();
    static void LemurCrackSimulation(VillageTime currentTime, TimeSpan span);
    static GroundCrack* GetActiveCrack();
    static void CheckForIslandFrogInfestation();
    static void TriggerIslandFrogInfestation();
    static bool CheckForIslandEvent();
    static bool TriggerIslandEvent(bool forced);
    static void CheckForStatueGlass();
    static void CheckForDailyRewardCrate();
    static float GetIslandRainIntensity();
    static void TriggerIslandRain();
    static void ApplyGatherPotion();
    static bool AnyGatherableResourcesRegenerating();

    void Awake() override;
    void Update() override;
    void OnDisable() override;
    void OnDestroy() override;
    static std::span<const Field> Fields();

private:
    struct OutlineHolder
    {
        Ref<SpriteRenderer> sprite;
        Ref<SimpleSpriteEffects> effect;
        bool created = false; // by the island
        float saturation = 0; // before
        float lightness = 0;
    };
    // Subscribes or unsubscribes everything that the island listens to.
    template <class Change>
    void ForEachSubscription(Change change);
    void HandleMapReady();
    void HandleVillageReady();
    void FillWithLife();
    void HandleTrigger(const std::string& trigger, bool alreadyTriggered);
    void HandleIslandEventChoice(const std::string& id, int choice, Villager* villager);
    void HandleTechLevelUpgraded(SkillType skill);
    void HandlePuzzleStarted(const std::string& id);
    void HandlePuzzleFinished(const std::string& id);
    void HandleChapter(int newChapter, int oldChapter);
    void HandleServerInventoryUpdated();
    void HandleItemPurchased(std::vector<std::shared_ptr<ServerInventoryItem>>& items);
    void HandlePotionConsumed(std::vector<std::shared_ptr<ServerInventoryItem>>& items);
    void UsePotion(std::shared_ptr<ServerInventoryItem> potion);
    void UsePotionsLeft(double after);
    Routine FindPotionsLeft(double after);
    void ApplyPotion(const ServerInventoryItem& item);
    Routine ShowPotionUsedMenu(std::string id, std::string title, std::string message);
    void CreateFrog();
    void BeginFrogInfestation();
    Routine ProceedChapter(int chapter);
    Routine StrikeKraken();
    Routine Present(std::string flag);
    Routine CreatePincher();
    Routine CrackAppear();
    void DimVillager();
    void GetOutline(SpriteRenderer* sprite);
    void KeepOutlines(const std::vector<SpriteRenderer*>& sprites);
    static void RemoveOutline(OutlineHolder& holder);

    static inline Ref<Island> s_instance;
    ObjectList interactiveObjs;
    ObjectList things; // the same without villagers, who all have names of their own kind
    ObjectList subUpdatedObjects;
    int currentSubUpdate = 0;
    std::vector<OutlineHolder> outlineHolders;
    Ref<VillagerAnimationController> outLineVillager;
    bool m_hasLife = false; // the creatures are there
    RoutineHandle m_usingPotions;

    // Set in the scene.
    Ref<SceneObject> passiveEntitiesHolder;
    Ref<SceneObject> farm;
    Ref<SceneObject> fishingSpot;
    Ref<SceneObject> dailyRewardCrate;
    Ref<SceneObject> kraken;
    Ref<SceneObject> dropoffBoat;
    Ref<SceneObject> ghostBoat;
};

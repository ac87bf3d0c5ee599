#pragma once
#include "data/VillagerGender.h"
#include "engine/core/Component.h"
#include "engine/math/Vector.h"
#include "foundation/ClockTime.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

class Camera;
class InteractiveObject;
class SceneObject;
class Villager;
enum class SkillType : int;
struct VillagerSave;

// The roster of the open village, and what drives its life. There is one in each island scene.
//
// VillagerManager.cpp lists and creates villagers, VillagerPickers.cpp finds one for a purpose,
// VillageBuildings.cpp knows the nine buildings and how many villagers they house,
// VillagerManagerSimulation.cpp sets the village up, steps everybody and lets time pass.
class VillagerManager final : public Component
{
public:
    // None without an island scene.
    static VillagerManager* Instance() { return s_instance.Get(); }
    static bool Exists() { return static_cast<bool>(s_instance); }
    static bool IsReady() { return s_instance && s_instance->m_ready; }

    // Everybody walks these lists by index, for whoever is called may add and remove villagers.
    std::vector<Ref<Villager>> villagers;       // in order of registration, and the observer
    std::vector<Ref<Villager>> sortedVillagers; // those alive or dead, the youngest first
    std::vector<Ref<Villager>> dummyVillagers;  // shown in panels
    std::vector<Ref<Villager>> newVillagers;    // came after the village was first loaded
    // Invaders stand here and in no other list: they take no bed, no work and no number of the village's,
    // and are never saved. Whoever is created as aggressive joins them.
    std::vector<Ref<Villager>> aggressiveVillagers;
    std::vector<Ref<Villager>> justBornVillagers;
    bool allDead = false;
    int genderRatio = 50; // per cent boys; 50 balances the sexes

    void Awake() override;
    static std::span<const Field> Fields();

    // ---- Registration
    void AddVillager(Villager* villager);
    void AddDummyVillager(Villager* villager);
    void RemoveVillager(Villager* villager);
    void SortVillagers();

    // ---- Creation
    Villager* CreateVillager(std::shared_ptr<VillagerSave> status, bool aggressive);
    Villager* CreateVillagerWithPrefab(std::shared_ptr<VillagerSave> status, const std::string& prefab, bool aggressive);
    // The position plays no part: everybody arrives at a random place. Gender -1 leaves it to chance.
    Villager* CreateVillager(const std::string& lastName, SkillType skill, int skillAmount, int gender, int age, Vector3 position = {});
    Villager* CreateTwinVillager(const Villager* villager);
    Villager* CreateObserver();
    std::vector<int> GetAvailableVillagerIDs() const;
    bool AmINew(const Villager* villager) const;
    static bool IsAggressive(const InteractiveObject* object);
    void SendInvadersAway();

    // ---- Look-up and stepping. None when nobody fits.
    Villager* GetVillager(int id) const;
    Villager* GetVillager(std::string_view identifier) const;
    Villager* GetNextVillager(Villager* from, bool excludeDead);
    Villager* GetPreviousVillager(Villager* from, bool excludeDead);
    Villager* GetValidVillager(int index);

    // ---- Random pickers
    Villager* GetRandom();
    Villager* GetRandomMortal();
    std::vector<Villager*> GetMortals();
    Villager* GetRandomAliveVillager();
    Villager* GetRandomBreedableVillager(Villager* with);
    bool VillagersCanBreed(const Villager* a, const Villager* b) const;
    // A woman and a man could have children, but of no such couple do both cards allow it.
    bool IsNoCoupleAllowedChildren() const;
    Villager* GetRandomChildVillager(const Villager* from);
    Villager* GetRandomAdultVillager(const Villager* from);
    Villager* GetRandomJustBornVillager();
    Villager* GetRandomNursingVillager();
    Villager* GetRandomSickVillager(const Villager* from);
    void SicknessChanged() { m_knowsTheSick = false; }
    Villager* GetRandomHealthyVillager(const Villager* from);
    Villager* GetRandomDeadVillager();

    // ---- Counts
    int VillagersCount() const;      // with the unborn and those on boats
    int TotalVillagersCount() const; // alive or dead
    int MaxVillageSize() const;
    int RoomForVillagers() const;
    int RoomForChildren() const;
    bool VillageHasChief();
    bool AllVillagersAtMaxHealth() const;
    bool AnyChildVillagers() const;

    // ---- The nine buildings
    int GetTotalBuildingsProgress() const; // per cent
    std::string GetVillageBuildingProgress() const;
    int GetCountofRepairedBuildings() const;
    bool AreAllBuildingsFixed() const;

    // ---- Set-up and life
    void HandleMapReady();
    void CheckForSetup();
    void SetupVillagers(bool saveNewVillage, bool firstLoad);
    void UpdateVillagers();
    void SubUpdateVillagers();
    bool VillagersSimUpdate(int currentLoop, VillageTime currentTime, VillageTime startSim, const std::map<std::string, InteractiveObject*>& buildings);
    void VillagerTimeCheck(VillageTime) {}
    Camera* MainCamera() const { return m_mainCamera.Get(); }
    SceneObject* VillagerHolder() const { return m_villagerHolder.Get(); } // everybody stands below it

    // ---- The state of the village
    bool VillagersAliveCheck(const std::string& reason);
    bool AllVillagersDead() const;
    bool NoAdultVillagers() const;
    bool VillagersAllMale() const;
    bool VillagersAllFemale() const;
    bool UnbreedableVillage(bool excludeSick) const;
    // Women and girls, also ill ones and those on boats, who will be young enough for a child in so many years.
    int MothersInYears(int years) const;
    bool MayHaveChildren() const; // one day: who is ill gets well, and girls grow up
    void TriggerNewVillagerPopup(const std::string& id, int button);
    void VillagersAllSickCheck() const;
    void CheckVillageStatus() const;
    int ExtremeLimitGenderCorrect() const; // -1: free choice
    void SetGenderRatio(int value) { genderRatio = value; }
    void AddtoGenderRatio(int value) { genderRatio = std::clamp(genderRatio + value, 0, 100); }
    std::string GetVillageSkillDemos() const;
    std::string GetVillageDemographics() const;

private:
    static inline Ref<VillagerManager> s_instance;
    std::string m_villagerPrefabMale = "VillagerMale";
    std::string m_villagerPrefabFemale = "VillagerFemale";
    std::string m_villagerPrefabObserver = "Observer";
    Ref<SceneObject> m_villagerHolder;
    bool m_ready = false;
    bool m_mapReady = false;
    Ref<Camera> m_mainCamera;
    // In the order of the roster. Healers ask for them a hundred times before somebody falls ill or is cured.
    std::vector<Ref<Villager>> m_sick;
    bool m_knowsTheSick = false;

    Villager* Create(const std::string& prefab, const std::string& name, std::shared_ptr<VillagerSave> status, bool aggressive);
    Villager* CreateNumbered(const std::string& prefab, const char* kind, std::shared_ptr<VillagerSave> status, bool aggressive);
    int FreeInvaderID() const;
    Villager* Step(Villager* from, bool excludeDead, int direction);
};

/*
 * Keeps the lists of who is in the village and makes new villagers from records. Events subscribed
 * in Awake lead to the Add and Remove methods, which fill the lists, keep the age-sorted copy in
 * step and mark the cached list of the sick as out of date. The ways to create somebody from a
 * record settle prefab and number first and end in Create, which builds the object and loads the
 * record, but puts nobody on a list itself. Look-ups by number or identifier read the roster in
 * order of registration, while stepping to a neighbour follows the order of age.
 */
#include "villagers/VillagerManager.h"

#include "engine/core/Scenes.h"
#include "foundation/events/VillageEvents.h"
#include "foundation/events/VillagerEvents.h"
#include "foundation/RandomController.h"
#include "persistence/GameSaveVillagers.h"
#include "persistence/VillagerNaming.h"
#include "survival/AfflictionController.h"
#include "villagers/Villager.h"

#include <numeric>

REGISTER_COMPONENT(VillagerManager);

std::span<const Field> VillagerManager::Fields()
{
    // Static, because the returned span only points at the array and must outlive the call.
    static constexpr Field fields[] = {
        FIELD(VillagerManager, "villagerPrefabMale", m_villagerPrefabMale),
        FIELD(VillagerManager, "villagerPrefabFemale", m_villagerPrefabFemale),
        FIELD(VillagerManager, "villagerPrefabObserver", m_villagerPrefabObserver),
        FIELD(VillagerManager, "villagerHolder", m_villagerHolder),
    };
    return fields;
}

void VillagerManager::Awake()
{
    // From here on Instance and Exists answer, but IsReady stays false until SetupVillagers has
    // run.
    s_instance = this;
    EventManager::Game::VillagerRegistered.Subscribe(this, &VillagerManager::AddVillager);
    EventManager::Game::DummyVillagerRegistered.Subscribe(this, &VillagerManager::AddDummyVillager);
    EventManager::Game::VillagerUnregistered.Subscribe(this, &VillagerManager::RemoveVillager);
    // Heard once only: HandleMapReady unsubscribes itself when it is called.
    EventManager::Game::MapReady.Subscribe(this, &VillagerManager::HandleMapReady);
}

// ---- Registration

namespace
{
bool Holds(const std::vector<Ref<Villager>>& list, const Villager* villager)
{
    return std::ranges::any_of(list, [villager](const Ref<Villager>& one) { return one.Names(villager); });
}

// Also of one that is being destroyed.
bool Remove(std::vector<Ref<Villager>>& list, const Villager* villager)
{
    return std::erase_if(list, [villager](const Ref<Villager>& one) { return one.Names(villager); }) > 0;
}
}

// The aggressive flag is read at the time of the call and decides the list. Null and repeated
// registrations change no list, though they still make the next search for the sick start afresh.
void VillagerManager::AddVillager(Villager* villager)
{
    SicknessChanged(); // also when somebody gets another record
    // IsAggressive answers false for null, so this line is harmless before the test below.
    std::vector<Ref<Villager>>& list = IsAggressive(villager) ? aggressiveVillagers : villagers;
    if (!villager || Holds(list, villager))
        return;
    list.push_back(villager);
    if (IsAggressive(villager))
        return;
    sortedVillagers.push_back(villager);
    // Counted after the push, so the newcomer is included if alive. Invaders have left above, and
    // dummies do not set off a count.
    if (!villager->IsDummy())
        AfflictionController::UpdateMilestoneValues(SurvivalMilestone::Stat::HighestPopulation,
            static_cast<int>(std::ranges::count_if(villagers, [](const Ref<Villager>& one) { return one && one->IsAlive(); })));
    SortVillagers();
}

void VillagerManager::AddDummyVillager(Villager* villager)
{
    if (villager && !Holds(dummyVillagers, villager))
        dummyVillagers.push_back(villager);
}

// Tries each of these lists, so it does not matter how the villager was registered or whether the
// aggressive flag has changed since.
void VillagerManager::RemoveVillager(Villager* villager)
{
    SicknessChanged();
    Remove(villagers, villager);
    Remove(aggressiveVillagers, villager);
    Remove(dummyVillagers, villager);
    // Sorts again only if somebody was really taken out of the sorted list.
    if (Remove(sortedVillagers, villager))
        SortVillagers();
}

// Rebuilds the list from those who are alive or dead, so empty references and whoever is neither
// drop out. The order holds as of this call.
void VillagerManager::SortVillagers()
{
    std::vector<std::pair<float, Ref<Villager>>> byAge;
    byAge.reserve(sortedVillagers.size());
    for (const Ref<Villager>& villager : sortedVillagers)
        if (villager && (villager->IsAlive() || villager->IsDead()))
            byAge.emplace_back(villager->PreciseAge(), villager);
    // Compares ages only, each asked for once above. Equal ages keep their former order: 30.5,
    // 4.2, 30.5 becomes 4.2 and then the two of 30.5 as they stood.
    std::ranges::stable_sort(byAge, {}, &std::pair<float, Ref<Villager>>::first);
    sortedVillagers.clear();
    for (const auto& [age, villager] : byAge)
        sortedVillagers.push_back(villager);
}

bool VillagerManager::AmINew(const Villager* villager) const { return Holds(newVillagers, villager); }

bool VillagerManager::IsAggressive(const InteractiveObject* object)
{
    // Gives null for null and for objects that are no villagers, and both count as not aggressive.
    const Villager* villager = dynamic_cast<const Villager*>(object);
    return villager && villager->aggressive;
}

// ---- Creation

Villager* VillagerManager::Create(const std::string& prefab, const std::string& name, std::shared_ptr<VillagerSave> status, bool aggressive)
{
    SceneObject* object = Scenes::Instantiate(prefab, m_villagerHolder.Get());
    Villager* villager = object ? object->Get<Villager>() : nullptr;
    if (!villager)
        return nullptr;
    object->name = name;
    // Set before SetupLoad, so that the flag already holds while the record is being loaded.
    villager->aggressive = aggressive;
    villager->SetupLoad(std::move(status), false);
    return villager;
}

Villager* VillagerManager::CreateVillager(std::shared_ptr<VillagerSave> status, bool aggressive)
{
    if (!status)
        return nullptr;
    // Read before the call below, where the record is moved: arguments may be evaluated in any
    // order, and status could be empty by then.
    const VillagerGender gender = status->gender;
    const char* const word = gender == VillagerGender::female ? "Female" : gender == VillagerGender::male ? "Male" : "Unknown";
    // Only female gets the female prefab; an unknown gender gets the male one, but "Unknown" in
    // its name.
    return CreateNumbered(gender == VillagerGender::female ? m_villagerPrefabFemale : m_villagerPrefabMale, word, std::move(status), aggressive);
}

Villager* VillagerManager::CreateVillagerWithPrefab(std::shared_ptr<VillagerSave> status, const std::string& prefab, bool aggressive)
{
    return status ? CreateNumbered(prefab, "Special", std::move(status), aggressive) : nullptr;
}

// Needs a record, which both callers check. An invader's number is replaced whatever it was;
// otherwise a number of zero or more is kept, and only a negative one is exchanged for a free
// number and a new unique one.
Villager* VillagerManager::CreateNumbered(const std::string& prefab, const char* kind, std::shared_ptr<VillagerSave> status, bool aggressive)
{
    if (aggressive)
        status->id = FreeInvaderID();
    else if (status->id < 0)
    {
        status->id = GameSave::GetFreeVillagerID();
        status->uniqueId = GameSave::GetFreeVillagerUniqueID();
    }
    // Padded to three digits: 7 and "Female" give Villager_007_Female, while 1000 stays as it is.
    const std::string name = fmt::format("Villager_{:03}_{}", status->id, kind);
    return Create(prefab, name, std::move(status), aggressive);
}

// Beyond those of the village, which is numbered by what is saved.
int VillagerManager::FreeInvaderID() const
{
    int id = 1000;
    // Takes the lowest gap: with 1000 and 1002 listed the answer is 1001. The lambda is made anew
    // on each round and so sees the raised id.
    while (std::ranges::any_of(aggressiveVillagers, [id](const Ref<Villager>& one) { return one && one->ID() == id; }))
        ++id;
    return id;
}

Villager* VillagerManager::CreateVillager(const std::string& lastName, SkillType skill, int skillAmount, int gender, int age, Vector3)
{
    const std::string family = lastName.empty() ? VillagerNaming::DrawFamily() : lastName;
    // Settled before the name is drawn, which depends on it. A draw below 50 gives 0, any other 1;
    // genderRatio has no say here.
    if (gender == -1)
        gender = RandomController::GetInt(100, 0) < 50 ? 0 : 1;
    const auto itsGender = static_cast<VillagerGender>(gender);
    const std::string name = VillagerNaming::Draw(itsGender, family);
    return CreateVillager(VillagerSave::Newborn(name, skill, skillAmount, itsGender, static_cast<float>(age)), false);
}

Villager* VillagerManager::CreateTwinVillager(const Villager* villager)
{
    return villager && villager->GetStatus() ? CreateVillager(VillagerSave::TwinOf(*villager->GetStatus()), false) : nullptr;
}

// Goes straight to Create without a record, so the observer gets no number.
Villager* VillagerManager::CreateObserver() { return Create(m_villagerPrefabObserver, "Observer", nullptr, false); }

// The lowest free numbers below 100, at most five: with 0, 1 and 3 taken they are 2, 4, 5, 6 and
// 7. Invaders do not count, as GetVillager searches only the roster.
std::vector<int> VillagerManager::GetAvailableVillagerIDs() const
{
    constexpr size_t wanted = 5;
    std::vector<int> free;
    for (int id = 0; id < 100 && free.size() < wanted; ++id)
        if (!GetVillager(id))
            free.push_back(id);
    return free;
}

// ---- Look-up and stepping

Villager* VillagerManager::GetVillager(int id) const
{
    for (const Ref<Villager>& villager : villagers)
        if (villager && villager->ID() == id)
            return villager.Get();
    return nullptr;
}

Villager* VillagerManager::GetVillager(std::string_view identifier) const
{
    for (const Ref<Villager>& villager : villagers)
        if (villager && villager->Identifier() == identifier)
            return villager.Get();
    return nullptr;
}

Villager* VillagerManager::GetValidVillager(int index)
{
    int before = 0;
    for (const Ref<Villager>& villager : villagers)
    {
        if (!villager)
            continue;
        // With numbers 2, 4 and 7 in that order, index 5 passes over 2 and 4 and returns 7. An
        // index beyond the last number falls through to a random mortal.
        if ((villager->IsAlive() || villager->IsDead()) && before <= index && villager->ID() >= index)
            return villager.Get();
        before = villager->ID();
    }
    return GetRandomMortal();
}

Villager* VillagerManager::GetNextVillager(Villager* from, bool excludeDead) { return Step(from, excludeDead, 1); }
Villager* VillagerManager::GetPreviousVillager(Villager* from, bool excludeDead) { return Step(from, excludeDead, -1); }

Villager* VillagerManager::Step(Villager* from, bool excludeDead, int direction)
{
    const int count = static_cast<int>(sortedVillagers.size());
    const int start = static_cast<int>(std::ranges::find(sortedVillagers, from, &Ref<Villager>::Get) - sortedVillagers.begin());
    // Null is tested as well, since the search could match an empty reference. An empty list also
    // ends here, with start and count both 0.
    if (!from || start == count)
        return excludeDead ? GetRandomAliveVillager() : GetRandomMortal();
    for (int step = 1; step < count; ++step)
    {
        // Adding count keeps the sum positive when going back: from place 0 of 4, one step back is
        // (0 - 1 + 4) % 4 = 3.
        Villager* villager = sortedVillagers[static_cast<size_t>((start + direction * step + count) % count)].Get();
        if (villager && !(excludeDead && villager->IsDead()))
            return villager;
    }
    // Reached when nobody else fits, so the caller keeps the same villager, even a dead one with
    // excludeDead set.
    return from;
}

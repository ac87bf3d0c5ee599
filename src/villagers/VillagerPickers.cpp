// Somebody at random, for a purpose.
#include "data/GameSettings.h"
#include "foundation/RandomExtensions.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveVillages.h"
#include "villagers/Villager.h"
#include "villagers/VillagerManager.h"

namespace
{
using Roster = std::vector<Ref<Villager>>;

// Keeps the order of the roster and skips empty references, so the conditions passed in never have
// to test for null. The result holds plain pointers and is meant for use at once, not for keeping.
template <class Fits>
std::vector<Villager*> Filter(const Roster& roster, Fits fits)
{
    std::vector<Villager*> chosen;
    for (const Ref<Villager>& villager : roster)
        if (villager && fits(*villager))
            chosen.push_back(villager.Get());
    return chosen;
}

template <class Fits>
Villager* Pick(const Roster& roster, Fits fits)
{
    return RandomExtensions::GetRandom(Filter(roster, fits));
}

// Some are counted from the end of the list, which the draws of a test can tell.
template <class Fits>
Villager* PickFromEnd(const Roster& roster, Fits fits)
{
    std::vector<Villager*> chosen = Filter(roster, fits);
    // Turned after filtering: of A, B and C who fit, the draw works on C, B, A.
    std::ranges::reverse(chosen);
    return RandomExtensions::GetRandom(chosen);
}

bool IsFree(Villager& villager)
{
    return !villager.IsBusyWithAnotherVillager() && !villager.IsDoingUserPlan() && !villager.IsCarryingObjects();
}
}

Villager* VillagerManager::GetRandom()
{
    return Pick(villagers, [](const Villager&) { return true; });
}

// Leaves out whoever is neither alive nor dead, whom GetRandom above can return.
std::vector<Villager*> VillagerManager::GetMortals()
{
    return Filter(villagers, [](const Villager& one) { return one.IsAlive() || one.IsDead(); });
}

Villager* VillagerManager::GetRandomMortal() { return RandomExtensions::GetRandom(GetMortals()); }

Villager* VillagerManager::GetRandomAliveVillager()
{
    return PickFromEnd(villagers, std::mem_fn(&Villager::IsAlive));
}

Villager* VillagerManager::GetRandomChildVillager(const Villager* from)
{
    // A null from excludes nobody.
    return Pick(villagers, [from](Villager& one) { return &one != from && one.IsAlive() && one.IsNotAdult() && IsFree(one); });
}

Villager* VillagerManager::GetRandomAdultVillager(const Villager* from)
{
    return Pick(villagers, [from](Villager& one) { return &one != from && one.IsAlive() && one.IsAdult() && IsFree(one); });
}

Villager* VillagerManager::GetRandomJustBornVillager()
{
    // RemoveVillager does not touch this list, so references that have become empty are cleared
    // out here.
    std::erase_if(justBornVillagers, [](const Ref<Villager>& one) { return !one; });
    return PickFromEnd(justBornVillagers, [](const Villager&) { return true; });
}

Villager* VillagerManager::GetRandomNursingVillager()
{
    // Goes by pregnancy, whatever the name suggests.
    return Pick(villagers, [](const Villager& one) { return one.IsAlive() && one.IsPregnant(); });
}

Villager* VillagerManager::GetRandomSickVillager(const Villager* from)
{
    // Sets the flag and tests its old value in one go, so the list is built only on the first call
    // after SicknessChanged. Whoever changes a villager's sickness must therefore see that it is
    // called.
    if (!std::exchange(m_knowsTheSick, true))
    {
        m_sick.clear();
        std::ranges::copy_if(villagers, std::back_inserter(m_sick), [](const Ref<Villager>& one) { return one && one->IsSick(); });
    }
    // Life is tested at each draw, since somebody may have died after the list was built.
    return Pick(m_sick, [from](const Villager& one) { return &one != from && one.IsAlive(); });
}

Villager* VillagerManager::GetRandomHealthyVillager(const Villager* from)
{
    return Pick(villagers, [from](const Villager& one) { return &one != from && !one.IsSick() && one.IsAlive(); });
}

Villager* VillagerManager::GetRandomDeadVillager()
{
    return PickFromEnd(villagers, [](Villager& one) {
        return one.IsDead() && one.VillagerInteractingCount() == 0 && !one.BeingCarried() && !one.IsAlreadyBuried();
    });
}

// ---- A partner

namespace
{
bool AreCouple(const Villager& a, const Villager& b)
{
    // The tests for -1 are needed: -1 differs from 0 and 1, so unequal genders alone would let it
    // through.
    return &a != &b && a.Gender() != -1 && b.Gender() != -1 && a.Gender() != b.Gender() && a.IsFertile() && b.IsFertile()
        && !a.IsPastMotherhood() && !b.IsPastMotherhood()
        && a.GetStatus()->autoBreed && b.GetStatus()->autoBreed;
}
}

bool VillagerManager::VillagersCanBreed(const Villager* a, const Villager* b) const
{
    // Does not ask whether the two are free at the moment, unlike the search for a partner below.
    return a && b && AreCouple(*a, *b) && RoomForChildren() > 0;
}

bool VillagerManager::IsNoCoupleAllowedChildren() const
{
    // Who is ill gets well, and who carries a child will have done so one day.
    const auto isThere = [this](int gender, bool onlyAllowed) {
        return std::ranges::any_of(villagers, [&](const Ref<Villager>& one) {
            return one && one->IsAlive() && one->Gender() == gender && one->IsBreedableAdult() && !one->IsPastMotherhood()
                && (one->GetStatus()->autoBreed || !onlyAllowed);
        });
    };
    // Each gender can be looked for on its own, as any one of the first goes with any one of the
    // second.
    const auto isCoupleThere = [&](bool onlyAllowed) { return isThere(0, onlyAllowed) && isThere(1, onlyAllowed); };
    // True if, say, the only fitting villager of gender 1 has autoBreed off; one more with it on
    // makes it false. Without room it is false too, for then the cards are not what stands in the
    // way.
    return RoomForChildren() > 0 && isCoupleThere(false) && !isCoupleThere(true);
}

Villager* VillagerManager::GetRandomBreedableVillager(Villager* with)
{
    if (!with || with->Gender() == -1)
        return nullptr;
    // No number is drawn while there is enough food. When it is short and the chance is 30, a draw
    // of 31 ends the search and 30 lets it go on.
    if (GameSave::GetCurrency("FD") < GameSettings::foodOkLevel && GameSettings::chanceOfMatingWhileHungry < RandomController::GetInt(100, 0))
        return nullptr;
    if (RoomForChildren() <= 0)
        return nullptr;
    const bool simulating = GameSave::IsSimulating();
    // While time is being simulated, somebody who is busy or carrying things will do as well.
    return Pick(villagers, [&](Villager& one) { return AreCouple(*with, one) && (simulating || IsFree(one)); });
}

// ---- Counts

int VillagerManager::TotalVillagersCount() const
{
    return static_cast<int>(std::ranges::count_if(villagers, [](const Ref<Villager>& one) { return one && (one->IsAlive() || one->IsDead()); }));
}

bool VillagerManager::VillageHasChief()
{
    return std::ranges::any_of(villagers, [](const Ref<Villager>& one) { return one && one->IsAlive() && one->IsChief(); });
}

bool VillagerManager::AllVillagersAtMaxHealth() const
{
    // The dead are passed over and an empty roster counts as healthy; a single living villager at
    // 99 makes it false.
    return GameSave::IsNewVillage() || std::ranges::none_of(villagers, [](const Ref<Villager>& one) { return one && one->IsAlive() && one->Health() < 100; });
}

bool VillagerManager::AnyChildVillagers() const
{
    // Asks IsBreedableAdult, whereas GetRandomChildVillager goes by IsNotAdult and also wants
    // somebody free, so a yes here does not promise a pick there.
    return std::ranges::any_of(villagers, [](const Ref<Villager>& one) { return one && one->IsAlive() && !one->IsBreedableAdult(); });
}

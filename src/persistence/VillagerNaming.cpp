/*
 * Draws names from the lists in DataStorage and checks them against the villagers stored in
 * GameSave. Nothing is reserved here: a drawn name counts as taken only once somebody who bears it
 * is among the stored ones.
 */
#include "persistence/VillagerNaming.h"

#include "data/DataStorage.h"
#include "data/VillagerNames.h"
#include "foundation/RandomExtensions.h"
#include "persistence/GameSaveVillagers.h"

namespace
{
template <class Test>
std::ptrdiff_t CountLiving(Test test)
{
    return std::ranges::count_if(GameSave::Villagers().GetObjects(), [&](const auto& one) { return one->health > 0 && test(*one); });
}
}

std::string VillagerNaming::Draw(VillagerGender gender, const std::string& family)
{
    const VillagerNames& names = DataStorage::VillagerNameCollection();
    const std::vector<std::string>& all = gender == VillagerGender::female ? names.FemaleNames : names.MaleNames;
    std::vector<std::string> free;
    std::ranges::copy_if(all, std::back_inserter(free), [&](const std::string& name) {
        // Who lies in a grave keeps the whole name.
        const auto bears = [&](const auto& one) { return one->firstName() == name && (one->health > 0 || one->lastName() == family); };
        return std::ranges::none_of(GameSave::Villagers().GetObjects(), bears);
    });
    // When every first name is taken the whole list is open again, so a namesake is possible then.
    const std::string first = RandomExtensions::GetRandom(free.empty() ? all : free);
    return family.empty() ? first : first + " " + family;
}

std::string VillagerNaming::DrawFamily()
{
    return RandomExtensions::GetRandom(DataStorage::VillagerNameCollection().LastNames);
}

const std::string& VillagerNaming::RarerFamily(const std::string& father, const std::string& mother)
{
    const auto size = [](const std::string& family) {
        return CountLiving([&](const VillagerSave& one) { return one.lastName() == family; });
    };
    // With 4 living of the father's family and 2 of the mother's the child gets the mother's name;
    // at 3 and 3 the father's. The result refers to one of the arguments, so both must outlive its
    // use.
    return mother.empty() || size(father) <= size(mother) ? father : mother;
}

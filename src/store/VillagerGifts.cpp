/*
 * Makes villagers out of gifts in two steps. Add finds the kind in a table, then creates, dresses
 * and saves each villager and remembers them; Deliver brings all that were remembered on one boat
 * and tells the game of them. Several gifts can thus be added before a single arrival.
 */
#include "store/VillagerGifts.h"

#include "data/EnumConvert.h"
#include "data/GameSettings.h"
#include "foundation/events/VillagerEvents.h"
#include "foundation/RandomController.h"
#include "liveops/AnalyticSystem.h"
#include "villagers/People.h"
#include "villagers/VillagerManager.h"
#include "world/Island.h"

namespace
{
enum class Equipment
{
    None,
    Skill,
    SkillAndClothes
};
// Knows and Add both look up names here, so a new kind of this sort takes only another row.
constexpr struct Kind
{
    std::string_view name;
    int gender; // -1 leaves it to chance
    bool isBaby;
    Equipment equipment;
} kinds[] = {
    {"villagers", -1, false, Equipment::None},
    {"baby", -1, true, Equipment::None},
    {"fvillagers", static_cast<int>(VillagerGender::female), false, Equipment::None},
    {"mvillagers", static_cast<int>(VillagerGender::male), false, Equipment::None},
    {"svillagers", -1, false, Equipment::Skill},
    {"specvillagers", -1, false, Equipment::SkillAndClothes},
};

int SkillAmount(const std::string& level)
{
    if (level == "trainee")
        return GameSettings::traineeSkillLevel;
    if (level == "adept")
        return GameSettings::adeptSkillLevel;
    // Any other level, an empty one included, gives no skill points.
    return level == "master" ? GameSettings::masterSkillLevel : 0;
}
}

bool VillagerGifts::Knows(std::string_view kind) { return std::ranges::find(kinds, kind, &Kind::name) != std::end(kinds); }

bool VillagerGifts::Add(std::string_view name, const Rewards::Bonus& gift)
{
    const auto kind = std::ranges::find(kinds, name, &Kind::name);
    if (kind == std::end(kinds))
        return false;
    VillagerManager* manager = VillagerManager::Instance();
    // Still true, because false is kept for gifts that are no villagers.
    if (!manager)
        return true;
    const bool isSkilled = kind->equipment != Equipment::None;
    // An amount of zero or less creates nobody, and the gift still counts as handled.
    for (int i = 0; i < gift.amount; ++i)
    {
        const int age = kind->isBaby ? GameSettings::ageBaby : GameSettings::ageCanBreed + RandomController::GetInt(4, 0);
        const int gender = kind->gender >= 0 ? kind->gender : RandomController::GetInt(2, 0);
        Villager* villager = manager->CreateVillager("", isSkilled ? EnumConvert::ToSkillType(gift.itemType) : SkillType::none,
            isSkilled ? SkillAmount(gift.itemSkill) : 0, gender, age);
        // One that can't be created is left out, and the others still come.
        if (!villager)
            continue;
        if (kind->equipment == Equipment::SkillAndClothes && !gift.itemExtra1.empty())
            GiveNecklace(villager, gift.itemExtra1);
        if (kind->equipment == Equipment::SkillAndClothes && !gift.itemExtra2.empty())
            GiveOutfit(villager, gift.itemExtra2);
        // After the clothes, so that they are saved along with the villager.
        SaveNow(villager);
        m_villagers.push_back(RefTo(villager));
    }
    return true;
}

void VillagerGifts::Deliver()
{
    if (m_villagers.empty())
        return;
    std::vector<Ref<Villager>> arriving;
    // Whoever has ceased to exist since Add is passed over.
    for (const Ref<Villager>& villager : m_villagers)
        if (villager)
            arriving.push_back(villager);
    Island::DropOffBoat(arriving);
    EventManager::Game::OnVillagersUpdated();
    VillagerManager* manager = VillagerManager::Instance();
    // With 3 arriving, room for 3 is reported and room for 4 is not.
    if (manager && manager->RoomForVillagers() <= static_cast<int>(arriving.size()))
        AnalyticSystem::ReportEvent("HFSG.VILLAGE.MAX_POPULATION_REACHED", "populationMax", manager->MaxVillageSize());
}

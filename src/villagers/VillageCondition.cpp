// How the village as a whole is doing: who is left, who can have children, what reports say of it.
#include "data/GameSettings.h"
#include "foundation/DebugTool.h"
#include "foundation/RandomController.h"
#include "foundation/VillageInPlay.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/GameSaveVillages.h"
#include "screen/AlertPop.h"
#include "screen/GameController.h"
#include "screen/NewVillageMenu.h"
#include "screen/ReviveVillagerPopup.h"
#include "screen/Stage.h"
#include "survival/AfflictionController.h"
#include "villagers/Villager.h"
#include "villagers/VillagerManager.h"
#include "world/Island.h"

namespace
{
using Roster = std::vector<Ref<Villager>>;

// Empty references and the dead are passed over before the test is asked, so a test may rely on a
// living villager.
template <class Test>
bool AnyAlive(const Roster& villagers, Test test)
{
    return std::ranges::any_of(villagers, [&](const Ref<Villager>& villager) { return villager && villager->IsAlive() && test(*villager); });
}

template <class Test>
int CountAlive(const Roster& villagers, Test test)
{
    return static_cast<int>(std::ranges::count_if(villagers, [&](const Ref<Villager>& villager) { return villager && villager->IsAlive() && test(*villager); }));
}

// A villager without a record has gender -1 and is neither male nor female.
bool IsMale(const Villager& villager) { return villager.Gender() == 0; }
bool IsFemale(const Villager& villager) { return villager.Gender() == 1; }
}

// ---- Everybody has died

bool VillagerManager::VillagersAliveCheck(const std::string& reason)
{
    // The loss is announced once: allDead then holds back further calls, which answer true like
    // those for a living village. TriggerNewVillagerPopup clears the mark.
    if (allDead || !AllVillagersDead())
        return true;
    DebugTool::Log("ALL VILLAGERS ARE DEAD {}", reason);
    allDead = true;
    SendInvadersAway();
    if (!VillageInPlay::IsSurvival())
        TriggerNewVillagerPopup("", 0);
    else
        AfflictionController::TellLoss(reason);
    return false;
}

void VillagerManager::SendInvadersAway()
{
    // Walks over a copy, so that the list itself may change while invaders leave.
    for (const Ref<Villager>& invader : std::vector(aggressiveVillagers))
        if (invader)
            invader->LeaveIsland();
}

// Both arguments are ignored. Clearing the mark lets the next check announce a loss again.
void VillagerManager::TriggerNewVillagerPopup(const std::string&, int)
{
    allDead = false;
    // It waits for whatever is told on the island, but not for a menu: the summary of the time away makes room for it.
    Stage::WhenFree(Act::Lesson, [] {
        // Asked when the stage is free and not when the popup was requested: by then somebody may
        // have arrived, another menu may be asking, or the manager may be gone. That is why the
        // function captures nothing and goes through s_instance.
        const bool isAsked = NewVillageMenu::CheckOpen() || ReviveVillagerPopup::CheckOpen();
        if (!isAsked && s_instance && s_instance->AllVillagersDead())
            ReviveVillagerPopup::ShowRevivePopUp();
    });
}

// ---- What may be wrong with a village. A new one has nobody yet, and nothing is wrong with it.

bool VillagerManager::AllVillagersDead() const
{
    // A boat under way still brings people, so the village isn't lost while one is active.
    return !GameSave::IsNewVillage() && !Island::BoatsActive() && !AnyAlive(villagers, [](const Villager&) { return true; });
}

bool VillagerManager::NoAdultVillagers() const
{
    return !GameSave::IsNewVillage() && !AnyAlive(villagers, std::mem_fn(&Villager::IsAdult));
}

// Tells that no living woman is left, not that there are men: with nobody alive both this and its
// counterpart are true.
bool VillagerManager::VillagersAllMale() const { return !GameSave::IsNewVillage() && !AnyAlive(villagers, IsFemale); }
bool VillagerManager::VillagersAllFemale() const { return !GameSave::IsNewVillage() && !AnyAlive(villagers, IsMale); }

// True unless there is at least one possible parent of each gender. CanBreed also looks at room
// for a child, so a full village can count as unbreedable; with excludeSick the sick don't count
// as parents.
bool VillagerManager::UnbreedableVillage(bool excludeSick) const
{
    if (GameSave::IsNewVillage())
        return false;
    const auto hasParent = [&](int gender) {
        return std::ranges::any_of(villagers, [&](const Ref<Villager>& villager) {
            return villager && villager->Gender() == gender && villager->CanBreed() && !(excludeSick && villager->IsSick());
        });
    };
    return !hasParent(0) || !hasParent(1);
}

// Counts living women who will still be below ageElderly after the given years. One aged 40, asked
// about 5 years ahead, counts if 45 is below that age. There is no lower limit, so girls count
// too.
int VillagerManager::MothersInYears(int years) const
{
    return static_cast<int>(std::ranges::count_if(villagers, [years](const Ref<Villager>& one) {
        return one && one->Health() > 0 && one->Gender() == 1 && one->Age() + years < GameSettings::ageElderly;
    }));
}

// A pregnancy is enough by itself, even with no man left. Otherwise it takes a woman who isn't
// elderly and a living male of whatever age.
bool VillagerManager::MayHaveChildren() const
{
    const auto any = [this](auto test) {
        return std::ranges::any_of(villagers, [&](const Ref<Villager>& one) { return one && one->Health() > 0 && test(*one); });
    };
    return any(std::mem_fn(&Villager::IsPregnant)) || (MothersInYears(0) > 0 && any(IsMale));
}

void VillagerManager::VillagersAllSickCheck() const
{
    const auto isSick = [](const Villager& villager) { return villager.IsSick(); };
    // The first test keeps a village without living people from being reported as sick.
    if (AnyAlive(villagers, isSick) && !AnyAlive(villagers, std::not_fn(isSick)))
        AnalyticSystem::ReportEvent("HFSG.VILLAGE.ALL_VILLAGERS_SICK");
}

void VillagerManager::CheckVillageStatus() const
{
    const int females = CountAlive(villagers, IsFemale), males = CountAlive(villagers, IsMale);
    // Comes first, because a single villager would also pass for a village of one gender.
    if (females + males == 1)
        AnalyticSystem::ReportEvent("HFSG.VILLAGE.ONE_VILLAGER_LEFT", "villagerSex", females == 1 ? "female" : "male");
    else if (females == 0 || males == 0)
        AnalyticSystem::ReportEvent(males > 0 ? "HFSG.VILLAGE.ALL_VILLAGERS_MALE" : "HFSG.VILLAGE.ALL_VILLAGERS_FEMALE");
}

// ---- Boy or girl

int VillagerManager::ExtremeLimitGenderCorrect() const
{
    // Answers 1 for a girl, 0 for a boy and -1 when the village needs no correction.
    constexpr int fewest = 3;
    constexpr float greatestShare = 0.51f;
    const int females = CountAlive(villagers, IsFemale), males = CountAlive(villagers, IsMale);
    // An overriding ratio is a fraction and becomes a percentage, 0.25 to 25. It is the share of
    // boys: random numbers below it give 0. Anything but 50 decides at once, without a look at who
    // lives here.
    const int ratio = AfflictionController::GenderRatioOverridden() ? static_cast<int>(AfflictionController::GenderRatio() * 100) : genderRatio;
    if (ratio != 50)
        return RandomController::GetInt(100, 0) >= ratio ? 1 : 0;
    const bool boyWanted = males < females;
    const float share = static_cast<float>(std::max(females, males)) / static_cast<float>(females + males);
    // Three men and four women have a share of 4/7, about 0.57, so a boy is wanted; five of each
    // give 0.5 and -1. With fewer than three of one gender the rarer one is chosen, and a girl
    // when both are equal. In an empty village the share is 0/0, but the test for fewest decides
    // before it is looked at.
    return std::min(females, males) < fewest || share > greatestShare ? (boyWanted ? 0 : 1) : -1;
}

// ---- For reports

std::string VillagerManager::GetVillageSkillDemos() const
{
    const auto count = [&](SkillType skill) {
        return CountAlive(villagers, [&](const Villager& villager) { return villager.PreferedSkill() == skill; });
    };
    // Breeding is counted among None, since the text has no letter of its own for it.
    return fmt::format("B{}H{}F{}R{}G{}None{}", count(SkillType::construction), count(SkillType::healing), count(SkillType::farming),
        count(SkillType::research), count(SkillType::crafting), count(SkillType::none) + count(SkillType::breeding));
}

std::string VillagerManager::GetVillageDemographics() const
{
    // The lower age belongs to the group and the upper one doesn't, so somebody exactly at
    // ageAdult is an adult and no kid, and nobody is counted in two age groups.
    const auto between = [&](int youngest, int oldest) {
        return CountAlive(villagers, [&](const Villager& villager) { return villager.Age() >= youngest && villager.Age() < oldest; });
    };
    constexpr int nobodyIsOlder = std::numeric_limits<int>::max();
    return fmt::format("female{},male{},kids{},adult{},fertile{},eldery{}", CountAlive(villagers, IsFemale), CountAlive(villagers, IsMale),
        between(0, GameSettings::ageAdult), between(GameSettings::ageAdult, GameSettings::ageCanBreed),
        between(GameSettings::ageCanBreed, GameSettings::ageElderly), between(GameSettings::ageElderly, nobodyIsOlder));
}

/*
 * Offers what a villager can tell or do as free functions that mostly accept null. Questions
 * answer null with a neutral value, and orders to null do nothing, so callers need not check
 * first. Each one passes straight on to the Villager, which holds all the state; ForEachLiving
 * goes through the roster and uses the same IsLiving as everybody else.
 */
#include "villagers/People.h"

#include "engine/core/SceneObject.h"
#include "villagers/Villager.h"
#include "villagers/VillagerManager.h"

void ForEachLiving(const std::function<void(Villager*)>& tell)
{
    const VillagerManager* roster = VillagerManager::Instance();
    // Goes by index and reads the size anew each round, so the callback may add villagers to the
    // roster; living newcomers at the end get their turn too. Without a roster the loop does not
    // start.
    for (size_t i = 0; roster && i < roster->villagers.size(); ++i)
        if (Villager* villager = roster->villagers[i].Get(); IsLiving(villager))
            tell(villager);
}

// Null for an object that is no villager, and for null itself.
Villager* AsVillager(InteractiveObject* object) { return dynamic_cast<Villager*>(object); }
Villager* AsVillager(const SceneObject& object) { return object.Get<Villager>(); }
InteractiveObject* AsObject(Villager* villager) { return villager; }
// Takes a reference, so unlike most functions here it needs a villager that exists.
SceneObject& ObjectOf(const Villager& villager) { return villager.Object(); }
Ref<Villager> RefTo(Villager* villager) { return villager; }

std::shared_ptr<VillagerSave> RecordOf(const Villager* villager) { return villager ? villager->GetStatus() : nullptr; }
// Nobody has the number -1, so that it is not mistaken for number 0.
int NumberOf(const Villager* villager) { return villager ? villager->ID() : -1; }
std::string IdentifierOf(const Villager* villager) { return villager ? villager->Identifier() : ""; }
// Reports get the word "null" rather than an empty text.
std::string StatusForReports(const Villager* villager) { return villager ? villager->GetAnalyticStatus() : "null"; }
VillagerGender GenderOf(const Villager* villager) { return villager ? static_cast<VillagerGender>(villager->Gender()) : VillagerGender::none; }
// Null gives 0, the same as a newborn; ask IsLiving first where the difference counts.
int AgeOf(const Villager* villager) { return villager ? villager->Age() : 0; }
bool IsAdult(const Villager* villager) { return villager && villager->IsAdult(); }
int SkillOf(const Villager* villager, SkillType skill) { return villager ? villager->GetSkill(skill) : 0; }

// The amount is a change to the skill, not its new value.
void Learn(Villager* villager, SkillType skill, int amount)
{
    if (villager)
        villager->ModifySkill(skill, amount);
}

SkillType PreferredSkillOf(const Villager* villager) { return villager ? villager->PreferedSkill() : SkillType::none; }

void Prefer(Villager* villager, SkillType skill)
{
    if (villager)
        villager->SetPreferedSkill(skill);
}

bool IsChief(const Villager* villager) { return villager && villager->IsChief(); }

void MakeChief(Villager* villager)
{
    if (villager)
        villager->SetChief();
}

bool IsEnlighted(const Villager* villager) { return villager && villager->IsEnlighted(); }

void EndEnlightenment(Villager* villager)
{
    if (villager)
        villager->ResetEnlighted();
}

void SaveNow(Villager* villager)
{
    if (villager)
        villager->ForceSave();
}

VillagerAnimationController* FigureOf(const Villager* villager) { return villager ? villager->GetAnimator() : nullptr; }

void GiveNecklace(Villager* villager, const std::string& necklace)
{
    if (villager)
        villager->SetNecklace(necklace);
}

void GiveOutfit(Villager* villager, const std::string& outfit)
{
    if (villager)
        villager->SetClothing(outfit);
}

// Saves the record first, then brings the figure's accessories up to date. To be called after the
// looks have been changed.
void ShowNewLooks(Villager* villager)
{
    if (!villager)
        return;
    villager->Save();
    villager->UpdateAccessories();
}

bool IsLiving(const Villager* villager) { return villager && villager->IsAlive(); }
// Not the opposite of IsLiving: null is neither living nor dead, so both give false.
bool IsDead(const Villager* villager) { return villager && villager->IsDead(); }

void Kill(Villager* villager, const std::string& reason)
{
    if (villager)
        villager->SetDead(reason);
}

int HealthOf(const Villager* villager) { return villager ? villager->Health() : 0; }

// Adds to the present health: 40 and 15 ask for 55, and a negative number weakens. Any limit is
// left to SetHealth.
void Strengthen(Villager* villager, int health)
{
    if (villager)
        villager->SetHealth(villager->Health() + health);
}

bool IsSick(const Villager* villager) { return villager && villager->IsSick(); }

void MakeSick(Villager* villager, const std::string& cause)
{
    if (!villager)
        return;
    // The cause is set before the sickness begins. An empty one is not passed on, so a cause set
    // earlier is not overwritten here.
    if (!cause.empty())
        villager->SetCauseOfSickness(cause);
    villager->SetSick(true);
}

void Cure(Villager* villager)
{
    if (villager)
        villager->SetSick(false);
}

bool IsPregnant(const Villager* villager) { return villager && villager->IsPregnant(); }
// Null cannot breed, so pairs can be tested without checking each half first.
bool CanBreed(const Villager* villager) { return villager && villager->CanBreed(); }

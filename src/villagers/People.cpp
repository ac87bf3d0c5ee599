#include "villagers/People.h"

#include "villagers/Villager.h"

std::shared_ptr<VillagerSave> RecordOf(const Villager* villager) { return villager ? villager->GetStatus() : nullptr; }
bool IsLiving(const Villager* villager) { return villager && villager->IsAlive(); }
bool IsDead(const Villager* villager) { return villager && villager->IsDead(); }
int AgeOf(const Villager* villager) { return villager ? villager->Age() : 0; }
bool IsAdult(const Villager* villager) { return villager && villager->IsAdult(); }
int SkillOf(const Villager* villager, SkillType skill) { return villager ? villager->GetSkill(skill) : 0; }
std::string StatusForReports(const Villager* villager) { return villager ? villager->GetAnalyticStatus() : "null"; }
int NumberOf(const Villager* villager) { return villager ? villager->ID() : -1; }
std::string IdentifierOf(const Villager* villager) { return villager ? villager->Identifier() : ""; }
SkillType BestSkillOf(const Villager* villager) { return villager ? villager->MaxSkillType() : SkillType::none; }
SkillType PreferredSkillOf(const Villager* villager) { return villager ? villager->PreferedSkill() : SkillType::none; }

void Rename(Villager* villager, const std::string& name)
{
    if (villager)
        villager->SetName(name);
}

void Prefer(Villager* villager, SkillType skill)
{
    if (villager)
        villager->SetPreferedSkill(skill);
}

void GiveNecklace(Villager* villager, const std::string& necklace)
{
    if (villager)
        villager->SetNecklace(necklace);
}

void SaveNow(Villager* villager)
{
    if (villager)
        villager->ForceSave();
}

Villager* AsVillager(InteractiveObject* object) { return dynamic_cast<Villager*>(object); }
InteractiveObject* AsObject(Villager* villager) { return villager; }
SceneObject& ObjectOf(const Villager& villager) { return villager.Object(); }
Ref<Villager> RefTo(Villager* villager) { return villager; }
VillagerAnimationController* FigureOf(const Villager* villager) { return villager ? villager->GetAnimator() : nullptr; }

int HealthOf(const Villager* villager) { return villager ? villager->Health() : 0; }
bool IsPregnant(const Villager* villager) { return villager && villager->IsPregnant(); }
bool IsSick(const Villager* villager) { return villager && villager->IsSick(); }

void Strengthen(Villager* villager, int health)
{
    if (villager)
        villager->SetHealth(villager->Health() + health);
}

void MakeSick(Villager* villager, const std::string& cause)
{
    if (!villager)
        return;
    if (!cause.empty())
        villager->SetCauseOfSickness(cause);
    villager->SetSick(true);
}

void Cure(Villager* villager)
{
    if (villager)
        villager->SetSick(false);
}

bool IsDoing(const Villager* villager, std::string_view plan) { return villager && villager->IsDoingPlan(plan); }

void TakeUp(Villager* villager, const std::string& plan)
{
    if (villager)
        villager->SetIdlePlan(plan, true);
}

void DoFirst(Villager* villager, const std::string& plan)
{
    if (villager)
        villager->SetIdlePlan(plan, false);
}

bool SendTo(Villager* villager, InteractiveObject* place, const Approach& approach)
{
    return villager && villager->SetCurrentObject(place, approach);
}

void ForgetPlans(Villager* villager)
{
    if (villager)
        villager->ForgetPlans();
}

void DecideAnew(Villager* villager)
{
    if (villager)
        villager->DecideWhatToDo();
}

void SettleAt(Villager* villager, const std::string& place)
{
    if (villager)
        villager->SetPredisposedObject(place);
}

void Learn(Villager* villager, SkillType skill, int amount)
{
    if (villager)
        villager->ModifySkill(skill, amount);
}

bool IsHidden(const Villager* villager) { return villager && villager->IsHidden(); }
bool IsDragged(const Villager* villager) { return villager && villager->BeingDragged(); }

bool HasAMoment(Villager* villager)
{
    return IsLiving(villager) && !villager->BeingDragged() && !villager->BeingCarried() && !villager->IsHidden()
        && !villager->IsSick() && !villager->IsBusyWithAnotherVillager();
}

void Think(Villager* villager, const std::string& message, const std::string& about)
{
    if (villager)
        villager->SetCurrentThought(message, villager->Identifier(), about.empty() ? Villager::Text() : about);
}

void TellThought(Villager* villager)
{
    if (villager)
        villager->SendCurrentThought();
}

void ShowBubble(Villager* villager, const std::string& icon)
{
    if (villager)
        villager->ShowBubble(icon);
}

bool Carries(const Villager* villager, std::string_view thing) { return villager && villager->HasCarryingObject(thing); }
bool HasFullHands(const Villager* villager) { return villager && villager->IsCarryingObjects(); }

bool CarriesOneOf(const Villager* villager, const std::vector<std::string>& things)
{
    const auto isAsked = [&things](const std::string& name) { return std::ranges::find(things, name) != things.end(); };
    return villager
        && (std::ranges::any_of(villager->GetCarryingObjectIds(), isAsked)
            || std::ranges::any_of(villager->GetCarryingObjects(), [&](const InteractiveObject* object) { return object && isAsked(object->ObjectType()); }));
}

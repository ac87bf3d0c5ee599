#include "villagers/People.h"

#include "engine/core/SceneObject.h"
#include "villagers/Villager.h"
#include "villagers/VillagerManager.h"

std::shared_ptr<VillagerSave> RecordOf(const Villager* villager) { return villager ? villager->GetStatus() : nullptr; }
bool IsLiving(const Villager* villager) { return villager && villager->IsAlive(); }
bool IsDead(const Villager* villager) { return villager && villager->IsDead(); }
int AgeOf(const Villager* villager) { return villager ? villager->Age() : 0; }
bool IsAdult(const Villager* villager) { return villager && villager->IsAdult(); }
int SkillOf(const Villager* villager, SkillType skill) { return villager ? villager->GetSkill(skill) : 0; }
std::string StatusForReports(const Villager* villager) { return villager ? villager->GetAnalyticStatus() : "null"; }
int NumberOf(const Villager* villager) { return villager ? villager->ID() : -1; }
std::string IdentifierOf(const Villager* villager) { return villager ? villager->Identifier() : ""; }

void Rename(Villager* villager, const std::string& name)
{
    if (villager)
        villager->SetName(name);
}

SkillType BestSkillOf(const Villager* villager) { return villager ? villager->MaxSkillType() : SkillType::none; }
SkillType PreferredSkillOf(const Villager* villager) { return villager ? villager->PreferedSkill() : SkillType::none; }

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

void ForEachLiving(const std::function<void(Villager*)>& tell)
{
    const VillagerManager* roster = VillagerManager::Instance();
    for (size_t i = 0; roster && i < roster->villagers.size(); ++i)
        if (Villager* villager = roster->villagers[i].Get(); IsLiving(villager))
            tell(villager);
}

bool IsChief(const Villager* villager) { return villager && villager->IsChief(); }
VillagerGender GenderOf(const Villager* villager) { return villager ? static_cast<VillagerGender>(villager->Gender()) : VillagerGender::none; }

void GiveOutfit(Villager* villager, const std::string& outfit)
{
    if (villager)
        villager->SetClothing(outfit);
}

void ShowNewLooks(Villager* villager)
{
    if (!villager)
        return;
    villager->Save();
    villager->UpdateAccessories();
}

float PreciseAgeOf(const Villager* villager) { return villager ? villager->PreciseAge() : 0; }

const GenericModifierCollection& ModifiersOf(const Villager* villager)
{
    static const GenericModifierCollection none;
    return villager ? villager->Modifiers() : none;
}

Villager* AsVillager(InteractiveObject* object) { return dynamic_cast<Villager*>(object); }
InteractiveObject* AsObject(Villager* villager) { return villager; }
SceneObject& ObjectOf(const Villager& villager) { return villager.Object(); }
Ref<Villager> RefTo(Villager* villager) { return villager; }
VillagerAnimationController* FigureOf(const Villager* villager) { return villager ? villager->GetAnimator() : nullptr; }
Villager* AsVillager(const SceneObject& object) { return object.Get<Villager>(); }
int HealthOf(const Villager* villager) { return villager ? villager->Health() : 0; }

void Strengthen(Villager* villager, int health)
{
    if (villager)
        villager->SetHealth(villager->Health() + health);
}

bool IsPregnant(const Villager* villager) { return villager && villager->IsPregnant(); }
bool IsSick(const Villager* villager) { return villager && villager->IsSick(); }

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

void Kill(Villager* villager, const std::string& reason)
{
    if (villager)
        villager->SetDead(reason);
}

bool CanBreed(const Villager* villager) { return villager && villager->CanBreed(); }

void BlameAffliction(Villager* victim, const Colour& bones, const std::string& hint)
{
    if (!victim)
        return;
    victim->skeletonColor = bones;
    victim->DeathHint = hint;
    victim->KilledByAffliction = true;
}

void Revive(Villager* villager)
{
    if (villager)
        villager->Revive();
}

void Hurt(Villager* villager, int health, const std::string& cause)
{
    if (!villager)
        return;
    villager->SetHealth(villager->Health() - health);
    villager->CheckForDeath(cause, "");
}

bool GrowUp(Villager* villager) { return villager && villager->AgingPotionUsed(); }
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

bool WorksForPlayer(Villager* villager) { return villager && villager->IsDoingUserPlan(); }

void PutAt(Villager* villager, const Vector3& place)
{
    if (!villager)
        return;
    villager->SetPosition(place);
    villager->UpdateCurrentNode();
}

void TakeUpQuietly(Villager* villager, const std::string& plan)
{
    if (villager)
        villager->SetIdlePlan(plan, true, false);
}

void Rejoin(Villager* villager, InteractiveObject* place)
{
    SendTo(villager, place, {.forgetPlans = false, .triggerAbort = false, .doPlan = false, .keepCarrying = true});
}

bool IsBusyAt(const Villager* villager, const InteractiveObject& place) { return villager && villager->GetCurrentObject() == &place; }

void GiveUp(Villager* villager, const std::string& reason, const std::string& about)
{
    Think(villager, reason, about);
    ShowBubble(villager, "bad_action");
    TakeUp(villager, "feedbackdelay");
}

void Unlearn(Villager* villager, std::string_view skill)
{
    if (villager)
        villager->SetSkill(skill, 0);
}

void Enlighten(Villager* villager)
{
    if (villager)
        villager->SetEnlighted();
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

std::string ThoughtOf(const Villager* villager) { return villager ? villager->GetCurrentThought() : ""; }
bool Carries(const Villager* villager, std::string_view thing) { return villager && villager->HasCarryingObject(thing); }
bool HasFullHands(const Villager* villager) { return villager && villager->IsCarryingObjects(); }

bool CarriesOneOf(const Villager* villager, const std::vector<std::string>& things)
{
    const auto isAsked = [&things](const std::string& name) { return std::ranges::find(things, name) != things.end(); };
    return villager
        && (std::ranges::any_of(villager->GetCarryingObjectIds(), isAsked)
            || std::ranges::any_of(villager->GetCarryingObjects(), [&](const InteractiveObject* object) { return object && isAsked(object->ObjectType()); }));
}

InteractiveObject* PutInHand(Villager* villager, const std::string& madeFrom, const std::string& name)
{
    if (!villager)
        return nullptr;
    villager->SetCarrying(madeFrom, false, false, name);
    return villager->GetCarryingObject(name);
}

InteractiveObject* CarriedBy(const Villager* villager) { return villager ? villager->GetCarryingObject() : nullptr; }
std::vector<std::string> ThingsInHand(const Villager* villager) { return villager ? villager->GetCarryingObjectIds() : std::vector<std::string>(); }
Ref<InteractiveObject> HandOver(Villager* villager, const std::string& thing) { return villager ? villager->HandOver(thing) : nullptr; }

#pragma once
#include "data/SkillType.h"
#include "engine/core/Ref.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class InteractiveObject;
class SceneObject;
class Villager;
class VillagerAnimationController;
enum class VillagerGender : int;
struct Colour;
struct GenericModifierCollection;
struct Vector3;
struct VillagerSave;

// What everybody else asks a villager, and tells it. Nobody (none) gives a neutral answer and hears nothing.
// Villager.h is for those who need to know how villagers work.

// ---- Who it is
std::shared_ptr<VillagerSave> RecordOf(const Villager* villager);
bool IsLiving(const Villager* villager);
bool IsDead(const Villager* villager); // nobody is neither
int AgeOf(const Villager* villager);
bool IsAdult(const Villager* villager);
int SkillOf(const Villager* villager, SkillType skill);
std::string StatusForReports(const Villager* villager);
int NumberOf(const Villager* villager); // -1: nobody
std::string IdentifierOf(const Villager* villager);
void Rename(Villager* villager, const std::string& name);
SkillType BestSkillOf(const Villager* villager); // breeding does not count
SkillType PreferredSkillOf(const Villager* villager);
void Prefer(Villager* villager, SkillType skill);
void GiveNecklace(Villager* villager, const std::string& necklace);
void SaveNow(Villager* villager); // before its next step
void MakeChief(Villager* villager);
bool IsEnlighted(const Villager* villager);
void EndEnlightenment(Villager* villager);
void ForEachLiving(const std::function<void(Villager*)>& tell); // of the village, in order of registration
bool IsChief(const Villager* villager);
VillagerGender GenderOf(const Villager* villager);
void GiveOutfit(Villager* villager, const std::string& outfit);
void ShowNewLooks(Villager* villager); // that its record has got
float PreciseAgeOf(const Villager* villager);
const GenericModifierCollection& ModifiersOf(const Villager* villager); // by its necklace and the village's totems

Villager* AsVillager(InteractiveObject* object); // none when it is something else
InteractiveObject* AsObject(Villager* villager);
SceneObject& ObjectOf(const Villager& villager);
Ref<Villager> RefTo(Villager* villager);
VillagerAnimationController* FigureOf(const Villager* villager);
Villager* AsVillager(const SceneObject& object);

// ---- How it fares
int HealthOf(const Villager* villager);
void Strengthen(Villager* villager, int health);
bool IsPregnant(const Villager* villager);
bool IsSick(const Villager* villager);
void MakeSick(Villager* villager, const std::string& cause = "");
void Cure(Villager* villager);
void Kill(Villager* villager, const std::string& reason);
bool CanBreed(const Villager* villager);                                              // and the village has room for a child
void BlameAffliction(Villager* victim, const Colour& bones, const std::string& hint); // whoever finds the bones learns of it
void Revive(Villager* villager);
void Hurt(Villager* villager, int health, const std::string& cause); // of which it may die
bool GrowUp(Villager* villager);                                     // at once; false when it is no living child

// ---- What it does
// How a villager takes up an object.
struct Approach
{
    bool byPlayer = false;     // who dropped it there
    bool forgetPlans = true;   // what it was about
    bool triggerAbort = true;  // the object that it leaves hears that its work was broken off
    bool doPlan = true;        // the one that belongs to the object
    bool keepCarrying = false; // though it forgets its plans
};
bool IsDoing(const Villager* villager, std::string_view plan);
void TakeUp(Villager* villager, const std::string& plan);  // in place of all plans
void DoFirst(Villager* villager, const std::string& plan); // and then what it was about
// False when it refuses, or has nothing to do there.
bool SendTo(Villager* villager, InteractiveObject* place, const Approach& approach = {});
void ForgetPlans(Villager* villager);
void DecideAnew(Villager* villager);
void SettleAt(Villager* villager, const std::string& place); // where it goes by itself from now on; empty: nowhere
void Learn(Villager* villager, SkillType skill, int amount);
bool IsHidden(const Villager* villager);
bool IsDragged(const Villager* villager);
bool HasAMoment(Villager* villager);     // it is well, on its own feet and with nobody else
bool WorksForPlayer(Villager* villager); // who has put it to what it does
void PutAt(Villager* villager, const Vector3& place);
// Its plans make way for this one, and the object that it leaves doesn't hear of it. Who stays there rejoins it then.
void TakeUpQuietly(Villager* villager, const std::string& plan);
void Rejoin(Villager* villager, InteractiveObject* place);
bool IsBusyAt(const Villager* villager, const InteractiveObject& place);
// Shakes its head and says why, in place of what it was about.
void GiveUp(Villager* villager, const std::string& reason, const std::string& about = "");
void Unlearn(Villager* villager, std::string_view skill); // all of it
void Enlighten(Villager* villager);

// ---- What it thinks
void Think(Villager* villager, const std::string& message, const std::string& about = "");
void TellThought(Villager* villager); // to the player, though somebody else may be selected
void ShowBubble(Villager* villager, const std::string& icon);
std::string ThoughtOf(const Villager* villager);

// ---- What it has in hand
bool Carries(const Villager* villager, std::string_view thing);
bool HasFullHands(const Villager* villager);
bool CarriesOneOf(const Villager* villager, const std::vector<std::string>& things); // by name or by kind
// A new thing from a template; carried under the name.
InteractiveObject* PutInHand(Villager* villager, const std::string& madeFrom, const std::string& name);
InteractiveObject* CarriedBy(const Villager* villager); // what it took first
std::vector<std::string> ThingsInHand(const Villager* villager);
// Out of the hands for good; answers whose it was.
Ref<InteractiveObject> HandOver(Villager* villager, const std::string& thing);

#pragma once
#include "data/SkillType.h"
#include "engine/core/Ref.h"

#include <functional>
#include <memory>
#include <string>

class InteractiveObject;
class SceneObject;
class Villager;
class VillagerAnimationController;
enum class VillagerGender : int;
struct VillagerSave;

// Who villagers are and how they fare, for everybody else; PeopleAtWork.h is about what they do. Nobody (none) gives a
// neutral answer and hears nothing. Villager.h is for those who need to know how villagers work.

void ForEachLiving(const std::function<void(Villager*)>& tell); // of the village, in order of registration
Villager* AsVillager(InteractiveObject* object);                // none when it is something else
Villager* AsVillager(const SceneObject& object);
InteractiveObject* AsObject(Villager* villager);
SceneObject& ObjectOf(const Villager& villager);
Ref<Villager> RefTo(Villager* villager);

// ---- Who it is
std::shared_ptr<VillagerSave> RecordOf(const Villager* villager);
int NumberOf(const Villager* villager); // -1: nobody
std::string IdentifierOf(const Villager* villager);
std::string StatusForReports(const Villager* villager);
VillagerGender GenderOf(const Villager* villager);
int AgeOf(const Villager* villager);
bool IsAdult(const Villager* villager);
int SkillOf(const Villager* villager, SkillType skill);
void Learn(Villager* villager, SkillType skill, int amount);
SkillType PreferredSkillOf(const Villager* villager);
void Prefer(Villager* villager, SkillType skill);
bool IsChief(const Villager* villager);
void MakeChief(Villager* villager);
bool IsEnlighted(const Villager* villager);
void EndEnlightenment(Villager* villager);
void SaveNow(Villager* villager); // before its next step

// ---- How it looks
VillagerAnimationController* FigureOf(const Villager* villager);
void GiveNecklace(Villager* villager, const std::string& necklace);
void GiveOutfit(Villager* villager, const std::string& outfit);
void ShowNewLooks(Villager* villager); // that its record has got

// ---- How it fares
bool IsLiving(const Villager* villager);
bool IsDead(const Villager* villager); // nobody is neither
void Kill(Villager* villager, const std::string& reason);
int HealthOf(const Villager* villager);
void Strengthen(Villager* villager, int health);
bool IsSick(const Villager* villager);
void MakeSick(Villager* villager, const std::string& cause = "");
void Cure(Villager* villager);
bool IsPregnant(const Villager* villager);
bool CanBreed(const Villager* villager); // and the village has room for a child

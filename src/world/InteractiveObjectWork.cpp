// Villagers at work here.
#include "world/InteractiveObject.h"

#include "data/DataStorage.h"
#include "data/ObjectProperties.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "foundation/DebugTool.h"
#include "persistence/GameSaveSummary.h"
#include "presentation/SoundController.h"
#include "presentation/TutorialController.h"
#include "villagers/People.h"
#include "villagers/PeopleAtWork.h"
#include "world/CameraController.h"
#include "world/VainErrand.h"

// True only if SendTo accepted the villager. Anything else that is brought here is turned away
// silently, while a villager is given a thought about the reason, be it a disabled object or a
// lesson that comes first.
bool InteractiveObject::InteractWithObject(Vector3, InteractiveObject* other, bool userInteraction)
{
    Villager* villager = AsVillager(other);
    if (!villager)
        return false;
    if (Disabled)
    {
        DebugTool::Log("{} is disabled!", Identifier());
        TakeUp(villager, "shake_head");
        ShowBubble(villager, "bad_action");
        PlaySound("no_#");
        Think(villager, DisabledThought());
        return false;
    }
    DebugTool::Log("<color=green>InteractWithObject</color> {} interacting with {}", ObjectOf(*villager).name, Object().name);
    if (Tutorial::TutorialController::CanInteract(this))
        return SendTo(villager, this, {.byPlayer = userInteraction});
    DebugTool::Log("<color=red>Tutorial blocked interaction.</color>");
    Think(villager, "eSayLessonFirst");
    return false;
}

// Only an object that has an idle plan, for "well" the one named "well-plan", can welcome anybody.
// The checks run from the plain to the costly, and a sight declines without a thought.
bool InteractiveObject::Welcomes(Villager* villager)
{
    std::string failure;
    if (Disabled)
        return Refuse(villager, failure, "disabled", DisabledThought());
    if (m_isSight)
        return false;
    const auto plan = DataStorage::GetIdlePlan(Identifier() + "-plan");
    if (!MeetsRequirement(villager, failure, true) || !plan)
        return false;
    // Who brings something wanted here is welcome even if the plan would otherwise lead to a place
    // that needs nothing. Only the others are tested for a vain errand.
    const InteractiveObject* place = villager && !WantedFrom(*villager) ? FindVainErrand(*plan) : nullptr;
    if (place)
        Think(villager, "eSayNoneNeededThere", place->Identifier());
    return !place;
}

std::shared_ptr<const VillagerPlan> InteractiveObject::GetPlan(Villager*)
{
    return properties ? properties->plan : nullptr;
}

// Where no requirements are set, defaultTrue is the answer and failure stays empty. Otherwise the
// requirements decide, and they are told whether the villager carries something that is wanted
// here.
bool InteractiveObject::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    failure.clear();
    const bool brings = villager && WantedFrom(*villager);
    return properties && properties->requirements ? properties->requirements->MeetsRequirement(villager, failure, brings) : defaultTrue;
}

// Without requirements the answer is no, unlike in MeetsRequirement, where the caller chooses it.
bool InteractiveObject::MeetsVillageTechRequirement() const
{
    return properties && properties->requirements && properties->requirements->MeetsVillageTechRequirement();
}

int InteractiveObject::StepsToComplete() const { return properties ? properties->stepsToCompleted : 0; }

void InteractiveObject::AddSteps(int steps)
{
    if (!properties)
        return;
    // The row belongs to the designers and outlives the village.
    const auto own = std::make_shared<ObjectProperties>(*properties);
    // With 10 steps in the row, AddSteps(5) makes 15 for this object while others of the same row
    // keep 10. A second call copies the copy and makes 20.
    own->stepsToCompleted += steps;
    properties = own;
}

void InteractiveObject::DestroyFromAffliction(Colour tint, const std::string& hint)
{
    DestroyedText = hint;
    DestroyedFromAffliction = true;
    if (mySprite)
        mySprite->colour = tint;
    GameSave::SetSummaryStat(StatDefinition("Stat_StructureDestroyed", 1));
    // White means no tint, so an earlier afflictionColor is kept.
    if (tint != Colour::White())
        afflictionColor = tint;
}

SoundSource* InteractiveObject::PlaySound(const std::string& collection)
{
    Camera* camera = CameraController::MainCamera();
    // There may be no main camera yet, and then the sound is played without a listener object.
    return SoundController::PlayEffect(collection, Object().Position(), camera ? &camera->Object() : nullptr, true);
}

// ---- Who is here, in the order of arrival

std::vector<Ref<Villager>>& InteractiveObject::Interacting() const
{
    // Villagers who no longer exist are dropped on each access, even from const methods. Those
    // behind them move up, so an index holds only until the next call.
    std::erase_if(m_villagersInteracting, [](const Ref<Villager>& one) { return !one; });
    return m_villagersInteracting;
}

// The place in the order of arrival, from 0, or -1 for somebody who isn't here.
int InteractiveObject::VillagerInteractingIndex(const Villager* villager) const
{
    const auto& here = Interacting();
    const auto found = std::find(here.begin(), here.end(), villager);
    return found == here.end() ? -1 : static_cast<int>(found - here.begin());
}

Villager* InteractiveObject::VillagerInteractingWith(int index) const
{
    // An index out of range, negative ones included, gives null rather than a fault, so callers
    // can count up until nobody is left.
    return index >= 0 && index < VillagerInteractingCount() ? m_villagersInteracting[index].Get() : nullptr;
}

bool InteractiveObject::VillagerInteractingIsCarrying(const std::string& itemId) const
{
    const auto& here = Interacting();
    return std::any_of(here.begin(), here.end(), [&](const Ref<Villager>& one) { return Carries(one.Get(), itemId); });
}

void InteractiveObject::AddInteractingVillager(Villager* villager)
{
    // Nobody is listed twice, since a second entry would shift the stand points of all who come
    // later.
    if (villager && !VillagerIsInteractingWith(villager))
        m_villagersInteracting.push_back(RefTo(villager));
}

void InteractiveObject::RemoveInteractingVillager(Villager* villager)
{
    std::erase_if(m_villagersInteracting, [villager](const Ref<Villager>& one) { return one.Names(villager); });
}

// A list of its own, so the caller can go through it while villagers join or leave. The pointers
// keep nobody alive and are meant for use at once.
std::vector<Villager*> InteractiveObject::InteractingVillagers() const
{
    std::vector<Villager*> villagers;
    for (const Ref<Villager>& villager : Interacting())
        villagers.push_back(villager.Get());
    return villagers;
}

Vector2 InteractiveObject::GetStandPoint(Villager* source)
{
    // Must come first, as the remainder below would divide by zero.
    if (standPoints.empty())
        return {};
    // Who is still on the way gets the place that the next one to join would take.
    const int index = VillagerInteractingIndex(source);
    // With three stand points the villagers at 0, 1 and 2 have one each, and the one at 3 shares
    // the first, as 3 % 3 is 0. With two here, a newcomer is given the point at 2. When somebody
    // leaves, those behind move up a point.
    return standPoints[(index < 0 ? VillagerInteractingCount() : index) % standPoints.size()];
}

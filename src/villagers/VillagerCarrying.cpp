// What a villager has in its arms: things made for the occasion, things and people of the island, and
// the babies of a pregnancy.
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/BoxCollider.h"
#include "foundation/DebugTool.h"
#include "foundation/GameSystem.h"
#include "persistence/GameSaveInventory.h"
#include "presentation/SoundController.h"
#include "villagers/CarriedItem.h"
#include "villagers/Celebration.h"
#include "villagers/Villager.h"
#include "villagers/VillagerAnimationController.h"
#include "villagers/VillagerBaby.h"
#include "villagers/VillagerManager.h"
#include "world/Island.h"

namespace
{
// The index is part of the id, so SetCarryingBaby finds the same baby again later.
std::string BabyId(int index) { return "VillagerBaby_" + std::to_string(index); }

// It keeps its face until it is born, and twins don't share one.
const char* BabyFace(const VillagerSave& mother, int index)
{
    constexpr const char* faces[] = {"VillagerBaby", "VillagerBaby_1", "VillagerBaby_2"};
    // Counted from a default VillageTime, so the number depends on the record and not on the
    // present hour.
    const int hour = static_cast<int>((mother.impregnated - VillageTime()).TotalHours());
    // Neighbouring indexes give different remainders. With id 4 and hour 10, baby 0 gets 14 % 3 =
    // 2, "VillagerBaby_2", and baby 1 gets 15 % 3 = 0, "VillagerBaby".
    return faces[static_cast<size_t>(mother.id + hour + index) % std::size(faces)];
}

// Most things need no template of their own: a picture under their name is enough.
SceneObject* MakeHoldable(const std::string& id, const std::string& name, SceneObject* parent)
{
    // The id's own picture comes first, then the one under the name. If neither exists, the id has
    // to be a template.
    const std::string& picture = Sprite::Exists(id) ? id : name;
    const bool isPlain = Sprite::Exists(picture);
    SceneObject* made = Island::CreatePrefab(isPlain ? "CraftingItem" : id, "Holdable", name, parent);
    if (CarriedItem* item = made && isPlain ? made->Get<CarriedItem>() : nullptr)
        item->ShowPicture(picture);
    return made;
}

// Things from the crafting hut that somebody is bringing somewhere. However the way ends, the hut has them again.
std::vector<Ref<InteractiveObject>>& OutOfStore()
{
    // Entries whose object is gone are dropped on every call, so nobody has to sign a thing off
    // when it is destroyed, and callers can use what is left without a test.
    static std::vector<Ref<InteractiveObject>> things;
    std::erase_if(things, [](const Ref<InteractiveObject>& thing) { return !thing; });
    return things;
}

// The variable exists for its initializer, which registers the count at program start. Things are
// matched by the identifier that TakeInHand gives them.
[[maybe_unused]] const bool counted = GameSave::CountOutside(
    [](const std::string& item) { return static_cast<int>(std::ranges::count_if(OutOfStore(), [&](const auto& thing) { return thing->identifier == item; })); });
}

// Points into the list, so the answer is not to be kept across anything that adds or removes an
// entry. Null if the id isn't carried.
const Villager::Holdable* Villager::GetCarryingHoldable(std::string_view id) const
{
    const auto found = std::ranges::find(m_carryingObjects, id, &Holdable::id);
    return found == m_carryingObjects.end() ? nullptr : &*found;
}

// The front entry is the one held longest, as new ones are added at the end.
InteractiveObject* Villager::GetCarryingObject() const { return m_carryingObjects.empty() ? nullptr : m_carryingObjects.front().obj.Get(); }

InteractiveObject* Villager::GetCarryingObject(std::string_view id) const
{
    const Holdable* entry = GetCarryingHoldable(id);
    return entry ? entry->obj.Get() : nullptr;
}

std::vector<InteractiveObject*> Villager::GetCarryingObjects() const
{
    std::vector<InteractiveObject*> objects;
    for (const Holdable& entry : m_carryingObjects)
        objects.push_back(entry.obj.Get());
    return objects;
}

// A list of copies, which stays valid while the entries themselves are being released.
std::vector<std::string> Villager::GetCarryingObjectIds() const
{
    std::vector<std::string> ids;
    for (const Holdable& entry : m_carryingObjects)
        ids.push_back(entry.id);
    return ids;
}

std::vector<VillagerBaby*> Villager::GetCarryingBabies() const
{
    std::vector<VillagerBaby*> babies;
    // The cast gives null for other kinds of things and for an entry whose object is gone; both
    // are passed over.
    for (const Holdable& entry : m_carryingObjects)
        if (VillagerBaby* baby = dynamic_cast<VillagerBaby*>(entry.obj.Get()))
            babies.push_back(baby);
    return babies;
}

Villager* Villager::GetCarryingVillager() const
{
    for (const Holdable& entry : m_carryingObjects)
        if (Villager* villager = dynamic_cast<Villager*>(entry.obj.Get()))
            return villager;
    return nullptr;
}

// Spreads things around the first one: odd indexes go to the right, even ones to the left, and y
// changes between 0, 4 and -4. Of four things, 0 lies at (0, 0), 1 at (4, 4), 2 at (-4, 4) and 3
// at (8, 0). The z value is a thousandth of y.
Vector3 Villager::GetCarryingObjectOffset(int index, int count)
{
    if (count < 2 || (index == 0 && count % 2 == 1))
        return {};
    const float x = 4.0f * static_cast<float>((index + 1 - count % 2) / 2) * (index % 2 == 1 ? 1 : -1);
    const float y = (index + 1) / 2 % 2 == 0 ? 0 : (index + 1) / 4 % 2 == 0 ? 4.0f : -4.0f;
    return {x, y, y / 1000};
}

// ---- Picking up and letting go

void Villager::SetCarrying(const std::string& id, bool destroy, bool checkForExisting, const std::string& customId)
{
    // The name is the key in the list, while the id says what to make. Several things of one id
    // can be held under different custom ids.
    const std::string& name = customId.empty() ? id : customId;
    if (destroy)
    {
        // Nothing has to be given back: it has never left its owner.
        if (const Holdable released = Release(name); released.from)
            released.from->HandleReturned(name, Object().Position());
        return;
    }
    // A thing under the same name is replaced in its place, so the list has no two entries of that
    // name.
    const auto entry = std::ranges::find(m_carryingObjects, name, &Holdable::id);
    // Lets go before taking anew, so that a person who is picked up again is set down first and
    // then goes through the full pick-up in TakeInHand.
    if (entry != m_carryingObjects.end())
        LetGo(*entry);
    if (Holdable taken = TakeInHand(id, name, checkForExisting); taken.obj)
    {
        if (entry != m_carryingObjects.end())
        {
            // Letting go leaves the object under this villager, so TakeInHand has just noted the
            // villager as its parent. The earlier entry still knows the true place.
            if (taken.obj == entry->obj) // its place is still the one that it came from
                std::tie(taken.originalParent, taken.originalIndex) = std::tie(entry->originalParent, entry->originalIndex);
            else
                PutBack(*entry);
            *entry = std::move(taken);
        }
        else
            m_carryingObjects.push_back(std::move(taken));
    }
    ShowCarryingPose();
}

// Gives back a copy of the entry, so the caller can still read its lender and whether it came from
// the store. An unknown id gives an empty one. Telling the lender is left to the caller.
Villager::Holdable Villager::Release(const std::string& id)
{
    const auto entry = std::ranges::find(m_carryingObjects, id, &Holdable::id);
    if (entry == m_carryingObjects.end())
        return {};
    // Copied because the erase below destroys the entry, while PutBack and the caller still need
    // it.
    const Holdable released = *entry;
    LetGo(released);
    m_carryingObjects.erase(entry);
    PutBack(released);
    ShowCarryingPose();
    return released;
}

bool Villager::Carry(const std::string& id, InteractiveObject* from)
{
    // Whom the player has sent last takes it over.
    if (from && !from->Keeps(id) && from->Holds(id) > 0 && userActivatedPlan)
        from->CallBack(id);
    // Asked a second time, since the call back may have brought the thing home. If not, the
    // villager takes nothing.
    if (from && !from->Keeps(id))
        return false;
    SetCarrying(id, false);
    // Looked up afresh, because SetCarrying may have added the entry and moved the others in
    // memory.
    const auto entry = std::ranges::find(m_carryingObjects, id, &Holdable::id);
    if (from && entry != m_carryingObjects.end() && entry->obj)
    {
        // Remembers the lender, whom SetCarrying tells when the thing is dropped and whom HandOver
        // passes to its caller.
        entry->from = from;
        from->Lend(*entry->obj);
    }
    return true;
}

// Ends the way at its goal. A thing from the store is used up here for good, and unlike a drop
// through SetCarrying the lender is not told that it came back; the caller gets the lender
// instead.
Ref<InteractiveObject> Villager::HandOver(const std::string& id)
{
    const Holdable released = Release(id);
    if (released.resource)
        GameSave::UseItem(id, 1);
    return released.from;
}

// A carried person is set down and lives on, things made for the occasion are destroyed, and other
// objects of the island are left for PutBack.
void Villager::LetGo(const Holdable& entry)
{
    Villager* person = dynamic_cast<Villager*>(entry.obj.Get());
    if (person && person->BeingCarried())
    {
        person->SetBeingCarried(false);
        person->SetZ(0);
        person->UpdateEffects();
    }
    else if (entry.obj && !entry.alreadyInWorld)
        entry.obj->Object().Destroy();
}

// Concerns just what was on the island before; anything made by TakeInHand has no place to go back
// to.
void Villager::PutBack(const Holdable& entry)
{
    if (!entry.alreadyInWorld || !entry.obj)
        return;
    // The parent comes first, because the sibling index counts among that parent's children.
    entry.obj->Object().SetParent(entry.originalParent.Get());
    entry.obj->Object().SetSiblingIndex(entry.originalIndex);
    entry.obj->UpdateInterestRect();
}

// An object of the island comes along as it is; anything else is made for the occasion.
Villager::Holdable Villager::TakeInHand(const std::string& id, const std::string& name, bool checkForExisting)
{
    if (InteractiveObject* existing = checkForExisting ? Island::GetTarget(name) : nullptr)
    {
        SceneObject& object = existing->Object();
        // Parent and index are noted before SetParent changes them, as PutBack needs both.
        Holdable entry{.id = name, .obj = existing, .alreadyInWorld = true, .originalParent = object.Parent(), .originalIndex = object.SiblingIndex()};
        object.SetParent(&Object());
        object.SetLocalPosition({});
        if (Villager* person = dynamic_cast<Villager*>(existing))
        {
            // The flag and the effects change once, even if the person is in somebody's arms
            // already.
            if (!person->BeingCarried())
            {
                person->SetBeingCarried(true);
                person->UpdateEffects();
            }
            person->SwitchSkeleton();
        }
        return entry;
    }
    SceneObject* made = MakeHoldable(id, name, &Object());
    InteractiveObject* object = made ? made->Get<InteractiveObject>() : nullptr;
    // The empty entry tells SetCarrying that there is nothing to add.
    if (!object)
    {
        DebugTool::LogError("Couldn't get island prefab: {}", id);
        return {};
    }
    // The store's count compares this identifier, so for a crafted thing the name has to be the
    // item's.
    object->SetIdentifier(name);
    // A dummy's things don't count as taken from the store.
    const bool isFromStore = id == "CraftingItem" && !m_isDummy;
    if (isFromStore)
        OutOfStore().emplace_back(object);
    return {.id = name, .obj = object, .resource = isFromStore};
}

void Villager::ShowCarryingPose()
{
    if (m_animationController)
        m_animationController->SetCarrying(!m_carryingObjects.empty());
}

void Villager::ReleaseEverything()
{
    // Goes through copied ids, because each release removes an entry from the list.
    for (const std::string& id : GetCarryingObjectIds())
        SetCarrying(id, true);
    if (IsPregnant())
        SetCarryingBaby(m_status->twins, true);
}

// Each baby is removed and, unless destroy is set, made anew. A second call therefore renews the
// babies instead of doubling them.
void Villager::SetCarryingBaby(int count, bool destroy)
{
    for (int i = 0; i < count; ++i)
    {
        const std::string id = BabyId(i);
        const auto entry = std::ranges::find(m_carryingObjects, id, &Holdable::id);
        if (entry != m_carryingObjects.end())
        {
            if (entry->obj)
                entry->obj->Object().Destroy();
            m_carryingObjects.erase(entry);
        }
        SceneObject* made = destroy ? nullptr : Island::CreatePrefab("VillagerBaby", "Holdable", id, &Object());
        if (VillagerBaby* baby = made ? made->Get<VillagerBaby>() : nullptr)
        {
            // Set on the new baby before it joins the list, so a listed baby has its mother, id
            // and face.
            baby->mother = this;
            baby->SetIdentifier(id);
            baby->ShowPicture(BabyFace(*m_status, i));
            m_carryingObjects.push_back({.id = id, .obj = baby});
        }
    }
    ShowCarryingPose();
}

// ---- Being carried

void Villager::SetBeingCarried(bool carry)
{
    // The collider is looked up on first use. Without one nothing changes, not even the flag.
    if (!m_myCollider)
        m_myCollider = Object().Get<BoxCollider>();
    if (!m_myCollider)
        return;
    m_beingCarried = carry;
    // Off while carried, so the collider doesn't react in the carrier's arms.
    m_myCollider->SetEnabled(!carry);
}

void Villager::SwitchSkeleton()
{
    if (m_skeletonSprite)
        m_skeletonSprite->sprite = "Skeleton_Collected";
}

// The cause is recorded by whoever looks for it afterwards.
void Villager::SetDead(const std::string&)
{
    if (!m_status)
        return;
    // Comes before saving, so that the record holds the day of death and the health of 0.
    Die();
    Save();
    // Nobody buries an invader.
    if (aggressive)
        return Vanish();
    if (!IsPlayerAway())
        SoundController::PlayEffect("farewell");
    if (VillagerManager* roster = VillagerManager::Instance())
        roster->VillagersAliveCheck("");
}

// As if somebody called it away: the object hears of it first, while the hands are still full.
void Villager::Die()
{
    // Needs a record, which both SetDead and SetHealth have checked. Neither does this method
    // save; both callers do so afterwards.
    m_status->deathDay = m_status->today();
    m_status->health = 0;
    ForgetPlans();
    m_currentStep.reset();
    ReleaseEverything();
}

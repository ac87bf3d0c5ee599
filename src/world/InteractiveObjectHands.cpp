// What villagers bring to an object, what they carry away from it, and where it lies when it was carried itself.
//
// A thing that is on its way still belongs to the object that it came from. Only when somebody has taken it does it
// change hands, and both records with it, in one step. So whatever ends the way, be it a closed window, a death or
// another order, nothing has to be given back, since nothing was taken.
#include "data/DataStorage.h"
#include "data/ObjectProperties.h"
#include "engine/core/SceneObject.h"
#include "foundation/Utils.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/GameSaveKeys.h"
#include "persistence/GameSaveVillages.h"
#include "villagers/Villager.h"
#include "world/InteractiveObject.h"
#include "world/PlaceToLie.h"
#include "world/Taking.h"

#include <set>

// ---- Brought

const Taking* InteractiveObject::FindTaking(const std::string& item) const
{
    for (const Taking& taking : Takings())
        if (!taking.item || item == taking.item)
            return &taking;
    return nullptr;
}

int InteractiveObject::Wants(const std::string& item, const Villager* bringer) const
{
    const Taking* taking = FindTaking(item);
    int wanted = taking ? taking->wanted(*this, item) : 0;
    // Those on their way here will have filled the place.
    for (const Ref<Villager>& other : Interacting())
        wanted -= other != bringer && other->HasCarryingObject(item);
    return std::max(wanted, 0);
}

bool InteractiveObject::WouldWant(const std::string& item) const
{
    const Taking* taking = FindTaking(item);
    return taking && taking->wanted(*this, item) > 0;
}

const Taking* InteractiveObject::WantedFrom(const Villager& villager) const
{
    for (const std::string& item : villager.GetCarryingObjectIds())
        if (Wants(item, &villager) > 0)
            return FindTaking(item);
    return nullptr;
}

namespace
{
std::string MissingOf(const std::string& item, int count)
{
    return count > 0 ? Utils::Localize("Taking_StillMissing", {std::to_string(count), DataStorage::GetNameForID(item)}) : "";
}
}

std::string InteractiveObject::StillMissing() const
{
    std::set<std::string> told; // several things may bear one name
    std::string all;
    for (const Taking& taking : Takings())
    {
        const std::string item = taking.item ? taking.item : properties ? properties->rechargeItem : "";
        const std::string text = taking.isCounted ? MissingOf(item, taking.wanted(*this, item)) : "";
        if (!text.empty() && told.insert(text).second)
            all += " " + text;
    }
    return all;
}

bool InteractiveObject::HandleGive(Villager* source, const std::string& item)
{
    if (!WouldWant(item))
        return false;
    const Ref<InteractiveObject> owner = source ? source->HandOver(item) : nullptr;
    FindTaking(item)->take(*this, item, source);
    if (owner)
        owner->HandleArrived(item);
    if (owner) // what was all there is of it has gone with it
        owner->UpdateState();
    if (source && FindTaking(item)->isCounted && !GameSave::IsSimulating())
    {
        const std::string missing = MissingOf(item, FindTaking(item)->wanted(*this, item));
        Report(missing.empty() ? "" : Utils::Localize("Taking_News", {missing})); // the last one takes the words back
    }
    return true;
}

bool InteractiveObject::MeetsCraftedObjectRequirement(Villager* villager, const std::string& item, std::string& message)
{
    message.clear();
    return Wants(item, villager) > 0;
}

// ---- Carried away

int InteractiveObject::Away(std::string_view thing) const
{
    std::erase_if(m_away, [](const Ref<InteractiveObject>& one) { return !one; });
    return static_cast<int>(std::ranges::count_if(m_away, [thing](const auto& one) { return one->identifier == thing; }));
}

void InteractiveObject::Lend(InteractiveObject& thing)
{
    m_away.emplace_back(&thing);
    UpdateState();
}

void InteractiveObject::CallBack(std::string_view thing)
{
    for (const Ref<InteractiveObject>& one : m_away)
        if (Villager* carrier = one && one->identifier == thing && one->Object().Parent() ? one->Object().Parent()->Get<Villager>() : nullptr)
            return carrier->ForgetPlans();
}

void InteractiveObject::HandleReturned(const std::string&, Vector3 place)
{
    if (LiesWhereLeft())
        LieAt(place);
    UpdateState();
}

// ---- Left somewhere

namespace
{
// "wallruby 812 300", for each thing that doesn't lie where the island had it.
std::string EntryOf(const std::string& id, Vector2 place) { return fmt::format("{} {} {}", id, place.x, place.y); }
bool IsOf(const std::string& entry, const std::string& id) { return entry.starts_with(id + " "); }
}

void InteractiveObject::RememberPlace(Vector2 place) const
{
    if (!GameSave::HasVillage())
        return;
    std::vector<std::string>& left = GameSave::IslandGeneric().thingsLeft;
    std::erase_if(left, [this](const std::string& entry) { return IsOf(entry, identifier); });
    left.push_back(EntryOf(identifier, place));
    GameSave::IslandGeneric().SendToSave(VillageInPlay::prefix);
}

void InteractiveObject::LieAt(Vector3 place)
{
    place = PlaceToLie(place);
    Object().SetPosition(place);
    SetZ(0);
    UpdateInterestRectPositionOnly();
    RememberPlace(place);
}

void InteractiveObject::ReturnToPlaceLeft()
{
    if (!GameSave::HasVillage())
        return;
    for (const std::string& entry : GameSave::IslandGeneric().thingsLeft)
    {
        Vector3 place = Object().Position();
        if (IsOf(entry, identifier) && std::sscanf(entry.c_str() + identifier.size(), "%f %f", &place.x, &place.y) == 2)
        {
            Object().SetPosition(PlaceToLie(place)); // older versions left things anywhere
            SetZ(0);
        }
    }
}

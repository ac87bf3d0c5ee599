/*
 * Lets a fish appear while the table would want one and the wait since the last catch is over, and
 * lets a villager try for it. UpdateState shows the fish and makes the spot usable by one and the
 * same condition. HandleArrived stores the date from which GetLastShown counts the next wait.
 */
#include "nature/Riverbass.h"

#include "data/ObjectProperties.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/GameSystem.h"
#include "foundation/RandomController.h"
#include "nature/DinnerTable.h"
#include "persistence/NatureSaves.h"
#include "villagers/PeopleAtWork.h"

REGISTER_COMPONENT(Riverbass);

std::span<const Field> Riverbass::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(Riverbass, "fish", fish),
        FIELD(Riverbass, "table", table),
    };
    return fields;
}

void Riverbass::OnSaveLoaded()
{
    SetZ(0);
}

float Riverbass::GetLastShown() const
{
    // Without a date or properties there is no wait. With a rechargeTime of 600, 450 seconds
    // passed leave 150, and 700 passed leave 0 rather than -100.
    if (!save->lastShown.IsSet() || !properties)
        return 0;
    const double passed = (GameSystem::GetVillageDateTime() - save->lastShown).TotalSeconds();
    return std::max(0.0f, static_cast<float>(properties->rechargeTime - passed));
}

bool Riverbass::IsWanted() const { return GetLastShown() <= 0 && (!table || table->WouldWant("riverbassfish")); }

void Riverbass::UpdateState()
{
    const bool isThere = Away("riverbassfish") == 0 && IsWanted();
    SetShown(fish, isThere);
    SetUsable(isThere);
}

bool Riverbass::AdvanceState(Villager* source)
{
    constexpr int chance = 20; // per cent
    if (!source || RandomController::GetInt(100) <= chance)
        return true;
    GiveUp(source, "riverbassGotAway", Identifier());
    return true;
}

void Riverbass::HandleArrived(const std::string&)
{
    save->lastShown = GameSystem::GetVillageDateTime();
    Save();
}

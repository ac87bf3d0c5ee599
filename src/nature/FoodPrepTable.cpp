/*
 * Lets a villager mix the herbs once the cooking pot is ready for it. The pot holds the real
 * state, and UpdateState copies it to the herbs on the table and to whether the table can be used.
 * Only the progress of the mixing, in mixingBowl, is kept here.
 */
#include "nature/FoodPrepTable.h"

#include "engine/core/SceneObject.h"
#include "engine/ui/OptionalParts.h"
#include "nature/CookingPot.h"
#include "villagers/PeopleAtWork.h"

REGISTER_COMPONENT(FoodPrepTable);

std::span<const Field> FoodPrepTable::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(FoodPrepTable, "cookingPot", cookingPot),
        FIELD(FoodPrepTable, "soapyHerb", soapyHerb),
        FIELD(FoodPrepTable, "spicyHerb", spicyHerb),
        FIELD(FoodPrepTable, "sweetHerb", sweetHerb),
    };
    return fields;
}

void FoodPrepTable::UpdateState()
{
    SetShown(soapyHerb, cookingPot && cookingPot->GetHasSoapyHerb());
    SetShown(spicyHerb, cookingPot && cookingPot->GetHasSpicyHerb());
    SetShown(sweetHerb, cookingPot && cookingPot->GetHasSweetHerb());
    if (cookingPot && cookingPot->GetIsReadyToMix())
        SetUsable(true);
    else
        BecomeSight();
}

std::string FoodPrepTable::DecidePlan(const Villager*, Refusal&) const
{
    return cookingPot && cookingPot->GetIsReadyToMix() ? "cookingpotMix" : "";
}

bool FoodPrepTable::AdvanceState(Villager* source)
{
    if (!IsDoing(source, "cookingpotMix"))
        return true;
    const Ref<SceneObject>* const herbs[] = {&soapyHerb, &spicyHerb, &sweetHerb};
    // The first three calls hide the soapy, spicy and sweet herb in turn, and the fourth tells the
    // pot. A plan therefore needs four steps here to finish the mixing.
    if (mixingBowl < 3)
    {
        // The count goes up even where no herb object is set, so a missing one still uses its
        // step.
        if (const Ref<SceneObject>& herb = *herbs[mixingBowl++])
            herb->SetActive(false);
        return true;
    }
    // Reset before the pot is told, so that the table is ready for a new round whatever the pot
    // does in reply.
    mixingBowl = 0;
    if (cookingPot)
        cookingPot->HandleMixed();
    return true;
}

void FoodPrepTable::InteractionAborted(InteractiveObject*)
{
    // An interrupted mixing starts over. The pot hasn't been told of it, so UpdateState brings
    // back the hidden herbs that the pot still reports.
    mixingBowl = 0;
    UpdateState();
}

/*
 * Fills the window that presents a mixing result, then opens it. Show works from the MixOutcome
 * alone and finds the recipe through the name of the result.
 */
#include "buildings/NewElementHolder.h"

#include "data/CraftingDefinitions.h"
#include "data/DataStorage.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/Utils.h"
#include "screen/ItemPicture.h"

REGISTER_COMPONENT(NewElementHolder);

std::span<const Field> NewElementHolder::Fields()
{
    static constexpr Field fields[] = {
        FIELD(NewElementHolder, "elementIcon", elementIcon),
        FIELD(NewElementHolder, "elementName", elementName),
        FIELD(NewElementHolder, "elementMix", elementMix),
        FIELD(NewElementHolder, "elementInfo", elementInfo),
        FIELD(NewElementHolder, "newElementHolder", newElementHolder),
    };
    return fields;
}

void NewElementHolder::Show(const MixOutcome& outcome)
{
    // Searched by what came out, not by what went in. If no recipe is found, the items from the
    // bowls stand in as ingredients and the chance is shown as 100.
    const auto recipe = DataStorage::GetCraftingFromCombination(outcome.result);
    std::vector<std::string> ingredients;
    for (const std::string& item : recipe ? recipe->items : outcome.items)
        ingredients.push_back(Utils::Localize("Resource_" + item));
    const std::string name = Utils::Localize("Resource_" + outcome.result);
    // Rounded up, so 59.2 seconds are shown as 60 and a started second is never dropped.
    const int seconds = static_cast<int>(std::ceil(outcome.time));
    SetShown(newElementHolder, outcome.isNew);
    ShowItem(elementIcon, outcome.result);
    // The number appears only from two pieces on; a single one shows its bare name.
    SetText(elementName, outcome.count > 1 ? fmt::format("{} x {}", name, outcome.count) : name);
    SetText(elementMix, Utils::ArrayToStringList(ingredients, Utils::Localize("Crafting_NewElement_Plus")));
    SetText(elementInfo, Utils::Localize("Crafting_NewElement_Info", {std::to_string(recipe ? recipe->successChance : 100), Utils::SecondsToString(seconds)}));
    Open();
}

/*
 * Writes the potion's two texts around a count of the living villagers below the breeding age. The
 * question gets a second line if a riddle is open and its work for a child isn't done yet. Count
 * and riddle are worked out anew at each call, so nothing is stored here that could grow old.
 */
#include "store/GrowingPotion.h"

#include "data/GameSettings.h"
#include "foundation/Utils.h"
#include "persistence/GameSavePuzzles.h"
#include "puzzles/PuzzleLogicDefinition.h"
#include "puzzles/PuzzleLogicExtension.h"
#include "villagers/People.h"
#include "villagers/VillagerManager.h"

namespace
{
// Riddles with something that only a child can do, until the object says that it is done.
const struct
{
    const char *riddle, *object, *reading;
} childrensWork[] = {
    {"antidote", "snakenestMoved", "moved"},
    {"demolition", "digsitea", "revealed"},
    {"demolition", "digsiteb", "revealed"},
    {"demolition", "digsitec", "revealed"},
    {"garden", "garden", "cleaned"},
    {"scarecrow", "scarecrowpumpkin", "carved"},
    {"statue", "treeoflife", "moss cleared"},
};

std::string RiddleForChildren()
{
    // The first row that is open and unfinished gives the name. With digsitea revealed but
    // digsiteb not, demolition is still named.
    for (const auto& work : childrensWork)
        if (GameSave::CheckPuzzleActive(work.riddle)
            && !PuzzleLogicExtension::ConditionMet(PuzzleLogicStatement{.objectId = work.object, .referenceValue = "true", .referenceName = work.reading}))
            return Utils::Localize(std::string("puzzle_") + work.riddle);
    return {};
}
}

int GrowingPotion::CountYoung()
{
    // A villager exactly at ageCanBreed no longer counts as young.
    const auto isYoung = [](const Ref<Villager>& one) { return IsLiving(one.Get()) && AgeOf(one.Get()) < GameSettings::ageCanBreed; };
    const VillagerManager* people = VillagerManager::Instance();
    // Before there is a villager manager the count is 0, and the texts can still be made.
    return people ? static_cast<int>(std::ranges::count_if(people->villagers, isYoung)) : 0;
}

std::string GrowingPotion::Note() { return Utils::Localize("Store_GrowingPotion_Note", {std::to_string(CountYoung())}); }

std::string GrowingPotion::Question()
{
    const std::string riddle = RiddleForChildren();
    const std::string question = Utils::Localize("Store_GrowingPotion_Question", {std::to_string(CountYoung())});
    return riddle.empty() ? question : question + "\n" + Utils::Localize("Store_GrowingPotion_Riddle", {riddle});
}

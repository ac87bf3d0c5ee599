// What is being mixed, which recipes were tried, and what was found and not looked at.
#include "data/CraftingDefinitions.h"
#include "data/DataStorage.h"
#include "engine/text/PlainText.h"
#include "foundation/Utils.h"
#include "persistence/GameSaveCrafting.h"
#include "persistence/GameSaveStore.h"
#include "persistence/SaveController.h"

SaveObjectList<CraftingProgress, int>& GameSave::CraftingInProgress() { return Village().craftingProgress; }
SaveList<std::string>& GameSave::CraftingAttempts() { return Village().craftingAttempts; }
SaveList<std::string>& GameSave::UnviewedCollectible() { return Village().unviewedCollectibles; }

// ---- Tried recipes: the ingredients joined by ";"

namespace
{
// Each flag can be set by one part only, and a part sets one flag at most, so the order doesn't
// matter and two equal items need two parts. With "A;B", the pair B and A holds: A sets second,
// then B sets first. Asked for A and A, "A;B" sets only first and fails, while "A;A" holds.
bool HoldsPair(const std::string& attempt, const std::string& item1, const std::string& item2)
{
    bool first = false;
    bool second = false;
    for (const std::string& part : SplitText(attempt, ';'))
        if (!first && part == item1)
            first = true;
        else if (!second && part == item2)
            second = true;
    return first && second;
}

// The walk ends at the first ingredient that was not asked for.
bool Covers(const std::string& attempt, std::vector<std::string> items)
{
    for (const std::string& part : SplitText(attempt, ';'))
    {
        const auto found = std::find(items.begin(), items.end(), part);
        if (found == items.end())
            break;
        // One entry goes for each matching part, so an item asked for twice must stand twice in
        // the attempt.
        items.erase(found);
    }
    return items.empty();
}
}

// An empty request is covered by whatever attempt there is, so it gives true as soon as the list
// holds one.
bool GameSave::HasAttemptedCrafting(const std::vector<std::string>& items)
{
    const std::vector<std::string> attempts = CraftingAttempts().GetObjects();
    return std::any_of(attempts.begin(), attempts.end(), [&](const auto& attempt) { return Covers(attempt, items); });
}

bool GameSave::HasAttemptedCrafting(const std::string& item1, const std::string& item2)
{
    const std::vector<std::string> attempts = CraftingAttempts().GetObjects();
    return std::any_of(attempts.begin(), attempts.end(), [&](const auto& attempt) { return HoldsPair(attempt, item1, item2); });
}

void GameSave::SetCraftingAttempt(const std::vector<std::string>& items)
{
    // The village is checked first because the later test reads its list. Items that a longer
    // attempt already begins with are not added: after "A;B;C", a try of A and B leaves the list
    // as it is.
    if (HasVillage() && !items.empty() && !HasAttemptedCrafting(items))
        CraftingAttempts().Add(Utils::ArrayToStringList(items, ";"));
}

void GameSave::SetCraftingAttempt(const std::string& item1, const std::string& item2)
{
    if (HasVillage() && !HasAttemptedCrafting(item1, item2))
        CraftingAttempts().Add(item1 + ";" + item2);
}

void GameSave::RemoveCraftingAttempt(const std::string& item1, const std::string& item2)
{
    const std::vector<std::string> attempts = CraftingAttempts().GetObjects();
    // The search runs from the end and stops after the match nearest to it, so one call asks for
    // one removal even if several attempts hold the pair.
    for (size_t i = attempts.size(); i-- > 0;)
        if (HoldsPair(attempts[i], item1, item2))
        {
            CraftingAttempts().Remove(attempts[i]);
            return;
        }
}

void GameSave::RemoveCraftingAttemptForTechLevel(int level)
{
    // An attempt goes as soon as the level is one below that of its recipe: a recipe of level 5 is
    // cleared from level 4 on. Combinations without a recipe stay in the list.
    for (const std::string& attempt : CraftingAttempts().GetObjects())
        if (const auto recipe = DataStorage::GetCraftingForCombination(SplitText(attempt, ';')); recipe && level >= recipe->level - 1)
            CraftingAttempts().Remove(attempt);
}

// ---- New collectibles

bool GameSave::IsUnviewedCollectible(const std::string& itemId) { return UnviewedCollectible().Contains(itemId); }
int GameSave::NumUnviewedCollectibles() { return HasVillage() ? UnviewedCollectible().Count() : 0; }

void GameSave::AddUnviewedCollectible(const std::string& itemId)
{
    // A second find of the same item changes nothing and causes no save, so an item is listed once
    // through this method.
    if (!HasVillage() || IsUnviewedCollectible(itemId))
        return;
    UnviewedCollectible().Add(itemId);
    SaveController::SaveGame();
}

void GameSave::RemoveUnviewedCollectible(const std::string& itemId)
{
    if (!IsUnviewedCollectible(itemId))
        return;
    UnviewedCollectible().Remove(itemId);
    SaveController::SaveGame();
}

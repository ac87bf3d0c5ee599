#include "survival/Trophies.h"

#include "data/DataStorage.h"
#include "data/StoreItemDefinition.h"
#include "foundation/Utils.h"
#include "store/CatalogueText.h"

Colour TrophyColour(int rank)
{
    constexpr Colour colours[] = {{0, 0, 0, 0.25f}, {0.86f, 0.6f, 0.42f, 1}, {0.84f, 0.9f, 0.96f, 1}, {1, 1, 1, 1}};
    return colours[rank < 0 || rank > 3 ? 0 : rank];
}

std::string RewardNames(const std::vector<std::string>& items)
{
    std::string names;
    for (const std::string& id : items)
    {
        const auto good = DataStorage::GetStoreItem(id);
        names += (names.empty() ? "" : "\n") + (good ? CatalogueText(good->name, good->locName, id + "_name") : Utils::TryLocalize(id + "_name", id));
    }
    return names;
}

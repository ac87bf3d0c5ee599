/*
 * Picks and tints the cup for a rank, and turns reward ids into names for display.
 */
#include "survival/Trophies.h"

#include "data/DataStorage.h"
#include "data/StoreItemDefinition.h"
#include "engine/ui/Image.h"
#include "foundation/Utils.h"
#include "store/CatalogueText.h"

const char* TrophyPicture(int rank)
{
    // Every rank but 1 and 2 gets the last picture, also 0, which ShowTrophy then darkens to a
    // faint shadow.
    return rank == 1 ? "icon_trophy_bronze" : rank == 2 ? "icon_trophy_silver" : "icon_trophy";
}

void ShowTrophy(const Ref<Image>& image, int rank)
{
    if (!image)
        return;
    image->SetSprite(TrophyPicture(rank));
    image->colour = rank > 0 ? Colour::White() : Colour{0, 0, 0, 0.2f};
}

std::string RewardNames(const std::vector<std::string>& items)
{
    std::string names;
    for (const std::string& id : items)
    {
        const auto good = DataStorage::GetStoreItem(id);
        // Items the store doesn't know are looked up by id, "rope" as "rope_name". Line breaks
        // stand between names, with none at the end.
        names += (names.empty() ? "" : "\n") + (good ? CatalogueText(good->name, good->locName, id + "_name") : Utils::TryLocalize(id + "_name", id));
    }
    return names;
}

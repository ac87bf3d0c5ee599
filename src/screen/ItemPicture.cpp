/*
 * Looks an item up by its id and gives the image its sprite, or null for an unknown id.
 */
#include "screen/ItemPicture.h"

#include "data/CraftingDefinitions.h"
#include "data/DataStorage.h"
#include "foundation/AssetLoader.h"

void ShowItem(const Ref<Image>& image, const std::string& item)
{
    const auto definition = DataStorage::GetCraftingItem(item);
    if (image)
        image->ShowSprite(definition ? AssetLoader::TryToGetSprite(definition->sprite) : nullptr);
}

/*
 * Tells the three volcano sizes apart by item name and reads from the catalogue what each pays and
 * how many uses it has.
 */
#include "store/LavastoneKind.h"

#include "store/StoreCatalogue.h"

const LavastoneKind* LavastoneKind::Of(std::string_view item)
{
    static constexpr LavastoneKind kinds[] = {{"LavastoneGeneratorBig", 0}, {"LavastoneGeneratorMedium", 1}, {"LavastoneGeneratorSmall", 2}};
    const auto kind = std::ranges::find(kinds, item, &LavastoneKind::item);
    // The pointer leads into a static table, so callers may keep it and must not delete it.
    return kind == std::end(kinds) ? nullptr : kind;
}

int LavastoneKind::PerDay() const
{
    const CatalogueItem* sold = StoreCatalogue::Find(std::string(item));
    return sold ? Json::TryParse(sold->customData)["pays"]["LS"].AsInt() : 0;
}

int LavastoneKind::Days() const
{
    const CatalogueItem* sold = StoreCatalogue::Find(std::string(item));
    return sold ? sold->usageCount : 0;
}

// What the makers change from afar they change in the catalogue, so that the shop shows what the backend gives.
#include "services/RemoteSettings.h"
#include "services/backend/BackendContent.h"

namespace
{
using Resource = RemoteSettings::Resource;

// Less than nothing stands for "not set".
int Tune(const Resource& resource, const Json& attribute, int value)
{
    // The attribute's text is the key asked for in the resource, so the catalogue itself names
    // which setting tunes which number.
    const int tuned = resource.GetInt(attribute.AsText(), value);
    // With a catalogue value of 5, a tuned -1 gives 5 again, while a tuned 0 is taken as it is.
    return tuned < 0 ? value : tuned;
}

void TuneUses(CatalogueItem& item, Json& custom, const Resource& resource)
{
    const Json words = custom["tuned"];
    // The floor comes after the tuning: a tuned 0 becomes 1, and so does a catalogue item that had
    // 0 uses.
    item.usageCount = std::max(1, Tune(resource, words["uses"], item.usageCount));
    // The amounts are changed in place through the reference, so they end up in custom. All
    // currencies are looked up under the same word, so a tuned 30 replaces each amount, and only
    // when nothing is set does each keep its own.
    for (auto& [currency, amount] : custom.At("pays").Members())
        amount = Tune(resource, words["pays"], amount.AsInt());
}

void TuneCampaign(CatalogueItem& item, Json& custom, const Resource& resource)
{
    const Json rewards = Json::TryParse(resource.GetText("reward", ""));
    // A reward that is not a JSON object leaves the campaign as the catalogue has it, contents
    // included.
    if (!rewards.IsObject())
        return;
    custom.Set("rewards", rewards);
    // The item's own contents go only once the new rewards are in place, or both would stand side
    // by side.
    item.containedCurrencies.clear();
    item.containedItems.clear();
}
}

BackendContent BackendContent::Tuned(const RemoteSettings& settings) const
{
    BackendContent tuned = *this;
    for (CatalogueItem& item : tuned.catalogue)
    {
        Json custom = Json::TryParse(item.customData);
        const bool isCampaign = item.itemClass == "ad";
        // A campaign is found by its own id, any other item by what its custom data names under
        // "tuned" and "by".
        const Resource* resource = settings.FindResource((isCampaign ? custom["id"] : custom["tuned"]["by"]).AsText());
        if (!resource)
            continue;
        (isCampaign ? TuneCampaign : TuneUses)(item, custom, *resource);
        // The tuning worked on a parsed copy of this text, so without writing it back the new
        // prices and rewards would be lost.
        item.customData = custom.Dump();
    }
    return tuned;
}

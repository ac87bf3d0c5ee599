#pragma once
#include "services/backend/BackendRecords.h"

class RemoteSettings;

// What the designers offer to every player; README.md beside the files says how they look.
class BackendContent
{
public:
    // Read from "backend/" of the content at the first use. Tests assign their own.
    static BackendContent& Get();

    std::map<std::string, std::string> titleData;
    std::vector<CatalogueItem> catalogue;
    std::vector<StoreListing> stores;
    Json gifts = Json::Object();
    Amounts beginnings; // what a new player gets, and all but "LS" again with each new village

    const CatalogueItem* FindItem(std::string_view id) const;
    const StoreListing* FindStore(std::string_view id) const;
    // What the item costs now: by its store, else by the catalogue. None: it is not for sale.
    std::optional<std::pair<std::string, int>> PriceOf(const CatalogueItem& item) const;
    // Something that costs real money is given away only when its own data says so.
    bool IsFreeToGive(const CatalogueItem& item) const;

    void ReadTitleData(const Json& json);
    void ReadCatalogue(const Json& json);
    void ReadStores(const Json& json);
    void ReadCampaigns(const Json& json);
    // From the game's content.
    static BackendContent Load();
    // With what the makers have changed since.
    BackendContent Tuned(const RemoteSettings& settings) const;
};

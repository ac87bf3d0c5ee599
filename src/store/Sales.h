#pragma once
#include "data/StoreItemDefinition.h"

// Which sales run, and what they change in the store. A sale begins when the game first hears of it, by the
// backend's title data or after a link, and never begins anew.
class Sales
{
public:
    using Sale = std::shared_ptr<SalesInfoDefinition>;
    using Good = std::shared_ptr<StoreItemDefinition>;

    static void BeginNamed(); // by the title data
    static void BeginByLink(const std::string& id);
    static std::vector<Sale> Running();
    static bool IsRunning(const SalesInfoDefinition& sale);

    // Marks the goods that are on sale now, and no others.
    static void MarkGoods();
    // What a running sale sells: the good it is about or the one in its place. None if the catalogue lacks it.
    static Good Offer(const SalesInfoDefinition& sale);
    // Goods on a page of the store, in their order, after MarkGoods.
    static std::vector<Good> OnPage(const std::string& page);
    // Where a good that is on sale stands.
    static std::string PageOf(const StoreItemDefinition& good);
};

#pragma once
#include "data/StoreItemDefinition.h"

// Which sales run, and what they change in the store. A sale begins when the game first hears of it, by the
// backend's title data or after a link, and never begins anew.
class Sales
{
public:
    // The designers' records never change: what runs is in the saved state.
    using Sale = std::shared_ptr<const SalesInfoDefinition>;
    using Good = std::shared_ptr<const StoreItemDefinition>;

    static void BeginNamed(); // by the title data
    static void BeginByLink(const std::string& id);
    static std::vector<Sale> Running();
    static bool IsRunning(const SalesInfoDefinition& sale);

    // A small sale that has left the store doesn't come back, not even when what ended it was used up.
    static void EndBadges();
    // The running sale that sells this good; none: it has its usual price.
    static Sale On(const StoreItemDefinition& good);
    // What the good costs whose place another one takes; empty: none does.
    static std::string PriceBefore(const SalesInfoDefinition& sale);
    // What a running sale sells: the good it is about or the one in its place. None if the catalogue lacks it.
    static Good Offer(const SalesInfoDefinition& sale);
    // What is told of it where there is room, and what comes with it; either may be empty.
    static std::string TextOf(const SalesInfoDefinition& sale);
    static std::string GiftOf(const SalesInfoDefinition& sale);
    // Goods on a page of the store, in their order.
    static std::vector<Good> OnPage(const std::string& page);
    // Where a good stands now.
    static std::string PageOf(const StoreItemDefinition& good);
};

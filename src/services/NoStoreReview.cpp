/*
 * Provides a default review service whose request to the player does nothing.
 */
#include "services/StoreReview.h"

namespace
{
class NoStoreReview final : public StoreReview
{
    void Ask(const std::string&, const std::string&) override {}
};
}

std::unique_ptr<StoreReview> StoreReview::MakeDefault()
{
    return std::make_unique<NoStoreReview>();
}

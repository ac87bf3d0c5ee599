#pragma once
#include "services/Service.h"

#include <string>

// Asks the player to rate the game where it was bought. By default it was bought nowhere, so
// nothing shows.
class StoreReview : public Service<StoreReview>
{
public:
    static std::unique_ptr<StoreReview> MakeDefault();

    virtual void Ask(const std::string& title, const std::string& message) = 0;
};

#pragma once
#include <string>

// The pages that belong to the game, as "links.json" of the content names them. An empty address says
// that there is no such page.
class GameLinks
{
public:
    static std::string PrivacyPolicy();
    static std::string StorePage();
};

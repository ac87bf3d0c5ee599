#pragma once
#include <string>

// The pages and the mailbox that belong to the game, as "links.json" of the content names them (described in
// content/backend/README.md). An empty address says that there is none.
class GameLinks
{
public:
    static std::string PrivacyPolicy();
    static std::string StorePage();
    static std::string SupportMailbox();
    static std::string OtherGame();   // of the same makers, which a message may advertise
    static std::string ContentHost(); // of newer bundles; ends with "/"
};

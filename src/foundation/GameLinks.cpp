/*
 * Answers each question by reading and parsing "links.json" afresh, so no result is kept between
 * calls.
 */
#include "foundation/GameLinks.h"

#include "engine/assets/Assets.h"
#include "engine/data/Json.h"

namespace
{
std::string Find(std::string_view page)
{
    // A missing content file is parsed as an empty text.
    return Json::TryParse(Assets::Read("links.json").value_or(""))[page].AsText();
}
}

std::string GameLinks::PrivacyPolicy() { return Find("privacyPolicy"); }
std::string GameLinks::StorePage() { return Find("storePage"); }
std::string GameLinks::SupportMailbox() { return Find("supportMailbox"); }
std::string GameLinks::OtherGame() { return Find("otherGame"); }
std::string GameLinks::ContentHost() { return Find("contentHost"); }

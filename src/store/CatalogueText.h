#pragma once
#include <string>

// A text of the store's catalogue as the player reads it: in English as it stands there; else the translation of
// its own key, of the one derived from its owner's id ("Totem1_name"), or the text itself.
std::string CatalogueText(const std::string& text, const std::string& key, const std::string& derivedKey);

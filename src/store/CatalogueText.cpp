/*
 * Looks up the derived key first, so that its result can stand in when the text's own key has no
 * translation; the own key thus wins.
 */
#include "store/CatalogueText.h"

#include "engine/text/Localisation.h"
#include "foundation/Utils.h"

std::string CatalogueText(const std::string& text, const std::string& key, const std::string& derivedKey)
{
    if (Localisation::Language() == "English")
        return text;
    const std::string derived = Utils::TryLocalize(derivedKey, text);
    return key.empty() ? derived : Utils::TryLocalize(key, derived);
}

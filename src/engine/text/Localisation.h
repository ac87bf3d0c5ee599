#pragma once
#include <string>
#include <string_view>
#include <vector>

// The texts that the player sees, by term and language.
class Localisation
{
public:
    // Rows of term and text; a first row "key,English,Deutsch…" names the languages, else all goes to
    // the first one. Terms that exist already are replaced.
    static void Import(std::string_view csv);
    // Empty when the current language has no text for the term.
    static const std::string& Translate(std::string_view term);

    static const std::string& Language(); // "English"
    static bool SetLanguage(std::string_view name);
    static std::string LanguageCode(std::string_view name = Language()); // "en"
    static std::vector<std::string> Languages();
    static void Clear();
};

/*
 * Judges whether a typed name may be shown, by its length first and then by a search for bad words
 * that also finds look-alike spellings. CheckNameValidity calls IsProfane, which tries the words
 * of Utils::BadWords through Matches, and Matches compares sign by sign with Fits.
 */
#include "survival/ProfanityFilter.h"

#include "foundation/Utils.h"

#include <algorithm>

namespace
{
// What a letter of a word may be written as, from a to z.
constexpr std::string_view looksLike[] = {"aA@", "bBI3li", "cC(kK", "dD", "eE3", "fFpPhH", "gG6", "hH", "iIl!1", "jJ", "cC(kK", "lL1!i", "mM", "nN",
    "oO0", "pP", "qQ9", "rR", "sS$5", "tT7", "uUvV", "vVuU", "wWvV", "xX", "yY", "zZ2"};

bool IsLetter(char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z'); }

// A sign of the word outside a to z, capitals included, has to match exactly, so listed words need
// lower case to find look-alikes.
bool Fits(char letter, char written)
{
    return letter >= 'a' && letter <= 'z' ? looksLike[letter - 'a'].find(written) != std::string_view::npos : letter == written;
}

template <class Keep>
std::string Only(const std::string& text, Keep keep)
{
    std::string kept;
    std::ranges::copy_if(text, std::back_inserter(kept), keep);
    return kept;
}
}

// "bad" is found in "x3@D", since 3, @ and D stand in the rows of b, a and d. An empty word
// matches nothing.
bool ProfanityFilter::Matches(std::string_view word, std::string_view text) { return !std::ranges::search(text, word, [](char written, char letter) { return Fits(letter, written); }).empty(); }

bool ProfanityFilter::IsProfane(const std::string& text)
{
    // Without its dots "b.a.d" is found; the text as typed is searched too, since "(", a
    // look-alike of c and k, is dropped here.
    const std::string plain = Only(text, [](char c) { return IsLetter(c) || (c >= '0' && c <= '9') || c == '@' || c == '!' || c == '$'; });
    return std::ranges::any_of(Utils::BadWords(), [&](std::string_view word) { return Matches(word, plain) || Matches(word, text); });
}

std::string DisplayNameCheck::StripSpecialCharacters(const std::string& text)
{
    return Only(text, [](char c) { return IsLetter(c) || c == '_' || c == '=' || c == '.'; });
}

DisplayNameCheck::Validity DisplayNameCheck::CheckNameValidity(const std::string& name)
{
    // Sizes are in bytes, and both 2 and 10 still pass.
    constexpr size_t shortest = 2;
    return name.size() < shortest ? TooShort : name.size() > longest ? TooLong : ProfanityFilter::IsProfane(name) ? Profane : Valid;
}

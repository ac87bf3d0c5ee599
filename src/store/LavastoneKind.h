#pragma once
#include <string_view>

// A size of the little volcano that the store sells.
struct LavastoneKind
{
    std::string_view item;
    int number; // in reports

    // By the catalogue, from which the backend pays.
    int PerDay() const;
    int Days() const;

    static const LavastoneKind* Of(std::string_view item); // none: it is something else
};

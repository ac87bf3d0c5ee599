#pragma once
#include <span>
#include <string_view>
#include <vector>

// What the object editor shows of each kind of record, in this order.
struct ObjectEditorRow
{
    std::string_view type; // of the record
    std::string_view word; // of the member
    std::string_view label;
    std::string_view states; // names for the values of a whole number, from 0 on

    static std::vector<ObjectEditorRow> Of(std::string_view type);
    static std::span<const ObjectEditorRow> All();
    // The kinds that can be added; the empty one is a plain record.
    static std::span<const std::string_view> Types();
};

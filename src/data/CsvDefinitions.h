#pragma once
#include "data/SheetBlock.h"

// The two ways in which designer sheets hold their lists. A whole sheet may be one list; or labels in
// the first column own one list each. Entries are read by the field table of their record.
struct CsvDefinitions
{
    enum class Empty
    {
        Keep,
        Drop // entries without an id
    };

    template <class T>
    static std::vector<std::shared_ptr<const T>> Whole(std::string_view sheet, Empty empty = Empty::Keep)
    {
        const Grid grid = CsvParser::ParseSheet(sheet);
        return Filtered(SheetBlock::Whole(grid).ReadList<T>(SheetLayout::Inset), empty);
    }
    template <class T>
    static std::vector<std::shared_ptr<const T>> Labelled(const Grid& grid, std::string_view label, Empty empty = Empty::Keep)
    {
        return Filtered(SheetBlock::Whole(grid).Nested(label).template ReadList<T>(SheetLayout::Inset), empty);
    }

private:
    template <class T>
    static std::vector<std::shared_ptr<const T>> Filtered(std::vector<std::shared_ptr<T>> list, Empty empty)
    {
        if constexpr (requires(T& record) { record.id; })
            if (empty == Empty::Drop)
                std::erase_if(list, [](const auto& record) { return record->id.empty(); });
        return {std::make_move_iterator(list.begin()), std::make_move_iterator(list.end())};
    }
};

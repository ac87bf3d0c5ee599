#pragma once
#include "data/IntRect.h"
#include "engine/data/Field.h"

#include <functional>
#include <optional>
#include <set>
#include <string_view>

// A part of a designer sheet, and the look-ups in it. Keys stand in the block's first column, their
// values right of them; a key that owns a nested block has it below, one column further right; the
// text "[entry]" marks the start of a list's entry.
struct SheetBlock
{
    const Grid& grid;
    IntRect rect;

    static SheetBlock Whole(const Grid& grid) { return {grid, IntRect::FromArray(grid)}; }

    // A row may be shorter than the columns a look-up visits; there is no cell then.
    const std::string* Cell(int column, int row) const;
    // The cell right of the first row with this key.
    const std::string* FindValue(std::string_view key) const;
    // Keeps the value when the key is absent or, with a line in the log, when its cell does not convert.
    void Read(std::string_view key, const FieldKind& kind, void* value) const;
    template <class T>
    void Read(std::string_view key, T& value) const
    {
        Read(key, FieldKindOf<T>::kind, &value);
    }
    template <class T>
    T Get(std::string_view key, T fallback = {}) const
    {
        Read(key, fallback);
        return fallback;
    }

    SheetBlock Nested(std::string_view key) const;
    // How many rows from the top have nothing left of the block.
    int CountEmptyRows(bool skipEntries) const;
    // Each entry's own block, in the order of the rows.
    void ForEachEntry(SheetLayout layout, const std::function<void(const SheetBlock&)>& visit) const;

    // Fills a record by the sheet keys of its field table.
    void ReadRecord(const FieldKind& recordKind, void* record) const;
    void ReadFields(std::span<const Field> fields, void* record) const;
    template <class T>
    void ReadRecord(T& record) const
    {
        ReadRecord(RecordKind<T>::kind, &record);
    }
    template <class T>
    std::vector<std::shared_ptr<T>> ReadList(SheetLayout layout) const
    {
        std::vector<std::shared_ptr<T>> list;
        ForEachEntry(layout, [&list](const SheetBlock& entry) { entry.ReadRecord(*list.emplace_back(std::make_shared<T>())); });
        return list;
    }

    // False when the cell is no value of that kind; the value then stays. A list drops such pieces.
    static bool Convert(const FieldKind& kind, std::string_view cell, void* value);

    // ---- About the sheet that is being read
    static inline std::string_view sheetName; // for the log
    // The content check counts which cells (row, column) somebody reads.
    static inline std::set<std::pair<int, int>>* usedCells = nullptr;
    static void NoteUse(int row, int column)
    {
        if (usedCells)
            usedCells->emplace(row, column);
    }

private:
    int FindRow(std::string_view key) const; // -1: none
    void ReadMember(const Field& field, void* member) const;
};

/*
 * Reads typed records out of a grid of text cells, where position gives the structure. ReadRecord
 * walks a field table and hands each keyed field to ReadMember, which reads one cell, a column of
 * cells or nested blocks, and calls ReadRecord again for inner records. Nested and ForEachEntry
 * find where a block ends by looking for text to the left of it. Convert turns a cell into the
 * member's type. The static sheetName and usedCells are shared by all blocks and concern the sheet
 * being read at the moment.
 */
#include "data/SheetBlock.h"

#include "engine/core/Log.h"
#include "engine/text/PlainText.h"

using Form = FieldKind::Form;

namespace
{
constexpr std::string_view entryMarker = "[entry]";
}

const std::string* SheetBlock::Cell(int column, int row) const
{
    if (row < 0 || row >= static_cast<int>(grid.size()) || column < 0 || column >= static_cast<int>(grid[row].size()))
        return nullptr;
    return &grid[row][column];
}

// The first row with exactly this key wins. The search includes the row just below the block,
// hence the "<=", and the content check warns when a key is found there.
int SheetBlock::FindRow(std::string_view key) const
{
    const IntRect inside = IntRect(rect).Clamp(IntRect::FromArray(grid));
    for (int row = inside.MinY(); row <= inside.MaxY(); ++row)
        if (const std::string* cell = Cell(inside.MinX(), row); cell && *cell == key)
        {
            // The row below an entry belongs to the next one, which the format allows and nobody wants.
            if (usedCells && rect.x > 0 && rect.height > 0 && row == rect.y + rect.height)
                Log::Warning("{} row {}: \"{}\" is missing above and taken from here", sheetName, row + 1, key);
            // Marks the key and the cell right of it together, so callers need not note the value
            // themselves.
            NoteUse(row, inside.MinX());
            NoteUse(row, inside.MinX() + 1);
            return row;
        }
    return -1;
}

// Null means either that the key is absent or that its row ends before the value column.
const std::string* SheetBlock::FindValue(std::string_view key) const
{
    const int row = FindRow(key);
    return row < 0 ? nullptr : Cell(IntRect(rect).Clamp(IntRect::FromArray(grid)).MinX() + 1, row);
}

void SheetBlock::Read(std::string_view key, const FieldKind& kind, void* value) const
{
    const std::string* cell = FindValue(key);
    // An empty cell that does not convert stays silent and counts as "not given". For a text it
    // does convert, and clears the member. The logged row counts from 1.
    if (cell && !Convert(kind, *cell, value) && !cell->empty())
        Log::Warning("{} row {}: \"{}\" can't be read as \"{}\"", sheetName, FindRow(key) + 1, *cell, key);
}

// Walks down until a cell left of the block holds text, or the grid ends.
int SheetBlock::CountEmptyRows(bool skipEntries) const
{
    const IntRect inside = IntRect(rect).Clamp(IntRect::FromArray(grid));
    const int first = inside.MinY();
    int row = first;
    for (; row < static_cast<int>(grid.size()); ++row)
        for (int column = 0; column < inside.MinX(); ++column)
        {
            const std::string* cell = Cell(column, row);
            // An "[entry]" left of the first row opens this very block. Further down, one is
            // passed over only with skipEntries and directly left of the block, where the entries
            // of a list that is not inset have their markers.
            const bool markerAllowed = row == first || (skipEntries && column == inside.MinX() - 1);
            if (cell && !cell->empty() && !(markerAllowed && *cell == entryMarker))
                return row - first;
        }
    return row - first;
}

SheetBlock SheetBlock::Nested(std::string_view key) const
{
    const IntRect inside = IntRect(rect).Clamp(IntRect::FromArray(grid));
    for (int row = inside.MinY(); row < inside.MaxY(); ++row)
        if (const std::string* cell = Cell(inside.MinX(), row); cell && *cell == key)
        {
            NoteUse(row, inside.MinX());
            const SheetBlock below{grid, IntRect::ZeroAt(inside.MinX() + 1, row + 1)};
            // A key in column 2, row 5 owns a block from column 3, row 6. Its width loses the key
            // column, and its height runs to the next text on the left.
            return {grid, {inside.MinX() + 1, row + 1, inside.AbsWidth() - 1, below.CountEmptyRows(true)}};
        }
    // An absent key gives a block without rows, so a list read from it ends up empty.
    return {grid, IntRect::ZeroAt(rect.MinX(), rect.MinY())};
}

// With markers in rows 6 and 9, the first entry gets rows 6 to 8 and the next starts at 9. Inset
// layouts have the marker in the block's own first column, so their entries begin one column
// further right.
void SheetBlock::ForEachEntry(SheetLayout layout, const std::function<void(const SheetBlock&)>& visit) const
{
    const int inset = layout == SheetLayout::Inset ? 1 : 0;
    const int column = rect.MinX() + inset;
    for (int row = rect.MinY(); row < rect.MaxY();)
    {
        const int count = SheetBlock{grid, IntRect::ZeroAt(column, row)}.CountEmptyRows(false);
        if (count > 0)
            visit({grid, {column, row, rect.AbsWidth() - inset, count}});
        // A row with other text on its left counts 0; stepping at least one row keeps the loop
        // from standing still.
        row += std::max(count, 1);
    }
}

bool SheetBlock::Convert(const FieldKind& kind, std::string_view cell, void* value)
{
    // Writes with the parser's own result type, so value must point at exactly that type.
    const auto take = [value](const auto& parsed) {
        if (parsed)
            *static_cast<std::remove_cvref_t<decltype(*parsed)>*>(value) = *parsed;
        return parsed.has_value();
    };
    switch (kind.form)
    {
    case Form::Text: *static_cast<std::string*>(value) = cell; return true;
    case Form::Float: return take(ParseFraction(cell));
    case Form::Bool: return take(ParseFlag(cell));
    case Form::Whole:
        if (const auto number = ParseWhole(cell))
        {
            kind.setWhole(value, *number);
            return true;
        }
        return false;
    // Names are tried before numbers, and a number counts only if a named entry has it.
    case Form::Enum:
        for (const EnumName& entry : kind.names())
            if (entry.name == cell)
            {
                kind.setWhole(value, entry.value);
                return true;
            }
        if (const auto number = ParseWhole(cell))
            for (const EnumName& entry : kind.names())
                if (entry.value == *number)
                {
                    kind.setWhole(value, *number);
                    return true;
                }
        return false;
    // As whole numbers, "1;x;3" leaves 1 and 3 and returns false, so Read logs the cell. An empty
    // piece that does not convert is dropped without making the result false.
    case Form::List:
    {
        // The list itself is always a new one.
        bool all = true;
        kind.items.clear(value);
        for (const std::string& piece : SplitText(cell, ';'))
            if (void* item = kind.items.add(value); !Convert(*kind.element, piece, item))
            {
                kind.items.removeLast(value);
                all = all && piece.empty();
            }
        return all;
    }
    default: return false;
    }
}

// The extras come last because they work on the members the fields have just filled.
void SheetBlock::ReadRecord(const FieldKind& recordKind, void* record) const
{
    ReadFields(recordKind.fields(), record);
    if (recordKind.readSheetExtras)
        recordKind.readSheetExtras(*this, record);
}

// A field with an empty word is a group whose own fields have their keys in this same block, so no
// nested block is looked up. Fields with a word but no sheet key keep their values.
void SheetBlock::ReadFields(std::span<const Field> fields, void* record) const
{
    for (const Field& field : fields)
        if (field.word.empty())
            ReadFields(field.kind->fields(), field.In(record));
        else if (!field.sheetKey.empty())
            ReadMember(field, field.In(record));
}

void SheetBlock::ReadMember(const Field& field, void* member) const
{
    const FieldKind& kind = *field.kind;
    // A holder first gets an object from items.make, which is then filled; a plain record is
    // filled in place.
    const auto readRecord = [](const SheetBlock& block, const FieldKind& holder, void* place) {
        const bool held = holder.form == Form::Holder;
        block.ReadRecord(held ? *holder.element : holder, held ? holder.items.make(place) : place);
    };
    const bool isRecord = kind.form == Form::Record || (kind.form == Form::Holder && kind.element->form == Form::Record);
    if (isRecord)
        readRecord(Nested(field.sheetKey), kind, member);
    else if (field.layout == SheetLayout::Value)
        Read(field.sheetKey, kind, member);
    else if (field.layout == SheetLayout::Column)
    {
        // One item per filled cell in the first column below the key. The list is cleared even
        // when the key is absent, whereas a single value would keep its default.
        const SheetBlock block = Nested(field.sheetKey);
        kind.items.clear(member);
        for (int row = block.rect.MinY(); row < block.rect.MaxY(); ++row)
            if (const std::string* cell = block.Cell(block.rect.MinX(), row); cell && !cell->empty())
            {
                NoteUse(row, block.rect.MinX());
                if (void* item = kind.items.add(member); !Convert(*kind.element, *cell, item))
                {
                    kind.items.removeLast(member);
                    Log::Warning("{} row {}: \"{}\" can't be read below \"{}\"", sheetName, row + 1, *cell, field.sheetKey);
                }
            }
    }
    else
    {
        kind.items.clear(member);
        Nested(field.sheetKey).ForEachEntry(field.layout,
            [&](const SheetBlock& entry) { readRecord(entry, *kind.element, kind.items.add(member)); });
    }
}

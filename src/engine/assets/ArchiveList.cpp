/*
 * Reads the list a zip archive keeps of its contents, without unpacking anything, and refuses the
 * archive when that list is damaged or claims too much. Read finds the end record in the file's
 * tail, takes from it where the list lies, and lets ReadEntries check names, sizes and duplicates.
 * The first fault drops all files gathered so far, so a result with a fault holds none. Checksum
 * works out the CRC-32 of unpacked content, to be compared with the values listed here.
 */
#include "engine/assets/ArchiveList.h"

#include "engine/text/PlainText.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <fstream>
#include <unordered_set>

namespace
{
constexpr size_t endSize = 22, longestRemark = 0xffff, entrySize = 46, locatorSize = 20;
constexpr uint32_t largeLocator = 0x07064b50; // stands before the end of archives with longer numbers

// Lowest byte first, whatever the machine's own order: the loop runs from the last byte back, so
// 34 12 gives 0x12, then 0x1234. The caller makes sure that the bytes are there.
uint64_t Number(std::string_view bytes, size_t at, int size)
{
    uint64_t number = 0;
    while (size-- > 0)
        number = number << 8 | static_cast<uint8_t>(bytes[at + static_cast<size_t>(size)]);
    return number;
}

std::string ReadPart(std::ifstream& file, uint64_t from, uint64_t size)
{
    std::string part(size, '\0');
    file.seekg(static_cast<std::streamoff>(from));
    file.read(part.data(), static_cast<std::streamsize>(size));
    return file ? part : "";
}

std::string_view FaultOfPath(std::string_view path)
{
    if (path.size() > ArchiveList::longestPath)
        return "a name in it is too long";
    // Either kind of slash counts, also the one that ends a folder's name: 16 pass, 17 don't.
    return std::ranges::count_if(path, [](char c) { return c == '/' || c == '\\'; }) > static_cast<int>(ArchiveList::deepest) ? "its folders lie too deep in each other" : "";
}

// The entries one after the other; none may claim what would be too much, alone or together.
std::string ReadEntries(std::string_view list, size_t count, std::vector<ArchiveList::File>& files)
{
    std::unordered_set<std::string> known;
    uint64_t all = 0;
    for (size_t at = 0; count > 0; --count)
    {
        if (list.size() < at + entrySize || !list.substr(at).starts_with("PK\1\2"))
            return "its list is damaged";
        const uint64_t size = Number(list, at + 24, 4), nameSize = Number(list, at + 28, 2);
        const std::string path(list.substr(at + entrySize, nameSize));
        if (const std::string_view fault = FaultOfPath(path); !fault.empty())
            return std::string(fault);
        all += size;
        if (size > ArchiveList::largestFile || all > ArchiveList::largest)
            return "it would unpack to too much";
        // Compared in small letters, as files are looked up later: "A.png" and "a.png" clash.
        // Folders may repeat.
        if (!path.ends_with('/') && !known.insert(ToLower(path)).second)
            return fmt::format("two files in it are called {}", path);
        files.push_back({path, static_cast<uint32_t>(Number(list, at + 16, 4))});
        at += entrySize + nameSize + Number(list, at + 30, 2) + Number(list, at + 32, 2);
    }
    return "";
}
}

ArchiveList ArchiveList::Read(const std::string& archive)
{
    ArchiveList result;
    const auto fail = [&result](std::string fault) {
        result = {.files = {}, .fault = std::move(fault)};
        return result;
    };
    std::ifstream file(archive, std::ios::binary | std::ios::ate);
    if (!file)
        return fail("it can't be opened");
    const uint64_t size = static_cast<uint64_t>(std::max<std::streamoff>(file.tellg(), 0));
    if (size > largest)
        return fail("it is too large");
    // At most 22 + 65535 + 20 bytes, so that even before the longest remark the locator is still
    // in view.
    const uint64_t tailSize = std::min<uint64_t>(size, endSize + longestRemark + locatorSize);
    const std::string tail = ReadPart(file, size - tailSize, tailSize);
    const size_t end = tail.rfind("PK\5\6");
    if (end == tail.npos || end + endSize > tail.size())
        return fail("it is no archive, or half of one");
    const uint64_t count = Number(tail, end + 10, 2), listSize = Number(tail, end + 12, 4), listAt = Number(tail, end + 16, 4);
    if (count > mostFiles || (end >= locatorSize && Number(tail, end - locatorSize, 4) == largeLocator))
        return fail("it holds too many files");
    // Whoever reads it later has to find the same list.
    if (listAt + listSize != size - tailSize + end)
        return fail("its list is damaged");
    // A failed read gives an empty list, which counts as damaged as soon as one entry is expected.
    if (std::string fault = ReadEntries(ReadPart(file, listAt, listSize), count, result.files); !fault.empty())
        return fail(std::move(fault));
    return result;
}

uint32_t Checksum(std::string_view content)
{
    static constexpr auto table = [] {
        std::array<uint32_t, 256> rows{};
        for (uint32_t i = 0; i < 256; ++i)
        {
            // Eight steps for one byte: 128 is shifted down to 1 in seven, and the eighth makes it
            // 0xedb88320.
            rows[i] = i;
            for (int bit = 0; bit < 8; ++bit)
                rows[i] = rows[i] >> 1 ^ (rows[i] & 1 ? 0xedb88320 : 0);
        }
        return rows;
    }();
    uint32_t checksum = ~0u;
    for (const char c : content)
        checksum = checksum >> 8 ^ table[(checksum ^ static_cast<uint8_t>(c)) & 0xff];
    // Inverted at the start and here, so empty content gives 0.
    return ~checksum;
}

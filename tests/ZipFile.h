/*
 * Builds a zip archive in memory and writes it in one go. Each file adds a local header with its
 * content to one string and an entry to the directory, which follows after the last file, with the
 * end record behind it.
 */
#pragma once
#include "engine/assets/ArchiveList.h"

#include <algorithm>
#include <cstdint>
#include <fstream>
#include <string>
#include <vector>

// Writes an uncompressed zip archive, with names that no archiver would let through, and with a false size for each
// file if it `claims` one.
inline void WriteZip(const std::string& path, const std::vector<std::pair<std::string, std::string>>& files, uint64_t claims = 0)
{
    std::string zip, directory;
    // Lowest byte first, as zip wants it: 258 in two bytes becomes 2, 1.
    const auto number = [](std::string& to, uint64_t value, int bytes) {
        for (int i = 0; i < bytes; ++i)
            to += static_cast<char>(value >> (8 * i));
    };
    for (const auto& [name, content] : files)
    {
        const uint64_t size = claims ? claims : content.size();
        const bool isLong = size > UINT32_MAX; // then it stands in an extra field
        // The local header and the directory entry share these fields. The checksum is that of the
        // real content, even if the size is only claimed.
        const auto sizes = [&](std::string& to) {
            to.append(8, '\0'); // flags, method, time
            number(to, Checksum(content), 4);
            // Packed and unpacked size are equal, as nothing is compressed. The highest value
            // sends the reader to the extra field.
            for (int i = 0; i < 2; ++i)
                number(to, std::min<uint64_t>(size, UINT32_MAX), 4);
            number(to, name.size(), 2);
            number(to, isLong ? 20 : 0, 2);
        };
        std::string extra;
        if (isLong)
        {
            // Field 1 is the zip64 one; its 16 bytes hold both sizes, which makes 20 with this
            // head.
            number(extra, 1, 2);
            number(extra, 16, 2);
            number(extra, size, 8);
            number(extra, size, 8);
        }
        // Taken before the header is added, since the directory points at the header's first byte.
        const uint32_t offset = static_cast<uint32_t>(zip.size());
        zip += "PK\3\4";
        number(zip, 10, 2);
        sizes(zip);
        zip += name + extra + content;
        directory += "PK\1\2";
        number(directory, 10, 2);
        number(directory, 10, 2);
        sizes(directory);
        directory.append(10, '\0'); // comment, disk, attributes
        number(directory, offset, 4);
        directory += name + extra;
    }
    const uint32_t start = static_cast<uint32_t>(zip.size());
    zip += directory + "PK\5\6";
    number(zip, 0, 4);
    number(zip, static_cast<uint32_t>(files.size()), 2);
    number(zip, static_cast<uint32_t>(files.size()), 2);
    number(zip, static_cast<uint32_t>(directory.size()), 4);
    number(zip, start, 4);
    number(zip, 0, 2);
    std::ofstream(path, std::ios::binary) << zip;
}

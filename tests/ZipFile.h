#pragma once
#include <cstdint>
#include <fstream>
#include <string>
#include <vector>

// Writes an uncompressed zip archive, with names that no archiver would let through.
inline void WriteZip(const std::string& path, const std::vector<std::pair<std::string, std::string>>& files)
{
    std::string zip, directory;
    const auto number = [](std::string& to, uint32_t value, int bytes) {
        for (int i = 0; i < bytes; ++i)
            to += static_cast<char>(value >> (8 * i));
    };
    for (const auto& [name, content] : files)
    {
        const auto sizes = [&](std::string& to) {
            to.append(12, '\0'); // flags, method, time, checksum
            number(to, static_cast<uint32_t>(content.size()), 4);
            number(to, static_cast<uint32_t>(content.size()), 4);
            number(to, static_cast<uint32_t>(name.size()), 2);
        };
        const uint32_t offset = static_cast<uint32_t>(zip.size());
        zip += "PK\3\4";
        number(zip, 10, 2);
        sizes(zip);
        number(zip, 0, 2);
        zip += name + content;
        directory += "PK\1\2";
        number(directory, 10, 2);
        number(directory, 10, 2);
        sizes(directory);
        directory.append(12, '\0'); // extra, comment, disk, attributes
        number(directory, offset, 4);
        directory += name;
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

#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// What a zip archive says that it holds. Archives come from outside, and a small one may claim more than the machine
// has: the list is read and measured before anything else of it is.
struct ArchiveList
{
    struct File
    {
        std::string path;
        uint32_t checksum = 0; // CRC-32 of the unpacked content; 0 when whoever packed it left it out
    };
    std::vector<File> files;
    std::string fault; // why nothing may be read from the archive; empty for a sound one

    static ArchiveList Read(const std::string& archive);

    // The whole packed content is a tenth of these.
    static constexpr uint64_t largestFile = 32 << 20, largest = 256 << 20;
    static constexpr size_t mostFiles = 20000, longestPath = 250, deepest = 16;
};

uint32_t Checksum(std::string_view content);

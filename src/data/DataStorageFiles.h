#pragma once
#include "data/DataStorage.h"

// One designer file: where it lies and how it is read. Only the store's own files need this.
struct DataStorage::FileReader
{
    std::string_view folder;
    std::string_view name;
    void (*read)(Definitions& definitions, std::string_view text);
};

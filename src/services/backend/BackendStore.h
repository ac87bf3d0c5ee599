#pragma once
#include "services/backend/Database.h"
#include "engine/time/DateTime.h"

#include <memory>
#include <optional>

// The backend's file, opened so that a damaged one costs as little as possible: beside it lies a copy
// from the last start, and the damaged file itself is kept.
class BackendStore
{
public:
    // Empty path: nothing is kept beyond the run. Throws Database::Error when the file is in use or
    // can't be opened at all.
    explicit BackendStore(const std::string& path);

    Database& File() { return *m_file; }
    std::optional<DateTime> restoredFrom;

private:
    static void MakeTables(Database& file);

    std::unique_ptr<Database> m_file;
};

#pragma once
#include "services/backend/Database.h"
#include "engine/time/DateTime.h"

#include <memory>
#include <optional>

// The backend's file, kept so that a damaged one costs as little as possible: beside it lies a copy
// from the last time it was closed, or opened after a kill, and the damaged file itself is kept.
class BackendStore
{
public:
    // Empty path: nothing is kept beyond the run. Throws Database::Error when the file is in use or
    // can't be opened at all.
    explicit BackendStore(const std::string& path);
    ~BackendStore();

    Database& File() { return *m_file; }
    // From when the copy is that took the place of a damaged file; the zero date when there was none.
    std::optional<DateTime> restoredFrom;

private:
    static void MakeTables(Database& file);
    void LeaveCopy();

    const std::string m_path;
    const std::string m_copy; // beside it
    std::unique_ptr<Database> m_file;
};

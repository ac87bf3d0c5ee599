#include "services/backend/BackendStore.h"

#include <filesystem>
#include <sys/stat.h>

namespace fs = std::filesystem;

namespace
{
// None when it is damaged.
std::unique_ptr<Database> OpenSound(const std::string& path)
{
    try
    {
        auto file = std::make_unique<Database>(path);
        return file->IsSound() ? std::move(file) : nullptr;
    }
    catch (const Database::Error& error)
    {
        if (error.kind == Database::Error::Kind::Damaged)
            return nullptr;
        throw;
    }
}

void PutAside(const std::string& path)
{
    std::error_code ignored;
    for (const char* ending : {"", "-wal", "-shm"})
        fs::rename(path + ending, path + ".damaged" + ending, ignored);
}

DateTime LastChange(const std::string& path)
{
    struct stat info{};
    stat(path.c_str(), &info);
    return DateTime::FromUnixSeconds(static_cast<double>(info.st_mtime));
}
}

BackendStore::BackendStore(const std::string& path) : m_path(path), m_copy(path + ".copy")
{
    if (path.empty())
    {
        m_file = std::make_unique<Database>(":memory:");
        MakeTables(*m_file);
        return;
    }
    const bool wasKilled = fs::exists(path + "-wal");
    // A file that is gone while its copy is there was lost, not begun anew.
    if (fs::exists(path) || !fs::exists(m_copy))
        m_file = OpenSound(path);
    if (!m_file)
    {
        PutAside(path);
        restoredFrom = DateTime();
        const DateTime copied = LastChange(m_copy);
        if (const auto copy = fs::exists(m_copy) ? OpenSound(m_copy) : nullptr)
        {
            copy->CopyTo(path);
            restoredFrom = copied;
        }
        else
            PutAside(m_copy);
        m_file = std::make_unique<Database>(path);
    }
    MakeTables(*m_file);
    if (wasKilled)
        LeaveCopy();
}

BackendStore::~BackendStore()
{
    if (!m_path.empty())
        LeaveCopy();
}

void BackendStore::LeaveCopy()
{
    try
    {
        if (m_file->IsSound())
            m_file->CopyTo(m_copy);
    }
    catch (const std::exception&)
    {
        // A full disk or a damaged file: the older copy stays.
    }
}

void BackendStore::MakeTables(Database& file)
{
    Database::Transaction transaction(file);
    for (const char* statement : {
             "CREATE TABLE IF NOT EXISTS player (id TEXT PRIMARY KEY, device TEXT UNIQUE, social TEXT UNIQUE, name TEXT NOT NULL DEFAULT '')",
             "CREATE TABLE IF NOT EXISTS user_data (player TEXT REFERENCES player, key TEXT, value TEXT NOT NULL, public INTEGER NOT NULL,"
             " PRIMARY KEY (player, key)) WITHOUT ROWID",
             "CREATE TABLE IF NOT EXISTS statistic (player TEXT REFERENCES player, name TEXT, value INTEGER NOT NULL, PRIMARY KEY (player, name)) WITHOUT ROWID",
             "CREATE INDEX IF NOT EXISTS leaderboard ON statistic (name, value DESC)",
             "CREATE TABLE IF NOT EXISTS currency (player TEXT REFERENCES player, code TEXT, balance INTEGER NOT NULL, PRIMARY KEY (player, code)) WITHOUT ROWID",
             "CREATE TABLE IF NOT EXISTS inventory (instance TEXT PRIMARY KEY, player TEXT REFERENCES player, item TEXT NOT NULL, uses INTEGER, expires INTEGER)",
             "CREATE TABLE IF NOT EXISTS granted (player TEXT REFERENCES player, name TEXT, PRIMARY KEY (player, name)) WITHOUT ROWID",
             "CREATE TABLE IF NOT EXISTS discount (player TEXT REFERENCES player, item TEXT, hundredths INTEGER NOT NULL, PRIMARY KEY (player, item)) WITHOUT ROWID",
             "CREATE TABLE IF NOT EXISTS answered (number INTEGER PRIMARY KEY AUTOINCREMENT, player TEXT REFERENCES player, request TEXT, result TEXT NOT NULL,"
             " UNIQUE (player, request))",
             "CREATE TABLE IF NOT EXISTS clock (id INTEGER PRIMARY KEY CHECK (id = 0), ahead INTEGER NOT NULL, told INTEGER NOT NULL)",
         })
        file.Run(statement);
    transaction.Commit();
}

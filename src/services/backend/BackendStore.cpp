/*
 * Opens the players' database, puts its copy in place when the file is damaged or lost, and makes
 * the tables. The constructor decides between file and copy before it touches the tables; the
 * destructor renews the copy. Two tests guide both: the database's own check of the file, and
 * marks that show whether the saved texts are still as they were written.
 */
#include "services/backend/BackendStore.h"

#include "services/backend/Digest.h"

#include <filesystem>
#include <sys/stat.h>

namespace fs = std::filesystem;

namespace
{
bool HasPlayers(Database& file) { return file.Ask("SELECT 1 FROM sqlite_master WHERE name = 'player'").Next(); }

// None when it is damaged. An empty file passes for a sound one, so where there was a village it must have its tables.
std::unique_ptr<Database> OpenSound(const std::string& path, bool hadVillage)
{
    try
    {
        auto file = std::make_unique<Database>(path);
        // Null means damaged, and the constructor then puts the file aside. Other errors, such as
        // a file in use, are thrown on, so that a sound file isn't replaced because of them.
        return file->IsSound() && (!hadVillage || HasPlayers(*file)) ? std::move(file) : nullptr;
    }
    catch (const Database::Error& error)
    {
        if (error.kind == Database::Error::Kind::Damaged)
            return nullptr;
        throw;
    }
}

// A damaged letter within a saved text is no fault to the database.
bool HasWholeTexts(Database& file)
{
    // A file without players or without the column for marks has nothing to compare, so it passes.
    if (!HasPlayers(file) || !file.Ask("SELECT 1 FROM pragma_table_info('user_data') WHERE name = 'mark'").Next())
        return true;
    // The mark is the digest of key and value joined. Rows with an empty mark come from before
    // there were marks and are left out.
    for (auto rows = file.Ask("SELECT key, value, mark FROM user_data WHERE mark <> ''"); rows.Next();)
        if (rows.Text(2) != Digest(rows.Text(0) + rows.Text(1)))
            return false;
    return true;
}

void PutAside(const std::string& path)
{
    // The two side files often don't exist, so errors are ignored. They must move along with the
    // main file: a log left behind would lie beside a database that it doesn't belong to.
    std::error_code ignored;
    for (const char* ending : {"", "-wal", "-shm"})
        fs::rename(path + ending, path + ".damaged" + ending, ignored);
}

DateTime LastChange(const std::string& path)
{
    // Zeroed first, so that a file that can't be asked gives the beginning of 1970 and not a
    // chance value.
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
    // SQLite removes this log when the last connection closes in order, so one that is left tells
    // of a run that was cut off. Ask before opening, which may make or remove it.
    const bool wasKilled = fs::exists(path + "-wal");
    const bool hasCopy = fs::exists(m_copy);
    // A file that is gone while its copy is there was lost, not begun anew.
    if (fs::exists(path) || !hasCopy)
        m_file = OpenSound(path, hasCopy);
    // Damaged texts alone are no reason to give up the file: it is dropped only for a copy that is
    // whole itself. Otherwise the player keeps what can still be read.
    if (m_file && hasCopy && !HasWholeTexts(*m_file))
        if (const auto copy = OpenSound(m_copy, true); copy && HasWholeTexts(*copy))
            m_file.reset();
    if (!m_file)
    {
        PutAside(path);
        restoredFrom = DateTime();
        // Taken before the copy is opened, so that opening it can't change the date.
        const DateTime copied = LastChange(m_copy);
        // The copy is opened only if it exists, since opening would create an empty one. If it is
        // damaged too, it is put aside and a new file begins, with the zero date left in
        // restoredFrom.
        if (const auto copy = hasCopy ? OpenSound(m_copy, true) : nullptr)
        {
            copy->CopyTo(path);
            restoredFrom = copied;
        }
        else
            PutAside(m_copy);
        m_file = std::make_unique<Database>(path);
    }
    MakeTables(*m_file);
    // After a kill the destructor had no chance to leave a copy. It is made after the tables,
    // because OpenSound accepts a copy only with the player table in it.
    if (wasKilled)
        LeaveCopy();
}

BackendStore::~BackendStore()
{
    // The members still live while this body runs, so the file is open to be copied.
    if (!m_path.empty())
        LeaveCopy();
}

void BackendStore::LeaveCopy()
{
    try
    {
        // Checked first, or a damaged file would overwrite the last good copy.
        if (m_file->IsSound() && HasWholeTexts(*m_file))
            m_file->CopyTo(m_copy);
    }
    catch (const std::exception&)
    {
        // A full disk or a damaged file: the older copy stays.
    }
}

void BackendStore::MakeTables(Database& file)
{
    // One transaction, because moving the old balances takes two statements: a kill between them
    // would otherwise leave the amounts both delivered and still in the table. A player with 5 TP
    // and 3 FD gets one delivery that holds both. On later openings no such rows are left, and
    // GROUP BY then yields no delivery at all.
    Database::Transaction transaction(file);
    for (const char* statement : {
             "CREATE TABLE IF NOT EXISTS player (id TEXT PRIMARY KEY, device TEXT UNIQUE, social TEXT UNIQUE, name TEXT NOT NULL DEFAULT '')",
             "CREATE TABLE IF NOT EXISTS user_data (player TEXT REFERENCES player, key TEXT, value TEXT NOT NULL, public INTEGER NOT NULL,"
             " mark TEXT NOT NULL DEFAULT '', PRIMARY KEY (player, key)) WITHOUT ROWID",
             "CREATE TABLE IF NOT EXISTS statistic (player TEXT REFERENCES player, name TEXT, value INTEGER NOT NULL, PRIMARY KEY (player, name)) WITHOUT ROWID",
             "CREATE INDEX IF NOT EXISTS leaderboard ON statistic (name, value DESC)",
             "CREATE TABLE IF NOT EXISTS currency (player TEXT REFERENCES player, code TEXT, balance INTEGER NOT NULL, PRIMARY KEY (player, code)) WITHOUT ROWID",
             "CREATE TABLE IF NOT EXISTS inventory (instance TEXT PRIMARY KEY, player TEXT REFERENCES player, item TEXT NOT NULL, uses INTEGER, expires INTEGER)",
             "CREATE TABLE IF NOT EXISTS granted (player TEXT REFERENCES player, name TEXT, PRIMARY KEY (player, name)) WITHOUT ROWID",
             "CREATE TABLE IF NOT EXISTS discount (player TEXT REFERENCES player, item TEXT, hundredths INTEGER NOT NULL, PRIMARY KEY (player, item)) WITHOUT ROWID",
             "CREATE TABLE IF NOT EXISTS answered (number INTEGER PRIMARY KEY AUTOINCREMENT, player TEXT REFERENCES player, request TEXT, result TEXT NOT NULL,"
             " UNIQUE (player, request))",
             "CREATE TABLE IF NOT EXISTS delivery (number INTEGER PRIMARY KEY AUTOINCREMENT, player TEXT REFERENCES player, village TEXT NOT NULL,"
             " script TEXT NOT NULL, result TEXT NOT NULL)",
             "CREATE TABLE IF NOT EXISTS sale (player TEXT REFERENCES player, id TEXT, started INTEGER NOT NULL, PRIMARY KEY (player, id)) WITHOUT ROWID",
             "CREATE TABLE IF NOT EXISTS sale_due (player TEXT REFERENCES player, id TEXT, due INTEGER NOT NULL, PRIMARY KEY (player, id)) WITHOUT ROWID",
             // An older form kept what waits for the main village beside the balance.
             "INSERT INTO delivery (player, village, script, result) SELECT player, '', 'ConvertCurrencies', json_object('currencies', json_group_object(code, balance))"
             " FROM currency WHERE code <> 'LS' GROUP BY player",
             "DELETE FROM currency WHERE code <> 'LS'",
             "CREATE TABLE IF NOT EXISTS clock (id INTEGER PRIMARY KEY CHECK (id = 0), ahead INTEGER NOT NULL, told INTEGER NOT NULL)",
         })
        file.Run(statement);
    // Older files have no marks.
    if (!file.Ask("SELECT 1 FROM pragma_table_info('user_data') WHERE name = 'mark'").Next())
        file.Run("ALTER TABLE user_data ADD COLUMN mark TEXT NOT NULL DEFAULT ''");
    transaction.Commit();
}

/*
 * Runs SQL on one SQLite file and turns failures to open it, to prepare a statement or to step
 * through it into Database::Error, whose kind tells callers what they can do about it. A statement
 * is prepared, gets its values bound, is stepped until no row is left and is finalized when its
 * Rows object ends. A transaction that ends without a commit is rolled back. A copy is first
 * written beside its target and then takes its place.
 */
#include "services/backend/Database.h"

#include "engine/data/Files.h"

#include <cerrno>
#include <cstring>
#include <filesystem>
#include <sqlite3.h>

namespace
{
[[noreturn]] void Fail(int code, const std::string& text)
{
    using Kind = Database::Error::Kind;
    // The low byte holds SQLite's primary code, and extended codes add details above it.
    // SQLITE_IOERR_WRITE, for example, is 778, and 778 & 0xff is 10, which is SQLITE_IOERR.
    switch (code & 0xff)
    {
    case SQLITE_BUSY:
    case SQLITE_LOCKED:
        throw Database::Error(Kind::Locked, text);
    case SQLITE_FULL:
        throw Database::Error(Kind::Full, text);
    case SQLITE_CORRUPT:
    case SQLITE_NOTADB:
        throw Database::Error(Kind::Damaged, text);
    case SQLITE_IOERR:
    case SQLITE_READONLY:
    case SQLITE_CANTOPEN:
        throw Database::Error(Kind::Refused, text);
    default:
        throw Database::Error(Kind::Other, text);
    }
}

void LetOnlyOwnerRead(const std::string& path)
{
    std::filesystem::permissions(path, std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);
}
}

Database::Database(const std::string& path)
{
    // With NOMUTEX SQLite does not guard the connection itself, so no two threads may use it at
    // the same time.
    const int code = sqlite3_open_v2(path.c_str(), &m_file, SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE | SQLITE_OPEN_NOMUTEX, nullptr);
    try
    {
        if (code != SQLITE_OK)
            Fail(code, m_file ? sqlite3_errmsg(m_file) : "out of memory");
        // The order matters: the lock is taken with the first reading after it.
        Run("PRAGMA locking_mode = EXCLUSIVE");
        Run("PRAGMA journal_mode = WAL");
        // What was answered survives a power cut.
        Run("PRAGMA synchronous = FULL");
        // SQLite leaves foreign keys unchecked unless each connection asks for them.
        Run("PRAGMA foreign_keys = ON");
        if (path != ":memory:")
            LetOnlyOwnerRead(path);
    }
    catch (...)
    {
        // A constructor that throws gets no destructor call, and SQLite usually hands out a handle
        // even when opening fails, so it is closed here.
        sqlite3_close_v2(m_file);
        throw;
    }
}

Database::~Database()
{
    sqlite3_close_v2(m_file);
}

Database::Rows Database::Prepare(std::string_view statement)
{
    sqlite3_stmt* prepared = nullptr;
    // The length is passed along, so the view needs no terminating zero. Only the first statement
    // of a text is prepared.
    const int code = sqlite3_prepare_v2(m_file, statement.data(), static_cast<int>(statement.size()), &prepared, nullptr);
    if (code != SQLITE_OK)
        Fail(code, sqlite3_errmsg(m_file));
    return Rows(prepared);
}

int Database::Changes() const
{
    // SQLite counts the rows of the latest INSERT, UPDATE or DELETE; other statements leave the
    // number as it was.
    return sqlite3_changes(m_file);
}

int64_t Database::TotalChanges() const
{
    return sqlite3_total_changes(m_file);
}

bool Database::IsSound()
{
    // The check stops at the first problem. A sound file answers with the single row "ok".
    Rows rows = Ask("PRAGMA quick_check(1)");
    return rows.Next() && rows.Text(0) == "ok";
}

void Database::CopyTo(const std::string& path)
{
    const std::string fresh = path + ".new";
    std::error_code ignored;
    // VACUUM INTO refuses a target that already has content, so what a broken-off copy left behind
    // must go first.
    std::filesystem::remove(fresh, ignored);
    try
    {
        Run("VACUUM INTO ?", fresh);
        LetOnlyOwnerRead(fresh);
        // The statement itself does not wait until its file is on disk.
        if (!ReplaceFile(fresh, path))
            throw Error(errno == ENOSPC ? Error::Kind::Full : Error::Kind::Other, std::strerror(errno));
    }
    catch (...)
    {
        std::filesystem::remove(fresh, ignored);
        throw;
    }
}

Database::Transaction::~Transaction()
{
    if (!m_open)
        return;
    // An exception that leaves a destructor ends the program, so a failed rollback is swallowed.
    try
    {
        m_database.Run("ROLLBACK");
    }
    catch (const Error&)
    {
        // A full disk has rolled back already.
    }
}

void Database::Transaction::Commit()
{
    m_database.Run("COMMIT");
    // Reached only when COMMIT worked; if it throws, the destructor still rolls back.
    m_open = false;
}

Database::Rows::~Rows()
{
    // A Rows object that was moved from holds null, which SQLite ignores here.
    sqlite3_finalize(m_statement);
}

bool Database::Rows::Next()
{
    const int code = sqlite3_step(m_statement);
    if (code == SQLITE_ROW)
        return true;
    if (code != SQLITE_DONE)
        Fail(code, sqlite3_errmsg(sqlite3_db_handle(m_statement)));
    return false;
}

bool Database::Rows::IsNull(int column) const
{
    // Whole gives 0 and Text gives "" for NULL, so this is how to tell a missing value from a real
    // zero or an empty text.
    return sqlite3_column_type(m_statement, column) == SQLITE_NULL;
}

int64_t Database::Rows::Whole(int column) const
{
    return sqlite3_column_int64(m_statement, column);
}

std::string Database::Rows::Text(int column) const
{
    // The text is fetched before its size, because fetching may convert the value, and the size
    // must be that of the converted text. Taking the size also keeps zero bytes within the text.
    const unsigned char* text = sqlite3_column_text(m_statement, column);
    return text ? std::string(reinterpret_cast<const char*>(text), static_cast<size_t>(sqlite3_column_bytes(m_statement, column))) : "";
}

// Parameters count from 1, unlike the columns of a row.
void Database::Rows::Bind(int index, int64_t value)
{
    sqlite3_bind_int64(m_statement, index, value);
}

// SQLITE_TRANSIENT has SQLite copy the text, so the caller's string may be gone before the first
// row is read.
void Database::Rows::Bind(int index, std::string_view value)
{
    // A null pointer would bind NULL instead of an empty text.
    sqlite3_bind_text64(m_statement, index, value.data() ? value.data() : "", value.size(), SQLITE_TRANSIENT, SQLITE_UTF8);
}

void Database::Rows::Bind(int index, std::nullopt_t)
{
    sqlite3_bind_null(m_statement, index);
}

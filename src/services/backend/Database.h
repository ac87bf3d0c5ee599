#pragma once
#include <cstdint>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>

struct sqlite3;
struct sqlite3_stmt;

// One SQLite file. Values reach a statement only as bound parameters, never as part of its text.
class Database
{
public:
    struct Error : std::runtime_error
    {
        enum class Kind
        {
            Locked,  // another program holds the file
            Full,    // no room on the disk
            Damaged, // not a database, or a broken one
            Refused, // by the disk, for another reason that may pass: a quota, a fault, no right to write
            Other
        };
        Error(Kind kind, const std::string& text) : std::runtime_error(text), kind(kind) {}
        Kind kind;
    };

    // The rows of a query, one after the other. Columns count from 0.
    class Rows
    {
    public:
        Rows(Rows&& other) noexcept : m_statement(other.m_statement) { other.m_statement = nullptr; }
        ~Rows();
        bool Next();
        bool IsNull(int column) const;
        int64_t Whole(int column) const;
        std::string Text(int column) const;

    private:
        friend class Database;
        explicit Rows(sqlite3_stmt* statement) : m_statement(statement) {}
        void Bind(int index, int64_t value);
        void Bind(int index, int value) { Bind(index, static_cast<int64_t>(value)); }
        void Bind(int index, bool value) { Bind(index, static_cast<int64_t>(value)); }
        void Bind(int index, std::string_view value);
        void Bind(int index, const std::string& value) { Bind(index, std::string_view(value)); }
        void Bind(int index, const char* value) { Bind(index, std::string_view(value)); }
        void Bind(int index, std::nullopt_t);
        template <class T>
        void Bind(int index, const std::optional<T>& value)
        {
            value ? Bind(index, *value) : Bind(index, std::nullopt);
        }
        sqlite3_stmt* m_statement;
    };

    // All or nothing: what is not committed when it ends never happened.
    class Transaction
    {
    public:
        explicit Transaction(Database& database) : m_database(database) { m_database.Run("BEGIN IMMEDIATE"); }
        Transaction(const Transaction&) = delete;
        ~Transaction();
        void Commit();

    private:
        Database& m_database;
        bool m_open = true;
    };

    // Keeps others out as long as it lives. ":memory:" leaves no file.
    explicit Database(const std::string& path);
    ~Database();
    Database(const Database&) = delete;
    Database& operator=(const Database&) = delete;

    template <class... Values>
    Rows Ask(std::string_view statement, const Values&... values)
    {
        Rows rows = Prepare(statement);
        int index = 0;
        (rows.Bind(++index, values), ...);
        return rows;
    }
    // Answers how many rows it changed.
    template <class... Values>
    int Run(std::string_view statement, const Values&... values)
    {
        Rows rows = Ask(statement, values...);
        while (rows.Next())
            ;
        return Changes();
    }

    int64_t TotalChanges() const; // since it was opened
    bool IsSound();
    // A whole copy in one file, which takes the place of an older one only when it is complete.
    void CopyTo(const std::string& path);

private:
    Rows Prepare(std::string_view statement);
    int Changes() const;

    sqlite3* m_file = nullptr;
};

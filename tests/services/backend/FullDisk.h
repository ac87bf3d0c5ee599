#pragma once
#include <map>
#include <sqlite3.h>

// While it lives, the databases that are opened can find the disk full, or beyond a quota: what they write is refused as
// the system would refuse it.
class FullDisk
{
public:
    FullDisk()
    {
        s_refusal = SQLITE_OK;
        s_system = sqlite3_vfs_find(nullptr);
        static sqlite3_vfs own;
        own = *s_system;
        own.zName = "full disk";
        own.xOpen = Open;
        m_own = &own;
        sqlite3_vfs_register(m_own, 1);
    }
    ~FullDisk()
    {
        sqlite3_vfs_unregister(m_own);
        sqlite3_vfs_register(s_system, 1);
    }
    FullDisk(const FullDisk&) = delete;
    void Fill(bool isFull, int refusal = SQLITE_FULL) { s_refusal = isFull ? refusal : SQLITE_OK; }

private:
    static int Open(sqlite3_vfs*, const char* name, sqlite3_file* file, int flags, int* outFlags)
    {
        const int result = s_system->xOpen(s_system, name, file, flags, outFlags);
        if (!file->pMethods)
            return result;
        // One table each for files that are locked and those that are not.
        static std::map<const sqlite3_io_methods*, sqlite3_io_methods> tables;
        auto& methods = tables.emplace(file->pMethods, *file->pMethods).first->second;
        s_write = file->pMethods->xWrite;
        methods.xWrite = Write;
        file->pMethods = &methods;
        return result;
    }
    static int Write(sqlite3_file* file, const void* data, int size, sqlite3_int64 place)
    {
        return s_refusal != SQLITE_OK ? s_refusal : s_write(file, data, size, place);
    }

    static inline int s_refusal = SQLITE_OK;
    static inline sqlite3_vfs* s_system = nullptr;
    static inline int (*s_write)(sqlite3_file*, const void*, int, sqlite3_int64) = nullptr;
    sqlite3_vfs* m_own = nullptr;
};

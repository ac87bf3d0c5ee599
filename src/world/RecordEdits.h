#pragma once
#include <memory>
#include <span>
#include <string>
#include <string_view>

struct Field;
struct InteractiveObjectSave;

// Members of some objects' records, as work that nobody did here would have left them.
struct RecordEdit
{
    std::string_view objects; // separated by blanks
    std::string_view type;
    std::string_view values; // JSON; "now" and "now-10" are the village's time, and ten days before
};

// Changes what the village keeps of its objects: always through the saved record, and the object on the island
// shows it at once.
namespace RecordEdits
{
std::shared_ptr<InteractiveObjectSave> Create(std::string_view type);
// With `before`, only what differs from that is written.
void Store(const InteractiveObjectSave& record, const InteractiveObjectSave* before = nullptr);
void Remove(const std::string& id);
// Whether who bears its identifier keeps records of this kind. No other record would ever be read.
bool HasOwner(const InteractiveObjectSave& record);
// Copies each member in which `edited` differs from `before`; all else stays as it is by now.
void TakeEdits(std::span<const Field> fields, void* to, const void* before, const void* edited);
void Apply(const RecordEdit& edit, bool afresh = false); // afresh: whatever else the record says is forgotten

// Words and kinds of records that don't exist, for the tests.
std::string Faults(const RecordEdit& edit);
}

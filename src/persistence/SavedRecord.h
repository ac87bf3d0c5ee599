#pragma once
#include <memory>

struct InteractiveObjectSave;

// The one record of an object on the island.
struct RecordHolder
{
    // The stored one if it is of the object's class, else a new one.
    using Open = std::shared_ptr<InteractiveObjectSave> (*)(std::shared_ptr<InteractiveObjectSave> stored);
    Open open = nullptr; // none: the object remembers nothing
    std::shared_ptr<InteractiveObjectSave> record;
};

// The same as the object's class knows it: `Saved<KilnSave> save{m_record};`. It is there from the beginning and becomes
// the village's own when the object is set up. Const operations only read it. A derived class whose record is derived,
// too, declares its own; both then see the same record.
template <class Record>
class Saved
{
public:
    explicit Saved(RecordHolder& holder);
    Saved(const Saved&) = delete;

    Record& operator*() { return static_cast<Record&>(*m_holder.record); }
    const Record& operator*() const { return static_cast<const Record&>(*m_holder.record); }
    Record* operator->() { return &**this; }
    const Record* operator->() const { return &**this; }

private:
    RecordHolder& m_holder;
};

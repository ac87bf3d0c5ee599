#pragma once
#include "engine/data/Field.h"
#include "persistence/SavedRecord.h"

#include <memory>
#include <string>

// What a world object keeps between sessions. Each kind of object has a record of its own; the word
// "objectType" in the stored text tells which. The island's collection holds the record that the
// object itself changes.
struct InteractiveObjectSave
{
    int listIndex = -1; // place in its collection, which also selects its batch
    std::string id;     // identifier of the world object

    virtual ~InteractiveObjectSave() = default;
    static std::span<const Field> Fields();

    const std::string& Key() const { return id; }
    virtual std::string objectType() const { return m_storedType; }
    virtual std::span<const Field> FieldTable() const { return Fields(); }
    virtual std::shared_ptr<InteractiveObjectSave> CreateInstanceForClone() const { return std::make_shared<InteractiveObjectSave>(); }
    // Whether another record holds everything that this one has.
    virtual bool Accepts(const InteractiveObjectSave&) const { return true; }

    std::string ToJson() const;
    // Older names of a kind still find their record. A kind that nobody knows keeps its stored text.
    static std::shared_ptr<InteractiveObjectSave> CreateFromJson(const std::string& text);
    std::shared_ptr<InteractiveObjectSave> Clone() const;
    // Takes over all values but the place in the collection; refused for another kind of record.
    bool Set(const InteractiveObjectSave& other);

    // For ObjectRecord: answers the type.
    using CreateRecord = std::shared_ptr<InteractiveObjectSave> (*)();
    static std::string_view RegisterType(std::string_view type, CreateRecord create);

private:
    std::string m_storedType;
    std::string m_storedText;
};

// Base of the records: Self names its `type` and its `Fields()`, the rest follows from them. Stored texts find
// every record that some object makes, so a new one may stand beside its object and nothing else hears of it.
template <class Self, class Base>
struct ObjectRecord : Base
{
    std::string objectType() const override { return std::string(s_type); }
    std::span<const Field> FieldTable() const override { return Self::Fields(); }
    std::shared_ptr<InteractiveObjectSave> CreateInstanceForClone() const override { return Create(); }
    bool Accepts(const InteractiveObjectSave& other) const override { return dynamic_cast<const Self*>(&other) != nullptr; }

private:
    static std::shared_ptr<InteractiveObjectSave> Create() { return std::make_shared<Self>(); }
    static inline const std::string_view s_type = InteractiveObjectSave::RegisterType(Self::type, Create);
};

template <class Record>
Saved<Record>::Saved(RecordHolder& holder) : m_holder(holder)
{
    holder.open = [](std::shared_ptr<InteractiveObjectSave> stored) {
        return dynamic_cast<Record*>(stored.get()) ? stored : std::make_shared<Record>();
    };
    holder.record = holder.open(nullptr);
}

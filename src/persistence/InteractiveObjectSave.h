#pragma once
#include "engine/data/Field.h"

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

private:
    std::string m_storedType;
    std::string m_storedText;
};

// Base of the records: Self names its `type` and its `Fields()`, the rest follows from them.
template <class Self, class Base>
struct ObjectRecord : Base
{
    std::string objectType() const override { return std::string(Self::type); }
    std::span<const Field> FieldTable() const override { return Self::Fields(); }
    std::shared_ptr<InteractiveObjectSave> CreateInstanceForClone() const override { return std::make_shared<Self>(); }
    bool Accepts(const InteractiveObjectSave& other) const override { return dynamic_cast<const Self*>(&other) != nullptr; }
};

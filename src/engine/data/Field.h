#pragma once
#include "engine/core/Ref.h"
#include "engine/data/Json.h"
#include "engine/math/Colour.h"
#include "engine/math/Rect.h"
#include "engine/math/Vector.h"
#include "engine/time/DateTime.h"

#include <cstddef>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <span>
#include <string>
#include <type_traits>
#include <unordered_map>
#include <vector>

// Run-time tables of fields. A record type lists its members once; saving, loading, copying, scene
// files, designer sheets and the object editor are each one loop over that list:
//
//     std::span<const Field> HutSave::Fields()
//     {
//         static constexpr Field fields[] = {
//             FIELD(HutSave, "progress", progress),
//         };
//         return fields;
//     }
//
// A type that extends another begins its list with BASE_FIELDS(ThatType).

class SceneObject;
struct SheetBlock;
struct Field;

struct EnumName
{
    std::string_view name;
    int64_t value;
};

// What a member is, with the operations that the loops need.
struct FieldKind
{
    enum class Form
    {
        Bool,
        Whole, // every size of integer
        Float,
        Double,
        Text,
        Enum,
        Date,
        Span,
        Vector2,
        Vector3,
        Colour,
        Rect,
        Json,
        Record,    // `fields`
        List,      // `element`, `items`
        Map,       // keyed by text: `element`, `items`
        Holder,    // optional value or shared pointer: `element`, `items`
        Reference, // to a scene object or component: `refer`
    };

    // Lists: Count, At, Add, Clear. Maps: ForEach, AddKey, Clear. Holders: Get, Make, Clear.
    struct Items
    {
        size_t (*count)(const void* list) = nullptr;
        void* (*at)(void* list, size_t index) = nullptr;
        void* (*add)(void* list) = nullptr;
        void (*removeLast)(void* list) = nullptr;
        void* (*addKey)(void* map, std::string key) = nullptr;
        void (*forEach)(const void* map, const std::function<void(const std::string&, const void*)>& visit) = nullptr;
        const void* (*get)(const void* holder) = nullptr;
        void* (*make)(void* holder) = nullptr;
        void (*clear)(void* items) = nullptr;
    };

    Form form;
    size_t size = 0;
    int64_t (*whole)(const void*) = nullptr;
    void (*setWhole)(void*, int64_t) = nullptr;
    std::span<const EnumName> (*names)() = nullptr;
    std::span<const Field> (*fields)() = nullptr;
    // Records whose sheet form has more than a table can say read the rest here.
    void (*readSheetExtras)(const SheetBlock& block, void* record) = nullptr;
    const FieldKind* element = nullptr;
    Items items;
    void (*refer)(void* reference, SceneObject* target) = nullptr;
    SceneObject* (*referred)(const void* reference) = nullptr;
    void (*copy)(void* to, const void* from) = nullptr;
};

// How designer sheets lay out a member that holds records or several values.
enum class SheetLayout
{
    Value,  // beside its key; lists of values are separated by ";"
    Column, // a column of values under its key
    Inset,  // a list whose markers stand in its own first column
    Flush   // a list whose markers stand in the column of its key
};

struct Field
{
    // The word in files. Empty: the fields of a base class stand here.
    std::string_view word;
    const FieldKind* kind;
    size_t offset;
    // The key in designer sheets; empty: no sheet fills the member.
    std::string_view sheetKey = {};
    SheetLayout layout = SheetLayout::Value;

    constexpr Field Key(std::string_view key, SheetLayout keyLayout = SheetLayout::Value) const
    {
        return {word, kind, offset, key, keyLayout};
    }

    void* In(void* record) const { return static_cast<std::byte*>(record) + offset; }
    const void* In(const void* record) const { return static_cast<const std::byte*>(record) + offset; }
};

#define FIELD(Type, Word, Member) \
    Field { Word, &FieldKindOf<std::remove_cvref_t<decltype(Type::Member)>>::kind, offsetof(Type, Member) }
#define BASE_FIELDS(Base) \
    Field { "", &RecordKind<Base>::kind, 0 }

// Names of an enumeration, for files and editors. Specialise by ENUM_NAMES at file scope.
template <class E>
struct EnumNames
{
    static std::span<const EnumName> Names() { return {}; }
};
#define ENUM_NAMES(Type, ...)                                  \
    template <>                                                \
    struct EnumNames<Type>                                     \
    {                                                          \
        static std::span<const EnumName> Names()               \
        {                                                      \
            static constexpr EnumName names[] = {__VA_ARGS__}; \
            return names;                                      \
        }                                                      \
    }
#define ENUM_NAME(Type, Name) {#Name, static_cast<int64_t>(Type::Name)}

template <class E>
std::string_view NameOf(E value)
{
    for (const EnumName& entry : EnumNames<E>::Names())
        if (entry.value == static_cast<int64_t>(value))
            return entry.name;
    return {};
}
template <class E>
std::optional<E> EnumFromName(std::string_view name)
{
    for (const EnumName& entry : EnumNames<E>::Names())
        if (entry.name == name)
            return static_cast<E>(entry.value);
    return std::nullopt;
}

#include "engine/data/FieldKinds.inl"

// ---- The loops -------------------------------------------------------------------------------

// References met while reading; they are resolved when all objects of the file exist.
struct PendingReference
{
    const FieldKind* kind;
    void* place;
    std::string path;
};

struct ReadContext
{
    std::vector<PendingReference>* references = nullptr;
    // Told for each cell that has the wrong kind; the field keeps its value.
    std::function<void(std::string_view field, std::string_view problem)> complain;
};

void ReadFields(std::span<const Field> fields, const Json& json, void* record, const ReadContext& context = {});
Json WriteFields(std::span<const Field> fields, const void* record);
void CopyFields(std::span<const Field> fields, void* to, const void* from);
// What a shared pointer holds is copied too.
void CopyMember(const FieldKind& kind, void* to, const void* from);
// Base classes included.
const Field* FindField(std::span<const Field> fields, std::string_view word);
void VisitFields(std::span<const Field> fields, const std::function<void(const Field&)>& visit);

void ReadValue(const FieldKind& kind, const Json& json, void* value, const ReadContext& context = {}, std::string_view name = {});
Json WriteValue(const FieldKind& kind, const void* value);

template <class T>
void FromJson(const Json& json, T& record)
{
    ReadFields(T::Fields(), json, &record);
}
template <class T>
T FromJson(const Json& json)
{
    T record;
    ReadFields(T::Fields(), json, &record);
    return record;
}
template <class T>
Json ToJson(const T& record)
{
    return WriteFields(T::Fields(), &record);
}

/*
 * Walks tables of Field entries to read a record from JSON, write it, copy it or find a member by
 * its word. A Field gives the member's place in the record and its FieldKind, whose form chooses
 * the branch in ReadValue, WriteValue and CopyMember. Records, lists, maps and holders lead back
 * into the same functions for what they hold. Reading does not stop at a value of the wrong kind:
 * it is reported through the context, and the next member follows.
 */
#include "engine/data/Field.h"

using Form = FieldKind::Form;

namespace
{
// Nothing is checked here: the form of the kind must match the type that really stands at the
// address.
template <class T>
T& As(void* value)
{
    return *static_cast<T*>(value);
}
template <class T>
const T& As(const void* value)
{
    return *static_cast<const T*>(value);
}

// Vectors stand in files as lists or as objects, colours also as text.
bool ReadNumbers(const Json& json, std::string_view names, float* const* numbers)
{
    if (!json.IsList() && !json.IsObject())
        return false;
    // Each letter of `names` is a key: with "xyz", the second number comes from json[1] in a list
    // and from json["y"] in an object. The present number goes along as the fallback.
    for (size_t i = 0; i < names.size(); ++i)
    {
        const Json& part = json.IsList() ? json[i] : json[names.substr(i, 1)];
        *numbers[i] = part.AsFloat(*numbers[i]);
    }
    return true;
}

bool ReadEnum(const FieldKind& kind, const Json& json, void* value)
{
    // A number is taken without a look at the names. Text must equal a name exactly; otherwise the
    // value stays as it was.
    if (json.IsNumber())
    {
        kind.setWhole(value, json.AsWhole());
        return true;
    }
    for (const EnumName& entry : kind.names())
        if (json.IsText() && entry.name == json.AsText())
        {
            kind.setWhole(value, entry.value);
            return true;
        }
    return false;
}

// Nobody who walks a list of records expects a hole in it.
bool LeavesOut(const FieldKind& element, const Json& entry, const ReadContext& context, std::string_view name)
{
    // A null counts as a hole for holders alone. For other elements it goes on to ReadValue, where
    // a text, for example, becomes empty.
    const bool isHole = element.form == Form::Holder && entry.IsNull();
    if (isHole && context.complain)
        context.complain(name, "has an empty entry, which is left out");
    return isHole;
}

void ReadList(const FieldKind& kind, const Json& json, void* value, const ReadContext& context, std::string_view name)
{
    kind.items.clear(value);
    // Holes are sorted out first so that both indexes agree: of [a, null, b] two elements are
    // made, and b is read into index 1.
    std::vector<const Json*> entries;
    for (size_t i = 0; i < json.Size(); ++i)
        if (!LeavesOut(*kind.element, json[i], context, name))
            entries.push_back(&json[i]);
    // All elements first: a list that grows would move what a pending reference points at.
    for (size_t i = 0; i < entries.size(); ++i)
        kind.items.add(value);
    for (size_t i = 0; i < entries.size(); ++i)
        ReadValue(*kind.element, *entries[i], kind.items.at(value, i), context, name);
}

void ReadMembers(std::span<const Field> fields, const Json& json, void* record, const ReadContext& context)
{
    for (const Field& field : fields)
    {
        // An empty word marks a base class. Its members stand in the same JSON object as the
        // others, not in one of their own.
        if (field.word.empty())
            ReadMembers(field.kind->fields(), json, field.In(record), context);
        // A word missing from an older file leaves the default in place.
        else if (const Json* found = json.Find(field.word))
            ReadValue(*field.kind, *found, field.In(record), context, field.word);
    }
}

// Of a record with a name it is told which one has the fault.
ReadContext Within(const ReadContext& context, const Json& json)
{
    // Prefixes add up from the inside out: a fault in "size" of record "door" within record "hut"
    // is told as "hut: door: size". The function keeps a reference to the outer context, so the
    // result must not outlive it.
    const std::string& id = json["id"].AsText();
    if (id.empty())
        return context;
    return {context.references, [&context, id](std::string_view field, std::string_view problem) { context.complain(fmt::format("{}: {}", id, field), problem); }};
}
}

void ReadValue(const FieldKind& kind, const Json& json, void* value, const ReadContext& context, std::string_view name)
{
    bool fits = true;
    switch (kind.form)
    {
    // The assignment in the condition both guards the write and notes the result. On a misfit the
    // member keeps its value, and the complaint follows after the switch.
    case Form::Bool: (fits = json.IsBool()) ? void(As<bool>(value) = json.AsBool()) : void(); break;
    case Form::Whole: (fits = json.IsNumber()) ? kind.setWhole(value, json.AsWhole()) : void(); break;
    case Form::Float: (fits = json.IsNumber()) ? void(As<float>(value) = json.AsFloat()) : void(); break;
    case Form::Double: (fits = json.IsNumber()) ? void(As<double>(value) = json.AsDouble()) : void(); break;
    case Form::Text:
        if (json.IsNull())
            As<std::string>(value).clear();
        else
            (fits = json.IsText()) ? void(As<std::string>(value) = json.AsText()) : void();
        break;
    case Form::Enum: fits = ReadEnum(kind, json, value); break;
    case Form::Date:
        if (const auto date = DateTime::Parse(json.AsText()))
            As<DateTime>(value) = *date;
        else
            fits = false;
        break;
    case Form::Span: (fits = json.IsNumber()) ? void(As<TimeSpan>(value).ticks = json.AsWhole()) : void(); break;
    case Form::Vector2:
    {
        Vector2& v = As<Vector2>(value);
        float* const numbers[] = {&v.x, &v.y};
        fits = ReadNumbers(json, "xy", numbers);
        break;
    }
    case Form::Vector3:
    {
        Vector3& v = As<Vector3>(value);
        float* const numbers[] = {&v.x, &v.y, &v.z};
        fits = ReadNumbers(json, "xyz", numbers);
        break;
    }
    case Form::Colour:
    {
        Colour& c = As<Colour>(value);
        float* const numbers[] = {&c.r, &c.g, &c.b, &c.a};
        // Text that is no colour falls through to ReadNumbers, which refuses it as neither list
        // nor object, so it is reported like any other misfit.
        if (const auto parsed = json.IsText() ? Colour::Parse(json.AsText()) : std::nullopt)
            c = *parsed;
        else
            fits = ReadNumbers(json, "rgba", numbers);
        break;
    }
    case Form::Rect:
    {
        Rect& r = As<Rect>(value);
        float* const numbers[] = {&r.x, &r.y, &r.width, &r.height};
        fits = ReadNumbers(json, "xywh", numbers);
        break;
    }
    case Form::Json: As<Json>(value) = json; break;
    case Form::Record: (fits = json.IsObject()) ? ReadFields(kind.fields(), json, value, context) : void(); break;
    case Form::List: (fits = json.IsList()) ? ReadList(kind, json, value, context, name) : void(); break;
    case Form::Map:
        if ((fits = json.IsObject()))
        {
            kind.items.clear(value);
            // The key is passed on as the name, so a complaint points at the entry; in a list it
            // names the list.
            for (const auto& [key, member] : json.Members())
                if (!LeavesOut(*kind.element, member, context, key))
                    ReadValue(*kind.element, member, kind.items.addKey(value, key), context, key);
        }
        break;
    // Null empties the holder; anything else is read into the value that `make` provides. That
    // inner call does its own complaining, so `fits` stays true here.
    case Form::Holder:
        if (json.IsNull())
            kind.items.clear(value);
        else
            ReadValue(*kind.element, json, kind.items.make(value), context, name);
        break;
    // The target may not exist yet, so the path is kept together with the address of the member.
    // The record must not move until the references are resolved. Without a list to collect them,
    // text counts as a misfit.
    case Form::Reference:
        if (json.IsNull())
            kind.refer(value, nullptr);
        else if ((fits = json.IsText() && context.references))
            context.references->push_back({&kind, value, json.AsText()});
        break;
    }
    if (!fits && context.complain)
        context.complain(name, "has a value of the wrong kind: " + json.Dump().substr(0, 60));
}

void ReadFields(std::span<const Field> fields, const Json& json, void* record, const ReadContext& context)
{
    // Within would wrap the empty function in one that looks callable and throws when it is
    // called, so a context without a listener is passed on unchanged.
    if (!context.complain)
        return ReadMembers(fields, json, record, context);
    ReadMembers(fields, json, record, Within(context, json));
}

Json WriteValue(const FieldKind& kind, const void* value)
{
    switch (kind.form)
    {
    case Form::Bool: return As<bool>(value);
    case Form::Whole:
    // Enumerations are written as numbers, which ReadEnum accepts as well as names.
    case Form::Enum: return kind.whole(value);
    case Form::Float: return As<float>(value);
    case Form::Double: return As<double>(value);
    case Form::Text: return As<std::string>(value);
    case Form::Date: return As<DateTime>(value).ToText();
    case Form::Span: return As<TimeSpan>(value).ticks;
    case Form::Vector2:
    {
        const Vector2& v = As<Vector2>(value);
        return Json::Object({{"x", v.x}, {"y", v.y}});
    }
    case Form::Vector3:
    {
        const Vector3& v = As<Vector3>(value);
        return Json::Object({{"x", v.x}, {"y", v.y}, {"z", v.z}});
    }
    case Form::Colour:
    {
        const Colour& c = As<Colour>(value);
        // The order must stay that of "rgba" in ReadValue, which reads lists by position; the same
        // holds for "xywh" below.
        return Json::List({c.r, c.g, c.b, c.a});
    }
    case Form::Rect:
    {
        const Rect& r = As<Rect>(value);
        return Json::List({r.x, r.y, r.width, r.height});
    }
    case Form::Json: return As<Json>(value);
    case Form::Record: return WriteFields(kind.fields(), value);
    case Form::List:
    {
        Json list = Json::List();
        const size_t count = kind.items.count(value);
        // `at` takes only a mutable list, hence the cast; WriteValue just reads the element.
        for (size_t i = 0; i < count; ++i)
            list.Add(WriteValue(*kind.element, kind.items.at(const_cast<void*>(value), i)));
        return list;
    }
    case Form::Map:
    {
        Json object = Json::Object();
        kind.items.forEach(value, [&](const std::string& key, const void* item) {
            object.Members().emplace_back(key, WriteValue(*kind.element, item));
        });
        return object;
    }
    case Form::Holder:
    {
        // An empty holder becomes null, which ReadValue turns back into an empty holder.
        const void* held = kind.items.get(value);
        return held ? WriteValue(*kind.element, held) : Json();
    }
    // A reference is written as null, and reading that back makes it refer to nothing.
    case Form::Reference: return {};
    }
    return {};
}

// VisitFields goes into base classes, so their members land flat in the same object, where
// ReadMembers looks for them.
Json WriteFields(std::span<const Field> fields, const void* record)
{
    Json json = Json::Object();
    VisitFields(fields, [&](const Field& field) {
        json.Members().emplace_back(std::string(field.word), WriteValue(*field.kind, field.In(record)));
    });
    return json;
}

// Lists and maps are cleared and built anew, so `to` and `from` must be different objects: a list
// copied onto itself would be emptied before it is read.
void CopyMember(const FieldKind& kind, void* to, const void* from)
{
    switch (kind.form)
    {
    case Form::Record: CopyFields(kind.fields(), to, from); break;
    case Form::List:
    {
        kind.items.clear(to);
        const size_t count = kind.items.count(from);
        // Adding and filling may alternate here, unlike in ReadList, because no address of an
        // element is kept for later.
        for (size_t i = 0; i < count; ++i)
            CopyMember(*kind.element, kind.items.add(to), kind.items.at(const_cast<void*>(from), i));
        break;
    }
    case Form::Map:
        kind.items.clear(to);
        kind.items.forEach(from,
            [&](const std::string& key, const void* item) { CopyMember(*kind.element, kind.items.addKey(to, key), item); });
        break;
    case Form::Holder:
        if (const void* held = kind.items.get(from))
            CopyMember(*kind.element, kind.items.make(to), held);
        else
            kind.items.clear(to);
        break;
    // All remaining forms, references among them, rely on the kind's own `copy`, which must be set
    // for them.
    default: kind.copy(to, from);
    }
}

// Members that are not in the table are not touched, so `to` keeps its own.
void CopyFields(std::span<const Field> fields, void* to, const void* from)
{
    VisitFields(fields, [&](const Field& field) { CopyMember(*field.kind, field.In(to), field.In(from)); });
}

// The first match in table order wins, so with the base entry at the head a base member comes
// before one of the same word in the derived type. An empty word finds nothing.
const Field* FindField(std::span<const Field> fields, std::string_view word)
{
    for (const Field& field : fields)
    {
        if (field.word.empty())
        {
            if (const Field* found = FindField(field.kind->fields(), word))
                return found;
        }
        else if (field.word == word)
            return &field;
    }
    return nullptr;
}

// The offset of the base entry itself is not handed on: visitors apply each field to the whole
// record. This works because BASE_FIELDS sets that offset to 0; a base at any other place would be
// read and written at the wrong address.
void VisitFields(std::span<const Field> fields, const std::function<void(const Field&)>& visit)
{
    for (const Field& field : fields)
        if (field.word.empty())
            VisitFields(field.kind->fields(), visit);
        else
            visit(field);
}

// Which kind a member's type is. Included by Field.h alone.

template <class T>
struct FieldKindOf;

template <class T>
constexpr void CopyValue(void* to, const void* from)
{
    *static_cast<T*>(to) = *static_cast<const T*>(from);
}

template <class T>
constexpr auto SheetExtrasOf() -> void (*)(const SheetBlock&, void*)
{
    if constexpr (requires(T& record, const SheetBlock& block) { record.ReadSheetExtras(block); })
        return [](const SheetBlock& block, void* record) { static_cast<T*>(record)->ReadSheetExtras(block); };
    else
        return nullptr;
}

template <class T>
struct RecordKind
{
    static constexpr FieldKind kind{.form = FieldKind::Form::Record,
        .size = sizeof(T),
        .fields = [] { return std::span<const Field>(T::Fields()); },
        .readSheetExtras = SheetExtrasOf<T>()};
};

template <class T, FieldKind::Form theForm>
struct PlainKind
{
    static constexpr FieldKind kind{.form = theForm, .size = sizeof(T), .copy = CopyValue<T>};
};

template <> struct FieldKindOf<bool> : PlainKind<bool, FieldKind::Form::Bool> {};
template <> struct FieldKindOf<float> : PlainKind<float, FieldKind::Form::Float> {};
template <> struct FieldKindOf<double> : PlainKind<double, FieldKind::Form::Double> {};
template <> struct FieldKindOf<std::string> : PlainKind<std::string, FieldKind::Form::Text> {};
template <> struct FieldKindOf<DateTime> : PlainKind<DateTime, FieldKind::Form::Date> {};
template <> struct FieldKindOf<TimeSpan> : PlainKind<TimeSpan, FieldKind::Form::Span> {};
template <> struct FieldKindOf<Vector2> : PlainKind<Vector2, FieldKind::Form::Vector2> {};
template <> struct FieldKindOf<Vector3> : PlainKind<Vector3, FieldKind::Form::Vector3> {};
template <> struct FieldKindOf<Colour> : PlainKind<Colour, FieldKind::Form::Colour> {};
template <> struct FieldKindOf<Rect> : PlainKind<Rect, FieldKind::Form::Rect> {};
template <> struct FieldKindOf<Json> : PlainKind<Json, FieldKind::Form::Json> {};

// Integers and enumerations.
template <class T>
    requires(std::is_integral_v<T> || std::is_enum_v<T>)
struct FieldKindOf<T>
{
    static std::span<const EnumName> Names()
    {
        if constexpr (std::is_enum_v<T>)
            return EnumNames<T>::Names();
        else
            return {};
    }
    static constexpr FieldKind kind{.form = std::is_enum_v<T> ? FieldKind::Form::Enum : FieldKind::Form::Whole,
        .size = sizeof(T),
        .whole = [](const void* value) { return static_cast<int64_t>(*static_cast<const T*>(value)); },
        .setWhole = [](void* value, int64_t whole) { *static_cast<T*>(value) = static_cast<T>(whole); },
        .names = Names,
        .copy = CopyValue<T>};
};

// Records.
template <class T>
    requires requires { T::Fields(); }
struct FieldKindOf<T> : RecordKind<T>
{
};

template <class T>
struct FieldKindOf<std::vector<T>>
{
    using List = std::vector<T>;
    static constexpr FieldKind kind{.form = FieldKind::Form::List,
        .size = sizeof(List),
        .element = &FieldKindOf<T>::kind,
        .items = {.count = [](const void* list) { return static_cast<const List*>(list)->size(); },
            .at = [](void* list, size_t index) -> void* { return &(*static_cast<List*>(list))[index]; },
            .add = [](void* list) -> void* { return &static_cast<List*>(list)->emplace_back(); },
            .removeLast = [](void* list) { static_cast<List*>(list)->pop_back(); },
            .clear = [](void* list) { static_cast<List*>(list)->clear(); }}};
};
template <>
struct FieldKindOf<std::vector<bool>>; // has no addresses; use std::vector<char>

template <class Map>
struct MapKind
{
    using Value = typename Map::mapped_type;
    static constexpr FieldKind kind{.form = FieldKind::Form::Map,
        .size = sizeof(Map),
        .element = &FieldKindOf<Value>::kind,
        .items = {.addKey = [](void* map, std::string key) -> void* { return &(*static_cast<Map*>(map))[std::move(key)]; },
            .forEach =
                [](const void* map, const std::function<void(const std::string&, const void*)>& visit) {
                    for (const auto& [key, value] : *static_cast<const Map*>(map))
                        visit(key, &value);
                },
            .clear = [](void* map) { static_cast<Map*>(map)->clear(); }}};
};
template <class T, class Less> struct FieldKindOf<std::map<std::string, T, Less>> : MapKind<std::map<std::string, T, Less>> {};
template <class T> struct FieldKindOf<std::unordered_map<std::string, T>> : MapKind<std::unordered_map<std::string, T>> {};

template <class T>
struct FieldKindOf<std::shared_ptr<T>>
{
    using Holder = std::shared_ptr<T>;
    using Value = std::remove_const_t<T>; // open for as long as it is read
    static constexpr FieldKind kind{.form = FieldKind::Form::Holder,
        .size = sizeof(Holder),
        .element = &FieldKindOf<Value>::kind,
        .items = {.get = [](const void* holder) -> const void* { return static_cast<const Holder*>(holder)->get(); },
            .make =
                [](void* holder) -> void* {
                    auto made = std::make_shared<Value>();
                    Value* open = made.get();
                    *static_cast<Holder*>(holder) = std::move(made);
                    return open;
                },
            .clear = [](void* holder) { static_cast<Holder*>(holder)->reset(); }},
        .copy = CopyValue<Holder>};
};

template <class T>
struct FieldKindOf<std::optional<T>>
{
    using Holder = std::optional<T>;
    static constexpr FieldKind kind{.form = FieldKind::Form::Holder,
        .size = sizeof(Holder),
        .element = &FieldKindOf<T>::kind,
        .items = {.get =
                      [](const void* holder) -> const void* {
                          const Holder& value = *static_cast<const Holder*>(holder);
                          return value ? &*value : nullptr;
                      },
            .make = [](void* holder) -> void* { return &static_cast<Holder*>(holder)->emplace(); },
            .clear = [](void* holder) { static_cast<Holder*>(holder)->reset(); }}};
};

// Found on the named object; for a component the first of its class there.
template <class T>
struct ReferenceTarget
{
    static T* On(SceneObject* object);
    static SceneObject* Of(T* target);
};

template <class T>
struct FieldKindOf<Ref<T>>
{
    static constexpr FieldKind kind{.form = FieldKind::Form::Reference,
        .size = sizeof(Ref<T>),
        .refer = [](void* reference,
                     SceneObject* target) { *static_cast<Ref<T>*>(reference) = target ? ReferenceTarget<T>::On(target) : nullptr; },
        .referred =
            [](const void* reference) {
                T* target = static_cast<const Ref<T>*>(reference)->Get();
                return target ? ReferenceTarget<T>::Of(target) : nullptr;
            },
        .copy = CopyValue<Ref<T>>};
};

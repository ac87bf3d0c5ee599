/*
 * Stores a value as text with a type tag and turns it back on request. Each Set replaces text and
 * tag together, while the getters parse the text and ignore the tag.
 */
#include "foundation/Metadata.h"

void Metadata::Value::Set(const std::string& value) { Item = value, type = Type::String; }
void Metadata::Value::Set(int value) { Item = std::to_string(value), type = Type::Int; }
void Metadata::Value::Set(float value) { Item = FloatToText(value), type = Type::Float; }
void Metadata::Value::Set(bool value) { Item = value ? "true" : "false", type = Type::Bool; }
void Metadata::Value::Set(const Colour& value) { Item = value.ToHex(), type = Type::Color; }

int Metadata::Value::GetInt() const
{
    // Text that does not parse as a whole number gives 0, without rounding: "12" reads as 12,
    // "abc" as 0.
    const Json json = Json::TryParse(Item);
    return json.GetKind() == Json::Kind::Whole ? json.AsInt() : 0;
}

float Metadata::Value::GetFloat() const { return Json::TryParse(Item).AsFloat(); }
bool Metadata::Value::GetBool() const { return Json::TryParse(Item).AsBool(); }
// Text that is no colour falls back to Colour::Clear().
Colour Metadata::Value::GetColor() const { return Colour::Parse(Item).value_or(Colour::Clear()); }

std::span<const Field> Metadata::Value::Fields()
{
    static constexpr Field fields[] = {
        FIELD(Value, "Item", Item),
        FIELD(Value, "Type", type),
    };
    return fields;
}

std::span<const Field> Metadata::Fields()
{
    static constexpr Field fields[] = {
        FIELD(Metadata, "m_values", m_values),
    };
    return fields;
}

/*
 * Walks a JSON value alongside the description of its type and reports the words that no field of
 * a record claims. Holders pass straight through, lists and maps go down into their elements, and
 * records look up each member.
 */
#include "engine/data/UnknownWords.h"

using Form = FieldKind::Form;

void FindUnknownWords(const FieldKind& kind, const Json& json, const std::function<void(const std::string& where, const std::string& word)>& tell, const std::string& where)
{
    const auto within = [&where](const std::string& name) { return where.empty() || name.empty() ? where + name : where + "/" + name; };
    if (kind.form == Form::Holder)
        return FindUnknownWords(*kind.element, json, tell, where);
    // Elements that are no objects or have no id add nothing to the way.
    if (kind.form == Form::List)
        for (size_t i = 0; i < json.Size(); ++i)
            FindUnknownWords(*kind.element, json[i], tell, within(json[i].IsObject() ? json[i]["id"].AsText() : ""));
    if (kind.form == Form::Map)
        for (const auto& [key, value] : json.Members())
            FindUnknownWords(*kind.element, value, tell, within(key));
    if (kind.form != Form::Record)
        return;
    // Only a record field adds its word to the way; below lists and maps, ids and keys do that.
    for (const auto& [word, value] : json.Members())
        if (const Field* field = FindField(kind.fields(), word))
            FindUnknownWords(*field->kind, value, tell, field->kind->form == Form::Record ? within(word) : where);
        else
            tell(where, word);
}

#pragma once
#include "engine/data/Field.h"

// Tells each word of a file that no member of its record has, since reading passes over them. `where` is the way there,
// with the identifiers of the records on it: "Totem1/prices".
void FindUnknownWords(const FieldKind& kind, const Json& json, const std::function<void(const std::string& where, const std::string& word)>& tell,
    const std::string& where = {});

#include "engine/text/Localisation.h"

#include "engine/data/Csv.h"

#include <unordered_map>

namespace
{
struct Hash : std::hash<std::string_view>
{
    using is_transparent = void;
};
using Texts = std::unordered_map<std::string, std::string, Hash, std::equal_to<>>;

struct Language
{
    std::string name;
    Texts texts;
};

struct State
{
    std::vector<Language> languages{{"English", {}}};
    size_t current = 0;
};

State& Get()
{
    static State state;
    return state;
}

Language& Named(const std::string& name)
{
    for (Language& language : Get().languages)
        if (language.name == name)
            return language;
    return Get().languages.emplace_back(Language{name, {}});
}
}

void Localisation::Import(std::string_view csv)
{
    const auto rows = ParseCsv(csv);
    std::vector<std::string> columns{Get().languages.front().name};
    size_t first = 0;
    if (!rows.empty() && (rows[0][0] == "key" || rows[0][0] == "Key"))
    {
        columns.assign(rows[0].begin() + 1, rows[0].end());
        first = 1;
    }
    for (size_t column = 0; column < columns.size(); ++column)
    {
        Texts& texts = Named(columns[column]).texts;
        for (size_t i = first; i < rows.size(); ++i)
            if (rows[i].size() > column + 1 && !rows[i][0].empty())
                texts[rows[i][0]] = rows[i][column + 1];
    }
}

const std::string& Localisation::Translate(std::string_view term)
{
    static const std::string none;
    const State& state = Get();
    const Texts& texts = state.languages[state.current].texts;
    const auto found = texts.find(term);
    return found == texts.end() ? none : found->second;
}

const std::string& Localisation::Language()
{
    return Get().languages[Get().current].name;
}

bool Localisation::SetLanguage(std::string_view name)
{
    State& state = Get();
    for (size_t i = 0; i < state.languages.size(); ++i)
        if (state.languages[i].name == name)
        {
            state.current = i;
            return true;
        }
    return false;
}

std::vector<std::string> Localisation::Languages()
{
    std::vector<std::string> names;
    for (const struct Language& language : Get().languages)
        names.push_back(language.name);
    return names;
}

std::string Localisation::LanguageCode(std::string_view language)
{
    static constexpr std::pair<std::string_view, std::string_view> codes[] = {
        {"English", "en"}, {"German", "de"}, {"French", "fr"}, {"Spanish", "es"}, {"Italian", "it"}, {"Portuguese", "pt"}};
    for (const auto& [name, code] : codes)
        if (name == language)
            return std::string(code);
    return "en";
}

void Localisation::Clear()
{
    Get() = State();
}

#pragma once
#include "engine/math/Vector.h"

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <variant>

// What a path search knows of the cells that it walks over. The cells decide who may enter them and
// what a step costs; the search itself (ASyncGridSearhc.h) knows nothing of islands.
namespace VoskoGridAStar
{
using SearchValue = std::variant<bool, int, float, std::string>;
using SearchParameters = std::map<std::string, SearchValue, std::less<>>;

// Describes a walker: "carrying", "pregnant", "exclude_water" …
struct BaseSearchInfo
{
    SearchParameters parameters;

    BaseSearchInfo() = default;
    explicit BaseSearchInfo(SearchParameters parameters) : parameters(std::move(parameters)) {}
    bool IsTrue(std::string_view name) const
    {
        const auto found = parameters.find(name);
        const bool* flag = found == parameters.end() ? nullptr : std::get_if<bool>(&found->second);
        return flag && *flag;
    }
};

// A cell. Searches without a walker hand over no info.
class BaseNodeMetadata
{
public:
    bool omit = false; // nobody enters

    virtual ~BaseNodeMetadata() = default;
    virtual bool Omit(const BaseSearchInfo* /*info*/) const { return omit; }
    virtual float EstimateCost(const BaseNodeMetadata& other, const BaseSearchInfo* info) const = 0;
    virtual float AdjacentCost(const BaseNodeMetadata& other, const BaseSearchInfo* info) const = 0;
};

class GridNodeMetadata : public BaseNodeMetadata
{
public:
    int x = 0;
    int y = 0;
};
}

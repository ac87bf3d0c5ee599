#pragma once
#include "engine/math/Vector.h"

#include <map>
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

// A cell. Questions that concern no walker in particular come without info.
class BaseNodeMetadata
{
public:
    bool omit = false; // nobody enters

    virtual ~BaseNodeMetadata() = default;
    virtual bool Omit(const BaseSearchInfo* /*info*/) const { return omit; }
    virtual float EstimateCost(const BaseNodeMetadata& other, const BaseSearchInfo* info) const = 0;
    // Of a step from here onto a neighbour.
    virtual float AdjacentCost(const BaseNodeMetadata& other, const BaseSearchInfo* info) const = 0;
    virtual bool Equals(const BaseNodeMetadata& other) const = 0;
};

class GridNodeMetadata : public BaseNodeMetadata
{
public:
    int x = 0;
    int y = 0;
};

// Points without a grid. They only compare with their own kind and throw for any other.
class Vector2Node : public BaseNodeMetadata
{
public:
    Vector2 Point;

    float EstimateCost(const BaseNodeMetadata& other, const BaseSearchInfo* info) const override;
    float AdjacentCost(const BaseNodeMetadata& other, const BaseSearchInfo* info) const override { return EstimateCost(other, info); }
    bool Equals(const BaseNodeMetadata& other) const override;
};

class Vector3Node : public BaseNodeMetadata
{
public:
    Vector3 Point;

    float EstimateCost(const BaseNodeMetadata& other, const BaseSearchInfo* info) const override;
    float AdjacentCost(const BaseNodeMetadata& other, const BaseSearchInfo* info) const override { return EstimateCost(other, info); }
    bool Equals(const BaseNodeMetadata& other) const override;
};
}

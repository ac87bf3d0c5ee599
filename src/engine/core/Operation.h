#pragma once
#include "engine/core/Ref.h"

#include <span>
#include <string>
#include <string_view>
#include <variant>

class Component;

// Operations of components that data (a button in a scene file) or other objects call by name.
// The argument is what the caller has; an operation that takes another kind gets its default.
using Argument = std::variant<std::monostate, bool, int, float, std::string, Living*>;

struct Operation
{
    std::string_view name; // empty: the operations of a base class stand here
    void (*call)(Component& component, const Argument& argument);
    std::span<const Operation> (*base)() = nullptr;
};

const Operation* FindOperation(std::span<const Operation> operations, std::string_view name);

template <class T>
T ArgumentAs(const Argument& argument)
{
    if constexpr (std::is_pointer_v<T>)
    {
        Living* const* living = std::get_if<Living*>(&argument);
        return living ? dynamic_cast<T>(*living) : nullptr;
    }
    else if constexpr (std::is_same_v<T, std::string>)
    {
        const std::string* text = std::get_if<std::string>(&argument);
        return text ? *text : std::string();
    }
    else
    {
        if (const float* number = std::get_if<float>(&argument))
            return static_cast<T>(*number);
        if (const int* number = std::get_if<int>(&argument))
            return static_cast<T>(*number);
        const bool* flag = std::get_if<bool>(&argument);
        return flag ? static_cast<T>(*flag) : T{};
    }
}

template <auto Member>
struct OperationCall;
template <class C, class R, R (C::*Member)()>
struct OperationCall<Member>
{
    static void Call(Component& component, const Argument&) { (static_cast<C&>(component).*Member)(); }
};
template <class C, class R, class A, R (C::*Member)(A)>
struct OperationCall<Member>
{
    static void Call(Component& component, const Argument& argument)
    {
        (static_cast<C&>(component).*Member)(ArgumentAs<std::remove_cvref_t<A>>(argument));
    }
};

#define OPERATION(Type, Name) \
    Operation { #Name, &OperationCall<&Type::Name>::Call }
#define BASE_OPERATIONS(Base) \
    Operation { "", nullptr, &Base::Operations }

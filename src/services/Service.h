#pragma once
#include <memory>

// An outside service: `Billing::Get()` answers the one in use. Tests put a double in its place,
// which may delay, fail or drop what it is asked.
template <class S>
class Service
{
public:
    Service() = default;
    Service(const Service&) = delete;
    Service& operator=(const Service&) = delete;
    virtual ~Service() = default;

    static S& Get()
    {
        if (!Current())
            Current() = S::MakeDefault();
        return *Current();
    }
    // None: the default is made anew at its next use.
    static void Use(std::unique_ptr<S> other) { Current() = std::move(other); }

private:
    static std::unique_ptr<S>& Current()
    {
        static std::unique_ptr<S> current;
        return current;
    }
};

#pragma once
#include "engine/core/Loop.h"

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
    // The one in use, for another that stands in front of it.
    static std::unique_ptr<S> Take()
    {
        Get();
        return std::move(Current());
    }

protected:
    // How a service answers. When it is replaced or closed meanwhile, the answer is lost with it.
    void Later(std::function<void()> answer, int frames = 1)
    {
        Loop::CallLater(
            [alive = std::weak_ptr<char>(m_alive), answer = std::move(answer)] {
                if (!alive.expired())
                    answer();
            },
            frames);
    }

private:
    static std::unique_ptr<S>& Current()
    {
        static std::unique_ptr<S> current;
        return current;
    }

    std::shared_ptr<char> m_alive = std::make_shared<char>();
};

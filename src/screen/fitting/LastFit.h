#pragma once
#include <optional>

// What a fit was last made for, so that it is made again only when that has changed.
template <class Inputs>
class LastFit
{
public:
    // True when they differ from the last ones, which they replace.
    bool IsOutdated(const Inputs& now)
    {
        if (m_last == now)
            return false;
        m_last = now;
        return true;
    }

private:
    std::optional<Inputs> m_last;
};

#pragma once
#include <functional>
#include <optional>
#include <string>

// For what comes from outside and may be made to crash a program or to keep it busy for ever: a copy of this one
// looks at it, and only that copy goes down.
class Apart
{
public:
    // What `work` answers; none when it didn't come to an end. Whatever else it does is lost with the copy.
    static std::optional<std::string> Run(const std::function<std::string()>& work);

    static constexpr int patience = 5; // seconds of work
};

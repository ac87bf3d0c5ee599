#pragma once
#include <string>

namespace Tutorial
{
// What has to happen before a tutorial goes on to its next step: all of it. As designers write it:
// "flag:CoconutGather", "dismiss,time:2".
struct StepComplete
{
    float time = -1; // seconds; none when 0 or less
    float pan = -1;  // how near the view has to come to its target; none when 0 or less
    bool dismiss = false;
    bool zoom = false;
    bool targetAquired = false; // every target has been found
    bool menuClosed = false;
    std::string flag;
    bool flagOnce = false; // counts when it was set before
    std::string eventTrigger;

    bool operator==(const StepComplete&) const = default;
    static StepComplete FromString(const std::string& text);
    static bool Knows(const std::string& text); // each of its words
    bool IsEmpty() const { return time <= 0 && pan <= 0 && !dismiss && !zoom && !targetAquired && !menuClosed && flag.empty() && eventTrigger.empty(); }
};
}

// For driver scripts: a building on which the village has already worked.
#include "engine/driver/Driver.h"
#include "world/Island.h"

namespace
{
// "school 170": so many more steps are done.
void Build(std::string_view words)
{
    const size_t blank = std::min(words.find(' '), words.size() - 1);
    InteractiveObject* building = Island::GetTarget(std::string(words.substr(0, blank)));
    if (!building)
        throw Driver::Failure("there is no such building");
    for (int steps = std::atoi(std::string(words.substr(blank + 1)).c_str()); steps > 0; --steps)
        building->AdvanceState(nullptr);
}

[[maybe_unused]] const bool registered = Driver::Given("built", Build);
}

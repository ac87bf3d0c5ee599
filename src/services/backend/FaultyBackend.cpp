#include "services/backend/FaultyBackend.h"

#include "engine/driver/Driver.h"
#include "engine/time/Time.h"
#include "services/backend/scripts/ServerScripts.h"

#include <sstream>

FaultyBackend& FaultyBackend::Install(std::unique_ptr<Backend> real)
{
    auto line = std::make_unique<FaultyBackend>(std::move(real));
    FaultyBackend& installed = *line;
    Use(std::move(line));
    return installed;
}

FaultyBackend& FaultyBackend::Wrap()
{
    if (auto* line = dynamic_cast<FaultyBackend*>(&Get()))
        return *line;
    return Install(Take());
}

namespace
{
// "refuse LoginWithDevice", "deny PurchaseItem", "lose all", "delay 20", "title shutdownGP true", "full", "failing", "sound".
void Arrange(std::string_view argument)
{
    std::istringstream words{std::string(argument)};
    std::string fault, name;
    words >> fault >> name;
    FaultyBackend& line = FaultyBackend::Wrap();
    if (fault == "sound")
    {
        line.delay = 0;
        line.refuse.clear();
        line.lose.clear();
        line.loseAnswer.clear();
    }
    else if (fault == "full" || fault == "failing")
    {
        const int code = fault == "full" ? BackendError::StorageFull : BackendError::StorageFailed;
        for (const char* write : {"UpdateUserData", "UpdateStatistics"})
            line.refuse[write] = code;
        for (const std::string_view script : ServerScriptNames())
            line.refuse[std::string(script)] = code;
    }
    else if (name.empty())
        throw Driver::Failure("the backend can \"refuse\", \"deny\", \"lose\" or \"lose-answer\" a request by its name or \"all\", \"delay\" by seconds, "
                              "say another \"title\" KEY VALUE, have its disk \"full\" or \"failing\", or be \"sound\" again");
    else if (fault == "refuse")
        line.refuse[name] = BackendError::ServiceUnavailable;
    else if (fault == "deny")
        line.refuse[name] = BackendError::BadRequest;
    else if (fault == "lose")
        line.lose.insert(name);
    else if (fault == "lose-answer")
        line.loseAnswer.insert(name);
    else if (fault == "delay")
        line.delay = static_cast<int>(std::stod(name) * Time::TargetFrameRate());
    else if (fault == "title")
        std::getline(words >> std::ws, line.titleData[name]);
    else
        throw Driver::Failure("the backend has no fault \"" + fault + "\"");
}

[[maybe_unused]] const bool told = Driver::Given("backend", Arrange);
}

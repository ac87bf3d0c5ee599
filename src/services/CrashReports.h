#pragma once
#include "services/Service.h"

#include <string>

// Facts that help to understand a crash. By default they stand in the file "crash.txt" beside the
// saved game, which also gets the signal and the place when the program crashes.
class CrashReports : public Service<CrashReports>
{
public:
    static std::unique_ptr<CrashReports> MakeDefault();

    virtual void SetCollecting(bool collecting) = 0;
    virtual void SetUser(const std::string& playerId) = 0;
    virtual void SetKey(const std::string& key, const std::string& value) = 0;
};

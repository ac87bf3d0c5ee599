#pragma once
#include "services/Service.h"

#include <functional>
#include <string>

// Messages from the makers to the device. By default none come.
class PushMessages : public Service<PushMessages>
{
public:
    static std::unique_ptr<PushMessages> MakeDefault();

    virtual void Listen(std::function<void(const std::string& token)> registered,
        std::function<void(const std::string& sender)> received) = 0;
};

#pragma once
#include "engine/data/Json.h"
#include "services/Service.h"

#include <functional>
#include <string>

// Counts what is used. By default the events go into a journal of bounded size beside the saved game
// (see Journal.h) and nowhere else.
class AppAnalytics : public Service<AppAnalytics>
{
public:
    static std::unique_ptr<AppAnalytics> MakeDefault();

    // `status` is empty when everything that the service needs is there.
    virtual void CheckDependencies(std::function<void(const std::string& status)> answer) = 0;
    // `parameters` is an object of texts and numbers.
    virtual void Event(const std::string& name, const Json& parameters) = 0;
    virtual void SetUserProperty(const std::string& name, const std::string& value) = 0;
};

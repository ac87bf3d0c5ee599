#pragma once
#include "engine/data/Json.h"
#include "services/Service.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

// An account elsewhere. By default there is none: logging in says so.
class SocialNetwork : public Service<SocialNetwork>
{
public:
    struct Result
    {
        std::string error;
        bool cancelled = false;
        std::string raw; // the answer as JSON text
    };
    using Answer = std::function<void(const Result&)>;
    struct Link
    {
        std::string address, title, description, picture;
    };

    static std::unique_ptr<SocialNetwork> MakeDefault();

    virtual bool IsAvailable() const { return true; } // otherwise nothing offers it to the player
    virtual void Initialize(std::function<void()> done) = 0;
    virtual bool IsInitialized() const = 0;
    virtual void Activate() = 0; // the program came to the front
    virtual bool IsLoggedIn() const = 0;
    virtual void LoginToRead(const std::vector<std::string>& permissions, Answer answer) = 0;
    virtual void LoginToPublish(const std::vector<std::string>& permissions, Answer answer) = 0;
    virtual void Logout() = 0;
    // Only ever handed to the backend: never logged, never put into an address.
    virtual std::string AccessToken() const = 0;
    virtual void Query(const std::string& path, Answer answer) = 0;
    virtual void Share(const Link& link, Answer answer) = 0;
    virtual void Event(const std::string& name, std::optional<float> value, const Json& parameters) = 0;
    virtual void LogPurchase(double price, const std::string& currency, const Json& parameters) = 0;
};

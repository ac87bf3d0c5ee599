#pragma once
#include "services/Service.h"

#include <functional>
#include <string>
#include <utility>
#include <vector>

// Texts by key, in the order in which they were given.
using TextParameters = std::vector<std::pair<std::string, std::string>>;

// Knows the player by an id and hears what happens in the game, to send messages and to tune it
// (see RemoteSettings). By default no message comes but from driver scripts ("given message", "given push"), and
// the journal keeps what AppAnalytics does not.
class Engagement : public Service<Engagement>
{
public:
    class MessageListener
    {
    public:
        virtual ~MessageListener() = default;
        virtual void MessageAboutToShow() {}
        virtual void MessageDismissed() {}
        virtual void MessageButton(const std::string& /*action*/) {}
        virtual void PushOpened(const TextParameters& /*payload*/) {}
    };

    static std::unique_ptr<Engagement> MakeDefault();

    virtual void Start(const std::string& appVersion) = 0;
    virtual bool IsInitialised() const = 0;
    // `code` 0 says that it went well.
    virtual void Identify(const std::string& playerId, std::function<void(int code, const std::string& message)> answer) = 0;
    virtual void Event(const std::string& name, const TextParameters& parameters) = 0;
    virtual void UpdateUser(const TextParameters& properties) = 0;
    virtual void CurrencyGiven(const std::string& currency, double amount) = 0;
    virtual void VirtualPurchase(const std::string& item, const std::string& currency, int cost, int quantity) = 0;
    virtual void StorePurchase(const std::string& product, double price, const std::string& currency,
        const std::string& data, const std::string& signature) = 0;
    virtual void SetMessageListener(std::weak_ptr<MessageListener> listener) = 0;
};

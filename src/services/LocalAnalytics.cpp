// Analytics that never leave this device.
#include "engine/driver/Driver.h"
#include "services/AppAnalytics.h"
#include "services/Attribution.h"
#include "services/Engagement.h"
#include "services/Journal.h"
#include "services/PushMessages.h"

namespace
{
// Writes each event to the journal as it comes, but a user property only when its value changes.
class LocalAppAnalytics final : public AppAnalytics
{
    void CheckDependencies(std::function<void(const std::string& status)> answer) override
    {
        // The answer goes through Later instead of being called directly from here.
        Later([answer] { answer(""); });
    }
    void Event(const std::string& name, const Json& parameters) override { Journal::Write("analytics", name, parameters); }
    void SetUserProperty(const std::string& name, const std::string& value) override
    {
        // A new name starts with an empty text, so setting it to an empty value first counts as no
        // change and writes nothing.
        std::string& known = m_properties[name];
        if (known == value)
            return;
        known = value;
        Journal::Write("user", name, Json::Object({{"value", value}}));
    }

    // The last value by name, in memory only: after a restart the first non-empty value of a
    // property is written again.
    std::map<std::string, std::string> m_properties;
};

// Journals currency and purchases, and passes messages from driver scripts to the game's listener.
// The scripts' handlers are static and have no instance at hand, which is why the listener is
// static too.
class LocalEngagement final : public Engagement
{
    void Start(const std::string&) override { m_started = true; }
    bool IsInitialised() const override { return m_started; }
    // Reports success for any id, whether or not Start was called; the id itself is not kept.
    void Identify(const std::string&, std::function<void(int code, const std::string& message)> answer) override
    {
        Later([answer] { answer(0, ""); });
    }
    // The app analytics get the same events and properties, and keep them.
    void Event(const std::string&, const TextParameters&) override {}
    void UpdateUser(const TextParameters&) override {}
    void CurrencyGiven(const std::string& currency, double amount) override
    {
        Journal::Write("engagement", "currency given", Json::Object({{"currency", currency}, {"amount", amount}}));
    }
    void VirtualPurchase(const std::string& item, const std::string& currency, int cost, int quantity) override
    {
        Journal::Write("engagement", "virtual purchase",
            Json::Object({{"item", item}, {"currency", currency}, {"cost", cost}, {"quantity", quantity}}));
    }
    // The last two arguments, the purchase's data and signature, are left out of the journal.
    void StorePurchase(const std::string& product, double price, const std::string& currency, const std::string&, const std::string&) override
    {
        Journal::Write("engagement", "store purchase", Json::Object({{"product", product}, {"price", price}, {"currency", currency}}));
    }
    // Replaces the listener before it. It is held weakly, so being registered here does not keep
    // it alive.
    void SetMessageListener(std::weak_ptr<MessageListener> listener) override { s_listener = std::move(listener); }

    bool m_started = false;

    // ---- Messages, which only scripts send. Each takes an action, such as a word of "gifts.json".
    static inline std::weak_ptr<MessageListener> s_listener;
    // Fails the script when no listener was set or the last one is gone. The lock ends on return,
    // so the reference is good only while somebody else owns the listener.
    static MessageListener& Listener()
    {
        const auto listener = s_listener.lock();
        if (!listener)
            throw Driver::Failure("nobody listens to messages yet");
        return *listener; // the game keeps it
    }
    // Plays a message's whole course in the order that a listener may rely on: about to show,
    // button pressed, dismissed. The listener is looked up anew for each step.
    static void SendMessage(std::string_view action)
    {
        Listener().MessageAboutToShow();
        Listener().MessageButton(std::string(action));
        Listener().MessageDismissed();
    }
    // The action travels as the payload's only entry, under the key "_sd": "gift" becomes {"_sd",
    // "gift"}.
    static void OpenPush(std::string_view action) { Listener().PushOpened({{"_sd", std::string(action)}}); }
    // Both handlers are registered during static initialisation. Because of the &&, "push" is
    // registered only if registering "message" returned true.
    [[maybe_unused]] static inline const bool s_told = Driver::Given("message", SendMessage) && Driver::Given("push", OpenPush);
};

class NoAttribution final : public Attribution
{
    void Start(const std::string&) override {}
    void Event(const std::string&, const TextParameters&) override {}
};

// Neither callback is ever called, so nothing may wait for a token.
class NoPushMessages final : public PushMessages
{
    void Listen(std::function<void(const std::string& token)>, std::function<void(const std::string& sender)>) override {}
};
}

std::unique_ptr<AppAnalytics> AppAnalytics::MakeDefault()
{
    return std::make_unique<LocalAppAnalytics>();
}

std::unique_ptr<Engagement> Engagement::MakeDefault()
{
    return std::make_unique<LocalEngagement>();
}

std::unique_ptr<Attribution> Attribution::MakeDefault()
{
    return std::make_unique<NoAttribution>();
}

std::unique_ptr<PushMessages> PushMessages::MakeDefault()
{
    return std::make_unique<NoPushMessages>();
}

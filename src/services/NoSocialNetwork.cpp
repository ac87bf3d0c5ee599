/*
 * Answers for a social network that isn't there. Initialize still succeeds, so a start that waits
 * for it goes on, while logins, queries and shares all go through Refuse and get an error text.
 * Both kinds of answer come through Later, after the call has returned; events and purchases are
 * dropped.
 */
#include "services/SocialNetwork.h"

namespace
{
class NoSocialNetwork final : public SocialNetwork
{
    bool IsAvailable() const override { return false; }
    void Initialize(std::function<void()> done) override
    {
        Later([this, done = std::move(done)] {
            // Set before done is called, so that done already finds IsInitialized true.
            m_initialized = true;
            done();
        });
    }
    bool IsInitialized() const override { return m_initialized; }
    void Activate() override {}
    bool IsLoggedIn() const override { return false; }
    void LoginToRead(const std::vector<std::string>&, Answer answer) override { Refuse(std::move(answer)); }
    void LoginToPublish(const std::vector<std::string>&, Answer answer) override { Refuse(std::move(answer)); }
    void Logout() override {}
    std::string AccessToken() const override { return ""; }
    void Query(const std::string&, Answer answer) override { Refuse(std::move(answer)); }
    void Share(const Link&, Answer answer) override { Refuse(std::move(answer)); }
    void Event(const std::string&, std::optional<float>, const Json&) override {}
    void LogPurchase(double, const std::string&, const Json&) override {}

    void Refuse(Answer answer)
    {
        // Fills only the error: cancelled stays false, so this doesn't pass for the player backing
        // out.
        Later([answer = std::move(answer)] { answer({"This edition knows no social network."}); });
    }

    bool m_initialized = false;
};
}

std::unique_ptr<SocialNetwork> SocialNetwork::MakeDefault()
{
    return std::make_unique<NoSocialNetwork>();
}

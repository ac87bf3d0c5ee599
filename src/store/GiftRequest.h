#pragma once
#include "engine/core/Component.h"

#include <optional>

// A present that the backend gives, from the request until it is there or isn't. A member of whoever hands it on:
//
//     co_await m_gift.Ask("Totem5");
//     if (m_gift.IsGranted())
class GiftRequest : public Living
{
public:
    Routine Ask(std::string itemId); // ends after some seconds at the latest
    bool IsGranted() const { return m_granted.value_or(false); }

private:
    void HandleAnswer(const std::string& script, const Json& reply);
    void HandleFailed(const std::string& script);

    std::string m_link;
    std::optional<bool> m_granted;
};

#pragma once
#include "engine/core/Ref.h"
#include "engine/data/Json.h"
#include "foundation/GameSystem.h"
#include "services/Engagement.h"

#include <optional>

// What the buttons of the makers' messages do. An action is a text of fields between "^"; what isn't about
// another game of ours goes to the backend, which knows gifts and sales.
class MessageActions : public Living, public Engagement::MessageListener
{
public:
    void MessageAboutToShow() override;
    void MessageDismissed() override;
    void MessageButton(const std::string& action) override;
    void PushOpened(const TextParameters& payload) override;

private:
    void Act(const std::string& action);

    std::optional<InputGuard> m_lock; // nobody plays behind a message
};

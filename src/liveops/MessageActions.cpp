/*
 * Carries out the action text behind a message button or an opened push. Both ways end in Act,
 * which looks at how the text begins: the two promo actions go to CoralmootPromoButton, the rest
 * to a backend script. While a message is up, an input lock is held, and the script's answer or a
 * dismissal releases it.
 */
#include "liveops/MessageActions.h"

#include "liveops/CoralmootPromoButton.h"
#include "persistence/BaseClientPlugin.h"
#include "store/Deeds.h"

namespace
{
constexpr const char* resolver = "Deeplinking"; // the backend's script
constexpr std::string_view promoted = "cm2";

// Empty when there are fewer.
std::string_view FieldOf(std::string_view action, int index)
{
    // In "openpromolink^cm2^abc" field 0 is "openpromolink", 1 is "cm2" and 2 is "abc"; field 3 is
    // empty.
    for (; index > 0; --index)
    {
        const size_t end = action.find('^');
        if (end == std::string_view::npos)
            return {};
        action.remove_prefix(end + 1);
    }
    return action.substr(0, action.find('^'));
}
}

void MessageActions::MessageAboutToShow()
{
    // Input that is already locked gets no second lock, so a later dismissal releases only what
    // was taken here.
    if (!GameSystem::IsInputLocked())
        m_lock.emplace();
}

void MessageActions::MessageDismissed() { m_lock.reset(); }

void MessageActions::MessageButton(const std::string& action)
{
    if (action.empty())
        MessageDismissed();
    else
        Act(action);
}

void MessageActions::PushOpened(const TextParameters& payload)
{
    for (const auto& [key, action] : payload)
        if (key == "_sd" && !action.empty())
            return Act(action);
}

void MessageActions::Act(const std::string& action)
{
    // A promo action without this mark does nothing; it isn't passed on to the backend either.
    const bool isOurs = FieldOf(action, 1) == promoted;
    if (action.starts_with("declinepromo"))
    {
        if (isOurs)
            CoralmootPromoButton::Display(std::string(FieldOf(action, 2)));
    }
    else if (action.starts_with("openpromolink"))
    {
        if (const std::string link(FieldOf(action, 2)); isOurs && !link.empty())
            CoralmootPromoButton::OpenPromoUrl(link);
    }
    else if (BaseClientPlugin* client = BaseClientPlugin::Instance())
        client->RunScript(resolver, Json(action),
            {[self = Ref<MessageActions>(this), action](const Json* reply) {
                 // Nobody is asked a second time, and the disk may be full just now.
                 if (!reply && BaseClientPlugin::LoggedIn())
                     Deeds::Owe({.kind = std::string(Deeds::message), .name = Deeds::Dated(action), .opens = action});
                 // The answer may come after this object is gone. The debt above is recorded even
                 // then; only the lock needs a living object.
                 if (self)
                     self->MessageDismissed();
             },
                [] { return true; }});
}

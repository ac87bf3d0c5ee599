// What the driver can ask of the event hub.
#include "engine/driver/Driver.h"
#include "foundation/HubEvent.h"

namespace
{
[[maybe_unused]] const bool registered = Driver::Answer("raised", [](std::string_view name) {
    const HubEventBase* event = HubEventBase::Find(name);
    if (!event)
        throw Driver::Failure(fmt::format("there is no event {}", name));
    return std::to_string(event->TimesRaised());
});
}

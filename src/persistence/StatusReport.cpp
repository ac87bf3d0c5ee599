/*
 * Builds a status text by putting object names into the localized message.
 */
#include "persistence/StatusReport.h"

#include "data/DataStorage.h"
#include "engine/text/PlainText.h"
#include "foundation/GameSystem.h"
#include "foundation/Utils.h"

void StatusReport::SetStarted() { started = GameSystem::GetVillageDateTime(); }

std::string StatusReport::GetMessage() const
{
    if (message.empty())
        return {};
    // An empty id gives an empty name without a lookup, so its placeholder simply vanishes.
    const auto nameOf = [](const std::string& object) { return object.empty() ? std::string() : DataStorage::GetNameForID(object); };
    return ReplaceAll(ReplaceAll(Utils::Localize(message), "[name]", nameOf(id)), "[target]", nameOf(target));
}

/*
 * Composes two mails to support, a request for help and a feedback form, and hands them to
 * Links::WriteMail. Both carry the store tag and the user ID in the subject and the line from
 * Sender in the body.
 */
#include "screen/SupportMail.h"

#include "data/DataStorage.h"
#include "engine/app/Links.h"
#include "engine/app/Preferences.h"
#include "foundation/GameLinks.h"
#include "foundation/Utils.h"
#include "persistence/GameSaveAccount.h"
#include "services/Device.h"

std::string SupportMail::Sender()
{
    return fmt::format("{}\nUser ID: {} version: {} bundle: {} deviceModel: {}", storeTag, GameSave::UUID(), DataStorage::VersionString(),
        DataStorage::VersionBundle(), Device::Model());
}

void SupportMail::AskForHelp()
{
    const std::string subject = Utils::Localize("support_subject");
    const std::string id = GameSave::UUID();
    // Sender ends without a line break, so an old ID joins the same line, ahead of the separator.
    std::string body = subject + " " + Sender();
    // The player had another account on this device before.
    if (const std::string storedId = Preferences::GetText("storedID"); !storedId.empty() && storedId != id)
        body += " Old ID: " + storedId;
    body += "\n========================\n\n" + Utils::Localize("support_body_b") + "\n\n";
    Links::WriteMail(GameLinks::SupportMailbox(), subject + " " + storeTag + " " + id, body);
}

void SupportMail::SendFeedback()
{
    // The space at the end parts the title from the store tag, both in the subject and in the
    // body, where Sender begins with that tag.
    const std::string subject = "Hearthfolk Dawn 2 Feedback Ticket ";
    Links::WriteMail(GameLinks::SupportMailbox(), subject + storeTag + " " + GameSave::UUID(),
        subject + Sender() + "\n========================\n\nPlease tell us what we can do to improve your enjoyment of the game.\n\n");
}

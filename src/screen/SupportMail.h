#pragma once
#include <string>

// Mails to the people who made the game, begun in the player's mail program. They carry what is needed
// to answer: who writes, from which version, on which device.
struct SupportMail
{
    static constexpr const char* storeTag = "R-GPlay";

    static void AskForHelp();
    static void SendFeedback();

private:
    // "User ID: …" and what follows in both mails.
    static std::string Sender();
};

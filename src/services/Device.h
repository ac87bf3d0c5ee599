#pragma once
#include <string>

// What the device says of itself.
class Device
{
public:
    // Opens the player's account. Made at the first start and kept in a file that only its owner
    // may read: it is handed to the backend, and never shown, logged or reported. Empty while the disk has no room
    // for it: who played under a secret that is forgotten would lose the village.
    static const std::string& Secret();
    // For reports and support mails. Nothing can be opened with it.
    static const std::string& Id();
    static std::string System(); // "Linux 6.1 …"
    static std::string Model();
};

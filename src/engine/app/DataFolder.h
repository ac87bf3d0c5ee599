#pragma once
#include <string>

// The folder in which this player's game lives. One running program owns it.
class DataFolder
{
public:
    // The usual place for a program's data of this user.
    static std::string Usual();
    // Makes the folder where it is missing and takes it. False, with one sentence in the log, when
    // it can't be written or another copy of the game uses it.
    static bool Open(const std::string& path);
    // That sentence, for the player.
    static const std::string& Trouble();
    static void Close();
    // Of the folder itself when there is no name. Empty while no folder is open.
    static std::string Path(const std::string& name = "");
    // Removes what the game keeps in a closed folder. False for a folder that holds anything else.
    static bool Empty(const std::string& path);
};

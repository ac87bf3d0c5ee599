#pragma once
#include <string>

// Where the default services keep their files.
class Services
{
public:
    // Once at the start, before any service is used. Reads the preferences.
    static void Open(const std::string& dataFolder);
    // Lets go of all services, so that their files are closed and the next use begins anew.
    static void Close();
    // Empty when nothing was opened, as in most tests: then nothing is kept beyond the run.
    static const std::string& DataFolder();
};

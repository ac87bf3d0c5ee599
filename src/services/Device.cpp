#include "services/Device.h"

#include "engine/data/Files.h"
#include "services/Services.h"

#include <random>
#include <sys/utsname.h>

namespace
{
std::string RandomWord()
{
    std::random_device random;
    std::string word;
    for (int i = 0; i < 8; ++i)
        word += fmt::format("{:08x}", random());
    return word;
}

// The same word for as long as the data folder lives; none while it can't be written down.
std::string Kept(const std::string& name)
{
    if (Services::DataFolder().empty())
        return RandomWord();
    const std::string path = Services::DataFolder() + "/" + name;
    std::string known = ReadFile(path).value_or("");
    // An editor or a copy may have added a line end.
    std::erase_if(known, [](unsigned char c) { return std::isspace(c); });
    if (!known.empty())
        return known;
    const std::string fresh = RandomWord();
    return WriteFileSafely(path, fresh) ? fresh : ""; // readable by its owner only
}

const std::string& KeptFor(const char* name, std::string& folder, std::string& word)
{
    if (word.empty() || folder != Services::DataFolder())
    {
        folder = Services::DataFolder();
        word = Kept(name);
    }
    return word;
}
}

const std::string& Device::Secret()
{
    static std::string folder, word;
    return KeptFor("device-secret", folder, word);
}

const std::string& Device::Id()
{
    static std::string folder, word;
    return KeptFor("device-id", folder, word);
}

std::string Device::System()
{
    utsname name{};
    uname(&name);
    return fmt::format("{} {}", name.sysname, name.release);
}

std::string Device::Model()
{
    std::string model = ReadFile("/sys/devices/virtual/dmi/id/product_name").value_or("");
    while (!model.empty() && std::isspace(static_cast<unsigned char>(model.back())))
        model.pop_back();
    return model.empty() ? "PC" : model;
}

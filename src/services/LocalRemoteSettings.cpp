/*
 * Reads settings from an asset and then from a file in the data folder, whose values win. Both are
 * read once, in the constructor; fetching flags loads nothing more and only lets GetFlag use what
 * was read. The getters of a resource turn its stored texts into numbers and truth values, or give
 * the caller's fallback.
 */
#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/data/Files.h"
#include "engine/text/PlainText.h"
#include "services/RemoteSettings.h"
#include "services/Services.h"

namespace
{
class LocalRemoteSettings final : public RemoteSettings
{
public:
    LocalRemoteSettings()
    {
        Take("backend/remote-settings.json", Assets::Read("backend/remote-settings.json"));
        if (Services::DataFolder().empty())
            return;
        const std::string override = Services::DataFolder() + "/remote-settings.json";
        Take(override, ReadFile(override));
    }

    // The pointer goes into the map and stays good as long as this object, since resources are
    // added only in the constructor and never removed.
    const Resource* FindResource(const std::string& id) const override
    {
        const auto found = m_resources.find(id);
        return found == m_resources.end() ? nullptr : &found->second;
    }
    // Replaces all earlier defaults instead of adding to them.
    void SetFlagDefaults(const std::map<std::string, bool>& defaults) override { m_defaults = defaults; }
    void FetchFlags(std::function<void()> done) override
    {
        Later([this, done = std::move(done)] {
            m_fetched = true;
            done();
        });
    }
    bool GetFlag(const std::string& name) const override
    {
        // Until a fetch has finished, the flags from the files are passed over and the defaults
        // count. A name found in neither is false.
        if (const auto flag = m_flags.find(name); m_fetched && flag != m_flags.end())
            return flag->second;
        const auto fallback = m_defaults.find(name);
        return fallback != m_defaults.end() && fallback->second;
    }

private:
    // Later files replace single attributes, not whole sets.
    void Take(const std::string& file, const std::optional<std::string>& text)
    {
        // A file that isn't there is no error.
        if (!text)
            return;
        try
        {
            const Json settings = Json::Parse(*text);
            // Values are kept as text, so a number 5 becomes "5". If the asset gives a resource a
            // = 1 and b = 2 and the later file only b = 3, the result is a = 1 and b = 3.
            for (const auto& [id, attributes] : settings["resources"].Members())
                for (const auto& [name, value] : attributes.Members())
                    m_resources[id].attributes[name] = value.IsText() ? value.AsText() : value.Dump();
            for (const auto& [name, value] : settings["flags"].Members())
                m_flags[name] = value.AsBool();
        }
        catch (const Json::Error& error)
        {
            // What was taken from an earlier file stays in use.
            Log::Error("{}: {}", file, error.what());
        }
    }

    std::map<std::string, Resource> m_resources;
    std::map<std::string, bool> m_flags, m_defaults;
    bool m_fetched = false;
};
}

int RemoteSettings::Resource::GetInt(const std::string& name, int fallback) const
{
    // A text that ParseWhole can't read gives the fallback, just as a missing attribute does.
    return ParseWhole(GetText(name, "")).value_or(fallback);
}

float RemoteSettings::Resource::GetFloat(const std::string& name, float fallback) const
{
    return ParseFraction(GetText(name, "")).value_or(fallback);
}

bool RemoteSettings::Resource::GetBool(const std::string& name, bool fallback) const
{
    const std::string text = ToLower(GetText(name, ""));
    // Upper and lower case are alike. Any other word, such as "on", gives the fallback and not
    // false.
    return text == "true" || text == "1" || text == "yes" ? true : text == "false" || text == "0" || text == "no" ? false : fallback;
}

// Returns a copy, because the fallback may be a temporary, as in the getters above.
std::string RemoteSettings::Resource::GetText(const std::string& name, const std::string& fallback) const
{
    const auto found = attributes.find(name);
    return found == attributes.end() ? fallback : found->second;
}

std::unique_ptr<RemoteSettings> RemoteSettings::MakeDefault()
{
    return std::make_unique<LocalRemoteSettings>();
}

#pragma once
#include "engine/core/Event.h"
#include "engine/data/Json.h"
#include "services/Service.h"

#include <functional>
#include <map>
#include <string>

// Values that the makers set from afar: named sets of texts, and flags. By default they come from files, which
// content/backend/README.md describes.
class RemoteSettings : public Service<RemoteSettings>
{
public:
    // The fallback holds when the attribute is missing or can't be read as that type.
    class Resource
    {
    public:
        std::map<std::string, std::string> attributes;

        int GetInt(const std::string& name, int fallback) const;
        float GetFloat(const std::string& name, float fallback) const;
        bool GetBool(const std::string& name, bool fallback) const;
        std::string GetText(const std::string& name, const std::string& fallback) const;
    };

    static std::unique_ptr<RemoteSettings> MakeDefault();

    virtual const Resource* FindResource(const std::string& id) const = 0;
    Event<> ResourcesUpdated;

    // Flags are fetched first; until then, and when one is missing, the defaults hold.
    virtual void SetFlagDefaults(const std::map<std::string, bool>& defaults) = 0;
    virtual void FetchFlags(std::function<void()> done) = 0;
    virtual bool GetFlag(const std::string& name) const = 0;
};

#pragma once
#include "liveops/VoskoBaseAdNetwork.h"
#include "services/AdMediation.h"

// The one real network: passes everything on to the outside service for advertisements.
class MediationAdNetwork final : public VoskoBaseAdNetwork
{
public:
    // Seconds before the next try, after so many failures in a row.
    static double RetryDelay(int failures) { return std::exp2(std::min(failures, 6)); }

protected:
    bool Initialize(const std::vector<std::string>& campaigns) override;
    void DisconnectEvents() override;
    void DoCache(const std::string& type, const AdExtras& extra) override;
    void DoPlay(const std::string& type, const AdExtras& extra) override;

private:
    using Format = AdMediation::Format;
    Routine LoadWhenStarted();
    Routine LoadAgain(Format format, std::string unitId, double delay);
    void HandleReport(const AdMediation::Report& report);
    std::string UnitId(Format format, const Json& extra) const;
    AdExtras About(Format format, const std::string& unitId) const;

    bool m_serviceStarted = false;
    std::map<Format, int> m_failures; // in a row
};

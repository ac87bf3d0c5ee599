#pragma once
#include "liveops/VoskoBaseAdNetwork.h"

// Networks that show nothing, for trying out all that goes on around an advertisement. The network definitions name
// them by their class.

// Always has one, which is watched at once.
class TestAdNetwork : public VoskoBaseAdNetwork
{
protected:
    bool Initialize(const std::vector<std::string>&) override { return true; }
    void DoCache(const std::string& type, const AdExtras& extra) override;
    void DoPlay(const std::string& type, const AdExtras& extra) override;
};

// Never has one.
class FailAdNetwork final : public TestAdNetwork
{
protected:
    void DoCache(const std::string& type, const AdExtras& extra) override;
    void DoPlay(const std::string& type, const AdExtras& extra) override;
};

// Takes "time_to_succeed" seconds for everything.
class SlowAdNetwork final : public TestAdNetwork
{
protected:
    void DoCache(const std::string& type, const AdExtras& extra) override;
    void DoPlay(const std::string& type, const AdExtras& extra) override;

private:
    Routine Later(AdExtras extra, bool isPlay);
};

// Fails all but once in "cache_random" or "play_random" times.
class RandomAdNetwork final : public TestAdNetwork
{
protected:
    void DoCache(const std::string& type, const AdExtras& extra) override;
    void DoPlay(const std::string& type, const AdExtras& extra) override;

private:
    bool Succeeds(const std::string& argument) const;
};

#include "services/PlayMoney.h"

#include "engine/time/Time.h"
#include "services/backend/BackendContent.h"

#include <ctime>
#include <fstream>

namespace
{
constexpr double day = 86400;

// Seconds since the machine started, and a word for that start: neither follows the calendar. On the manual clock, where
// a script may go on days later, there is no such word.
double SinceMachineStart()
{
    timespec time{};
    clock_gettime(CLOCK_BOOTTIME, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

std::string MachineStart()
{
    std::string id;
    if (!Time::IsManual())
        std::ifstream("/proc/sys/kernel/random/boot_id") >> id;
    return id;
}
}

void PlayMoney::Read(const Json& kept)
{
    const CatalogueItem* item = BackendContent::Get().FindItem("PlayMoney");
    const Json rule = Json::TryParse(item ? item->customData : "");
    m_aDay = rule["aDay"].AsInt();
    m_most = std::max(rule["most"].AsInt(), m_aDay);
    m_seen = Time::SinceStartup();
    m_cents = kept.IsObject() ? kept["cents"].AsInt() : m_aDay;
    if (!kept.IsObject())
        return;
    // Only a machine that was started anew has nothing but its calendar to go by.
    const bool isSameStart = !MachineStart().empty() && kept["machineStart"].AsText() == MachineStart();
    const double away = isSameStart ? SinceMachineStart() - kept["running"].AsDouble()
                                    : (Time::UniversalNow() - DateTime::Parse(kept["at"].AsText()).value_or(Time::UniversalNow())).TotalSeconds();
    m_waited = kept["waited"].AsDouble() + std::max(away, 0.0);
}

Json PlayMoney::Write()
{
    Grow();
    return Json::Object({{"cents", m_cents}, {"waited", m_waited}, {"at", Time::UniversalNow().ToText()}, {"machineStart", MachineStart()},
        {"running", SinceMachineStart()}});
}

void PlayMoney::Grow()
{
    const double now = Time::SinceStartup();
    m_waited += now - std::exchange(m_seen, now);
    const double days = std::floor(m_waited / day);
    m_waited -= days * day;
    m_cents = static_cast<int>(std::min<double>(std::max(m_most, m_cents), m_cents + days * m_aDay));
}

int PlayMoney::Left()
{
    Grow();
    return m_cents;
}

double PlayMoney::SecondsToNext()
{
    Grow();
    return day - m_waited;
}

void PlayMoney::Take(int cents)
{
    Grow();
    m_cents -= cents;
}

/*
 * Keeps scheduled reminders in memory and hands those that are due to `deliver`, which by default
 * starts a desktop program to show them. The pending ones are looked through when
 * GameRun::OutOfSight notifies its subscribers. While a driver script plays, the text is
 * remembered instead, and the answer to "reminders" gives that text or the number still pending.
 */
#include "engine/app/GameRun.h"
#include "engine/core/Log.h"
#include "engine/driver/Driver.h"
#include "engine/time/Time.h"
#include "services/Notifications.h"

#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

namespace
{
// In place of a desktop, while a script plays.
std::string s_lastShown = "none";

// Does not wait for the program: true says that it was started, not that it succeeded.
bool Run(const char* const* arguments)
{
    static std::vector<pid_t> running;
    // Collects children that have ended, which would otherwise stay as zombies. WNOHANG gives 0
    // for one that still runs, so it stays in the list; an ended one gives its id and an error
    // gives -1, and both drop out.
    std::erase_if(running, [](pid_t process) { return waitpid(process, nullptr, WNOHANG) != 0; });
    pid_t process = 0;
    if (posix_spawnp(&process, arguments[0], nullptr, nullptr, const_cast<char**>(arguments), environ) != 0)
        return false;
    running.push_back(process);
    return true;
}

// Each text is an argument of its own, so nothing in it is read as a command or an option.
void ShowOnDesktop(const Notifications::Notification& notification)
{
    if (Driver::isPlaying)
    {
        s_lastShown = notification.body;
        return;
    }
    const char *title = notification.title.c_str(), *body = notification.body.c_str();
    const char* const command[] = {"notify-send", "--app-name=Hearthfolk", "--", title, body, nullptr};
    // Many a desktop that shows notifications lacks that program.
    const char* const throughBus[] = {"busctl", "--user", "--quiet", "--", "call", "org.freedesktop.Notifications", "/org/freedesktop/Notifications",
        "org.freedesktop.Notifications", "Notify", "susssasa{sv}i", "Hearthfolk", "0", "", title, body, "0", "0", "-1", nullptr};
    // The second program is tried only if the first can't be started; a failure after the start
    // goes unnoticed.
    if (!Run(command) && !Run(throughBus))
        Log::WarningOnce("This desktop shows no notifications (notify-send and busctl are missing)");
}

class DesktopNotifications final : public Living, public Notifications
{
public:
    DesktopNotifications() { GameRun::OutOfSight.Subscribe(this, &DesktopNotifications::Look); }

    Notification& Schedule(Notification notification) override
    {
        // Each notification has its own allocation, so the returned reference survives growth of
        // the list. It ends with CancelAll or with delivery.
        return *m_pending.emplace_back(std::make_unique<Notification>(std::move(notification)));
    }
    void CancelAll() override { m_pending.clear(); }
    const std::vector<std::unique_ptr<Notification>>& Pending() const override { return m_pending; }

private:
    // Who has come back needs no reminder.
    void Look()
    {
        const DateTime now = Time::LocalNow();
        // The test also delivers, once for each due entry; a time equal to now is due. `deliver`
        // must not schedule or cancel anything, as the list is being rearranged meanwhile.
        std::erase_if(m_pending, [now](const auto& notification) {
            if (notification->deliveryTime > now)
                return false;
            deliver(*notification);
            return true;
        });
    }

    std::vector<std::unique_ptr<Notification>> m_pending;
};

[[maybe_unused]] const bool told = Driver::Answer("reminders",
    [](std::string_view which) { return which == "shown" ? s_lastShown : std::to_string(Notifications::Get().Pending().size()); });
}

std::function<void(const Notifications::Notification&)> Notifications::deliver = ShowOnDesktop;

std::unique_ptr<Notifications> Notifications::MakeDefault()
{
    return std::make_unique<DesktopNotifications>();
}

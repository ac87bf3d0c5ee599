#pragma once
#include "engine/time/DateTime.h"
#include "services/Service.h"

#include <string>
#include <vector>

// Messages that the desktop shows while the game is in the background.
class Notifications : public Service<Notifications>
{
public:
    struct Notification
    {
        DateTime deliveryTime; // on the device's local clock
        std::string title, body;
        std::string smallIcon, largeIcon, group;
        bool reschedule = false;
    };

    static std::unique_ptr<Notifications> MakeDefault();

    // The pending record may still be changed.
    virtual Notification& Schedule(Notification notification) = 0;
    virtual void CancelAll() = 0;
    virtual const std::vector<std::unique_ptr<Notification>>& Pending() const = 0;

    // Shows one that is due. Tests and the driver record here instead.
    static std::function<void(const Notification&)> deliver;
};

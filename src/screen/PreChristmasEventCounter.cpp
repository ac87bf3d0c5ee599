/*
 * Shows the time left until the Christmas season as days or hours, and hides its holder when there
 * is nothing to say. Refresh runs on enabling and then about once a minute from Update.
 */
#include "screen/PreChristmasEventCounter.h"

#include "engine/time/Time.h"
#include "engine/ui/Label.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/Utils.h"
#include "store/ChristmasSeason.h"

REGISTER_COMPONENT(PreChristmasEventCounter);

std::span<const Field> PreChristmasEventCounter::Fields()
{
    static constexpr Field fields[] = {
        FIELD(PreChristmasEventCounter, "counterHolder", counterHolder),
        FIELD(PreChristmasEventCounter, "counter", counter),
    };
    return fields;
}

void PreChristmasEventCounter::OnEnable()
{
    Refresh();
}

void PreChristmasEventCounter::Update()
{
    // Unscaled time keeps the minute real when the game's time is slowed or stopped.
    timer += Time::UnscaledDeltaTime();
    if (timer >= 60)
        Refresh();
}

std::string PreChristmasEventCounter::TextFor(float days)
{
    if (days <= 0 || days > 3)
        return {};
    const bool wholeDays = days >= 1;
    // Rounds up: 2.2 days read as 3 days, and half a day as 12 hours. The singular key is for
    // exactly 1 after rounding.
    const int number = static_cast<int>(std::ceil(wholeDays ? days : days * 24));
    const char* key = wholeDays ? (number > 1 ? "Counter_Days" : "Counter_Day") : (number > 1 ? "Counter_Hours" : "Counter_Hour");
    return Utils::Localize(key, {std::to_string(number)});
}

void PreChristmasEventCounter::Refresh()
{
    timer = 0;
    const std::string text = TextFor(static_cast<float>(ChristmasSeason::GetTimeToStart().TotalDays()));
    SetShown(counterHolder, !text.empty());
    if (counter && !text.empty())
        counter->SetText(text);
}

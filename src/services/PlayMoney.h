#pragma once
#include "engine/data/Json.h"

#include <limits>

// The player's purse of play money, in cents. A fixed sum comes in each day, until as much is there as the catalogue's
// item "PlayMoney" says; without that item nothing limits it. Time is measured and not read from the calendar wherever
// that is possible, so that a clock put forward fills no purse.
class PlayMoney
{
public:
    void Read(const Json& kept); // nothing: a new purse, with the first day's sum
    Json Write();

    bool IsLimited() const { return m_aDay > 0; }
    int ADay() const { return m_aDay; }
    int Left(); // with what has come in since
    double SecondsToNext();
    void Take(int cents);

private:
    void Grow();

    int m_aDay = 0, m_most = std::numeric_limits<int>::max();
    int m_cents = 0;
    double m_waited = 0; // seconds since the last sum came in
    double m_seen = 0;   // on the clock that runs since the program started
};

#pragma once
#include "engine/math/Colour.h"
#include "engine/time/DateTime.h"

#include <map>
#include <string>

// One value of the saved state as the backend keeps it: a text, and who may read it. The getters
// never fail; a text that is no such value gives a neutral one.
class SaveValue
{
public:
    SaveValue() = default;
    SaveValue(std::string text, bool isPublic = false, bool isRank = false)
        : m_value(std::move(text)), m_isPublic(isPublic), m_isRank(isRank)
    {
    }
    static SaveValue Of(int value, bool isPublic = false, bool isRank = false);
    static SaveValue Of(float value, bool isPublic = false, bool isRank = false);
    static SaveValue Of(bool value, bool isPublic = false, bool isRank = false);
    static SaveValue Of(const Colour& value, bool isPublic = false, bool isRank = false);
    static SaveValue Of(TimeSpan value, bool isPublic = false, bool isRank = false);
    static SaveValue Of(DateTime value, bool isPublic = false, bool isRank = false);

    const std::string& GetString() const { return m_value; }
    int GetInt() const;
    float GetFloat() const;
    bool GetBool() const;
    Colour GetColor() const;
    TimeSpan GetTimeSpan() const;
    DateTime GetDate() const; // the device's time for a text that is no date

    const std::string& StringValue() const { return m_value; }
    bool IsPublic() const { return m_isPublic; }
    bool IsRank() const { return m_isRank; } // a player statistic

private:
    std::string m_value;
    bool m_isPublic = false;
    bool m_isRank = false;
};

using SaveData = std::map<std::string, SaveValue>;

#pragma once
#include <string>
#include <string_view>

// Small settings of this device, by key. What is set is on disk after `Write`, and by itself about
// a second later.
class Preferences
{
public:
    // Before this, and when the file is missing, everything has its fallback. A damaged file is kept aside.
    static void Open(const std::string& path);

    static bool Has(std::string_view key);
    static std::string GetText(std::string_view key, std::string_view fallback = "");
    static int GetInt(std::string_view key, int fallback = 0);
    static float GetFloat(std::string_view key, float fallback = 0);

    static void SetText(std::string_view key, std::string_view value);
    static void SetInt(std::string_view key, int value);
    static void SetFloat(std::string_view key, float value);
    static void Remove(std::string_view key);

    // Now. False when the disk refused; the file then holds what it held before.
    static bool Write();
};

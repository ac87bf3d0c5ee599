#pragma once
#include <functional>
#include <string>

// The content check's look at the cells of a designers' sheet.
class UnreadCells
{
public:
    // Runs what reads the sheet, and tells every cell that it left.
    static void Tell(const std::string& name, const std::string& sheet, const std::function<void()>& read);
};

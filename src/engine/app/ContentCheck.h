#pragma once
#include <functional>
#include <string>
#include <string_view>

class Json;

// Finds what the content names and nobody has, before a player does. Each room registers the checks
// of its own data in one of its .cpp files:
//
//     [[maybe_unused]] static const bool checked = ContentCheck::Register([] {
//         for (const Recipe& recipe : Recipes())
//             ContentCheck::NeedsPicture("crafting.csv", recipe.id, recipe.icon);
//     });
class ContentCheck
{
public:
    static bool Register(std::function<void()> check);
    // `where`: the row or object.
    static void Fault(std::string_view file, std::string_view where, std::string_view fault);
    // An empty name asks for nothing.
    static void NeedsPicture(std::string_view file, std::string_view where, const std::string& sprite);
    static void NeedsText(std::string_view file, std::string_view where, const std::string& key);
    // Every object that the scene or template in this file holds, also below others.
    static void VisitObjects(std::string_view path, const std::function<void(const Json& object)>& visit);

    // Runs all checks, prints the faults one a line, and answers the exit code.
    static int Run();
};

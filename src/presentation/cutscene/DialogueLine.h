#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace Cutscene
{
// What somebody says. Words in "<id:axe>…</id>" are things: they stand out, and the speaker's bubble
// shows the picture of the thing as soon as the line has come so far.
struct DialogueLine
{
    struct Item
    {
        std::string id;
        int position = 0; // letters before it
    };

    std::string text;        // with the mark-up of labels
    int letters = 0;         // without mark-up
    std::vector<Item> items; // in the order of the line

    static DialogueLine Parse(std::string_view raw);
};
}

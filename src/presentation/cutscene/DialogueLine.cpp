/*
 * Turns the raw text of a line into label mark-up, a count of visible letters and the things named
 * in it. One pass goes from left to right and tries, in this order, a thing's beginning, its end,
 * label mark-up and at last a plain character; each branch moves the position on.
 */
#include "presentation/cutscene/DialogueLine.h"

#include "engine/core/Log.h"
#include "engine/text/MarkUp.h"

namespace Cutscene
{
DialogueLine DialogueLine::Parse(std::string_view raw)
{
    constexpr std::string_view begins = "<id:", ends = "</id>";
    DialogueLine line;
    bool isInItem = false;
    for (size_t at = 0; at < raw.size();)
    {
        const std::string_view rest = raw.substr(at);
        const size_t close = rest.find('>');
        if (rest.starts_with(begins) && close != rest.npos)
        {
            // Other mark-up between a thing's beginning and its "</id>" is an error too. The
            // beginning is then skipped, and the words after it are read without the highlight.
            if (isInItem || rest.find('<', close) != rest.find(ends))
                Log::Error("A thing without its end \"</id>\": {}", raw);
            else
            {
                isInItem = true;
                // The position is the count so far: in "Give <id:axe>the axe</id>" it is 5.
                line.items.push_back({std::string(rest.substr(begins.size(), close - begins.size())), line.letters});
                line.text += "<color=#1E7F86><b>";
            }
            at += close + 1;
        }
        else if (isInItem && rest.starts_with(ends))
        {
            isInItem = false;
            line.text += "</b></color>";
            at += ends.size();
        }
        else if (const MarkUpTag tag = MarkUpTag::Read(rest); tag.kind != MarkUpTag::Kind::None)
        {
            line.text += rest.substr(0, tag.length);
            at += tag.length;
        }
        else
        {
            const size_t from = at;
            // Moves `at` past one character; however many bytes that takes, it counts as one
            // letter.
            ReadCharacter(raw, at);
            line.text += raw.substr(from, at - from);
            ++line.letters;
        }
    }
    return line;
}
}

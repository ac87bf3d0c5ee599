/*
 * Strips tags from text: "<b>Hi</b>" becomes "Hi".
 */
#include "foundation/DebugTool.h"

std::string DebugTool::RemoveTags(std::string_view text)
{
    std::string plain;
    while (!text.empty())
    {
        const size_t open = text.find('<');
        plain += text.substr(0, open);
        const size_t close = open == text.npos ? text.npos : text.find('>', open);
        // An unclosed "<" drops the rest: "a<b" gives "a".
        if (close == text.npos)
            break;
        text.remove_prefix(close + 1);
    }
    return plain;
}

/*
 * Checks each file of a folder by its ending and names the first that fails. The table ties an
 * ending to a test and a largest size.
 */
#include "foundation/BundleDamage.h"

#include "engine/assets/Assets.h"
#include "engine/data/Json.h"
#include "engine/draw/Picture.h"
#include "engine/sound/AudioReader.h"
#include "engine/text/PlainText.h"

namespace
{
// A text that parses to null counts as damaged too.
bool IsJson(const std::string& content)
{
    return !Json::TryParse(content).IsNull();
}

// Read as a whole they need many times their size.
constexpr size_t longestText = 4 << 20;
// Beyond that a drawing is tried: some take for ever, above all those with dashes.
constexpr size_t simpleDrawing = 512 << 10;

// Any content will do; for these files only reading and size can fail.
bool IsText(const std::string&)
{
    return true;
}

bool IsPicture(const std::string& content)
{
    const Vector2 size = Picture::ReadSize(content);
    return size.x > 0 && size.y > 0;
}

bool IsDrawing(const std::string& content)
{
    if (!IsPicture(content))
        return false;
    const Vector2 size = Picture::ReadSize(content);
    // A drawing of 600000 bytes is over the limit of 524288 and is decoded at its own size,
    // rounded up; a smaller one is decoded only if it has dashes.
    return (content.size() <= simpleDrawing && content.find("stroke-dash") == content.npos)
        || !Picture::Decode(content, static_cast<int>(std::ceil(size.x)), static_cast<int>(std::ceil(size.y))).IsEmpty();
}

bool IsSound(const std::string& content)
{
    std::string problem;
    return AudioReader::Open(std::make_shared<const std::string>(content), problem) != nullptr;
}

struct Kind
{
    std::string_view ending;
    bool (*isWhole)(const std::string& content);
    // Without a value of its own a kind has no limit, as for ".png" and the sounds.
    size_t largest = SIZE_MAX;
};
constexpr Kind kinds[] = {{".json", IsJson, longestText}, {".csv", IsText, longestText}, {".txt", IsText, longestText}, {".svg", IsDrawing, longestText},
    {".png", IsPicture}, {".ogg", IsSound}, {".wav", IsSound}};
}

std::string FindDamagedFile(const std::string& folder)
{
    for (const std::string& path : Assets::List(folder, true))
    {
        const std::optional<std::string> content = Assets::Read(path);
        const std::string name = ToLower(path);
        const auto kind = std::ranges::find_if(kinds, [&name](const Kind& kind) { return name.ends_with(kind.ending); });
        // The size is compared before the test runs, so an oversized file is never parsed. A file
        // of another ending only has to be readable.
        if (!content || (kind != std::end(kinds) && (content->size() > kind->largest || !kind->isWhole(*content))))
            return path;
    }
    return "";
}

#include "foundation/BundleDamage.h"

#include "engine/assets/Assets.h"
#include "engine/data/Json.h"
#include "engine/draw/Picture.h"
#include "engine/sound/AudioReader.h"
#include "engine/text/PlainText.h"

namespace
{
bool IsJson(const std::string& content)
{
    return !Json::TryParse(content).IsNull();
}

bool IsPicture(const std::string& content)
{
    const Vector2 size = Picture::ReadSize(content);
    return size.x > 0 && size.y > 0;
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
};
constexpr Kind kinds[] = {{".json", IsJson}, {".svg", IsPicture}, {".png", IsPicture}, {".ogg", IsSound}, {".wav", IsSound}};
}

std::string FindDamagedFile(const std::string& folder)
{
    for (const std::string& path : Assets::List(folder, true))
    {
        const std::optional<std::string> content = Assets::Read(path);
        const std::string name = ToLower(path);
        const auto kind = std::ranges::find_if(kinds, [&name](const Kind& kind) { return name.ends_with(kind.ending); });
        if (!content || (kind != std::end(kinds) && !kind->isWhole(*content)))
            return path;
    }
    return "";
}

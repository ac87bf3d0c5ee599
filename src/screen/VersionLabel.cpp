/*
 * Reads the version from a file at each enabling and writes it into the label; without the file it
 * logs an error and leaves the label alone.
 */
#include "screen/VersionLabel.h"

#include "engine/assets/Assets.h"
#include "engine/ui/Label.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/DebugTool.h"

REGISTER_COMPONENT(VersionLabel);

std::span<const Field> VersionLabel::Fields()
{
    static constexpr Field fields[] = {FIELD(VersionLabel, "label", m_label)};
    return fields;
}

void VersionLabel::OnEnable()
{
    const std::optional<std::string> version = Assets::Read("streaming/Version.txt");
    if (!version)
        return DebugTool::Log("WWW error: streaming/Version.txt is missing");
    // Cuts blanks and line ends off the end: "1.2\r\n" becomes "1.2". If the file holds nothing
    // else, npos + 1 is 0 and the version is empty.
    SetText(m_label, "Version " + version->substr(0, version->find_last_not_of(" \r\n") + 1));
}

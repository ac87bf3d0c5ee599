/*
 * Ties a definition to its clip, which can be loaded, dropped and loaded again while the
 * definition stays. The random values are drawn anew at each call.
 */
#include "presentation/SoundInfo.h"

#include "engine/time/Time.h"
#include "foundation/DebugTool.h"
#include "foundation/GameAsset.h"
#include "foundation/RandomController.h"
#include "foundation/Utils.h"
#include "screen/AlertPop.h"

namespace
{
// What was never heard to its end is not idle: the sweep finds it after so many seconds only.
constexpr double firstLife = 24 * 86400;
}

// The definition must not be null, as the methods read it unchecked. Setting lastUsedAt 24 days
// ahead keeps a preloaded clip from being swept before its first use.
SoundInfo::SoundInfo(std::shared_ptr<SoundDefinition> definition)
    : lastUsedAt(Time::SinceStartup() + firstLife), m_definition(std::move(definition))
{
}

float SoundInfo::RandomVolume() const { return RandomController::GetFloat(m_definition->MaximumVolume, m_definition->MinimumVolume); }
float SoundInfo::RandomPitch() const { return RandomController::GetFloat(m_definition->MaximumPitch, m_definition->MinimumPitch); }
float SoundInfo::RandomPan() const { return RandomController::GetFloat(m_definition->MaximumPan, m_definition->MinimumPan); }

bool SoundInfo::LoadIntoMemory(bool overrideOld)
{
    const std::string& path = m_definition->FilePath;
    if (path.empty())
    {
        DebugTool::LogError("Nothing to load.");
        return false;
    }
    // With overrideOld the clip is fetched again and the result replaces the old one even on
    // failure, leaving none.
    if (m_clip && !overrideOld)
        return true;
    if (m_definition->useWWW)
    {
        std::string problem;
        m_clip = AudioClip::FromFile(path, problem);
        if (!m_clip)
            AlertPop::ShowAlert("sound", "AP_Audio_CantLoad_Title", Utils::Localize("AP_Audio_CantLoad_Msg", {problem}));
    }
    else
        m_clip = FindAsset<AudioClip>(path);
    if (!m_clip)
        DebugTool::LogError("Couldn't load file at: {}", path);
    return m_clip != nullptr;
}

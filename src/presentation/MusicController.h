#pragma once
#include "engine/core/Component.h"

#include <string>
#include <vector>

// Goes on from one piece of music to another.
class MusicController : public Component
{
public:
    static inline bool isSilent = false; // nothing follows a piece that has ended

    void Awake() override;
    static std::span<const Field> Fields();

private:
    void HandleMusicFinished(const std::string& id) { PlayOtherThan(id); }
    void HandleMusicToggled(float volume);
    void PlayOtherThan(const std::string& id);

    std::vector<std::string> musicToPlay;
};

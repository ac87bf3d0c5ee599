#pragma once
#include <memory>
#include <string>

struct CutsceneDefinition;

// Plays the stories. While there is no player for them each is over in the next frame, so that whoever
// waits for its end goes on.
class CutsceneController
{
public:
    static void PlayCutscene(const std::string& id);
    static inline std::shared_ptr<CutsceneDefinition> currentCutscene; // none: nothing plays
};

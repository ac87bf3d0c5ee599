#pragma once
#include <string>

class InteractiveObject;
class SceneObject;

namespace Tutorial
{
// Runs the designers' tutorials. While there is none, no tutorial is active and nothing is locked.
class TutorialController
{
public:
    static bool AnyTutorialActive() { return false; }
    static bool TutorialActive(const std::string& /*id*/) { return false; }
    static bool IsListeningForFlag(const std::string& /*flag*/) { return false; }
    static bool MapInputLocked() { return false; }
    static bool CanTouch(const SceneObject* /*target*/) { return true; }
    // A villager may be put to work there.
    static bool CanInteract(const InteractiveObject* /*object*/) { return true; }
    static void PerformCheck() {}
    static void ForceProcessStep(const std::string& /*tutorial*/, int /*step*/) {} // while it runs
    static void ForceCleanAll() {}
    static void ForceRewardAll() {}
    static void TellFirstSteps(); // to somebody who wants to be shown around
};
}

#pragma once
#include "foundation/PlayerAlert.h"

// What the save and the backend ask of the windows, which they don't know: screen/WindowsForSave.cpp answers.
struct Windows
{
    static inline bool (*canAsk)() = nullptr; // there is a dialog
    static inline void (*show)(PlayerAlert alert, bool urgent) = nullptr;
    static inline void (*hide)(const std::string& id) = nullptr; // the showing one and all that wait; empty: whatever shows
    static inline void (*showReward)(int lavastones, int techPoints, int food) = nullptr;
    // Answered with true for the village of the other player to whom the social account belongs.
    static inline void (*askWhichVillage)(std::function<void(bool others)> answered) = nullptr;
    static inline void (*askForHelp)() = nullptr; // of the makers

    // With nothing to choose.
    static void Tell(const std::string& id, const std::string& title, const std::string& message, PlayerAlert::CloseAction onClose = {})
    {
        show({.id = id, .title = title, .message = message, .buttons = {"AP_Okay"}, .onClose = std::move(onClose)}, false);
    }
};

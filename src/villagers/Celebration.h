#pragma once
#include <string>

class InteractiveObject;

// Hours go by at once, and nobody sees or hears what happens in them.
bool IsPlayerAway();
// Where everybody reads it, unless the player is away; "[target]" in the text stands for the one it is about.
void TellNews(InteractiveObject& about, const std::string& key);

// What the whole village shares: a birth, a finished hut. It is seen, heard and told, wherever the player
// looks, and those who stand near stop for a moment and cheer. While the player is away nobody celebrates.
struct Celebration
{
    static constexpr const char* reportId = "news"; // a name of its own, or the next thought of the cause would take its place

    const char* effect;
    const char* sound;
    std::string news; // a text's key; "[target]" stands for the cause

    void Of(InteractiveObject& cause) const;
};

#pragma once
#include <cstdint>
#include <string>
#include <vector>

// What a clip adds to a bone's set-up pose: it moves and turns on top of it, and multiplies its scale.
struct BoneOffset
{
    float x = 0;
    float y = 0;
    float rotation = 0;
    float scaleX = 1;
    float scaleY = 1;
};

// One number of one bone over time.
struct FigureTrack
{
    enum class Ease : uint8_t
    {
        Smooth, // slow at both keys, which suits limbs that swing
        Linear,
        Hold
    };
    struct Key
    {
        float time;
        float value;
        Ease ease; // on the way to the next key
    };

    int bone;
    float BoneOffset::*channel;
    std::vector<Key> keys;

    float At(float time, float length, bool loops) const;
};

// What one slot shows over time: an attachment's number, or NoAttachment.
struct FigureSwitch
{
    struct Key
    {
        float time;
        int attachment;
    };

    int slot;
    std::vector<Key> keys;

    int At(float time) const;
};

struct FigureClip
{
    std::string name;
    float length = 1;
    bool loops = true;
    int view = 0; // index into the figure's views
    std::vector<FigureTrack> tracks;
    std::vector<FigureSwitch> switches;

    // From seconds since the clip began to a time inside it.
    float Inside(double seconds) const;
};

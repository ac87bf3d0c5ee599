#pragma once
#include "engine/data/Field.h"

// The script of a story: one JSON file a story in content/bundles/cutscenes, named like its id.
namespace Cutscene
{
struct CutsceneCharacterDefinition
{
    std::string id;               // a row of characters.csv; its pictures begin with it
    int horizontal = 0;           // the place: 0 to 4 from left to right, on a split screen 0 and 1 left, 2 and 3 right
    int depth = 0;                // steps away from the viewer
    bool focus = true;            // else blurred
    std::string expression;       // "happy" shows the picture <id>-happy; none or "normal" the plain one
    std::string expressionBubble; // above the head
    bool loop = false;            // of an expression with several pictures
    float speed = 1;              // likewise

    static std::span<const Field> Fields();
};

struct CutsceneBackgroundDefinition
{
    std::string id;    // a picture
    std::string burnt; // what shows in its place while the island lies in ashes; none: the same
    std::string effect;
    bool blur = true;
    bool blackout = false;

    static std::span<const Field> Fields();
};

struct CutsceneDialogueDefinition
{
    std::string character; // who speaks; none: nobody's name shows
    float speed = 1;       // hundredths of a second a letter
    std::string id;        // a key of texts; DialogueLine tells how it is read

    static std::span<const Field> Fields();
};

// What shows until the player goes on.
struct NodeDefinition
{
    bool waitForTap = true;
    float timeToWait = 0;     // seconds, after the change
    float transitionTime = 1; // of everything that differs from the node before
    std::vector<CutsceneCharacterDefinition> characters;
    CutsceneBackgroundDefinition background;
    CutsceneBackgroundDefinition secondaryBackground; // one with an id splits the screen and stands right
    CutsceneDialogueDefinition dialogue;

    bool IsSplit() const { return !secondaryBackground.id.empty(); }
    static std::span<const Field> Fields();
};

struct CutsceneDefinition
{
    std::string id;
    std::string name = "New Cutscene"; // for its author
    std::vector<NodeDefinition> nodes;

    // Throws Json::Error for what is no script.
    static CutsceneDefinition Parse(std::string_view text);
    static std::span<const Field> Fields();
};
}

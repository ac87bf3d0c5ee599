#pragma once
#include "engine/data/Field.h"

// The cast of the cutscenes.

struct CharacterAnim
{
    std::string id; // the expression's name
    int anim = 0;

    static std::span<const Field> Fields();
};

struct CharacterDefinition
{
    std::string id;
    std::vector<std::string> name;
    std::vector<std::string> animations;
    float xHeadPosition = 0; // where dialogue attaches
    float yHeadPosition = 0;
    bool spine = false; // drawn as a figure with bones instead of a sprite
    std::vector<CharacterAnim> animIndexes;

    static std::span<const Field> Fields();
};

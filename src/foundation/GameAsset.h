#pragma once
#include "engine/data/Json.h"
#include "engine/draw/Sprite.h"
#include "engine/sound/AudioClip.h"

#include <memory>
#include <string>

class SceneObject;

// What the content holds beside sprites and sounds.
struct TextAsset
{
    std::string name;
    std::string text;
};

struct ObjectTemplate
{
    std::string name;
    Json object;

    SceneObject* Instantiate(SceneObject* parent = nullptr) const;
};

// How an asset of a type is found by its path. Texts come from the loaded bundles first, by the last
// part of the path, then from the packed content by the whole path; all others have names of their own.
template <class T>
std::shared_ptr<const T> FindAsset(const std::string& path);
template <>
std::shared_ptr<const TextAsset> FindAsset(const std::string& path);
template <>
std::shared_ptr<const ObjectTemplate> FindAsset(const std::string& path);
template <>
std::shared_ptr<const Sprite> FindAsset(const std::string& path);
template <>
std::shared_ptr<const AudioClip> FindAsset(const std::string& path);

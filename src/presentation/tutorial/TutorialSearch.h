#pragma once
#include "engine/core/Ref.h"

#include <memory>
#include <string>
#include <vector>

class SceneObject;
struct TutorialStepDefinition;

namespace Tutorial
{
// Looks for one target of a step until it is there and has grown to its size.
struct TargetSearch
{
    std::shared_ptr<TutorialStepDefinition> step;
    size_t number = 0;    // of the target in its step
    bool isAgain = false; // for an arrow that points at somebody out of sight
    std::vector<Ref<SceneObject>> found;

    const std::string& Id() const;
};
}

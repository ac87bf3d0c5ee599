#pragma once
#include "engine/math/Vector.h"

#include <string>

class BaseEffect;

// Short visual effects from pools of instances made beforehand. While there is none, nothing shows.
class EffectsController
{
public:
    static BaseEffect* Spawn(const std::string& /*key*/, const Vector3& /*position*/) { return nullptr; }
    static BaseEffect* Spawn(const std::string& /*key*/, const Vector3& /*position*/, float /*scale*/) { return nullptr; }
    static void Return(BaseEffect*) {}
    static void SoftReturn(BaseEffect*) {}
};

#pragma once
#include "engine/core/Component.h"
#include "engine/math/Vector.h"

#include <functional>

// A burning rock that falls from the sky for two seconds.
class Meteorite : public Component
{
public:
    void Setup(const Vector3& target, std::function<void()> whenCrash);
    void Update() override;

private:
    Vector3 origin;
    Vector3 destination;
    double time = 0; // of the start
    std::function<void()> doWhenCrash;
    float zRot = 0; // degrees
};

#pragma once
#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/math/Vector.h"

#include <functional>

class SpriteRenderer;

// A burning rock that falls from the sky for two seconds, ever faster, while its shadow gathers where it will land.
class Meteorite : public Component
{
public:
    void Setup(const Vector3& target, std::function<void()> whenCrash);
    void Update() override;
    static std::span<const Field> Fields();

private:
    void Crash();

    Ref<SceneObject> rock; // set in its template
    Ref<SpriteRenderer> shadow;
    Vector3 origin;
    Vector3 destination;
    double time = 0; // of the start
    std::function<void()> doWhenCrash;
    float zRot = 0; // degrees; at first its fire streams from where it comes
};

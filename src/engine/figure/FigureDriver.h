#pragma once
#include "engine/core/SceneObject.h"
#include "engine/figure/FigurePose.h"

// Decides what the figure on the same object plays. It is asked only when somebody looks.
class FigureDriver : public Component
{
public:
    virtual void Drive(FigurePose& pose, double now) = 0;
};

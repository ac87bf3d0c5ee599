#pragma once
#include "world/InteractiveObject.h"

// A thing that exists only in somebody's arms. The island doesn't know it: nobody there shall find it in
// place of the object that it came from.
class CarriedItem : public InteractiveObject
{
public:
    void Awake() override;
    std::string ObjectType() const override { return "CarriedObject"; }

    // Shows the picture, made smaller when two arms can't hold it.
    void ShowPicture(const std::string& sprite);
};

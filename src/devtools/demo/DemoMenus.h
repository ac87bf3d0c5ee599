#pragma once
#include "engine/core/SceneObject.h"

// The scene "MenuGallery": a button for each menu, alert and effect of the interface, so that all of
// them can be looked at without playing up to them.
class DemoMenus final : public Component
{
public:
    void Awake() override;
    void Start() override;
    void ShowEntry(int number);
    static std::span<const Operation> Operations();
};

#pragma once
#include "engine/math/Vector.h"
#include "screen/MenuBase.h"

class InteractiveObject;
class LayoutRect;

// The hut's three bowls, shown over it while the village lives on. A tap on the ground closes it.
class CraftingBuildingMenu : public MenuBase
{
public:
    static constexpr const char* menuId = "CraftingBuildingMenu";
    struct Parameters
    {
        Ref<InteractiveObject> hut;
    };

    static void ShowCrafting(const Ref<InteractiveObject>& hut);
    static bool CheckOpen() { return s_instance && s_instance->Open(); }
    static void ForceHide();
    void OpenCrafting();

    void OnAwake() override { s_instance = this; }
    void Showing(const MenuParameters& parameters) override;
    void Hiding(bool stillQueued) override;
    void LateUpdate() override { FollowHut(); }
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    void FollowHut();
    void OnMapTapped(Vector3 world, Vector2 screen);

    static inline Ref<CraftingBuildingMenu> s_instance;
    Ref<InteractiveObject> craftingHut;
    Ref<LayoutRect> bowls; // set in the template
};

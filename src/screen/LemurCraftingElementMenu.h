#pragma once
#include "screen/NewCraftingElementMenu.h"

// The same for an element that the pet lemur brought.
class LemurCraftingElementMenu : public NewCraftingElementMenu
{
public:
    static constexpr const char* menuId = "LemurNewCraftingElement";

    static void ShowResource(SceneObject* resourceGO, const std::string& resourceID, const std::string& resourceSprite);
    static void HideThis();

protected:
    void OnAwake() override { s_instance = this; }

private:
    static inline Ref<LemurCraftingElementMenu> s_instance;
};

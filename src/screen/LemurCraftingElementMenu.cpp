#include "screen/LemurCraftingElementMenu.h"

#include "screen/MenuController.h"

REGISTER_COMPONENT(LemurCraftingElementMenu);

void LemurCraftingElementMenu::ShowResource(SceneObject* resourceGO, const std::string& resourceID, const std::string& resourceSprite)
{
    MenuController::Show("LemurNewCraftingElement", {Ref<SceneObject>(resourceGO), resourceID, resourceSprite});
}

void LemurCraftingElementMenu::HideThis()
{
    if (s_instance)
        s_instance->Hide();
}

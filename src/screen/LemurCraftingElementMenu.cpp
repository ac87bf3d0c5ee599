/*
 * Opens the menu through the controller under this class's own menuId, and closes it through the
 * instance that woke last, if one still exists.
 */
#include "screen/LemurCraftingElementMenu.h"

#include "engine/core/SceneObject.h"
#include "screen/MenuController.h"

REGISTER_COMPONENT(LemurCraftingElementMenu);

void LemurCraftingElementMenu::ShowResource(SceneObject* resourceGO, const std::string& resourceID, const std::string& resourceSprite)
{
    MenuController::Show<LemurCraftingElementMenu>({.thing = resourceGO, .resource = resourceID, .sprite = resourceSprite});
}

void LemurCraftingElementMenu::HideThis()
{
    if (s_instance)
        s_instance->Hide();
}

#pragma once
#include "buildings/MixingTable.h"
#include "screen/MenuWindow.h"

class CraftingMenu;
class Image;
class Label;

// Says why nothing came of a mix, and what would help.
class CraftingFailedPrompt : public MenuWindow
{
public:
    void Show(const MixOutcome& outcome);
    void HandleButton2();
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    MixOutcome::End m_end = MixOutcome::End::Nothing;

    // Set in the template.
    Ref<CraftingMenu> craftMenu;
    Ref<Image> item1Sprite, item2Sprite;
    Ref<Label> title, info, button2;
    Ref<SceneObject> secondaryButton;
};

#pragma once
#include "buildings/MixingTable.h"
#include "screen/MenuWindow.h"

class Image;
class Label;

// Presents what was made.
class NewElementHolder : public MenuWindow
{
public:
    void Show(const MixOutcome& outcome);
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations() { return MenuWindow::Operations(); }

private:
    // Set in the template.
    Ref<Image> elementIcon;
    Ref<Label> elementName, elementMix, elementInfo;
    Ref<SceneObject> newElementHolder; // for the first one of its kind
};

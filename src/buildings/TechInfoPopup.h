#pragma once
#include "screen/MenuWindow.h"

class Image;
class Label;

// Tells what the village has just learnt. Lies over the tech menu.
class TechInfoPopup : public MenuWindow
{
public:
    void Show(const std::string& title, const std::string& message, const std::string& picture);
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations() { return MenuWindow::Operations(); }

private:
    Ref<Label> textTitle, textMessage;
    Ref<Image> techFillImage;
};

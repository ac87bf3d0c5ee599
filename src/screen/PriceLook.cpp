/*
 * Colours a price label and picks its button's sprite by whether the price can be paid. A null
 * label or button is skipped, as is a button without an Image.
 */
#include "screen/PriceLook.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

void ShowPayable(Button* button, Label* price, bool isPayable)
{
    constexpr Colour tooHigh{0.76f, 0.25f, 0.2f};
    if (price)
        price->colour = isPayable ? Colour::White() : tooHigh;
    if (Image* picture = button ? button->Object().Get<Image>() : nullptr)
        picture->SetSprite(isPayable ? "ui_button_green" : "ui_button_sand");
}

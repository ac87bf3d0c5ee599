/*
 * Fills the title, message and picture of a popup window and then opens it, so that it comes up
 * with its new content; a window without a picture part still shows the texts.
 */
#include "buildings/TechInfoPopup.h"

#include "engine/ui/Image.h"
#include "engine/ui/OptionalParts.h"

REGISTER_COMPONENT(TechInfoPopup);

std::span<const Field> TechInfoPopup::Fields()
{
    static constexpr Field fields[] = {
        FIELD(TechInfoPopup, "textTitle", textTitle),
        FIELD(TechInfoPopup, "textMessage", textMessage),
        FIELD(TechInfoPopup, "techFillImage", techFillImage),
    };
    return fields;
}

void TechInfoPopup::Show(const std::string& title, const std::string& message, const std::string& picture)
{
    SetText(textTitle, title);
    SetText(textMessage, message);
    if (techFillImage)
        techFillImage->SetSprite(picture);
    Open();
}

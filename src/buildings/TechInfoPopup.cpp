#include "buildings/TechInfoPopup.h"

#include "engine/core/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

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

std::span<const Operation> TechInfoPopup::Operations()
{
    static constexpr Operation operations[] = {OPERATION(TechInfoPopup, Hide)};
    return operations;
}

void TechInfoPopup::Show(const std::string& title, const std::string& message, const Image* picture)
{
    if (textTitle)
        textTitle->SetText(title);
    if (textMessage)
        textMessage->SetText(message);
    if (techFillImage && picture)
        techFillImage->SetSprite(picture->SpriteName());
    Show();
}

void TechInfoPopup::Show()
{
    Object().SetActive(true);
}

void TechInfoPopup::Hide()
{
    Object().SetActive(false);
}

/*
 * Fills a menu with the picture and texts of a used potion. The static Show packs its arguments
 * into Parameters for the MenuController, and Showing unpacks them and finds the sprite by the
 * potion's id.
 */
#include "screen/PotionUsedMenu.h"

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/OptionalParts.h"
#include "screen/MenuController.h"

REGISTER_COMPONENT(PotionUsedMenu);

std::span<const Field> PotionUsedMenuPotion::Fields()
{
    static constexpr Field fields[] = {FIELD(PotionUsedMenuPotion, "id", Id), FIELD(PotionUsedMenuPotion, "sprite", Sprite)};
    return fields;
}

std::span<const Field> PotionUsedMenu::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(MenuBase),
        FIELD(PotionUsedMenu, "potions", m_potions),
        FIELD(PotionUsedMenu, "image", m_potionImage),
        FIELD(PotionUsedMenu, "title", m_titleMessageText),
        FIELD(PotionUsedMenu, "info", m_infoMessageText),
    };
    return fields;
}

void PotionUsedMenu::Show(const std::string& id, const std::string& titleMessage, const std::string& infoMessage)
{
    // The initialisers have to keep the order in which Parameters declares its members.
    MenuController::Show<PotionUsedMenu>({.potion = id, .title = titleMessage, .message = infoMessage});
}

void PotionUsedMenu::Showing(const MenuParameters& parameters)
{
    const auto* given = Given<Parameters>(parameters);
    // Without parameters of its own the menu keeps the picture and texts it had.
    if (!given)
        return;
    const auto potion = std::find_if(m_potions.begin(), m_potions.end(), [given](const PotionUsedMenuPotion& each) { return each.Id == given->potion; });
    if (m_potionImage)
    {
        // An id that isn't in the list gives an empty sprite name, since the end iterator must not
        // be read.
        m_potionImage->ShowSprite(potion == m_potions.end() ? std::string_view() : std::string_view(potion->Sprite));
        // Comes after the sprite is set, because the size is taken from it.
        m_potionImage->SetNativeSize();
    }
    SetText(m_titleMessageText, given->title);
    SetText(m_infoMessageText, given->message);
}

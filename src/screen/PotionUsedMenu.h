/*
 * Declares a menu that shows one potion's picture with two texts, and the entry that pairs a
 * potion's id with its sprite.
 */
#pragma once
#include "screen/MenuBase.h"

class Image;
class Label;

struct PotionUsedMenuPotion
{
    std::string Id;
    std::string Sprite;

    static std::span<const Field> Fields();
};

// Confirms that a potion has worked.
class PotionUsedMenu : public MenuBase
{
public:
    static constexpr const char* menuId = "PotionUsedMenu";
    // Carries the arguments of Show to Showing; Show names the members in this order.
    struct Parameters
    {
        std::string potion;
        std::string title;
        std::string message;
    };

    // The texts are shown as they are.
    static void Show(const std::string& id, const std::string& titleMessage, const std::string& infoMessage);

    void Showing(const MenuParameters& parameters) override;
    static std::span<const Field> Fields();

private:
    // Searched from the front, so the first of two entries with the same id wins.
    std::vector<PotionUsedMenuPotion> m_potions;
    Ref<Image> m_potionImage;
    Ref<Label> m_titleMessageText, m_infoMessageText;
};

/*
 * Declares a menu that takes one item id as its parameter and keeps references to an image and a
 * label for it.
 */
#pragma once
#include "screen/MenuBase.h"

class Image;
class Label;

// Shows a collectible that somebody has just picked up.
class NewCollectibleMenu final : public MenuBase
{
public:
    static constexpr const char* menuId = "NewCollectibleMenu";
    struct Parameters
    {
        std::string item;
    };

    static void ShowItem(const std::string& itemId);

    void Showing(const MenuParameters& parameters) override;
    static std::span<const Field> Fields();

private:
    Ref<Image> m_itemImage;
    Ref<Label> m_itemName;
};

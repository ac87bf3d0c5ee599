#pragma once
#include "screen/MenuBase.h"

class Image;
class Label;

// Shows a crafting element, or the second part of the necklace, won as a daily reward.
class DailyRewardCraftingElementMenu : public MenuBase
{
public:
    static constexpr const char* menuId = "DailyRewardCraftingElement";
    struct Parameters
    {
        std::string resource;
        int amount = 0;
    };

    static void ShowResource(const std::string& resourceId, int amount);

    void Showing(const MenuParameters& parameters) override;
    static std::span<const Field> Fields();

private:
    void ShowPicture(const std::string& sprite);

    Ref<Image> m_elementImage;
    Ref<Label> m_elementNameText, m_topText;
};

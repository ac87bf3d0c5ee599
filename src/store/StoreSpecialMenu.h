#pragma once
#include "screen/MenuWindow.h"

class Image;
class Label;
class PriceButton;
class SaleTimer;
struct StoreItemDefinition;

// Tells everything about one good that is on sale. Lies over the store.
class StoreSpecialMenu : public MenuWindow
{
public:
    void Show(const std::shared_ptr<const StoreItemDefinition>& good);
    void Buy();
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    std::shared_ptr<const StoreItemDefinition> m_good;
    Ref<Image> m_picture;
    Ref<Label> m_name, m_text, m_gift;
    Ref<SceneObject> m_giftHeader;
    Ref<SaleTimer> m_timer;
    Ref<PriceButton> m_price;
};

#pragma once
#include "engine/core/Component.h"

class Image;
class Label;
struct StoreItemDefinition;

// What a good costs, on the button that buys it; the template "PriceButton".
class PriceButton : public Component
{
public:
    void Show(const StoreItemDefinition& good);
    const std::string& GoodId() const { return m_goodId; }
    static std::span<const Field> Fields();

private:
    std::string m_goodId;
    Ref<Image> m_coin;
    Ref<Label> m_price, m_priceBefore;
    Ref<SceneObject> m_playMoney, m_before;
};

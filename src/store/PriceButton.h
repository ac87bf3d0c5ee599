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
    static std::string TextOf(const StoreItemDefinition& good); // a number alone
    const std::string& GoodId() const { return m_goodId; }
    void Awake() override;
    static std::span<const Field> Fields();

private:
    void HandleCurrencyUpdated(const std::string& currency, int amount);
    void ShowPayable();

    std::string m_goodId;
    Ref<Image> m_coin;
    Ref<Label> m_price, m_priceBefore;
    Ref<SceneObject> m_playMoney, m_before;
};

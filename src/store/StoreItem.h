#pragma once
#include "engine/core/Component.h"
#include "screen/TemplateRows.h"

class BonusRow;
class Image;
class Label;
class PriceButton;
class SaleTimer;
struct StoreItemDefinition;

// A card of the store: what is sold, what comes with it, its price, or why it can't be bought now.
class StoreItem : public Component
{
public:
    void Setup(const std::shared_ptr<const StoreItemDefinition>& good);
    void Buy();

    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

    static std::string NameOf(const StoreItemDefinition& good);
    static std::string DescriptionOf(const StoreItemDefinition& good);
    static std::string PictureOf(const StoreItemDefinition& good);

private:
    void ShowMore(bool isOwned);

    std::shared_ptr<const StoreItemDefinition> m_good;
    TemplateRows<BonusRow> m_rows;

    // Set in the template.
    Ref<Image> m_picture;
    Ref<Label> m_name, m_description, m_line1, m_line2, m_whyNot;
    Ref<SceneObject> m_more;
    Ref<SaleTimer> m_timer;
    Ref<PriceButton> m_price;
};

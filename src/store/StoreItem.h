#pragma once
#include "engine/core/Component.h"
#include "screen/TemplateRows.h"

class BonusRow;
class Image;
class Label;
class LayoutRect;
class PriceButton;
class SaleTimer;
struct StoreItemDefinition;

// A card of the store: what is sold, what comes with it, its price, or why it can't be bought now.
class StoreItem : public Component
{
public:
    void Setup(const std::shared_ptr<const StoreItemDefinition>& good);
    void Buy();
    // Whether there is something below the description; a page without any such card has large pictures.
    bool SaysMore() const { return m_saysMore; }
    void ShowLarge(bool isLarge);

    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

    static std::string NameOf(const StoreItemDefinition& good);
    static std::string DescriptionOf(const StoreItemDefinition& good);
    static std::string PictureOf(const StoreItemDefinition& good);

private:
    void ShowMore(bool isOwned);

    std::shared_ptr<const StoreItemDefinition> m_good;
    TemplateRows<BonusRow> m_rows;
    bool m_saysMore = false;

    // Set in the template.
    Ref<Image> m_picture;
    Ref<Label> m_name, m_description, m_line1, m_line2, m_whyNot;
    Ref<SceneObject> m_more;
    Ref<LayoutRect> m_below; // all that stands below the picture
    Ref<SaleTimer> m_timer;
    Ref<PriceButton> m_price;
};

#pragma once
#include "engine/core/Component.h"
#include "store/Wardrobe.h"

class ClothingStoreMenu;
class Image;
class Label;
class Villager;

// A card of the clothing store: an outfit or a piece of one, worn by the villager who is there.
class ClothingStoreItem final : public Component
{
public:
    void Setup(ClothingStoreMenu& menu, const Wardrobe::Offer& offer, const VillagerSave& wearer);
    void Dress(const VillagerSave& wearer);
    void SetSelected(bool selected);

    const Wardrobe::Offer& GetOffer() const { return m_offer; }
    const Wardrobe::Pieces& GetPieces() const { return m_pieces; }
    bool IsOwned() const;

    void HandleTap();
    void HandleApply();
    void OnDestroy() override;
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    Wardrobe::Offer m_offer;
    Wardrobe::Pieces m_pieces;
    std::shared_ptr<VillagerSave> m_looks;
    Ref<Villager> m_preview;
    Ref<ClothingStoreMenu> m_menu;

    // Set in the template.
    Ref<Image> m_card, m_covers;
    Ref<SceneObject> m_holder, m_free, m_price;
    Ref<Label> m_name, m_description, m_cost;
};

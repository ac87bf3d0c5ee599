#pragma once
#include "screen/MenuBase.h"
#include "screen/TemplateRows.h"
#include "store/PurchaseRequest.h"
#include "store/Wardrobe.h"

class ClothingStoreItem;
class Label;
class ProgressBar;
class Toggle;
class Villager;

// Where a villager gets new clothes. Each card shows the villager in what it offers; the large figure wears the
// chosen card. What the player has is put on at once, all else is bought first.
class ClothingStoreMenu final : public MenuBase
{
public:
    static constexpr const char* menuId = "ClothingStoreMenu";
    struct Parameters
    {
        int villager = 0; // its number
    };

    static void ShowClothingStore(Villager* villager);
    static bool CheckOpen() { return s_instance && s_instance->Open(); }

    void Select(ClothingStoreItem* card);

    // ---- Buttons
    void HandleFilter(bool isOn); // of any of the four
    void HandleNextVillager() { ShowOther(true); }
    void HandlePreviousVillager() { ShowOther(false); }
    void Randomize();
    void HandleCancel(); // as the villager came in
    void HandleApply();

    bool CanShow(const MenuParameters& parameters) override;
    void Showing(const MenuParameters& parameters) override;
    void BeingShown(const MenuParameters& parameters) override;
    void Hiding(bool stillQueued) override;
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

protected:
    void OnAwake() override { s_instance = this; }

private:
    void Setup(Villager* villager);
    void ShowOther(bool next);
    void ShowCards();
    void ShowPreview();
    void Dress(Villager& villager, const Wardrobe::Pieces& pieces);
    void Dressed(Villager& villager);

    static inline Ref<ClothingStoreMenu> s_instance;
    Ref<Villager> m_villager;
    std::shared_ptr<VillagerSave> m_before; // its looks when it came in
    std::shared_ptr<VillagerSave> m_looks;  // of the large figure
    Ref<Villager> m_preview;
    TemplateRows<ClothingStoreItem> m_cards;
    Ref<ClothingStoreItem> m_selected;
    PurchaseRequest m_purchase;

    // Set in the template.
    Ref<SceneObject> m_cardHolder, m_previewHolder, m_empty;
    Ref<Label> m_name, m_setInfo, m_applyInfo;
    Ref<Toggle> m_hats, m_torsos, m_legs, m_sets;
    Ref<ProgressBar> m_farming, m_healing, m_building, m_research, m_crafting;
};

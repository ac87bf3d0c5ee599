#pragma once
#include "data/CollectibleDefinitions.h"
#include "screen/MenuBase.h"

class Image;
class Label;

// A collection: what is there of it, and the totem that it earns.
class CollectionDisplay final : public Component
{
public:
    void Init(std::shared_ptr<const CollectibleCollectionDefinition> collection); // none: there will be more one day
    void SelectCollect();                                                         // claims the totem
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    void ShowItems();
    bool IsComplete() const;

    std::shared_ptr<const CollectibleCollectionDefinition> m_collectionDef;

    // Set in the template.
    std::vector<Ref<Image>> m_items;
    Ref<Label> m_infoText, m_totemText;
    Ref<Image> m_totemImage;
    Ref<SceneObject> m_totemHolder, m_totemAcquired, m_totemNotAcquired, m_collectButton, m_incompleteDisplay;
};

class CollectionsMenu final : public MenuBase
{
public:
    static void ShowCollections();
    static void CollectionComplete(); // something was claimed

    void Showing(const MenuParameters& parameters) override;
    void ShowInfo();
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

protected:
    void OnAwake() override { s_instance = this; }

private:
    static inline Ref<CollectionsMenu> s_instance;
    std::vector<Ref<CollectionDisplay>> m_collectionDisplays;
};

#pragma once
#include "engine/core/Component.h"

class DragSource;
class Image;
class Label;
struct CraftingItemDefinition;

// A thing that the village gathers or makes: how many are left, or where it comes from.
class CraftingElementHolder : public Component
{
public:
    void Setup(std::shared_ptr<const CraftingItemDefinition> item, std::function<void(const CraftingItemDefinition&)> onTap);
    void ShowTitle(const std::string& text);  // in place of its name
    void ShowStatus(const std::string& text); // in place of where it comes from
    void HandleTap();
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    void ShowPictures(bool isKnown, bool isLeft);

    std::shared_ptr<const CraftingItemDefinition> m_item;
    std::function<void(const CraftingItemDefinition&)> m_onTap;

    // Set in the template.
    Ref<Label> titleText, countText, statusText;
    Ref<Image> itemImage;              // can be dragged into a bowl
    Ref<Image> itemImage1, itemImage2; // what it is made of, while there is none of it
    Ref<SceneObject> chapterLock;
    Ref<Image> holderImage;
    std::string normalSprite, comboSprite;
};

/*
 * Shows a carried thing by its picture alone, shrunk to fit the arms.
 */
#include "villagers/CarriedItem.h"

#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"

REGISTER_COMPONENT(CarriedItem);

void CarriedItem::Awake()
{
    mySprite = Object().Get<SpriteRenderer>();
    allSprites = {mySprite};
}

void CarriedItem::ShowPicture(const std::string& sprite)
{
    if (!mySprite)
        return;
    mySprite->sprite = sprite;
    constexpr float widest = 40;
    const Vector2 size = mySprite->DrawnSize();
    // A picture of 80 by 50 is halved; one of 30 by 20 keeps its size, as the scale can't exceed
    // 1.
    const float scale = widest / std::max({widest, size.x, size.y});
    Object().SetLocalScale({scale, scale, 1});
}

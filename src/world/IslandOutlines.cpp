// What a dragged villager is held over lights up.
#include "world/Island.h"

#include "engine/core/Layers.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/time/Time.h"
#include "foundation/Utils.h"
#include "presentation/SimpleSpriteEffects.h"
#include "villagers/People.h"
#include "villagers/VillagerAnimationController.h"
#include "world/InteractiveObject.h"

// Makes whatever a dragged villager is held over pulse with light, be it an object's sprites or
// another villager. Showing one kind puts out the other. GetOutline notes a sprite's former look
// in outlineHolders, Update changes the lightness with the running time, and KeepOutlines has
// RemoveOutline restore the sprites that are no longer wanted.
void Island::Update()
{
    if (outlineHolders.empty() && !outLineVillager)
        return;
    // A beat of 0.5 gives sprites a lightness of 0.125 and mixes 22.5 percent of black into the
    // villager's white.
    const float beat = Utils::Smooth01(Utils::PingPong01(static_cast<float>(Utils::Repeat(Time::Running(), 1))));
    for (const OutlineHolder& holder : outlineHolders)
        if (holder.effect)
            holder.effect->Lightness = beat * 0.25f;
    if (outLineVillager)
        outLineVillager->SetColor(Lerp(Colour::White(), Colour::Black(), beat * 0.45f));
}

void Island::ShowOutLine(const Vector3& position, InteractiveObject* object)
{
    Island* island = Instance();
    if (!island || !object)
        return;
    island->DimVillager();
    std::vector<SpriteRenderer*> sprites = object->GetSpritesForOverlay(position);
    // Lamplight and other effects that belong to the object keep their own material: without it they are plain boxes.
    std::erase_if(sprites, [](const SpriteRenderer* sprite) { return sprite->Object().layer == Layers::Number("TransparentFX"); });
    for (SpriteRenderer* sprite : sprites)
        island->GetOutline(sprite);
    // Sprites that stay lit keep their holder and the look noted in it; just the ones missing from
    // the new list are put back.
    island->KeepOutlines(sprites);
}

void Island::ShowOutLine(const Vector3&, Villager* villager)
{
    Island* island = Instance();
    if (!island || !villager)
        return;
    island->KeepOutlines({});
    // Being held over the same villager again changes nothing, so the pulse isn't interrupted.
    if (VillagerAnimationController* avatar = FigureOf(villager); island->outLineVillager != avatar)
    {
        // Has to come before the new figure is stored, or the former one would keep its tint.
        island->DimVillager();
        island->outLineVillager = avatar;
    }
}

void Island::DisableOutLine()
{
    Island* island = Instance();
    if (!island)
        return;
    island->KeepOutlines({});
    island->DimVillager();
}

void Island::DimVillager()
{
    if (outLineVillager)
        outLineVillager->SetColor(Colour::White());
    outLineVillager.Clear();
}

void Island::GetOutline(SpriteRenderer* sprite)
{
    // A second holder for the same sprite would note the lit values as its former look and restore
    // those in the end.
    if (!sprite || std::any_of(outlineHolders.begin(), outlineHolders.end(), [sprite](const OutlineHolder& holder) { return holder.sprite == sprite; }))
        return;
    OutlineHolder holder{.sprite = sprite, .effect = sprite->Object().Get<SimpleSpriteEffects>()};
    if (!holder.effect)
    {
        holder.effect = sprite->Object().Add<SimpleSpriteEffects>();
        // Decides how the outline ends: an effect added here is destroyed, one that was there
        // before gets its values back.
        holder.created = true;
    }
    // Noted before the next lines overwrite them. The lightness set here lasts until Update puts
    // in the beat.
    holder.saturation = holder.effect->Saturation;
    holder.lightness = holder.effect->Lightness;
    holder.effect->Saturation = 0.75f;
    holder.effect->Lightness = 1.25f;
    outlineHolders.push_back(holder);
}

void Island::KeepOutlines(const std::vector<SpriteRenderer*>& sprites)
{
    std::erase_if(outlineHolders, [&sprites](OutlineHolder& holder) {
        if (holder.sprite && std::find(sprites.begin(), sprites.end(), holder.sprite.Get()) != sprites.end())
            return false;
        // The holder has the only note of the former look, so it is undone before it leaves the
        // list.
        RemoveOutline(holder);
        return true;
    });
}

void Island::RemoveOutline(OutlineHolder& holder)
{
    // The effect may have gone together with its object, and then there is nothing to restore.
    if (!holder.effect)
        return;
    if (holder.created)
    {
        // Off at once, so that the sprite has its own look again should it light up anew in this frame.
        holder.effect->SetEnabled(false);
        holder.effect->Destroy();
    }
    else
    {
        holder.effect->Saturation = holder.saturation;
        holder.effect->Lightness = holder.lightness;
    }
}

void Island::Tint(const Colour& colour)
{
    // The colour replaces the one each sprite had, and the former one isn't kept here.
    if (Island* island = Instance())
        for (SpriteRenderer* sprite : island->Object().GetAllInChildren<SpriteRenderer>(true))
            sprite->colour = colour;
}

/*
 * Lets a newly made resource hop to the ground, lie there for a moment and then either vanish or
 * be presented in a popup. OnSetup starts Burst, which sets the timer; Update counts it down once
 * the hop is over and no menu is open, then calls Announce. Whether an item was met before is kept
 * in the save's flags, and that decides both the waiting time and the ending.
 */
#include "nature/CollectedResource.h"

#include "data/CraftingDefinitions.h"
#include "data/DataStorage.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/time/Time.h"
#include "foundation/AssetLoader.h"
#include "foundation/RandomController.h"
#include "persistence/GameSaveFlags.h"
#include "presentation/TutorialController.h"
#include "screen/LemurCraftingElementMenu.h"
#include "screen/MenuController.h"

REGISTER_COMPONENT(CollectedResource);

std::span<const Field> CollectedResource::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(CollectedResource, "CollectedSpriteId", CollectedSpriteId),
        FIELD(CollectedResource, "AlwaysShowCollected", AlwaysShowCollected),
        FIELD(CollectedResource, "ForceNotShow", ForceNotShow),
        FIELD(CollectedResource, "shadow", shadow),
    };
    return fields;
}

void CollectedResource::ShowAs(const std::string& item)
{
    constexpr float width = 31; // as wide as those with a template
    const auto definition = DataStorage::GetCraftingItem(item);
    // Call this before Burst has waited its two frames: it reads the identifier and the scale
    // then, and at the end of the hop puts back the scale it found.
    identifier = item;
    CollectedSpriteId = definition ? definition->sprite : item;
    SpriteRenderer* picture = MySpriteRenderer();
    if (!picture)
        return;
    picture->SetSprite(AssetLoader::TryToGetSprite(CollectedSpriteId));
    // A picture drawn 62 wide is scaled by 0.5, in height too, so it keeps its proportions. An
    // empty one is left alone, as its width would divide by zero.
    if (const float drawn = picture->DrawnSize().x; drawn > 0)
        Object().SetLocalScale({width / drawn, width / drawn, 1});
}

bool CollectedResource::IsKnown(const std::string& item)
{
    // The prefix must stay the same here and in SetKnown, or every item would seem new.
    return GameSave::HasTriggeredOnce("NR_" + item);
}

void CollectedResource::SetKnown(const std::string& item)
{
    GameSave::TriggerOnce("NR_" + item);
}

void CollectedResource::OnSetup()
{
    burst = StartRoutine(Burst(RandomController::GetVec2(64, -64)));
}

Routine CollectedResource::Burst(Vector2 offset)
{
    // Whoever made it still places it and says what it is.
    co_await EndOfFrame();
    co_await EndOfFrame();
    // One second for an item that will merely vanish, two for one that may be presented. Until
    // this line the timer holds Update back.
    timer = !AlwaysShowCollected && IsKnown(identifier) ? 1 : 2;

    const Vector3 start = Object().Position();
    const Vector3 scale = Object().LocalScale();
    const Vector3 shadowScale = shadow ? shadow->LocalScale() : Vector3(1, 1, 1);
    const Vector3 shadowOffset = shadow ? shadow->Position() - start : Vector3();
    // A farther throw takes longer: a distance of 50 lasts 0.7 seconds. The 0.2 keeps the division
    // by length valid even for an offset of zero.
    const float length = offset.Length() * 0.01f + 0.2f;
    for (float passed = 0; passed < length; passed += Time::DeltaTime())
    {
        const float part = passed / length;
        const Vector3 ground = start + Vector3(offset * part);
        // Grows to 1.5 times the size halfway and shrinks again; at three quarters it is 1.25. The
        // height follows half a sine wave and peaks at 64 at the same moment, while the shadow
        // stays on the ground line.
        const float size = 1 + (part > 0.5f ? 1 - part : part);
        Object().SetPosition(ground + Vector3(0, 64 * std::sin(std::numbers::pi_v<float> * part)));
        Object().SetLocalScale({scale.x * size, scale.y * size, scale.z});
        if (shadow)
        {
            shadow->SetPosition(ground + shadowOffset);
            shadow->SetLocalScale(shadowScale * size);
        }
        co_await NextFrame();
    }
    // The loop ends before part is exactly 1, so the resting place and size are set outright.
    Object().SetLocalScale(scale);
    Object().SetPosition(start + Vector3(offset));
    if (shadow)
    {
        shadow->SetLocalScale(shadowScale);
        shadow->SetPosition(Object().Position() + shadowOffset);
    }
}

void CollectedResource::Update()
{
    // A timer at or below zero also means the announcement is done, so it cannot come twice.
    if (timer <= 0 || burst.IsRunning() || MenuController::IsShowing())
        return;
    timer -= Time::DeltaTime();
    if (timer <= 0)
        Announce();
}

void CollectedResource::Announce()
{
    // Asked again because another of the same kind may have been presented in the meantime. One
    // suppressed by ForceNotShow or a tutorial goes without being marked as known, so a later one
    // can still be presented.
    if (ForceNotShow || Tutorial::TutorialController::AnyTutorialActive() || (!AlwaysShowCollected && IsKnown(identifier)))
    {
        Object().Destroy();
        return;
    }
    SetKnown(identifier);
    // The popup takes the thing over, and destroys it in the end.
    if (FromLemur)
        LemurCraftingElementMenu::ShowResource(&Object(), identifier, CollectedSpriteId);
    else
        NewCraftingElementMenu::ShowResource(&Object(), identifier, CollectedSpriteId);
}

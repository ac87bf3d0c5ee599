/*
 * Flies an object out of the scene into a popup and shows the name of its resource there.
 * ShowResource passes object, id and sprite through the MenuController; Showing keeps them and
 * Setup starts the flight. From then on the popup owns the object: Hiding stops the flight and
 * destroys it.
 */
#include "screen/NewCraftingElementMenu.h"

#include "data/DataStorage.h"
#include "engine/animation/StateMachine.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/BoxCollider.h"
#include "engine/time/Time.h"
#include "engine/ui/Label.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/Utils.h"
#include "screen/InterfacePlace.h"
#include "screen/MenuController.h"

REGISTER_COMPONENT(NewCraftingElementMenu);

std::span<const Field> NewCraftingElementMenu::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(MenuBase),
        FIELD(NewCraftingElementMenu, "elementHolder", elementHolder),
        FIELD(NewCraftingElementMenu, "elementName", elementName),
    };
    return fields;
}

void NewCraftingElementMenu::ShowResource(SceneObject* resourceGO, const std::string& resourceID, const std::string& resourceSprite)
{
    MenuController::Show<NewCraftingElementMenu>({.thing = resourceGO, .resource = resourceID, .sprite = resourceSprite});
}

void NewCraftingElementMenu::Showing(const MenuParameters& parameters)
{
    const auto* given = Given<Parameters>(parameters);
    if (!given)
        return;
    newElementGO = given->thing;
    id = given->resource;
    resSprite = given->sprite;
    Setup();
}

void NewCraftingElementMenu::Setup()
{
    if (!newElementGO || bringGOToUI.IsRunning())
        return;
    SetText(elementName, DataStorage::GetNameForID(id));
    if (BoxCollider* collider = newElementGO->Get<BoxCollider>())
        collider->SetEnabled(false);
    bringGOToUI = StartRoutine(BringGOToUI());
}

void NewCraftingElementMenu::PrepareSprite()
{
    SpriteRenderer* renderer = newElementGO->GetInChildren<SpriteRenderer>(true);
    if (!renderer)
        return;
    if (!resSprite.empty())
    {
        renderer->sprite = resSprite;
        renderer->Object().SetLocalScale({1, 1, 1});
        newElementGO->SetLocalScale({0.1f, 0.1f, 1});
        renderer->Object().SetLocalRotation(0);
        renderer->flipX = false;
        // A running machine could write its own sprite or pose over the values set above.
        if (StateMachine* animation = renderer->Object().Get<StateMachine>())
            animation->SetEnabled(false);
    }
    // Without a sorting of its own it is drawn in its place among the popup's elements.
    renderer->sortingLayer = renderer->sortingOrder = 0;
}

Routine NewCraftingElementMenu::BringGOToUI()
{
    PrepareSprite();
    // Read before layer and parent change, so that the flight starts from where the object was in
    // the scene.
    const Vector3 start = InterfacePlace::Of(*newElementGO);
    Utils::SetLayerRecursively(*newElementGO, Object().layer);
    newElementGO->SetParent(elementHolder.Get());
    const Vector3 startScale = newElementGO->LocalScale();
    // Half the unscaled time is added per frame, so the flight takes two seconds even when game
    // time stands still. Both Refs are checked again after each wait, since either object may have
    // gone. The clamp makes the last step land exactly on the holder at full scale.
    for (float part = 0; newElementGO && elementHolder; part += Time::UnscaledDeltaTime() / 2)
    {
        const float way = Utils::Smooth01(std::min(part, 1.0f));
        newElementGO->SetPosition(start + (elementHolder->Position() - start) * way);
        newElementGO->SetLocalScale(startScale + (Vector3(1, 1, 1) - startScale) * way);
        if (part > 1)
            break;
        co_await NextFrame();
    }
}

void NewCraftingElementMenu::Hiding(bool stillQueued)
{
    // The menu will come back from the queue and still needs its object then.
    if (stillQueued)
        return;
    bringGOToUI.Stop();
    if (newElementGO)
        newElementGO->Destroy();
}

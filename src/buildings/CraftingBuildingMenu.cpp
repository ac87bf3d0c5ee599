/*
 * Opens the bowls beside the hut and closes them at a tap on the map. Showing() keeps the hut,
 * listens for map taps and places the bowls; Hiding() stops listening. The place is worked out in
 * the menu's own coordinates from the edges of the hut's picture.
 */
#include "buildings/CraftingBuildingMenu.h"

#include "buildings/CraftingMenu.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/LayoutRect.h"
#include "foundation/events/IslandEvents.h"
#include "screen/InterfacePlace.h"
#include "screen/MenuController.h"
#include "villagers/VillagerSelectionAndReportController.h"
#include "world/Objects.h"

REGISTER_COMPONENT(CraftingBuildingMenu);

std::span<const Field> CraftingBuildingMenu::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(MenuBase),
        FIELD(CraftingBuildingMenu, "bowls", bowls),
    };
    return fields;
}

std::span<const Operation> CraftingBuildingMenu::Operations()
{
    static constexpr Operation operations[] = {OPERATION(CraftingBuildingMenu, OpenCrafting)};
    return operations;
}

void CraftingBuildingMenu::ShowCrafting(const Ref<InteractiveObject>& hut) { MenuController::Show<CraftingBuildingMenu>({.hut = hut}); }

void CraftingBuildingMenu::ForceHide()
{
    // Without an instance there is nothing to close, so callers need not check first.
    if (s_instance)
        s_instance->Hide();
}

void CraftingBuildingMenu::Showing(const MenuParameters& parameters)
{
    const auto* given = Given<Parameters>(parameters);
    // Parameters of another kind leave the hut empty. The menu still opens, but FollowHut() then
    // does not move the bowls.
    craftingHut = given ? given->hut : Ref<InteractiveObject>();
    VillagerSelectionAndReportController::CloseMessage();
    // Hiding() must undo this, or a closed menu would go on receiving taps.
    EventManager::Game::MapTapped.Subscribe(this, &CraftingBuildingMenu::OnMapTapped);
    FollowHut();
}

void CraftingBuildingMenu::Hiding(bool) { EventManager::Game::MapTapped.Unsubscribe(this, &CraftingBuildingMenu::OnMapTapped); }

// Over its roof or, where the screen has no room for that, below or beside it.
void CraftingBuildingMenu::FollowHut()
{
    const SpriteRenderer* picture = craftingHut ? PictureOf(*craftingHut) : nullptr;
    LayoutRect* screen = LayoutRect::On(Object());
    if (!picture || !bowls || !screen)
        return;
    constexpr float margin = 12, topBar = 70;
    const SceneObject& hut = ObjectOf(*craftingHut);
    const Vector2 place = hut.Position(), size = bowls->Size();
    // InterfacePlace gets the corner as an offset from the hut, so the hut's position is taken off
    // first.
    const auto onScreen = [&](Vector2 corner) { return screen->ToLocal(InterfacePlace::Of(hut, Vector3(corner - place))); };
    const Vector2 low = onScreen(picture->WorldBounds().Min()), high = onScreen(picture->WorldBounds().Max()), middle = (low + high) / 2;
    // For the middle of its lower edge.
    const Rect room = Rect::FromCorners(screen->Local().Min() + Vector2{size.x / 2 + margin, margin}, screen->Local().Max() - Vector2{size.x / 2 + margin, size.y + topBar});
    // Pulls a point into the room that margins and top bar leave. Bowls 200 wide keep their middle
    // at least 112 from either side. The screen must be larger than bowls and margins together,
    // because std::clamp needs its lower bound not to exceed the upper.
    const auto inside = [&](Vector2 point) { return Vector2{std::clamp(point.x, room.Left(), room.Right()), std::clamp(point.y, room.Bottom(), room.Top())}; };
    // For a hut from 100 to 300 in height and bowls 80 high, above starts at 300, below at 100 -
    // 80 - 12 = 8, and both sides at 200 - 40 = 160.
    const Vector2 above{middle.x, high.y}, below{middle.x, low.y - size.y - margin}, right{high.x + size.x / 2 + margin, middle.y - size.y / 2},
        left{low.x - size.x / 2 - margin, middle.y - size.y / 2};
    // Tests the place after it has been pulled into the room, since that can push the bowls back
    // over the hut, as under the top bar.
    const auto isFree = [&](Vector2 point) { return !Rect{inside(point).x - size.x / 2, inside(point).y, size.x, size.y}.Overlaps(Rect::FromCorners(low, high)); };
    const Vector2 ways[] = {above, below, right, left};
    // The first free way wins, so the order of the array is the order of preference.
    const auto free = std::ranges::find_if(ways, isFree);
    // If all four overlap the hut, the bowls go above it and are pulled into the room, covering
    // part of the picture.
    bowls->Object().SetLocalPosition(Vector3(inside(free == std::end(ways) ? above : *free)));
}

void CraftingBuildingMenu::OnMapTapped(Vector3, Vector2)
{
    if (IsOpened())
        Hide();
}

void CraftingBuildingMenu::OpenCrafting()
{
    // Hidden first, so that the bowls do not stay open with the crafting menu, which is opened
    // here without a bowl number.
    Hide();
    CraftingMenu::ShowCrafting();
}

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
    if (s_instance)
        s_instance->Hide();
}

void CraftingBuildingMenu::Showing(const MenuParameters& parameters)
{
    const auto* given = Given<Parameters>(parameters);
    craftingHut = given ? given->hut : Ref<InteractiveObject>();
    VillagerSelectionAndReportController::CloseMessage();
    EventManager::Game::MapTapped.Subscribe(this, &CraftingBuildingMenu::OnMapTapped);
    FollowHut();
}

void CraftingBuildingMenu::Hiding(bool) { EventManager::Game::MapTapped.Unsubscribe(this, &CraftingBuildingMenu::OnMapTapped); }

// Over its roof, as far as the screen has room.
void CraftingBuildingMenu::FollowHut()
{
    const SpriteRenderer* picture = craftingHut ? PictureOf(*craftingHut) : nullptr;
    LayoutRect* screen = LayoutRect::On(Object());
    if (!picture || !bowls || !screen)
        return;
    constexpr float margin = 12, topBar = 70;
    const Rect room = screen->Local();
    const Vector2 size = bowls->Size();
    const Vector3 foot = ObjectOf(*craftingHut).Position();
    const Vector2 roof = screen->ToLocal(InterfacePlace::Of(ObjectOf(*craftingHut), {0, picture->WorldBounds().Top() - foot.y, 0}));
    bowls->Object().SetLocalPosition({std::clamp(roof.x, room.Left() + size.x / 2 + margin, room.Right() - size.x / 2 - margin),
        std::clamp(roof.y, room.Bottom() + margin, room.Top() - size.y - topBar), 0});
}

void CraftingBuildingMenu::OnMapTapped(Vector3, Vector2)
{
    if (IsOpened())
        Hide();
}

void CraftingBuildingMenu::OpenCrafting()
{
    Hide();
    CraftingMenu::ShowCrafting();
}

#pragma once
#include "engine/ui/Canvas.h"
#include "screen/AlertPop.h"
#include "screen/MenuController.h"
#include "villagers/Villager.h"
#include "villagers/VillagerManager.h"
#include "world/OpenVillage.h"

// An open village with its roster, and an interface that shows menus and alerts.
class PanelsTest : public OpenVillage
{
protected:
    void SetUp() override
    {
        OpenVillage::SetUp();
        SceneObject::Create("Roster").Add<VillagerManager>();
        canvas = &SceneObject::Create("Canvas").Add<Canvas>().Object();
        canvas->Add<BackButtonController>();
        canvas->Add<MenuController>();
        Scenes::Instantiate("AlertPop", canvas);
        EventManager::System::AlertPopShowing.Subscribe(canvas, [this](const std::string& id) { alert = id; });
    }
    static void Answer(int button)
    {
        FindFirst<AlertPop>()->ButtonTap(button);
        Wait(1.5);
    }
    static VillagerManager& Roster() { return *VillagerManager::Instance(); }

    SceneObject* canvas = nullptr;
    std::string alert; // the one shown last
};

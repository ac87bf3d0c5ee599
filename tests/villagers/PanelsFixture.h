/*
 * Puts a canvas with a back button, a menu controller and an alert popup on top of the village, so
 * that tests can raise alerts and press their buttons. A subscription bound to the canvas notes
 * the id of the alert that is showing, and Answer presses a button and lets time pass.
 */
#pragma once
#include "engine/ui/Canvas.h"
#include "foundation/events/AlertEvents.h"
#include "screen/AlertPop.h"
#include "screen/MenuController.h"
#include "villagers/VillageFixture.h"

// A village with an interface that shows menus and alerts.
class PanelsTest : public VillageFixture
{
protected:
    void SetUp() override
    {
        VillageFixture::SetUp();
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

    SceneObject* canvas = nullptr;
    std::string alert; // the one shown last
};

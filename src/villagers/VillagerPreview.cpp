/*
 * Builds a second villager from a save record beneath a panel's holder, and dresses and places it
 * through calls on the villager itself. Create comes first; Mirror then ties the original's
 * animation controller to that of the copy, and the rest adjust the same copy later on. No pointer
 * to the copy is kept here, so whoever called Create has to destroy it.
 */
#include "villagers/VillagerPreview.h"

#include "engine/core/Scenes.h"
#include "engine/figure/FigureRenderer.h"
#include "engine/input/BoxCollider.h"
#include "villagers/Villager.h"
#include "villagers/VillagerAnimationController.h"
#include "villagers/VillagerAnimator.h"

Villager* VillagerPreview::Create(const std::shared_ptr<VillagerSave>& record, SceneObject& holder, float scale)
{
    if (!record)
        return nullptr;
    // Any gender but female gets the male figure, so a record 7 of unknown gender is named
    // Villager_007_Unknown on a male body.
    const bool isFemale = record->gender == VillagerGender::female;
    SceneObject* object = Scenes::Instantiate(isFemale ? "VillagerFemale" : "VillagerMale", &holder);
    Villager* villager = object ? object->Get<Villager>() : nullptr;
    if (!villager)
        return nullptr;
    object->name = fmt::format("Villager_{:03}_{}", record->id, isFemale ? "Female" : record->gender == VillagerGender::male ? "Male" : "Unknown");
    villager->SetupLoad(record, true);
    villager->SetLayer("UI");
    villager->SetID(-1);
    // Nobody picks it up.
    for (BoxCollider* box : object->GetAllInChildren<BoxCollider>(true))
        box->SetEnabled(false);
    for (FigureRenderer* figure : object->GetAllInChildren<FigureRenderer>(true))
        figure->realTime = true;
    // What lies behind a window is no sea.
    if (VillagerAnimationController* figure = villager->GetAnimator())
        figure->SetIgnoreWaterAnimations(true);
    for (VillagerAnimator* animator : object->GetAllInChildren<VillagerAnimator>(true))
        animator->ShowAlwaysFromFront();
    Move(*villager, holder, scale);
    return villager;
}

void VillagerPreview::Mirror(const Villager& villager, const Villager& preview)
{
    VillagerAnimationController* original = villager.GetAnimator();
    VillagerAnimationController* mirror = preview.GetAnimator();
    if (!original || !mirror)
        return;
    original->SetProxy(mirror);
    // The copy shows even while the original is hidden in the village.
    mirror->SetHidden(false);
}

// The position goes back to zero, so an offset that the caller gave the copy has to be set again
// afterwards.
void VillagerPreview::Move(Villager& preview, SceneObject& holder, float scale)
{
    preview.Object().SetParent(&holder, false);
    preview.Object().SetLocalPosition({0, 0, 0});
    preview.Object().SetLocalScale({scale, scale, 1});
    preview.SetScale();
}

void VillagerPreview::Refresh(Villager& preview)
{
    preview.UpdateAccessories();
    preview.ForceUpdateNecklaceShowing();
    preview.SetScale();
    preview.SetupSkeleton(true);
    preview.SetLayer("UI");
}

void VillagerPreview::PutDownChildren(Villager& preview)
{
    if (preview.IsCarryingObjects())
        preview.ReleaseEverything();
}

void VillagerPreview::ShowRemains(Villager& preview)
{
    preview.SetupSkeleton(false);
    // twins is read straight from the status, so the preview must have one.
    preview.SetCarryingBaby(preview.GetStatus()->twins, true);
}

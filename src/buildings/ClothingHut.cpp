#include "buildings/ClothingHut.h"

#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "foundation/Utils.h"
#include "persistence/GameSave.h"
#include "presentation/TutorialController.h"
#include "puzzles/QuestPieces.h"
#include "puzzles/StatueBase.h"
#include "store/ClothingStoreMenu.h"
#include "villagers/Villager.h"
#include "villagers/VillagerManager.h"

REGISTER_COMPONENT(ClothingHut);

using enum ClothingBraidState;

std::span<const Field> ClothingHut::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(RepairSite),
        FIELD(ClothingHut, "redStatue", redStatue),
        FIELD(ClothingHut, "braidSprite", braidSprite),
        FIELD(ClothingHut, "braidFlower", braidFlower),
    };
    return fields;
}

std::span<const Reading> ClothingHut::Readings()
{
    static constexpr Reading readings[] = {
        BASE_READINGS(RepairSite),
        READING(ClothingHut, "braid", GetBraidState),
        OTHER_READINGS_ARE_ZERO,
    };
    return readings;
}

void ClothingHut::OnSaveLoaded()
{
    if (GameSave::HasTriggeredOnce("treeOfLife") && GetBraidState() != Used)
    {
        bringingBraids = false;
        save->SetBraidState(Used);
        Save();
    }
    RepairSite::OnSaveLoaded();
}

// ---- The braid

void ClothingHut::SetBraidState(ClothingBraidState state)
{
    save->SetBraidState(state);
    Save();
    UpdateState();
}

void ClothingHut::UpdateState()
{
    RepairSite::UpdateState();
    ShowBraid();
    if (braidFlower)
        braidFlower->UpdateState();
}

void ClothingHut::ShowBraid()
{
    static constexpr const char* pictures[] = {nullptr, "Huts-Braid_Rack_Broken", "Huts-Braid_Rack_Fixed", "Huts-Braid_Rack_Finished", nullptr};
    if (!braidSprite)
        return;
    const char* picture = pictures[static_cast<int>(GetBraidState())];
    braidSprite->Object().SetActive(picture && !bringingBraids);
    if (picture)
        braidSprite->sprite = picture;
}

void ClothingHut::HandleGive(Villager* source, const std::string& item)
{
    RepairSite::HandleGive(source, item);
    if (item == "brokenbraid" && GetBraidState() == None)
    {
        GameSave::TriggerOnce("braidsPlaced");
        SetBraidState(Broken);
    }
    else if (item == "braidflower" && GetBraidState() == Fixed)
        SetBraidState(Decorated);
}

void ClothingHut::HandleBraidsPlacedOnTree()
{
    if (GetBraidState() != Decorated || !bringingBraids)
        return;
    bringingBraids = false;
    SetBraidState(Used);
}

void ClothingHut::InteractionAborted(InteractiveObject*)
{
    if (std::exchange(bringingBraids, false))
        UpdateState();
}

// ---- Work

std::string ClothingHut::DecidePlan(Villager* source, Refusal& refusal, bool fromHut)
{
    if (IsOnFire() && fromHut)
        return Identifier() + "RepairFire";
    const std::string plan = RepairSite::DecidePlan(source, refusal, fromHut);
    if (IsOnFire() || !IsFixed())
        return plan;
    return GetBraidState() == Broken ? "clothinghutFixBraid" : GetBraidState() == Decorated ? "clothinghutBraidGive" : plan;
}

bool ClothingHut::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    // Mending the braid takes as much skill as repairing the hut.
    return !IsOnFire() && IsFixed() && GetBraidState() == Broken ? InteractiveObject::MeetsRequirement(villager, failure, defaultTrue)
                                                                  : RepairSite::MeetsRequirement(villager, failure, defaultTrue);
}

bool ClothingHut::AdvanceState(Villager* source)
{
    if (!IsFixed() || !AwaitsBraidWork())
        return RepairSite::AdvanceState(source);
    if (GetBraidState() == Broken)
        SetBraidState(Fixed);
    else
    {
        bringingBraids = true;
        ShowBraid();
    }
    return true;
}

void ClothingHut::HandleFixed(Villager*, bool justNow)
{
    if (!justNow)
        return;
    constexpr float day = 86'400;
    if (redStatue && redStatue->GetPartA() && redStatue->GetPartARevealedFor() >= day)
        GameSave::TriggerOnce("RedStatuePartA");
    GameSave::TriggerOnce("ClothingHutFixed");
}

// ---- Clothes

bool ClothingHut::InteractWithObject(Vector3 sourcePosition, InteractiveObject* other, bool userInteraction)
{
    if (!IsFixed() || AwaitsBraidWork())
        return RepairSite::InteractWithObject(sourcePosition, other, userInteraction);
    if (Villager* villager = dynamic_cast<Villager*>(other); villager && !ClothingStoreMenu::CheckOpen())
        ClothingStoreMenu::ShowClothingStore(villager);
    return false;
}

void ClothingHut::TouchStart(GameInputControl* handler)
{
    using Tutorial::TutorialController;
    if (!DestroyedFromAffliction && IsFixed())
    {
        if (GetBraidState() == Broken)
            Report(Utils::Localize("BraidRepairHint"));
        else if (GetBraidState() == Fixed)
            Report(Utils::Localize("BraidDecorateHint"));
        else if (!TutorialController::AnyTutorialActive() || TutorialController::IsListeningForFlag("ClothingHutVillager"))
            if (Villager* villager = VillagerManager::Exists() ? VillagerManager::Instance()->GetRandomAliveVillager() : nullptr)
                ClothingStoreMenu::ShowClothingStore(villager);
    }
    RepairSite::TouchStart(handler);
}

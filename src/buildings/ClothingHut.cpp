/*
 * Runs two things on one site: the repair, left to RepairSite, and a braid that goes from None
 * through Broken, Fixed and Decorated to Used. Things brought through Takings() hang and decorate
 * it, AdvanceState() mends it, and HandleArrived() marks it used. These steps go through
 * SetBraidState(), which saves before it redraws. A fixed hut opens the clothing store to visitors
 * except while the braid is broken or waits to be fetched.
 */
#include "buildings/ClothingHut.h"

#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "foundation/Utils.h"
#include "persistence/GameSaveFlags.h"
#include "presentation/TutorialController.h"
#include "puzzles/QuestPieces.h"
#include "puzzles/StatueBase.h"
#include "store/ClothingStoreMenu.h"
#include "villagers/People.h"
#include "villagers/VillagerManager.h"
#include "world/Taking.h"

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
    // Once treeOfLife has been triggered, the braid must count as used, whatever the record says.
    // This comes before the base class loads, so that it meets the corrected state, and it writes
    // the record directly because SetBraidState() would redraw too early.
    if (GameSave::HasTriggeredOnce("treeOfLife") && GetBraidState() != Used)
    {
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
    // Indexed by the numeric value of ClothingBraidState, so the order must match the enum. A null
    // entry hides the sprite.
    static constexpr const char* pictures[] = {nullptr, "Huts-Braid_Rack_Broken", "Huts-Braid_Rack_Fixed", "Huts-Braid_Rack_Finished", nullptr};
    if (!braidSprite)
        return;
    const char* picture = pictures[static_cast<int>(GetBraidState())];
    // The rack looks empty while the braid is away, or it would be seen there although somebody
    // has taken it.
    braidSprite->Object().SetActive(picture && Away("braid") == 0);
    if (picture)
        braidSprite->sprite = picture;
}

std::span<const Taking> ClothingHut::Takings() const
{
    using Hut = ClothingHut;
    // The two braid rows exclude each other: a broken braid is wanted only in None, a flower only
    // in Fixed.
    static constexpr Taking rows[] = {
        Takes<&Hut::IsOnFire, &Hut::Extinguish>("water_resource", "repairFire"),
        Takes<&Hut::LacksBraid, &Hut::HangBrokenBraid>("brokenbraid"),
        Takes<&Hut::LacksFlower, &Hut::Decorate>("braidflower"),
    };
    return rows;
}

void ClothingHut::HangBrokenBraid()
{
    GameSave::TriggerOnce("braidsPlaced");
    SetBraidState(Broken);
}

// The comparison converts to 1 for a decorated braid and to 0 in every other state, so there is at
// most one to fetch. Its arrival sets Used, after which the hut holds none.
int ClothingHut::Holds(const std::string& thing) const { return thing == "braid" && GetBraidState() == Decorated; }
void ClothingHut::HandleArrived(const std::string&) { SetBraidState(Used); }

// ---- Work

std::string ClothingHut::DecidePlan(const Villager* source, Refusal& refusal) const
{
    // Fire and repair come first: until both are dealt with, the base plan stands. After that a
    // broken braid is mended, a kept one is carried off, and otherwise the base plan applies
    // again.
    const std::string plan = RepairSite::DecidePlan(source, refusal);
    if (IsOnFire() || !IsFixed())
        return plan;
    return GetBraidState() == Broken ? "clothinghutFixBraid" : Keeps("braid") ? "clothinghutBraidGive" : plan;
}

bool ClothingHut::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    // Mending the braid takes as much skill as repairing the hut.
    return !IsOnFire() && IsFixed() && GetBraidState() == Broken ? InteractiveObject::MeetsRequirement(villager, failure, defaultTrue)
                                                                 : RepairSite::MeetsRequirement(villager, failure, defaultTrue);
}

bool ClothingHut::AdvanceState(Villager* source)
{
    // Broken and Decorated both skip the base class, but only Broken changes here. A decorated
    // braid keeps its state until HandleArrived() is called.
    if (!IsFixed() || !AwaitsBraidWork())
        return RepairSite::AdvanceState(source);
    if (GetBraidState() == Broken)
        SetBraidState(Fixed);
    return true;
}

void ClothingHut::HandleFixed(Villager*, bool justNow)
{
    // Only a repair completed just now may trigger the flags below.
    if (!justNow)
        return;
    constexpr float day = 86'400;
    // Part A must have been revealed for at least a full day: 86,399 seconds are too few, 86,400
    // are enough.
    if (redStatue && redStatue->GetPartA() && redStatue->GetPartARevealedFor() >= day)
        GameSave::TriggerOnce("RedStatuePartA");
    GameSave::TriggerOnce("ClothingHutFixed");
}

// ---- Clothes

bool ClothingHut::InteractWithObject(Vector3 sourcePosition, InteractiveObject* other, bool userInteraction)
{
    // Before the repair, or while the braid awaits work, the visitor is handled as a worker. Past
    // this point the visit is about clothes, and the result is false whether or not the store
    // opens.
    if (!IsFixed() || AwaitsBraidWork())
        return RepairSite::InteractWithObject(sourcePosition, other, userInteraction);
    if (Villager* villager = AsVillager(other); villager && !ClothingStoreMenu::CheckOpen())
        ClothingStoreMenu::ShowClothingStore(villager);
    return false;
}

void ClothingHut::TouchStart(GameInputControl* handler)
{
    using Tutorial::TutorialController;
    if (!DestroyedFromAffliction && IsFixed())
    {
        // While the braid is Broken or Fixed, a touch gives the hint for its next step and does
        // not lead to the store. Otherwise a running tutorial blocks the store, unless it is
        // listening for ClothingHutVillager.
        if (GetBraidState() == Broken)
            Report(Utils::Localize("BraidRepairHint"));
        else if (GetBraidState() == Fixed)
            Report(Utils::Localize("BraidDecorateHint"));
        else if (!TutorialController::AnyTutorialActive() || TutorialController::IsListeningForFlag("ClothingHutVillager"))
            WhenTapped([] {
                // Looked up when the tap happens, not when the touch starts. Without a manager or
                // a living villager nothing opens.
                if (Villager* villager = VillagerManager::Exists() ? VillagerManager::Instance()->GetRandomAliveVillager() : nullptr)
                    ClothingStoreMenu::ShowClothingStore(villager);
            });
    }
    RepairSite::TouchStart(handler);
}

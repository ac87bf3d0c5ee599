/*
 * Lets a villager break a rock with a hammer and so open the way to the survival villages. The
 * hammer leads: its state counts up as the plan advances, and it tells the rock to crack, to be
 * whole again or to open. Both go by the saved unlock, so a village that is set up after it, or
 * unlocked by another way, gets the open portal without the scene.
 */
#include "survival/SurvivalUnlockHammer.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/time/Time.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/events/TriggerEvents.h"
#include "foundation/RandomExtensions.h"
#include "foundation/Utils.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSavePuzzles.h"
#include "persistence/GameSaveSurvival.h"
#include "presentation/TutorialController.h"
#include "screen/AlertPop.h"
#include "survival/TrySurvivalMenu.h"
#include "villagers/Celebration.h"
#include "villagers/People.h"
#include "villagers/PeopleAtWork.h"
#include "world/CameraScene.h"

REGISTER_COMPONENT(SurvivalUnlockHammer);
REGISTER_COMPONENT(SurvivalMineRock);

namespace
{
// Survival villages are ruled out before the puzzles are asked for, so there the hammer stays
// hidden and the rock shut.
bool HasFirstBuildings()
{
    return !VillageInPlay::IsSurvival() && GameSave::CheckPuzzleAlreadyDone("setup_camp") && GameSave::CheckPuzzleAlreadyDone("crafting_hut");
}
}

// ---- The hammer

std::span<const Field> SurvivalUnlockHammer::Fields()
{
    static constexpr Field fields[] = {BASE_FIELDS(InteractiveObject), FIELD(SurvivalUnlockHammer, "mineRock", mineRock)};
    return fields;
}

void SurvivalUnlockHammer::Show(bool shown)
{
    if (mySprite)
        mySprite->SetEnabled(shown);
    SetUsable(shown);
}

void SurvivalUnlockHammer::OnSetup()
{
    state = Hidden;
    Show(false);
    if (HasFirstBuildings() && !GameSave::SurvivalUnlocked())
        Appear();
}

void SurvivalUnlockHammer::Appear()
{
    state = Shown;
    Show(true);
    SubUpdate();
}

// Catches an unlock that came by another way. It holds back while somebody is at the hammer or the
// state is past Shown, because then the breaking itself leads to the portal, and a second start
// would run two animations on it.
void SurvivalUnlockHammer::SubUpdate()
{
    if (state > Shown || VillagerInteractingCount() > 0 || !HasFirstBuildings() || !GameSave::SurvivalUnlocked())
        return;
    state = Opening;
    Show(false);
    if (mineRock)
        mineRock->StandOpen();
}

std::string SurvivalUnlockHammer::DecidePlan(const Villager*, Refusal& refusal) const
{
    refusal = {};
    return "survivalhammer-plan";
}

bool SurvivalUnlockHammer::AdvanceState(Villager*)
{
    // Relies on the order of the enum: Shown to Taken hides the hammer, Taken to Breaking starts
    // the cracks, Breaking to Opening opens the portal.
    ++state;
    if (state == Shown || state == Taken)
        Show(state == Shown);
    else if (state == Breaking && mineRock)
        mineRock->StartBreaking();
    else if (state == Opening && mineRock)
        mineRock->OpenPortal();
    return true;
}

// Whoever is left there goes on. Otherwise it lies there again, and all begins anew.
void SurvivalUnlockHammer::InteractionAborted(InteractiveObject*)
{
    // Before Taken nothing has begun, and at Opening the unlock is already saved, so neither is
    // undone.
    if ((state != Taken && state != Breaking) || VillagerInteractingCount() > 0)
        return;
    if (mineRock)
        mineRock->StayWhole();
    // Appear also runs SubUpdate, so an unlock that came by another way during the breaking opens
    // the portal now.
    Appear();
}

Vector2 SurvivalUnlockHammer::GetStandPoint(Villager*) { return RandomExtensions::GetRandom(standPoints); }

// ---- The rock

std::span<const Field> SurvivalMineRock::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(SurvivalMineRock, "portal", portal),
        FIELD(SurvivalMineRock, "sprites", sprites),
    };
    return fields;
}

void SurvivalMineRock::OnSetup()
{
    SetShown(portal, false);
    EnableCollider();
    // What was opened once stays open.
    if (HasFirstBuildings() && GameSave::SurvivalUnlocked())
        StandOpen();
}

void SurvivalMineRock::StandOpen()
{
    // Rock and hammer may both ask for this; the first call alone starts the animation.
    if (!std::exchange(portalOpen, true))
        ShowPortal();
}

// No hammer ever comes to the islands behind it.
std::string SurvivalMineRock::ObserveMessage() { return VillageInPlay::IsSurvival() ? "survivalminerockShut" : InteractiveObject::ObserveMessage(); }

std::string SurvivalMineRock::Introduction() const
{
    return VillageInPlay::IsSurvival() ? Utils::Localize("survivalminerockShut") : InteractiveObject::Introduction();
}

void SurvivalMineRock::TouchStart(GameInputControl* handler)
{
    // During the opening scene portalOpen is still false, so a tap then counts as one on plain
    // rock.
    if (!portalOpen)
        return InteractiveObject::TouchStart(handler);
    WhenTapped([] {
        AlertPop::ShowYesNo("survivalUnlock", "AP_Goto_SurvivalTitle", "AP_Goto_Survival", "AP_Goto_SurvivalYes", [](const std::string&, int button) {
            if (button == 0)
                TrySurvivalMenu::SurvivalUnlocked();
        });
    });
}

bool SurvivalMineRock::Welcomes(Villager* villager)
{
    Think(villager, portalOpen ? "portalOpenNews" : VillageInPlay::IsSurvival() ? "survivalminerockShut" : "survivalminerockTouched");
    return false;
}

bool SurvivalMineRock::InteractWithObject(Vector3, InteractiveObject* other, bool) { return Welcomes(AsVillager(other)); }

void SurvivalMineRock::StartBreaking() { m_breaking = StartRoutine(Break()); }

void SurvivalMineRock::StayWhole()
{
    // If the routine ran on, a later picture would crack the rock again after everybody has left.
    m_breaking.Stop();
    if (mySprite && !sprites.empty())
        mySprite->sprite = sprites.front();
}

Routine SurvivalMineRock::Break()
{
    // The waits add up: picture 1 comes after 2 seconds, picture 2 after 5. Pictures that the
    // scene doesn't list are skipped. The last one doesn't open the portal; the hammer's next
    // state does.
    for (const auto& [seconds, picture] : {std::pair{2.0, 1ul}, {3.0, 2ul}})
    {
        co_await Seconds(seconds);
        if (mySprite && picture < sprites.size())
            mySprite->sprite = sprites[picture];
    }
}

void SurvivalMineRock::ShowPortal()
{
    if (mySprite)
        mySprite->SetEnabled(false);
    EnableCollider();
    StartRoutine(AnimatePortal());
}

// Whoever has broken the rock has earned it, also without going through at once.
void SurvivalMineRock::OpenPortal()
{
    GameSave::UnlockSurvival();
    ShowPortal();
    StartRoutine(UnlockSurvival());
}

Routine SurvivalMineRock::UnlockSurvival()
{
    {
        Turn turn(Act::Scene);
        co_await turn.Comes();
        const CameraScene scene(turn);
        scene.LookAt(Object().Position(), 1.25f);
        co_await Seconds(2);
        EventManager::Game::OnFlagTriggered("SurvivalUnlocked", false);
        co_await Seconds(0.5);
        // A tutorial that starts within the half second above is waited for; a look right after
        // the flag could miss it.
        const auto isToldAll = [] { return !Tutorial::TutorialController::AnyTutorialActive(); };
        co_await Until(isToldAll);
        co_await Seconds(0.5);
    }
    portalOpen = true;
    TellNews(*this, "portalOpenNews");
}

// It grows out of the rock and turns for ever.
Routine SurvivalMineRock::AnimatePortal()
{
    constexpr float grows = 1.8f, fullSize = 0.9f, turn = 40; // seconds; degrees a second
    if (!portal)
        co_return;
    portal->SetActive(true);
    // At 0.9 seconds the size is 0.45 and the turn 36 degrees; from 1.8 seconds on the size stays
    // 0.9. The loop ends once the portal object is gone.
    for (float passed = 0; portal; passed += Time::DeltaTime())
    {
        const float size = fullSize * std::min(passed / grows, 1.0f);
        portal->SetLocalScale({size, size, 1});
        portal->SetLocalRotation(turn * passed);
        co_await NextFrame();
    }
}

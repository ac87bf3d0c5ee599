/*
 * Lets a boat come and go by the time the docks have counted since its last arrival. UpdateState
 * compares that time with the lengths of stay and absence and sets the animator's flag through
 * SetShowing; LateUpdate waits for the animation to end and then makes the boat tappable or hides
 * it. Nothing happens until the villagers are ready, the docks are mended and the craft hut can be
 * used.
 */
#include "buildings/TradeBoat.h"

#include "buildings/CraftHut.h"
#include "buildings/Docks.h"
#include "buildings/TradeBoatMenu.h"
#include "data/GameSettings.h"
#include "engine/animation/StateMachine.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/OptionalParts.h"
#include "persistence/GameSaveIsland.h"
#include "presentation/TutorialController.h"

REGISTER_COMPONENT(TradeBoat);

std::span<const Field> TradeBoat::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(TradeBoat, "animator", animator),
        FIELD(TradeBoat, "boatAnimator", boatAnimator),
        FIELD(TradeBoat, "boat", boat),
        FIELD(TradeBoat, "lightFlash", lightFlash),
        FIELD(TradeBoat, "docks", docks),
        FIELD(TradeBoat, "craftHut", craftHut),
    };
    return fields;
}

void TradeBoat::OnSetup()
{
    if (lightFlash && boat)
        lightFlash->SetParent(boat.Get(), false); // it sails along
    SetShown(lightFlash, false);
    AwaitVillagers();
}

void TradeBoat::HandleVillagersReady()
{
    // Has to be set before UpdateState, which returns at once without it. The collider stays off
    // until LateUpdate sees that the boat has come in.
    ready = true;
    DisableCollider();
    UpdateState();
    // Offers that are still open are kept; new ones are drawn only when none is left.
    if (GameSave::Trades().activeId.empty())
        GameSave::Trades().RefreshTables();
}

// ---- Coming and going

bool TradeBoat::Showing() const { return animator && animator->GetBool("Show"); }

void TradeBoat::SetShowing(bool shown)
{
    if (!animator || shown == Showing())
        return;
    SetShown(boat, true);
    animator->SetBool("Show", shown);
    SetShown(lightFlash, shown);
    animating = true;
    if (boatAnimator)
        boatAnimator->SetBool("Sail", true);
}

bool TradeBoat::Animating() const
{
    if (!animator)
        return false;
    // The flag changes at once but the state machine follows later, so the state it starts from
    // also counts as being on the way. Otherwise LateUpdate could take the journey for finished
    // before it has begun.
    return Showing() ? animator->IsInState("TradeBoatHidden") || animator->IsInState("TradeBoatComingIn")
                     : animator->IsInState("TradeBoatIdle") || animator->IsInState("TradeBoatGoAway");
}

void TradeBoat::LateUpdate()
{
    if (!animating || Animating())
        return;
    animating = false;
    if (boatAnimator)
        boatAnimator->SetBool("Sail", false);
    if (Showing())
        EnableCollider();
    else
        SetShown(boat, false);
}

void TradeBoat::Arrive()
{
    SetShowing(true);
    if (boatAnimator)
        boatAnimator->SetBool("Cargo", true);
}

void TradeBoat::UpdateState()
{
    if (!ready || Disabled || !craftHut || !craftHut->CanBeUsed() || !docks || docks->GetWoodNeededToFix() > 0)
        return;
    if (Tutorial::TutorialController::IsListeningForFlag("TradeOpen"))
    {
        if (Showing())
            return;
        Arrive();
        return docks->HandleBoatShown();
    }
    const float since = docks->GetTimeSinceShown();
    // With a stay of 4 and an absence of 8, a time of 3 means here, 5 means away and 12 begins a
    // new visit.
    if (since >= GameSettings::tradeShown + GameSettings::tradeHidden)
    {
        // The next visit has begun, however many were missed.
        Arrive();
        docks->HandleBoatShown();
    }
    else if (since >= GameSettings::tradeShown)
    {
        if (!Showing())
            return;
        SetShowing(false);
        DisableCollider();
    }
    else if (!Showing())
    {
        Arrive();
        // Above 0 the visit is already running, so the boat just reappears and the docks' time
        // isn't started anew.
        if (since == 0)
            docks->HandleBoatShown();
    }
}

void TradeBoat::TouchStart(GameInputControl*)
{
    WhenTapped([this] {
        if (Showing() && !Animating())
            TradeBoatMenu::ShowTrades();
    });
}

void TradeBoat::TradesDone()
{
    if (docks)
        docks->OffsetBoatShown(TimeSpan::FromSeconds(-std::trunc(GameSettings::tradeShown)));
    SetShowing(false);
    DisableCollider();
    if (boatAnimator)
        boatAnimator->SetBool("Cargo", false);
    GameSave::Trades().RefreshTables();
}

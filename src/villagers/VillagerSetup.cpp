// How a villager gets its record, joins the village, is saved, and leaves.
#include "villagers/Villager.h"

#include "data/DataStorage.h"
#include "engine/animation/StateMachine.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/BoxCollider.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/AssetLoader.h"
#include "foundation/events/IslandEvents.h"
#include "foundation/events/VillageEvents.h"
#include "foundation/events/VillagerEvents.h"
#include "foundation/GameInputControl.h"
#include "foundation/RandomExtensions.h"
#include "persistence/GameSaveVillagers.h"
#include "presentation/EffectsController.h"
#include "presentation/SoundSource.h"
#include "screen/QuickAnimator.h"
#include "villagers/VillagerAnimationController.h"
#include "villagers/VillagerManager.h"
#include "villagers/VillagerSlotController.h"

REGISTER_COMPONENT(Villager);

std::span<const Field> Villager::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(Villager, "animationController", m_animationController),
        FIELD(Villager, "slotController", m_slotController),
        FIELD(Villager, "skeletonSprite", m_skeletonSprite),
        FIELD(Villager, "infoBubbleAnimator", m_infoBubbleAnimator),
        FIELD(Villager, "infoBubbleSprite", m_infoBubbleSprite),
        FIELD(Villager, "quickAnim", m_quickAnim),
        FIELD(Villager, "ideaHolder", m_ideaHolder),
    };
    return fields;
}

std::span<const Operation> Villager::Operations()
{
    static constexpr Operation operations[] = {
        BASE_OPERATIONS(InteractiveObject),
        OPERATION(Villager, CanDrag),
        OPERATION(Villager, Drag),
        OPERATION(Villager, StopDrag),
        OPERATION(Villager, TakeBack),
    };
    return operations;
}

// The quick animator is optional; without one, nothing here calls QuickAnimStopped.
void Villager::OnSetup()
{
    if (m_quickAnim)
        m_quickAnim->AnimationStopped.Subscribe(this, &Villager::QuickAnimStopped);
}

// The record must be in place before either init runs, since both read it, for example the twins
// of a pregnant villager. FillSkins comes first too, so that they find the drawn looks. The id is
// copied out because OnEnable takes an id of 0 or more as the sign that a record has arrived.
void Villager::SetupLoad(std::shared_ptr<VillagerSave> status, bool dummy)
{
    m_status = std::move(status);
    m_isDummy = dummy;
    if (m_status)
    {
        m_id = m_status->id;
        FillSkins();
    }
    if (dummy)
        DummyInit();
    else
        Init();
}

// Who has nothing to wear gets something at random, which then counts as its looks from birth.
void Villager::FillSkins()
{
    // Without a slot controller this gives an empty string, so the part stays empty and the next
    // call tries again.
    const auto drawSkin = [this] {
        return m_slotController ? RandomExtensions::GetRandom(m_slotController->GetSkins()) : std::string();
    };
    VillagerSave& looks = *m_status;
    const std::string* const worn[] = {&looks.headSkin, &looks.torsoSkin, &looks.legSkin, &looks.hairSkin, &looks.hatSkin};
    if (std::none_of(std::begin(worn), std::end(worn), [](const std::string* skin) { return skin->empty(); }))
        return;
    // Save only raises a flag, so asking before the skins are filled in is enough: the record is
    // written later, with the drawn looks in it.
    Save(); // or somebody else comes back the next time
    // Remembered before the head is filled, because the test further down asks whether the record
    // came with a head. A stored head "A" with neither hair nor hat gives both the value "A",
    // while a record without a head gets a separate draw for each empty part.
    const bool headWasEmpty = looks.headSkin.empty();
    if (headWasEmpty)
        looks.headSkin = drawSkin();
    if (looks.torsoSkin.empty())
        looks.torsoSkin = looks.originalTorso = drawSkin();
    if (looks.legSkin.empty())
        looks.legSkin = looks.originalLeg = drawSkin();
    if (!headWasEmpty && looks.hairSkin.empty() && looks.hatSkin.empty())
    {
        // Older records know the head only, which then was all of one piece.
        looks.hatSkin = looks.hairSkin = looks.originalHair = looks.originalHat = looks.headSkin;
        return;
    }
    if (looks.hairSkin.empty())
        looks.hairSkin = looks.originalHair = drawSkin();
    if (looks.hatSkin.empty())
        looks.hatSkin = looks.originalHat = drawSkin();
}

// Unlike Init, this calls SetSickness at once instead of leaving it to DelayedInit. A dummy
// subscribes to none of the village events here and is announced by an event of its own, so it is
// not taken for a resident.
void Villager::DummyInit()
{
    SetShown(m_skeletonSprite, false);
    if (m_animationController)
        m_animationController->SetGameObjectActive(true);
    if (IsPregnant())
        SetCarryingBaby(m_status->twins, false);
    SetScale();
    UpdateAccessories();
    UpdateModifiers();
    SetSickness();
    UpdateNecklaceShowing();
    EventManager::Game::OnDummyVillagerRegistered(this);
}

void Villager::Init()
{
    m_myCollider = Object().Get<BoxCollider>();
    SetShown(m_infoBubbleAnimator, true);
    if (VillagerManager::IsReady())
        m_ready = true; // born or arrived during play

    // A villager may get its record anew, but answers once.
    const auto listen = [this](auto& event, auto operation) {
        event.Unsubscribe(this, operation);
        event.Subscribe(this, operation);
    };
    listen(EventManager::Game::VillagersReady, &Villager::HandleVillagerReady);
    listen(EventManager::Game::NewTotemAdded, &Villager::HandleNewTotemAdded);
    listen(EventManager::Game::SimulationEnded, &Villager::HandleSimulationEnded);
    listen(EventManager::Game::MapReady, &Villager::HandleMapReady);
    listen(EventManager::Game::VillagerUpdateSavedPosition, &Villager::HandleUpdateSavedPosition);
    // Announced only after the subscriptions, so that an event raised in answer to the
    // registration already reaches this villager.
    EventManager::Game::OnVillagerRegistered(this);

    if (IsPregnant())
        SetCarryingBaby(m_status->twins, false);
    if (aggressive)
        InitAggressiveVillagerPosition();
    else
        InitPosition();
    SetupSkeleton(false);
    SetScale();
    UpdateAccessories();
    UpdateModifiers();
    StartRoutine(DelayedInit());
    SetLayer("Default");
    if (m_animationController)
        m_animationController->SetSortingLayer("Default");

    if (!m_status)
        return;
    VillagerSave& looks = *m_status;
    // Pairs each original look with the present one. Only an empty original is filled, so a later
    // change of clothes does not overwrite the looks from birth. FillSkins draws a head without
    // noting its original, so that one is recorded here.
    const std::pair<std::string*, const std::string&> originals[] = {{&looks.originalHair, looks.hairSkin}, {&looks.originalHat, looks.hatSkin},
        {&looks.originalHead, looks.headSkin}, {&looks.originalTorso, looks.torsoSkin}, {&looks.originalLeg, looks.legSkin}};
    bool isNew = false;
    for (const auto& [original, present] : originals)
        if (original->empty() && !present.empty())
        {
            *original = present;
            isNew = true;
        }
    if (isNew)
        Save();
}

Routine Villager::DelayedInit()
{
    // The figure is whole only after its first frames.
    co_await EndOfFrame();
    co_await EndOfFrame();
    co_await Seconds(0.05);
    // Set only after the whole wait, so a routine lost midway leaves it false and OnEnable starts
    // another.
    m_initDelayed = true;
    SetSickness();
}

void Villager::OnEnable()
{
    // Who was put into a waiting boat at once lost the routine that Init had started.
    if (m_id >= 0 && !m_isDummy && !m_initDelayed)
        StartRoutine(DelayedInit());
}

// ---- Saving

void Villager::Save()
{
    // This writes nothing itself, so several changes between two writes end in a single one.
    // Dummies and aggressive villagers do not raise the request.
    if (!m_isDummy && !aggressive)
        m_saveRequest = true;
}

void Villager::ForceSave()
{
    // The request is cleared first, since the record handed over below already holds whatever was
    // waiting. For an aggressive villager the request is dropped and nothing is stored.
    m_saveRequest = false;
    if (m_status && !aggressive)
        GameSave::Villagers().SetObject(m_status);
}

void Villager::HandleUpdateSavedPosition()
{
    // The village is about to be saved: what waits for the next timed update would miss it while the
    // village closes, stands still or is being dragged about.
    if (m_saveRequest)
        ForceSave();
    // A carried thing takes the villager's present position as its place only if it counts as
    // lying where it was left; the others keep the place they have.
    for (const Holdable& thing : m_carryingObjects)
        if (thing.from && thing.from->LiesWhereLeft())
            thing.from->RememberPlace(Object().Position());
    if (m_currentObject && m_currentObject->IsMovedBy(*this))
        m_currentObject->RememberPlace(Object().Position());
}

// ---- Leaving

void Villager::OnDestroy()
{
    // The effect and the asset go back and the village is told while this is still a whole
    // Villager; the base class clears up last.
    EffectsController::Return(m_currentEffect.Get());
    StopSound();
    AssetLoader::ReturnAsset(this);
    EventManager::Game::OnVillagerUnregistered(this);
    InteractiveObject::OnDestroy();
}

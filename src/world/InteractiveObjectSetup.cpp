// How an object comes to life with its village, what it keeps, and how it goes.
#include "world/InteractiveObject.h"

#include "data/DataStorage.h"
#include "data/ObjectProperties.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "foundation/DebugTool.h"
#include "foundation/events/IslandEvents.h"
#include "foundation/events/LoadEvents.h"
#include "foundation/events/VillageEvents.h"
#include "foundation/Utils.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/GameSaveObjects.h"
#include "villagers/VillagerManager.h"
#include "world/CollisionPrintShape.h"

void InteractiveObject::Awake()
{
    for (SpriteRenderer* sprite : Object().GetAllInChildren<SpriteRenderer>(true))
        allSprites.push_back(sprite);
    // First, since set-up shows the object in its state.
    if (!mySprite)
        mySprite = Object().Get<SpriteRenderer>();
    // Set-up needs the village. An object that wakes before it waits for RegisterObjects, one that
    // wakes later goes ahead by itself.
    if (VillagerManager::IsReady())
        Setup();
    else
        EventManager::Game::RegisterObjects.Subscribe(this, &InteractiveObject::HandleObjectRegister);
}

void InteractiveObject::HandleObjectRegister()
{
    EventManager::Game::RegisterObjects.Unsubscribe(this, &InteractiveObject::HandleObjectRegister);
    // The second thing to wait for: Setup reads the object's row from DataStorage, which has to be
    // loaded by then.
    if (DataStorage::Loaded())
        Setup();
    else
        EventManager::Load::DefinitionLoaded.Subscribe(this, &InteractiveObject::Setup);
}

void InteractiveObject::Setup()
{
    collisionPrintShape = Object().Get<CollisionPrintShape>();
    OnSetup();

    // A missing id or text is only logged, and set-up goes on.
    const std::string id = Identifier();
    if (id.empty())
        DebugTool::LogWarning("object missing id: {}", Object().name);
    else if (!Utils::CanLocalize(id))
        DebugTool::LogWarning("object missing loc: {} {}", Object().name, id);
    if (isPointOfInterest)
    {
        UpdateInterestRect();
        EventManager::Game::OnPointOfInterestActivated(this);
    }
    if (autoSetZOnAwake)
        SetZ(0);

    // Without a row there is no record to load and no place to return to, but OnPropertiesLoaded
    // is called all the same, with properties as they were.
    if (const std::string row = SetupIdentifier(); row.empty())
        OnPropertiesLoaded();
    else
    {
        properties = DataStorage::GetObjectProperties(row);
        DebugTool::Log("object setup {} {}", properties ? properties->id : "", row);
        // The order counts: OnSaveLoaded can rely on the properties, and the place where the thing
        // was left is applied last, over whatever position it had until then.
        OnPropertiesLoaded();
        LoadInteractiveObjectSave(Identifier());
        ReturnToPlaceLeft();
    }

    // Set up again, the object must not answer twice.
    EventManager::Game::VillagePrep.Unsubscribe(this, &InteractiveObject::HandleVillagePrep);
    EventManager::Game::OnObjectRegistered(this);
    EventManager::Game::VillagePrep.Subscribe(this, &InteractiveObject::HandleVillagePrep);
    // With the villagers ready, the object prepares itself right away, and as on entering a
    // village, hence forced.
    if (VillagerManager::IsReady())
        HandleVillagePrep(true);
}

// With chapterUnlock 3 and chapterDestroy 5, chapter 2 hides the object, forced or not. Chapters 3
// and 4 show it if forced, and chapter 5 hides it only if forced. With both at 0 its activity is
// left alone. OnVillagePrep follows in every case, also for an object that was just hidden.
void InteractiveObject::HandleVillagePrep(bool forced)
{
    const int chapter = GameSave::IslandGeneric().chapter;
    // Only entering a village hides what an earlier chapter took away: during the change of chapters
    // the story itself does it, at the right moment.
    const bool isOver = forced && chapterDestroy > 0 && chapter >= chapterDestroy;
    const bool isToCome = chapterUnlock > 0 && chapter < chapterUnlock;
    if (isOver || isToCome)
        Object().SetActive(false);
    else if (forced && (chapterDestroy > 0 || chapterUnlock > 0))
    {
        Object().SetActive(true);
        UpdateState();
    }
    OnVillagePrep(forced);
}

// Goes by the chapter alone, the unlocking one included and the destroying one not. During a
// change of chapters it may thus say no while the object is still to be seen.
bool InteractiveObject::ActiveForChapter() const
{
    const int chapter = GameSave::IslandGeneric().chapter;
    return (chapterDestroy <= 0 || chapter < chapterDestroy) && (chapterUnlock <= 0 || chapter >= chapterUnlock);
}

void InteractiveObject::OnDestroy()
{
    DestroyEvent.Raise();
    EventManager::Game::OnObjectUnregistered(this);
    // Sent whether or not the object was a point of interest, so listeners must cope with one they
    // don't know.
    EventManager::Game::OnPointOfInterestRemoved(this);
}

// ---- Record

void InteractiveObject::LoadInteractiveObjectSave(const std::string& id)
{
    if (!m_record.open)
        return;
    // What can't be saved is opened from null. A record has to come back even then, since the next
    // line writes the id into it.
    m_record.record = m_record.open(Savable() ? GameSave::InteractiveObjects().GetObject(id) : nullptr);
    m_record.record->id = id;
    // Set before the hook, so that a Save from within OnSaveLoaded isn't turned away.
    m_isLoaded = true;
    OnSaveLoaded();
}

// Having an entry under the same id isn't enough: the village must hold this very record.
bool InteractiveObject::IsStored() const { return m_record.record && GameSave::InteractiveObjects().GetObject(m_record.record->id) == m_record.record; }

void InteractiveObject::Save()
{
    // Before it is loaded, the village's own one would be overwritten.
    if (Savable() && m_isLoaded)
        GameSave::InteractiveObjects().SetObject(m_record.record);
}

// However often saveAfterSim was set during the simulation, the object is saved once.
void InteractiveObject::PostSimSave()
{
    if (!saveAfterSim)
        return;
    saveAfterSim = false;
    Save();
}

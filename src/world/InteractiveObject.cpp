/*
 * Handles how an object is seen and touched: its pictures, its depth, its collider and the
 * rectangle myRect in which it is found. isPointOfInterest governs the rectangle, which is
 * refreshed only while it is set. EnablePOI, BecomeSight and DisablePointOfInterest move the
 * object between target, mere sight and neither, and tell the rest of the game through events when
 * it becomes or stops being a target.
 */
#include "world/InteractiveObject.h"

#include "data/ObjectProperties.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/BoxCollider.h"
#include "engine/time/Time.h"
#include "foundation/DebugTool.h"
#include "foundation/events/IslandEvents.h"
#include "foundation/GameInputControl.h"
#include "foundation/Utils.h"
#include "world/IslandDepth.h"

REGISTER_COMPONENT(InteractiveObject);
REGISTER_COMPONENT(CarriedObject);

std::span<const Field> InteractiveObject::Fields()
{
    static constexpr Field fields[] = {
        FIELD(InteractiveObject, "identifier", identifier),
        FIELD(InteractiveObject, "setupIdentifier", setupIdentifier),
        FIELD(InteractiveObject, "isPointOfInterest", isPointOfInterest),
        FIELD(InteractiveObject, "autoSetZOnAwake", autoSetZOnAwake),
        FIELD(InteractiveObject, "standPoints", standPoints),
        FIELD(InteractiveObject, "predisposedTask", predisposedTask),
        FIELD(InteractiveObject, "chapterUnlock", chapterUnlock),
        FIELD(InteractiveObject, "chapterDestroy", chapterDestroy),
        FIELD(InteractiveObject, "mySprite", mySprite),
        FIELD(InteractiveObject, "myBoxCollider", myBoxCollider),
    };
    return fields;
}

std::span<const Operation> InteractiveObject::Operations()
{
    static constexpr Operation operations[] = {
        OPERATION(InteractiveObject, TouchStart),
    };
    return operations;
}

std::span<const Field> CarriedObject::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(CarriedObject, "objectType", objectType),
    };
    return fields;
}

// Starts with a default row, so properties isn't null before the designer data arrives.
InteractiveObject::InteractiveObject() : properties(std::make_shared<ObjectProperties>()) {}
InteractiveObject::~InteractiveObject() = default;

bool InteractiveObject::HasSpriteForOverlay()
{
    if (!mySprite)
        mySprite = Object().Get<SpriteRenderer>();
    return static_cast<bool>(mySprite);
}

std::vector<SpriteRenderer*> InteractiveObject::GetSpritesForOverlay(Vector3)
{
    std::vector<SpriteRenderer*> sprites;
    for (const Ref<SpriteRenderer>& sprite : allSprites)
        if (sprite)
            sprites.push_back(sprite.Get());
    return sprites;
}

// The present state wins over the designer's text; "observeMessage" is the last resort when both
// are empty.
std::string InteractiveObject::ObserveMessage()
{
    if (const std::string state = State(); !state.empty())
        return state;
    return properties && !properties->observeString.empty() ? properties->observeString : "observeMessage";
}

// ---- Place and touch

void InteractiveObject::SetZ(float offset)
{
    Vector3 place = Object().Position();
    place.z = IslandDepth(place.y) + offset;
    Object().SetPosition(place);
}

void InteractiveObject::TouchStart(GameInputControl* handler)
{
    // s_toldInFrame is shared by all objects: once it holds the current frame, the others touched
    // in that frame keep quiet.
    if ((isPointOfInterest || m_isSight) && s_toldInFrame != Time::FrameCount())
        Report(Disabled ? Utils::Localize(DisabledThought()) : Introduction() + StillMissing());
    if (handler)
        handler->SkipThisObject();
}

BoxCollider* InteractiveObject::FindCollider()
{
    if (!myBoxCollider)
        myBoxCollider = Object().Get<BoxCollider>();
    return myBoxCollider.Get();
}

void InteractiveObject::DisableCollider()
{
    // With activeCollider false no collider is looked up; only one that is already known gets
    // switched off.
    if (BoxCollider* box = activeCollider ? FindCollider() : myBoxCollider.Get())
        box->SetEnabled(false);
}

void InteractiveObject::EnableCollider()
{
    // Set first, because from now on the other methods may look the collider up too.
    activeCollider = true;
    if (BoxCollider* box = FindCollider())
        box->SetEnabled(true);
}

void InteractiveObject::UpdateInterestRect()
{
    if (!isPointOfInterest)
        return;
    const Vector3 place = Object().Position();
    if (BoxCollider* box = activeCollider ? FindCollider() : myBoxCollider.Get())
    {
        // An object at 100,50 with a box centred at 0,8 and sized 20 by 16 gets a rectangle around
        // 100,58. The box is measured even if activeCollider is false, then switched off.
        myRect = Rect::FromCentre(Vector2(place) + box->center, box->size);
        if (!activeCollider)
            box->SetEnabled(false);
        return;
    }
    const SpriteRenderer* sprite = mySprite ? mySprite.Get() : Object().Get<SpriteRenderer>();
    const Vector2 size = sprite && sprite->Shown() ? sprite->WorldBounds().Size() : Vector2{};
    // Small pictures are widened to stay easy to hit: 12 by 30 becomes 16 by 30. With no shown
    // sprite the size is 10 by 10.
    myRect = size == Vector2{} ? Rect{place.x, place.y, 10, 10} : Rect{place.x, place.y, std::max(16.0f, size.x), std::max(16.0f, size.y)};
    DebugTool::LogWarning("Interactive object should have a collider {}", Object().name);
}

void InteractiveObject::UpdateInterestRectPositionOnly()
{
    if (!isPointOfInterest)
        return;
    const BoxCollider* box = activeCollider ? FindCollider() : myBoxCollider.Get();
    // Keeps the size from the last full update, so that one has to come first.
    myRect = Rect::FromCentre(Vector2(Object().Position()) + (box ? box->center : Vector2{}), myRect.Size());
}

bool InteractiveObject::RectWithin(const Rect& check) const
{
    // Both axes must overlap; spans 0 to 10 and 10 to 20 still do.
    return check.Left() <= myRect.Right() && check.Right() >= myRect.Left() && check.Bottom() <= myRect.Top() && check.Top() >= myRect.Bottom();
}

void InteractiveObject::EnablePOI()
{
    // Set before UpdateInterestRect, which returns at once otherwise; the rectangle is then ready
    // when the event goes out.
    isPointOfInterest = true;
    m_isSight = false;
    UpdateInterestRect();
    EventManager::Game::OnPointOfInterestActivated(this);
}

void InteractiveObject::BecomeSight()
{
    // Passing false spares the collider, which has to keep catching touches so that TouchStart can
    // report.
    DisablePointOfInterest(false);
    EnableCollider();
    m_isSight = true;
}

void InteractiveObject::DisablePointOfInterest(bool disableCollider)
{
    // Keeps the removal event from going out twice. The collider is left alone then too, even if
    // disableCollider is true.
    if (!isPointOfInterest)
        return;
    isPointOfInterest = false;
    EventManager::Game::OnPointOfInterestRemoved(this);
    if (disableCollider)
        DisableCollider();
}

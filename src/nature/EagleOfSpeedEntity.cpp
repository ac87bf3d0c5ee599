/*
 * Keeps the bird at its perch, fidgeting, while the speed-up is off, and flies it away while it is
 * on. UpdateActive runs at setup and on every SubUpdate, and decides whether the bird is present
 * at all.
 */
#include "nature/EagleOfSpeedEntity.h"

#include "engine/core/SceneObject.h"
#include "engine/time/Time.h"
#include "screen/GameController.h"
#include "store/EagleOfSpeedPerch.h"

REGISTER_COMPONENT(EagleOfSpeedEntity);

std::span<const Field> EagleOfSpeedEntity::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(PerchBird),
        FIELD(EagleOfSpeedEntity, "flyOffDestination", flyOffDestination),
    };
    return fields;
}

void EagleOfSpeedEntity::OnSetup()
{
    PerchBird::OnSetup();
    UpdateActive();
}

// Who is still learning the game doesn't see it.
void EagleOfSpeedEntity::UpdateActive()
{
    const bool isHere = EagleOfSpeedPerch::IsAvailable("CraftingItem");
    if (!isHere)
    {
        // With perching cleared, a bird that becomes present again flies in from afar instead of
        // fidgeting where it is.
        perching = false;
        MoveTo(Vector2(flyOffDestination));
    }
    SetPresent(isHere);
}

void EagleOfSpeedEntity::Update()
{
    if (!GameController::Ready() || Time::Scale() == 0 || Pauses())
        return;
    const EagleOfSpeedPerch* perch = EagleOfSpeedPerch::Instance();
    const Vector2 away(flyOffDestination);
    if (!perch || !perch->SpeedUpActivated())
    {
        if (perching)
            Fidget();
        else
            FlyToPerch();
    }
    else if (!IsNear(away, 8))
        FlyTo(away);
}

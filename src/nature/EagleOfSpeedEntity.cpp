#include "nature/EagleOfSpeedEntity.h"

#include "engine/core/SceneObject.h"
#include "engine/time/Time.h"
#include "persistence/GameSave.h"
#include "presentation/TutorialController.h"
#include "screen/GameController.h"
#include "store/EagleOfSpeedPerch.h"
#include "world/IslandExtension.h"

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
    m_perch = IslandExtension::GetTargetType<EagleOfSpeedPerch>();
    const bool isTaught = GameSave::HasTriggeredOnce("TutorialDisable") || GameSave::TutorialCompleted("CraftingItem");
    const bool isHere = isTaught && !Tutorial::TutorialController::AnyTutorialActive();
    if (!isHere)
    {
        perching = false;
        MoveTo(Vector2(flyOffDestination));
    }
    SetPresent(isHere);
}

void EagleOfSpeedEntity::Update()
{
    if (!GameController::Ready() || Time::Scale() == 0 || Pauses())
        return;
    const Vector2 away(flyOffDestination);
    if (!m_perch || !m_perch->SpeedUpActivated())
    {
        if (perching)
            Fidget();
        else
            FlyToPerch();
    }
    else if (!IsNear(away, 8))
        FlyTo(away);
}

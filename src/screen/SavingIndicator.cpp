/*
 * Adds up the time for which progress is tracked and shows a turning sign once that passes one
 * second, or immediately while saving is held up.
 */
#include "screen/SavingIndicator.h"

#include "engine/core/SceneObject.h"
#include "engine/time/Time.h"
#include "foundation/ProgressTracking.h"
#include "persistence/SaveController.h"

REGISTER_COMPONENT(SavingIndicator);

std::span<const Field> SavingIndicator::Fields()
{
    static constexpr Field fields[] = {FIELD(SavingIndicator, "indicator", m_loadingIndicator)};
    return fields;
}

void SavingIndicator::Update()
{
    if (!m_loadingIndicator)
        return;
    constexpr float moment = 1; // second
    // Falls back to 0 when tracking ends, so several short loads never add up to a long one.
    m_loadingTime = ProgressTracking::IsActive() ? m_loadingTime + Time::UnscaledDeltaTime() : 0;
    const bool isLoading = m_loadingTime > moment;
    const bool isShown = isLoading || SaveController::IsHeldUp();
    if (isShown != m_loadingIndicator->IsActiveSelf())
        m_loadingIndicator->SetActive(isShown);
    if (!isShown)
        return;
    // At a progress of 0.5 a turn takes 0.35 seconds; the added 0.1 keeps the divisor above zero
    // when progress is 0.
    const float secondsPerTurn = isLoading ? ProgressTracking::GetProgress(false) * 0.5f + 0.1f : 2;
    m_loadingIndicator->SetLocalRotation(m_loadingIndicator->LocalRotation() - 360 * Time::UnscaledDeltaTime() / secondsPerTurn);
}

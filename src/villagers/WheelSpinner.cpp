/*
 * Deals the village's present prizes to the slices by colour and keeps the card at the pointer in
 * step with the slice there. Without a prize under the pointer, the previews take the card's
 * place.
 */
#include "villagers/WheelSpinner.h"

#include "engine/ui/OptionalParts.h"
#include "villagers/WheelSpinController.h"
#include "villagers/WheelSpinPreviews.h"

REGISTER_COMPONENT(WheelSpinner);

std::span<const Field> WheelSpinner::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(PrizeWheel),
        FIELD(WheelSpinner, "card", m_card),
        FIELD(WheelSpinner, "previews", m_previews),
    };
    return fields;
}

void WheelSpinner::Update()
{
    PrizeWheel::Update();
    const auto* slice = dynamic_cast<const WheelSpinSlice*>(UnderPointer());
    const WheelSpinSlice::Prize prize = slice ? slice->GetPrize() : nullptr;
    // m_told takes the new prize in any case; the card is filled again only when the prize has
    // changed, not each frame.
    if (std::exchange(m_told, prize) == prize)
        return;
    SetShown(m_card, prize != nullptr);
    SetShown(m_previews, !prize);
    if (prize && m_card)
        m_card->Setup(prize);
}

void WheelSpinner::Deal()
{
    ForgetTurn();
    auto prizes = WheelSpinController::GetCurrentSpin();
    for (int i = 0; i < SliceCount(); ++i)
    {
        WheelSpinSlice* slice = GetSlice(i);
        if (!slice)
            continue;
        const auto found = std::ranges::find(prizes, slice->color, [](const auto& prize) { return prize->color; });
        const bool isLeft = found != prizes.end();
        slice->Setup(isLeft ? *found : nullptr);
        // Taken out of the local list, so a second slice of the same colour gets the next prize,
        // or none.
        if (isLeft)
            prizes.erase(found);
    }
}

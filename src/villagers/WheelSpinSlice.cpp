/*
 * Holds the prize that was dealt to a slice of the necklace wheel and shows its picture as the
 * gem.
 */
#include "villagers/WheelSpinSlice.h"

#include "engine/core/SceneObject.h"
#include "engine/ui/Image.h"
#include "foundation/AssetLoader.h"
#include "villagers/WheelSpinController.h"

REGISTER_COMPONENT(WheelSpinSlice);

std::span<const Field> WheelSpinSlice::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(WheelSlice),
        FIELD(WheelSpinSlice, "color", color),
        FIELD(WheelSpinSlice, "gem", m_gem),
    };
    return fields;
}

void WheelSpinSlice::Setup(Prize prize)
{
    m_prize = std::move(prize);
    // An empty prize is passed on too, so that the gem of an earlier deal is replaced.
    if (m_gem)
        m_gem->ShowSprite(m_prize ? AssetLoader::GetSprite(WheelSpinController::PictureOfPrize(*m_prize), this) : nullptr);
}

// Sage helps against acid rain, and grows only where that is to be feared.
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/BoxCollider.h"
#include "nature/ResourceGatheringSpot.h"
#include "survival/AfflictionController.h"

namespace
{
class SageGatheringSpot final : public ResourceGatheringSpot
{
public:
    void UpdateState() override
    {
        ResourceGatheringSpot::UpdateState();
        int encounter = 0;
        AfflictionController::GetAfflictionState(acidRain, "encounter", encounter);
        // It keeps looking, since the village may draw that affliction later.
        const bool isVisible = AfflictionController::IsAfflictionActive(acidRain) && (index == 0 || encounter < index);
        if (mySprite)
            mySprite->SetEnabled(isVisible);
        if (BoxCollider* box = Object().Get<BoxCollider>())
            box->SetEnabled(isVisible);
    }
    static std::span<const Field> Fields()
    {
        static constexpr Field fields[] = {BASE_FIELDS(ResourceGatheringSpot), FIELD(SageGatheringSpot, "index", index)};
        return fields;
    }

private:
    static constexpr const char* acidRain = "AcidRain";
    int index = 0; // grows until it has rained so often; 0: always
};
}

REGISTER_COMPONENT(SageGatheringSpot);

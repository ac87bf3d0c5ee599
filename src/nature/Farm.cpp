/*
 * Keeps the number of crops on the field, offers harvesting or watering, and blocks both while
 * crows are about. The crop count is in the save and changes through SetCropsRemaining, which
 * saves and calls UpdateState. UpdateState compares HasCrows with the crows that exist, sends them
 * in or off, and redraws the field. The crows are created once and reused, hidden while they are
 * away.
 */
#include "nature/Farm.h"

#include "data/GameSettings.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/BoxCollider.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/DebugTool.h"
#include "foundation/GameSystem.h"
#include "foundation/RandomController.h"
#include "foundation/Utils.h"
#include "foundation/VillageInPlay.h"
#include "nature/CrowEntity.h"
#include "nature/Scarecrow.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/GameSaveResearch.h"
#include "persistence/NatureSaves.h"
#include "puzzles/Reservoir.h"
#include "world/IslandExtension.h"
#include "world/IslandWork.h"
#include "world/LandLook.h"

REGISTER_COMPONENT(Farm);

namespace
{
bool KnowsFarming()
{
    return GameSave::GetResearchState(SkillType::farming) > 0;
}
}

std::span<const Field> Farm::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(Farm, "cropObjects", cropObjects),
        FIELD(Farm, "scarecrow", scarecrow),
        FIELD(Farm, "crowFlyOff", crowFlyOff),
    };
    return fields;
}

bool Farm::HasCrows() const
{
    // In survival villages the scarecrow stands from the beginning.
    return GameSave::IslandGeneric().chapter > 1 && !VillageInPlay::IsSurvival() && !(scarecrow && scarecrow->GetPumpkin());
}

bool Farm::NeedsBranches() const { return !scarecrow || scarecrow->GetDeadBranchesNeeded() > 0; }

std::string Farm::ObserveMessage()
{
    return KnowsFarming() ? InteractiveObject::ObserveMessage() : "farmLandObserve";
}

// ---- Crops

int Farm::CropsRemaining() const
{
    return save->cropCount;
}

// For as many loads as are left; whoever has set out with one is never called back.
int Farm::Holds(const std::string& thing) const
{
    // Loads already under way are still in the count. If a load were 10 crops, 25 crops with 2
    // loads away would leave something to fetch (25 > 20), but with 3 away nothing (25 < 30).
    return CropsRemaining() > Away(thing) * IslandSteps::CropsInALoad() ? InteractiveObject::Holds(thing) : 0;
}

void Farm::SetCropsRemaining(int value)
{
    // Keeps the count between 0 and a full field, so callers may add or subtract without checking.
    save->cropCount = std::min(std::max(value, 0), GameSettings::farmRefreshAmount);
    Save();
    UpdateState();
}

void Farm::UpdateState()
{
    if (HasCrows())
    {
        // CreateCrows(false) starts the flight itself, so only crows that exist already are sent
        // from here.
        if (crows.empty())
            CreateCrows(false);
        else
            StartRoutine(CrowFlyin());
    }
    else if (!crows.empty())
        StartRoutine(CrowFlyoff());
    ShowField();
}

void Farm::ShowField()
{
    if (mySprite)
        mySprite->sprite = !KnowsFarming() ? "Farms-Farm_large_unbuilt" : LandLook::isEaten ? "Farms-Farm_large_eaten" : "Farms-Farm_large";
    const size_t places = cropObjects.size();
    const int crops = KnowsFarming() ? CropsRemaining() : 0;
    // Shows the same share of plants as of crops, rounded down: half a full field on 20 places
    // gives 10, and a very small rest may show none. Without the cast to float, the integer
    // division would give 0 until the field is full.
    const size_t shown = crops > 0 ? static_cast<size_t>(static_cast<float>(crops) / GameSettings::farmRefreshAmount * places) : 0;
    plants.resize(places);
    for (size_t i = 0; i < places; ++i)
    {
        SetShown(cropObjects[i], i < shown);
        SpriteRenderer* plant = cropObjects[i] ? cropObjects[i]->Get<SpriteRenderer>() : nullptr;
        if (!plant)
            continue;
        // The plant's own sprite is noted before it is first replaced, so it can return when the
        // land is no longer eaten.
        if (plants[i].empty())
            plants[i] = plant->sprite;
        // Two plants in three look eaten; those at 0, 3, 6 and so on keep their own sprite.
        plant->sprite = LandLook::isEaten && i % 3 != 0 ? "crop_eaten" : plants[i];
    }
}

// ---- Work

std::string Farm::DecidePlan(const Villager*, Refusal& refusal) const
{
    // Crows come before the farming research, in the same order as in MeetsRequirement, so plan
    // and refusal agree.
    if (HasCrows())
    {
        refusal = {NeedsBranches() ? "farmCrowsBlock" : "farmCrowsStay", "bad_action"};
        return {};
    }
    if (!KnowsFarming())
        return {};
    if (CropsRemaining() > 0)
        return "farmHarvest";
    if (GameSave::IslandGeneric().chapter <= 1)
        return "farmWater";
    // A reservoir that isn't found counts as unfinished and leads to "farmWaterC2".
    const Reservoir* reservoir = IslandExtension::GetTargetType<Reservoir>("reservoir");
    return reservoir && reservoir->GetHasFinished() ? "farmWater" : "farmWaterC2";
}

bool Farm::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    if (HasCrows())
        return Refuse(villager, failure, "farmCrow", NeedsBranches() ? "farmCrowsBlock" : "farmCrowsStay");
    if (!KnowsFarming())
        return Refuse(villager, failure, "farmTech", "eSayNotEnoughFarmingTech");
    return InteractiveObject::MeetsRequirement(villager, failure, defaultTrue);
}

void Farm::TouchStart(GameInputControl* handler)
{
    if (KnowsFarming())
    {
        if (HasCrows())
            Report(Utils::Localize(NeedsBranches() ? "farmHasCrows" : "farmCrowsStay"));
        else if (CropsRemaining() > 0)
            Report(Utils::Localize("Crops_Remaining", {Utils::NumberFormat(CropsRemaining())}));
        else
        {
            DebugTool::Log("check farm timer {} {}", GameSystem::GetVillageDateTime().date.ToText(), GameSave::IslandCropTimer().date.ToText());
            // The crop time may have either sign; the player is told just its size.
            const int left = std::abs(static_cast<int>(GameSave::CurrentCropTime().TotalSeconds()));
            Report(Utils::Localize("Crops_New", {Utils::SecondsToString(left)}));
        }
    }
    InteractiveObject::TouchStart(handler);
}

// ---- Crows

void Farm::HandleVillagersReady()
{
    // With true the crows are only created, and UpdateState then finds them and starts their
    // flight. With false there would be two flights at once.
    if (HasCrows())
        CreateCrows(true);
    UpdateState();
}

void Farm::CreateCrows(bool forced)
{
    if (!crows.empty())
        return;
    for (int i = 0; i < 5; ++i)
    {
        SceneObject* object = Island::CreatePrefab("crow", "Entities", "crow-" + std::to_string(i), &Object());
        CrowEntity* crow = object ? object->Get<CrowEntity>() : nullptr;
        if (!crow)
            continue;
        crows.push_back(crow);
        // New crows start hidden, scattered around the fly-off point, until SetDestination makes
        // them visible.
        crow->ForceSetDestination(crowFlyOff + Vector3(RandomController::GetVec2(150, -150)), true);
    }
    if (!forced)
        StartRoutine(CrowFlyin());
}

Routine Farm::CrowFlyin()
{
    return SendCrows(true);
}

Routine Farm::CrowFlyoff()
{
    return SendCrows(false);
}

Routine Farm::SendCrows(bool home)
{
    co_await EndOfFrame();
    co_await EndOfFrame();
    for (size_t i = 0; i < crows.size(); ++i)
    {
        if (!crows[i])
            continue;
        // The farm's own place is the lower edge of its field.
        const Vector3 field = Object().Position() + Vector3(myBoxCollider ? myBoxCollider->center : Vector2());
        const Vector3 goal = home ? field : crowFlyOff;
        // Crows that leave are to hide on landing; those hidden already ignore the order. Each
        // gets its own random offset, so they don't land on one spot.
        crows[i]->SetDestination(goal + Vector3(RandomController::GetVec2(50, -50)), !home);
        // Half a second between crows: the fifth sets out 2 seconds after the first.
        co_await Seconds(0.5);
    }
}

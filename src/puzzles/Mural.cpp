#include "puzzles/Mural.h"

#include "buildings/ScienceBoard.h"
#include "data/GameSettings.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/GameInputControl.h"
#include "foundation/Utils.h"
#include "puzzles/KrakenGarden.h"
#include "villagers/Villager.h"

REGISTER_COMPONENT(Mural);

using State = MuralPaintState;

const std::array<Mural::Paint, 3> Mural::paints = {{
    {"redpaint_resource", "muralBringRedPaint", &MuralSave::redPaint},
    {"bluepaint_resource", "muralBringBluePaint", &MuralSave::bluePaint},
    {"greenpaint_resource", "muralBringGreenPaint", &MuralSave::greenPaint},
}};

std::span<const Field> Mural::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(Mural, "crackFilling", crackFilling),
        FIELD(Mural, "primer", primer),
        FIELD(Mural, "redPaint", redPaint),
        FIELD(Mural, "bluePaint", bluePaint),
        FIELD(Mural, "greenPaint", greenPaint),
        FIELD(Mural, "fullPaint", fullPaint),
        FIELD(Mural, "krakenDebris", krakenDebris),
        FIELD(Mural, "scienceBoard", scienceBoard),
    };
    return fields;
}

std::span<const Reading> Mural::Readings()
{
    static constexpr Reading readings[] = {
        READING(Mural, "state", GetStateInt),
        READING(Mural, "red paint", GetRedPaint),
        READING(Mural, "blue paint", GetBluePaint),
        READING(Mural, "green paint", GetGreenPaint),
        OTHER_READINGS_ARE_ZERO,
    };
    return readings;
}

void Mural::OnSaveLoaded()
{
    if (save->redPaint && save->bluePaint && save->greenPaint)
        save->SetMuralState(State::Painted);
    UpdateState();
}

bool Mural::HasPaint(size_t paint) const { return (*save).*paints[paint].given || GetState() == State::Painted; }
bool Mural::HasPlans() const { return scienceBoard && scienceBoard->GetHasMuralPlansCompleted(); }

void Mural::UpdateState()
{
    const bool isPrimed = GetState() == State::Primed;
    SetShown(crackFilling, GetState() == State::CrackFilled);
    SetShown(primer, isPrimed);
    SetShown(redPaint, isPrimed && GetRedPaint());
    SetShown(bluePaint, isPrimed && GetBluePaint());
    SetShown(greenPaint, isPrimed && GetGreenPaint());
    SetShown(fullPaint, GetState() == State::Painted);
    if (GetState() < State::Primed)
        SetUsable(true);
    else if (GetState() == State::Painted)
        DisablePointOfInterest(true);
}

void Mural::Change(State state)
{
    save->SetMuralState(state);
    Save();
    UpdateState();
}

std::string Mural::ObserveString(Villager* source)
{
    if (GetState() == State::None)
        return "muralObsFracture";
    if (GetState() == State::CrackFilled)
        return HasPlans() ? "muralIsBlank" : "needMuralPlans";
    return InteractiveObject::ObserveString(source);
}

void Mural::TouchStart(GameInputControl* handler)
{
    if (GetState() == State::None)
        Report(Utils::Localize("muralDebrisInfo", {std::to_string(krakenDebris ? krakenDebris->GetRocksLeft() : 0)}));
    if (handler)
        handler->SkipThisObject();
}

// ---- Villagers

std::string Mural::DecidePlan(Villager* source, Refusal& refusal, bool fromHut)
{
    refusal = {};
    const std::vector<std::string> carried = fromHut && source ? source->GetCarryingObjectIds() : std::vector<std::string>();
    for (size_t i = 0; i < paints.size() && !carried.empty(); ++i)
        if (carried.front() == paints[i].item && (!m_bringing[i] || m_bringing[i] == source))
        {
            m_bringing[i] = source;
            return paints[i].plan;
        }
    if (fromHut || GetState() != State::CrackFilled)
        return {};
    if (HasPlans())
        return "muralPlansDraw";
    refusal = {"needMuralPlans", "bad_action"};
    return {};
}

void Mural::InteractionAborted(InteractiveObject* other)
{
    for (Ref<Villager>& villager : m_bringing)
        if (villager.Get() == other)
            villager.Clear();
}

bool Mural::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    if (GetState() == State::CrackFilled && villager && villager->SkillResearch() < GameSettings::masterSkillLevel)
        return Refuse(villager, failure, "researchSkill", "eSayNotEnoughResearchSkill");
    return InteractiveObject::MeetsRequirement(villager, failure, defaultTrue);
}

bool Mural::MeetsCraftedObjectRequirement(Villager*, const std::string& item, std::string&, bool)
{
    for (size_t i = 0; i < paints.size(); ++i)
        if (item == paints[i].item)
            return GetState() == State::Primed && !HasPaint(i) && !m_bringing[i];
    return false;
}

void Mural::HandleGive(Villager*, const std::string& item)
{
    if (GetState() == State::Painted)
        return;
    for (const Paint& paint : paints)
        if (item == paint.item && !std::exchange((*save).*paint.given, true))
            Change(GetRedPaint() && GetBluePaint() && GetGreenPaint() ? State::Painted : GetState());
}

bool Mural::AdvanceState(Villager* source)
{
    if (!source)
        return true;
    if (source->IsDoingPlan("krakendebris-plan") && krakenDebris)
    {
        krakenDebris->HandleDebrisUsed();
        if (krakenDebris->GetRocksLeft() == 0 && GetState() == State::None)
            Change(State::CrackFilled);
    }
    else if (source->IsDoingPlan("muralPlansDraw") && GetState() == State::CrackFilled)
        Change(State::Primed);
    return true;
}

/*
 * Takes a wall through the stages None, CrackFilled, Primed and Painted and shows the scene parts
 * that belong to each. Rocks end the first stage, a villager's drawn plans the second, and the
 * last missing paint the third. These steps go through Change, which sets the stage, saves and
 * redraws in that order, so what is shown follows from the record.
 */
#include "puzzles/Mural.h"

#include "buildings/ScienceBoard.h"
#include "data/GameSettings.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/GameInputControl.h"
#include "foundation/Utils.h"
#include "puzzles/KrakenGarden.h"
#include "villagers/People.h"
#include "villagers/PeopleAtWork.h"
#include "world/Taking.h"

REGISTER_COMPONENT(Mural);

using State = MuralPaintState;

namespace
{
// A name that is neither red nor blue counts as green, so callers must pass paint names, as the
// rows in Takings do.
bool MuralSave::*PaintOf(const std::string& item)
{
    return item == "redpaint_resource" ? &MuralSave::redPaint : item == "bluepaint_resource" ? &MuralSave::bluePaint : &MuralSave::greenPaint;
}
}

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
    // With all three flags set, PaintWanted gives 0 for each paint, so a record still at Primed
    // could not reach Painted by a delivery. It is brought forward before UpdateState reads the
    // stage.
    if (save->redPaint && save->bluePaint && save->greenPaint)
        save->SetMuralState(State::Painted);
    UpdateState();
}

bool Mural::HasPlans() const { return scienceBoard && scienceBoard->GetHasMuralPlansCompleted(); }

void Mural::UpdateState()
{
    // Once Painted, the getters say yes to all three colours. Without isPrimed the single layers
    // would be shown together with the full picture.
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
        BecomeSight();
}

void Mural::Change(MuralPaintState state)
{
    save->SetMuralState(state);
    Save();
    UpdateState();
}

std::string Mural::ObserveString(Villager*)
{
    if (GetState() == State::None)
        return "muralObsFracture";
    if (GetState() == State::CrackFilled)
        return HasPlans() ? "muralIsBlank" : "needMuralPlans";
    return GetState() == State::Primed ? "muralNeedsPaint" : "muralTouched";
}

void Mural::TouchStart(GameInputControl* handler)
{
    if (GetState() == State::None)
        Report(Utils::Localize("muralDebrisInfo", {std::to_string(krakenDebris ? krakenDebris->GetRocksLeft() : 0)}));
    else
        Report(Utils::Localize(ObserveString(nullptr)) + StillMissing());
    if (handler)
        handler->SkipThisObject();
}

// ---- Villagers

std::string Mural::DecidePlan(const Villager*, Refusal& refusal) const
{
    // Cleared first, so outside CrackFilled an empty plan comes without a reason, while missing
    // plans give one.
    refusal = {};
    if (GetState() != State::CrackFilled)
        return {};
    if (HasPlans())
        return "muralPlansDraw";
    refusal = {"needMuralPlans", "bad_action"};
    return {};
}

bool Mural::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    // Drawing the plans takes a master researcher. Without a villager the skill isn't tested and
    // the base class decides.
    if (GetState() == State::CrackFilled && villager && SkillOf(villager, SkillType::research) < GameSettings::masterSkillLevel)
        return Refuse(villager, failure, "researchSkill", "eSayNotEnoughResearchSkill");
    return InteractiveObject::MeetsRequirement(villager, failure, defaultTrue);
}

std::span<const Taking> Mural::Takings() const
{
    static constexpr Taking rows[] = {
        Takes<&Mural::RocksWanted, &Mural::AddRock>(KrakenDebris::rock),
        Takes<&Mural::PaintWanted, &Mural::AddPaint>("redpaint_resource", "muralPaint"),
        Takes<&Mural::PaintWanted, &Mural::AddPaint>("bluepaint_resource", "muralPaint"),
        Takes<&Mural::PaintWanted, &Mural::AddPaint>("greenpaint_resource", "muralPaint"),
    };
    return rows;
}

int Mural::RocksWanted() const { return GetState() != State::None ? 0 : krakenDebris ? krakenDebris->GetRocksLeft() : 1; }

// A delivery that finds 3 or 2 rocks left changes nothing here; the one that finds 1 fills the
// crack.
void Mural::AddRock()
{
    // This one is still counted.
    if (krakenDebris && krakenDebris->GetRocksLeft() <= 1)
        Change(State::CrackFilled);
}

// The bool becomes 1 or 0, so each colour is asked for once.
int Mural::PaintWanted(const std::string& item) const { return GetState() == State::Primed && !HasPaint(PaintOf(item)); }

void Mural::AddPaint(const std::string& item)
{
    (*save).*PaintOf(item) = true;
    // Before the last colour the current stage is passed again, because the new flag still has to
    // be saved and shown.
    Change(GetRedPaint() && GetBluePaint() && GetGreenPaint() ? State::Painted : GetState());
}

bool Mural::AdvanceState(Villager* source)
{
    // The stage is tested too, so that a second villager who finishes drawing later can't set a
    // Painted wall back to Primed.
    if (IsDoing(source, "muralPlansDraw") && GetState() == State::CrackFilled)
        Change(State::Primed);
    return true;
}

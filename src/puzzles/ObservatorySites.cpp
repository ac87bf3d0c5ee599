/*
 * Runs the places that supply the observatory: rubble to search and blow up, pieces that two
 * villagers carry, and a trunk with a part inside. A dig site keeps its own two flags, and the
 * pieces below it read them to know if they are uncovered. Whether a piece is delivered is read
 * from the observatory, not stored here. For carrying, PairJob hands out the roles, AdvanceState
 * starts and ends the walk, and LateUpdate moves partner and piece after the leader. A carry can
 * also end early through InteractionAborted, which must undo what the start has shown.
 */
#include "puzzles/ObservatorySites.h"

#include "buildings/ScienceBoard.h"
#include "data/GameSettings.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/Utils.h"
#include "persistence/QuestSaves.h"
#include "presentation/EffectsController.h"
#include "puzzles/Observatory.h"
#include "puzzles/QuestCreatures.h"
#include "villagers/People.h"
#include "villagers/PeopleAtWork.h"
#include "villagers/VillagerAnimationController.h"
#include "world/IslandDepth.h"
#include "world/Taking.h"

// HeavyPiece and Idol are abstract and are not registered; just the concrete kinds are.
REGISTER_COMPONENT(Digsite);
REGISTER_COMPONENT(ObservatoryWoodLog);
REGISTER_COMPONENT(SunIdol);
REGISTER_COMPONENT(MoonIdol);
REGISTER_COMPONENT(ObservatoryTreeTrunk);

namespace
{
constexpr const char* boomstick = "boomstick_resource";
}

// ---- Dig sites

std::span<const Field> Digsite::Fields()
{
    static constexpr Field fields[] = {BASE_FIELDS(InteractiveObject), FIELD(Digsite, "toActivate", toActivate), FIELD(Digsite, "hole", hole)};
    return fields;
}

std::span<const Reading> Digsite::Readings()
{
    static constexpr Reading readings[] = {
        READING(Digsite, "revealed", GetRevealed),
        READING(Digsite, "exploded", GetExploded),
        OTHER_READINGS_ARE_ZERO,
    };
    return readings;
}

void Digsite::OnSaveLoaded()
{
    SetZ(0);
    UpdateState();
}

bool Digsite::GetRevealed() const { return save->revealed; }
bool Digsite::GetExploded() const { return save->exploded; }

// A site that is switched off hides what lies below it too. The check for the explosion is needed
// because UpdateState switches off a blown-up site as well, and its find must stay visible.
void Digsite::OnVillagePrep(bool)
{
    if (!Object().IsActiveSelf() && toActivate && !GetExploded())
        toActivate->Object().SetActive(false);
}

// Revealed but not exploded shows the hole and keeps the find hidden. After the explosion the find
// appears and the site itself goes, while the hole stays.
void Digsite::UpdateState()
{
    SetShown(hole, GetRevealed());
    SetShown(toActivate, GetExploded());
    Object().SetActive(!GetExploded());
}

void Digsite::TouchStart(GameInputControl* handler)
{
    if (GetRevealed())
        Report(Utils::Localize(ObserveString(nullptr)));
    InteractiveObject::TouchStart(handler);
}

std::string Digsite::DecidePlan(const Villager*, Refusal& refusal) const
{
    refusal = {};
    if (VillagerInteractingCount() >= 2)
    {
        refusal = {"eTooManyInteractionThe", "bad_action"};
        return {};
    }
    if (!GetRevealed())
        return "DigsiteInspect";
    // Nothing is left to do here, so there is neither a plan nor a reason for the refusal.
    if (GetExploded())
        return {};
    // For somebody who comes without the explosive. Bringing it is handled by the row in Takings.
    refusal = {"DigsiteInspectNeedExplosive", "bad_action"};
    return {};
}

// The two stages want different people: looking in is refused above ageAdult, blasting below it.
// Somebody of exactly ageAdult passes both age checks. Without a villager just the base rules
// count.
bool Digsite::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    if (villager)
    {
        if (!GetRevealed() && AgeOf(villager) > GameSettings::ageAdult)
            return Refuse(villager, failure, "tooOld", "eSayTooOldCantFit");
        if (GetRevealed() && AgeOf(villager) < GameSettings::ageAdult)
            return Refuse(villager, failure, "tooYoung", "eSayTooYoung");
        if (GetRevealed() && SkillOf(villager, SkillType::construction) < GameSettings::masterSkillLevel)
            return Refuse(villager, failure, "constructionSkill", "eSayNotEnoughConstructionSkill");
    }
    return InteractiveObject::MeetsRequirement(villager, failure, defaultTrue);
}

std::span<const Taking> Digsite::Takings() const
{
    // The explosive has a use between the two stages, when AwaitsExplosive holds: before the
    // discovery or after the blast it does not.
    static constexpr Taking rows[] = {Takes<&Digsite::AwaitsExplosive, &Digsite::Explode>(boomstick, "DigsiteExplode")};
    return rows;
}

void Digsite::Explode()
{
    EffectsController::Spawn("RockTopple", Object().Position());
    EffectsController::Spawn("VolcanoRockExplode", Object().Position());
    // Set before UpdateState, which reads the flag to show the find and switch this object off.
    save->exploded = true;
    Save();
    UpdateState();
}

bool Digsite::AdvanceState(Villager*)
{
    save->revealed = true;
    UpdateState();
    Save();
    return true;
}

// ---- Carried by two

std::span<const Field> HeavyPiece::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(HeavyPiece, "observatory", observatory),
        FIELD(HeavyPiece, "digSite", digSite),
        FIELD(HeavyPiece, "moveOffset", moveOffset),
        FIELD(HeavyPiece, "carried", carried),
    };
    return fields;
}

// A piece without a dig site counts as covered and so stays hidden, unless its kind overrides
// this.
bool HeavyPiece::IsUncovered() const { return digSite && digSite->GetExploded(); }

void HeavyPiece::UpdateState()
{
    Object().SetActive(ActiveForChapter() && IsUncovered() && !IsDelivered());
}

std::string HeavyPiece::DecidePlan(const Villager* source, Refusal& refusal) const
{
    refusal = {};
    // The check for null matters: with no leader at work, PairJob would find null equal to null
    // and answer with the leader's plan. Otherwise the first to ask is told to wait, the second
    // gets the first leader's plan, and a third is refused while both are there.
    return source ? m_carrying.Decide(source, refusal) : "";
}

bool HeavyPiece::AdvanceState(Villager* source)
{
    // Noted before Advance, which forgets both carriers when the carrying ends. They are still
    // needed then to empty their hands.
    const std::array before = {m_carrying.Leader(), m_carrying.Partner()};
    const PairJob::Step step = m_carrying.Advance(source);
    if (step == PairJob::Step::Begins)
    {
        DisablePointOfInterest(true);
        // The trail starts where the leader stands, so that his first stride is measured from
        // there.
        m_footsteps = {ObjectOf(*m_carrying.Leader()).Position()};
        ShowInHands({m_carrying.Leader(), m_carrying.Partner()}, true);
    }
    else if (step == PairJob::Step::Ends)
    {
        ShowInHands(before, false);
        // The source is the leader here, as PairJob ends the job for nobody else.
        if (observatory)
            observatory->HandleGive(source, Thing());
    }
    // False just while the leader has no partner yet. A step that is nothing to the pair still
    // counts as done.
    return step != PairJob::Step::Waits;
}

void HeavyPiece::ShowInHands(const std::array<Villager*, 2>& carriers, bool inHands)
{
    // On putting the piece down, somebody who has something else in his hands keeps the carrying
    // pose.
    for (Villager* carrier : carriers)
        if (VillagerAnimationController* figure = FigureOf(carrier))
            figure->SetCarrying(inHands || HasFullHands(carrier));
    // The piece has two pictures, one lying and one carried, and they are switched in opposite
    // directions.
    SetShown(carried, inHands);
    if (mySprite)
        mySprite->SetEnabled(!inHands);
}

void HeavyPiece::LateUpdate()
{
    const Villager* leader = m_carrying.Leader();
    Villager* partner = m_carrying.Partner();
    if (!m_carrying.IsUnderWay() || !leader)
        return;
    const Vector2 ahead = ObjectOf(*leader).Position();
    // The partner moves first, so that the angle and depth below use his new place.
    if (partner)
        Follow(*partner, ahead);
    // Without a partner both ends coincide, which gives a tilt of 0 and keeps the last side.
    const Vector2 behind = partner ? Vector2(ObjectOf(*partner).Position()) : ahead;
    Object().SetPosition(Vector3(ahead) + moveOffset);
    SetZ(-1);
    // Who walks up or down the picture keeps the side, and so does who looks round on arrival.
    constexpr float sideways = 6;
    // With x at 100 and 97 the gap of 3 changes nothing; at 100 and 40 the leader goes right.
    if (std::abs(ahead.x - behind.x) > sideways)
        m_goesRight = ahead.x > behind.x;
    Object().SetLocalRotation(ahead == behind ? 0 : Tilt(ahead, behind, !m_goesRight));
    if (!carried)
        return;
    carried->flipX = !m_goesRight;
    // Before both when they walk to the side; else the one further down the picture hides its end.
    constexpr float before = 12;
    const Vector3 hands = Object().Position();
    // With both at y 100 the depth is taken at 88, before both. With one at 130 and the other at
    // 70 it is also 88, so the piece covers the upper one and the lower one covers it.
    carried->Object().SetPosition({hands.x, hands.y, IslandDepth((ahead.y + behind.y) / 2 - before)});
}

// Moves the partner along the leader's recorded path instead of straight at him, so he takes the
// same corners. He stands still when the leader does, and also while the path between them is no
// longer than apart.
void HeavyPiece::Follow(Villager& partner, Vector2 leader)
{
    constexpr float apart = 64; // as the pictures have it
    constexpr float hurry = 1.5f;
    const Vector2 from = ObjectOf(partner).Position();
    // Measured from the last recorded footstep, so it must be taken before the new one is added.
    const float stride = Distance(m_footsteps.empty() ? from : m_footsteps.back(), leader);
    if (stride == 0)
        return;
    m_footsteps.push_back(leader);
    float way = 0;
    for (Vector2 last = from; const Vector2 step : m_footsteps)
        way += Distance(std::exchange(last, step), step);
    Vector2 place = from;
    // He closes the gap to 64 but goes at most 1.5 times the leader's stride. With 100 of path and
    // a stride of 10 that is the smaller of 36 and 15, so 15. With 70 of path it is 6. A negative
    // rest skips the loop.
    for (float left = std::min(way - apart, stride * hurry); left > 0 && !m_footsteps.empty();)
    {
        const float next = Distance(place, m_footsteps.front());
        // With 15 left and footsteps 9 and then 10 further on, he reaches the first, which is
        // dropped, and goes 6 / 10 of the way to the second. That one stays in the trail for the
        // next frame.
        place = next > left ? Lerp(place, m_footsteps.front(), left / next) : m_footsteps.front();
        if (next <= left)
            m_footsteps.pop_front();
        left -= next;
    }
    // Not moved, so he keeps the way he faces.
    if (place == from)
        return;
    PutAt(&partner, Vector3(place));
    if (VillagerAnimationController* figure = FigureOf(&partner))
        figure->SetMoveAndFace(Vector3(place - from));
}

float HeavyPiece::Tilt(Vector2 leader, Vector2 partner, bool) const { return Utils::ZAngle(partner - leader); }

void HeavyPiece::InteractionAborted(InteractiveObject* other)
{
    // Abort clears both names, so they are noted first. It answers false unless the carrying is
    // under way and the one leaving is part of it; then the piece is left as it is.
    const std::array before = {m_carrying.Leader(), m_carrying.Partner()};
    if (!m_carrying.Abort(AsVillager(other)))
        return;
    ShowInHands(before, false);
    // It drops where the one who leaves is, be it leader or partner. The tilt from the walk is
    // taken back so that it lies flat, and it can be used again.
    LieAt(other->Object().Position());
    Object().SetLocalRotation(0);
    SetUsable(true);
}

// ---- The log

std::span<const Field> ObservatoryWoodLog::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(HeavyPiece),
        FIELD(ObservatoryWoodLog, "bear", bear),
        FIELD(ObservatoryWoodLog, "scienceBoard", scienceBoard),
    };
    return fields;
}

bool ObservatoryWoodLog::IsCarved() const { return observatory && observatory->GetTreeTrunkState() != TreeTrunkState::normal; }
// Relies on the later stages having higher values than moved. Without an observatory the log is
// neither carved nor delivered.
bool ObservatoryWoodLog::IsDelivered() const { return observatory && observatory->GetTreeTrunkState() >= TreeTrunkState::moved; }
// Measured from partner to leader, the reverse of the base. For an angle of 10 this gives 44, or
// -46 when flipped.
float ObservatoryWoodLog::Tilt(Vector2 leader, Vector2 partner, bool flipped) const { return Utils::ZAngle(leader - partner) + 34 - (flipped ? 90 : 0); }

// Names the first obstacle in the order bear, plans, place, carving. A missing bear or dig site is
// no obstacle, but a missing science board counts as no plans.
std::string ObservatoryWoodLog::State() const
{
    if (bear && !bear->GetIsAway())
        return "observatoryWoodBearPresent";
    if (!scienceBoard || !scienceBoard->GetHasObservatoryPlansCompleted())
        return "observatoryWoodNoPlans";
    if (digSite && !digSite->GetExploded())
        return "observatoryNeedLocation";
    return IsCarved() ? "observatorylogTouched" : "observatoryWoodHeavy";
}

void ObservatoryWoodLog::UpdateState()
{
    // The base decides whether the log is there at all; the picture depends on the carving alone.
    HeavyPiece::UpdateState();
    if (mySprite)
        mySprite->sprite = IsCarved() ? "Carved-Log" : "Log";
}

bool ObservatoryWoodLog::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    if (bear && !bear->GetIsAway())
        return Refuse(villager, failure, "observatoryWoodBearPresent", "observatoryWoodBearPresent");
    if (!scienceBoard || !scienceBoard->GetHasObservatoryPlansCompleted())
        return Refuse(villager, failure, "observatoryWoodNoPlans", "observatoryWoodNoPlans");
    return InteractiveObject::MeetsRequirement(villager, failure, defaultTrue);
}

std::string ObservatoryWoodLog::DecidePlan(const Villager* source, Refusal& refusal) const
{
    // Place and carving must be settled before the base is asked, which would otherwise hand out
    // the plans for carrying an uncarved log.
    if (digSite && !digSite->GetExploded())
        refusal = {"observatoryNeedLocation", "bad_action"};
    else if (!IsCarved())
        refusal = {VillagerInteractingCount() > 1 ? "eTooManyInteractionThe" : "observatoryWoodHeavy", "bad_action"};
    else
        return HeavyPiece::DecidePlan(source, refusal);
    return {};
}

bool ObservatoryWoodLog::AdvanceState(Villager* source)
{
    // The observatory's state picks the meaning of the step: carving first, carrying from then on.
    if (IsCarved())
        return HeavyPiece::AdvanceState(source);
    if (observatory)
        observatory->HandleLogCarved();
    return true;
}

// ---- Idols

bool Idol::HasPlace() const { return observatory && observatory->GetFramingNeeded() == 0; }

std::string Idol::DecidePlan(const Villager* source, Refusal& refusal) const
{
    // Checked before PairJob is asked, so nobody is told to wait for a partner while there is no
    // room for the idol.
    if (HasPlace())
        return HeavyPiece::DecidePlan(source, refusal);
    refusal = {"observatoryIdolNotReady", "bad_action"};
    return {};
}

std::string Idol::Introduction() const { return HasPlace() ? HeavyPiece::Introduction() : Utils::Localize("observatoryIdolNotReady"); }

bool SunIdol::IsDelivered() const { return observatory && observatory->GetSunMonument(); }
bool MoonIdol::IsDelivered() const { return observatory && observatory->GetMoonMonument(); }

// ---- The trunk

std::span<const Field> ObservatoryTreeTrunk::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(ObservatoryTreeTrunk, "observatory", observatory),
        FIELD(ObservatoryTreeTrunk, "cogHole", cogHole),
    };
    return fields;
}

// The trunk can be worked on while the cog is still inside and the mirror and both idols are in
// place. If one of these is missing it is something to look at. Once the cog is gone it shows the
// hole and stays a sight.
void ObservatoryTreeTrunk::UpdateState()
{
    if (!observatory)
        return;
    const bool isTaken = !Keeps("cogpiece");
    SetShown(cogHole, isTaken);
    if (!isTaken && observatory->GetMirrorPlaced() && observatory->GetSunMonument() && observatory->GetMoonMonument())
        SetUsable(true);
    else
        BecomeSight();
}

std::string ObservatoryTreeTrunk::ObserveMessage()
{
    // As a sight it has two texts, one while the cog is inside and one after. This returns the
    // key, whereas Introduction makes the same choice and localizes it.
    return !IsSight() ? InteractiveObject::ObserveMessage() : Keeps("cogpiece") ? "treetrunkLater" : "treetrunkCut";
}

std::string ObservatoryTreeTrunk::Introduction() const
{
    return !IsSight() ? InteractiveObject::Introduction() : Utils::Localize(Keeps("cogpiece") ? "treetrunkLater" : "treetrunkCut");
}

// The answer is 1 or 0 and ignores which thing is asked for. It turns 0 when the state passes
// moved, and is 0 without an observatory.
int ObservatoryTreeTrunk::Holds(const std::string&) const { return observatory && observatory->GetTreeTrunkState() <= TreeTrunkState::moved; }

bool ObservatoryTreeTrunk::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    failure.clear();
    const Villager* first = VillagerInteractingWith(0);
    // One at a time: whoever came first may go on, and others are turned away with an empty
    // failure, as it was cleared above. Without a villager the answer is also false while somebody
    // is at it.
    return (!first || first == villager) && InteractiveObject::MeetsRequirement(villager, failure, defaultTrue);
}

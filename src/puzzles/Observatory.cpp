/*
 * Runs a building site from a fallen tree to a hoisted telescope and then to research. Items come
 * in through Takings, where a test of what is wanted stands before Add; work is chosen by
 * DecidePlan, checked by MeetsRequirement and counted by AdvanceState. Both ways change the saved
 * record and end in Change, which saves and redraws from it. The trunk goes from normal through
 * cut, moved and cogPlaced to hoisted, and the comparisons with < and >= rely on the enum having
 * that order.
 */
#include "puzzles/Observatory.h"

#include "data/GameSettings.h"
#include "data/ObjectProperties.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/Utils.h"
#include "persistence/GameSaveResearch.h"
#include "puzzles/ObservatorySites.h"
#include "villagers/People.h"
#include "villagers/PeopleAtWork.h"
#include "world/CollisionPrintShape.h"
#include "world/MapEffectsController.h"
#include "world/Taking.h"

#include <numbers>

REGISTER_COMPONENT(Observatory);

using Trunk = TreeTrunkState;

namespace
{
// These are compared with std::string, which compares the text. Comparing two of these pointers
// with each other would compare addresses.
constexpr const char *lens = "polishedmirror", *telescope = "telescope", *bamboo = "bamboo_resource", *glass = "unpolishedmirror_resource";
}

std::span<const Field> Observatory::Fields()
{
    // Static, because the span that is returned only points at the entries.
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(Observatory, "woodLog", woodLog),
        FIELD(Observatory, "treeTrunk", treeTrunk),
        FIELD(Observatory, "digSite", digSite),
        FIELD(Observatory, "sunIdolWorld", sunIdolWorld),
        FIELD(Observatory, "moonIdolWorld", moonIdolWorld),
        FIELD(Observatory, "woodLogMoved", woodLogMoved),
        FIELD(Observatory, "woodLogPlaced", woodLogPlaced),
        FIELD(Observatory, "woodLogMirror", woodLogMirror),
        FIELD(Observatory, "cogs", cogs),
        FIELD(Observatory, "bambooBase1", bambooBase1),
        FIELD(Observatory, "bambooBase2", bambooBase2),
        FIELD(Observatory, "bambooBase3", bambooBase3),
        FIELD(Observatory, "bambooBase4", bambooBase4),
        FIELD(Observatory, "mirror", mirror),
        FIELD(Observatory, "sunIdol", sunIdol),
        FIELD(Observatory, "moonIdol", moonIdol),
        FIELD(Observatory, "sunBase", sunBase),
        FIELD(Observatory, "moonBase", moonBase),
        FIELD(Observatory, "baseCircle", baseCircle),
    };
    return fields;
}

std::span<const Reading> Observatory::Readings()
{
    static constexpr Reading readings[] = {
        READING(Observatory, "tree trunk", GetTreeTrunkInteger),
        READING(Observatory, "framing", GetFraming),
        READING(Observatory, "framing needed", GetFramingNeeded),
        READING(Observatory, "has mirror", GetHasUnpolishedMirror),
        READING(Observatory, "polish", GetMirrorPolishProgress),
        READING(Observatory, "polish needed", GetMirrorPolishNeeded),
        READING(Observatory, "mirror placed", GetMirrorPlaced),
        READING(Observatory, "sun monument", GetSunMonument),
        READING(Observatory, "moon monument", GetMoonMonument),
        READING(Observatory, "finished", GetFinished),
        OTHER_READINGS_ARE_ZERO,
    };
    return readings;
}

void Observatory::OnSaveLoaded()
{
    SetZ(0);
}

// What is still missing, held at 0 when there is more than enough: of 10 wanted, 4 there leave 6
// and 12 leave 0. Without properties nothing is missing.
int Observatory::GetFramingNeeded() const { return std::max(0, (properties ? properties->startingCount : 0) - GetFraming()); }
int Observatory::GetMirrorPolishNeeded() const { return std::max(0, (properties ? properties->stepsToCompleted : 0) - GetMirrorPolishProgress()); }

// InteractWithObject goes no further without one of these: research once finished, a mirror to
// polish, a polished one to mount, or a telescope to hoist.
bool Observatory::HasWork() const
{
    const bool canMount = GetMirrorPolishNeeded() == 0 && !GetMirrorPlaced();
    const bool canHoist = GetMirrorPlaced() && GetTreeTrunkState() == Trunk::cogPlaced;
    return GetFinished() || (GetHasUnpolishedMirror() && GetMirrorPolishNeeded() > 0) || canMount || canHoist;
}

// ---- Looks

void Observatory::UpdateState()
{
    if (digSite && !digSite->GetExploded())
        Object().SetActive(false);
    if (collisionPrintShape && IsOnTheIsland())
        collisionPrintShape->PrintShape();
    const Trunk trunk = GetTreeTrunkState();
    // The lens being in place decides between the moved log and the placed one, so these two are
    // never shown together. The placed one also disappears while a telescope is away.
    SetShown(woodLogMoved, trunk >= Trunk::moved && !GetMirrorPlaced());
    SetShown(woodLogPlaced, GetMirrorPlaced() && trunk != Trunk::hoisted && Away(telescope) == 0);
    SetShown(woodLogMirror, trunk == Trunk::hoisted);
    SetShown(cogs, trunk >= Trunk::cogPlaced);
    const int full = properties ? properties->startingCount : 0;
    // Progress rounded to quarters: 4 of 10 gives 1.6 and so 2. The 4.0 keeps the division from
    // dropping the fraction, and the test of full avoids dividing by zero.
    const long quarters = full > 0 ? std::lrint(4.0 * GetFraming() / full) : 0;
    long base = 0;
    // base is raised before it is compared, so the parts count as 1 to 4. With 2 quarters the
    // first two are shown.
    for (const Ref<SceneObject>& bamboo : {bambooBase1, bambooBase2, bambooBase3, bambooBase4})
        SetShown(bamboo, quarters >= ++base);
    SetShown(sunIdol, GetSunMonument());
    SetShown(moonIdol, GetMoonMonument());
    SetShown(mirror, GetHasUnpolishedMirror() && !GetMirrorPlaced() && Away(lens) == 0);
    if (mirror)
        mirror->sprite = GetMirrorPolishNeeded() == 0 ? "polished_mirror" : "unpolished_mirror";
    // The other sites come last, after this object's own looks are set. Their UpdateState must not
    // call this one in turn, or the two would never end.
    for (InteractiveObject* site : std::initializer_list<InteractiveObject*>{woodLog.Get(), sunIdolWorld.Get(), moonIdolWorld.Get(), treeTrunk.Get()})
        if (site)
            site->UpdateState();
}

// Moves the idols and their bases round an ellipse by the time of day. UpdateState doesn't do
// this, so it has to be called separately as the day goes on.
void Observatory::SetIdols()
{
    constexpr float pi = std::numbers::pi_v<float>;
    // A whole unit of DayTime is one full turn. At 0 the angle is just under a quarter turn, which
    // puts the sun near the lowest point because y is negated below; at 0.5 it is near the top.
    const float angle = 2 * pi * static_cast<float>(MapEffectsController::DayTime()) + pi / 2 - 0.01f;
    const auto place = [this](const Ref<SpriteRenderer>& base, const Ref<SpriteRenderer>& idol, float at) {
        const Vector2 way{std::cos(at) * baseCircle.width / 2, -std::sin(at) * baseCircle.height / 2};
        // On the lower half of their way they pass before the building.
        const float before = way.y <= 0 ? -0.002f : 0.0002f;
        // The idol sits 10 above its base and slightly nearer to the viewer, so that the base
        // doesn't cover it.
        for (const Ref<SpriteRenderer>& part : {base, idol})
            if (part)
                part->Object().SetLocalPosition({baseCircle.x + way.x, baseCircle.y + way.y + (part == idol ? 10.0f : 0.0f),
                    before - (part == idol ? 0.0001f : 0.0f)});
    };
    place(sunBase, sunIdol, angle);
    // Half a turn further on, so the moon is always opposite the sun.
    place(moonBase, moonIdol, angle + pi);
}

std::string Observatory::ObserveMessage()
{
    if (GetFinished())
        return InteractiveObject::ObserveMessage();
    if (GetHasUnpolishedMirror() && GetMirrorPolishNeeded() > 0)
        return "observatoryObsMirror";
    // The questions follow the order of building, and the first one unmet gives the message. With
    // the log, the frame and a polished mirror there but the mirror not placed, it is
    // "observatoryMirrorReady".
    return GetTreeTrunkState() < Trunk::moved     ? "observatoryNeedsLog"
        : GetFramingNeeded() > 0                  ? "observatoryNeedsFrame"
        : !GetHasUnpolishedMirror()               ? "observatoryNeedsMirror"
        : !GetMirrorPlaced()                      ? "observatoryMirrorReady"
        : !GetSunMonument() || !GetMoonMonument() ? "observatoryNeedsIdols"
        : GetTreeTrunkState() < Trunk::cogPlaced  ? "observatoryNeedCog"
                                                  : "observatoryLensReady";
}

void Observatory::TouchStart(GameInputControl* handler)
{
    Report(Utils::Localize(ObserveMessage()) + StillMissing());
    InteractiveObject::TouchStart(handler);
}

// ---- What is brought

void Observatory::Change()
{
    Save();
    UpdateState();
}

void Observatory::HandleLogCarved()
{
    // A late call must not set a trunk that has been moved or hoisted back to cut.
    if (GetTreeTrunkState() != Trunk::normal)
        return;
    save->SetTrunkState(Trunk::cut);
    Change();
}

std::span<const Taking> Observatory::Takings() const
{
    static constexpr Taking rows[] = {
        Takes<&Observatory::BambooWanted, &Observatory::Add>(bamboo, "observatoryGive"),
        Takes<&Observatory::IsWanted, &Observatory::Add>(glass, "observatoryGive"),
        Takes<&Observatory::IsWanted, &Observatory::Add>(lens),
        Takes<&Observatory::IsWanted, &Observatory::Add>(telescope),
        Takes<&Observatory::IsWanted, &Observatory::Add>("fallentree"),
        Takes<&Observatory::IsWanted, &Observatory::Add>("sunidol"),
        Takes<&Observatory::IsWanted, &Observatory::Add>("moonidol"),
        Takes<&Observatory::IsWanted, &Observatory::Add>("cogpiece"),
    };
    return rows;
}

// A scene without a dig site counts as cleared.
bool Observatory::HasPlace() const { return !digSite || digSite->GetExploded(); }
// Bamboo goes by number and not by yes or no, and is asked for while the trunk is at moved.
int Observatory::BambooWanted() const { return HasPlace() && GetTreeTrunkState() == Trunk::moved ? GetFramingNeeded() : 0; }

bool Observatory::IsWanted(const std::string& item) const
{
    const Trunk trunk = GetTreeTrunkState();
    if (!HasPlace())
        return false;
    // The last branch stands for the cog, so a name outside Takings would be treated as one.
    // Whether the lens is polished isn't tested here but in Holds.
    return item == glass       ? trunk >= Trunk::moved && !GetHasUnpolishedMirror()
        : item == lens         ? !GetMirrorPlaced()
        : item == telescope    ? trunk == Trunk::cogPlaced
        : item == "fallentree" ? trunk == Trunk::cut
        : item == "sunidol"    ? !GetSunMonument()
        : item == "moonidol"   ? !GetMoonMonument()
                               : trunk == Trunk::moved;
}

// Doesn't test the stage itself; the wanted tests in Takings have to come first, or a trunk state
// could be skipped. The long choice yields the field itself and not a copy, so the assignment
// reaches the record. Names not listed end at the moon idol.
void Observatory::Add(const std::string& item)
{
    if (item == bamboo)
        ++save->framing;
    else if (item == telescope || item == "fallentree" || item == "cogpiece")
        save->SetTrunkState(item == telescope ? Trunk::hoisted : item == "fallentree" ? Trunk::moved : Trunk::cogPlaced);
    else
        (item == glass ? save->hasMirror : item == lens ? save->mirrorPlaced : item == "sunidol" ? save->sunIdol : save->moonIdol) = true;
    Change();
}

int Observatory::Holds(const std::string& thing) const
{
    // Anything but the lens is taken for the telescope. The lens can leave while it is polished
    // and not mounted, and IsWanted asks for it until it is mounted, so it can be fetched here and
    // brought back here.
    return thing == lens ? GetHasUnpolishedMirror() && GetMirrorPolishNeeded() == 0 && !GetMirrorPlaced()
                         : GetMirrorPlaced() && GetTreeTrunkState() == Trunk::cogPlaced;
}

// ---- Work

std::string Observatory::DecidePlan(const Villager*, Refusal& refusal) const
{
    refusal = {};
    const Trunk trunk = GetTreeTrunkState();
    // Polishing comes before mounting and mounting before hoisting. A hoisted telescope passes
    // through this block without a plan and reaches the research below.
    if (GetHasUnpolishedMirror())
    {
        if (GetMirrorPolishNeeded() > 0)
            return "observatoryPolishMirror";
        if (trunk == Trunk::normal)
        {
            refusal = {"observatoryMirrorNotReady", "bad_action"};
            return {};
        }
        if (!GetMirrorPlaced())
            return "observatoryPlaceMirror";
        if (trunk == Trunk::cogPlaced)
            return "observatoryPlaceTelescope";
    }
    if (GetFinished())
        return "observatoryResearch";
    refusal = {"eSayConfused", "confused"};
    return {};
}

bool Observatory::InteractWithObject(Vector3 source, InteractiveObject* other, bool userInteraction)
{
    return HasWork() && InteractiveObject::InteractWithObject(source, other, userInteraction);
}

bool Observatory::AdvanceState(Villager* source)
{
    // Tested again on finishing, because two villagers may polish at once: with 1 step missing,
    // the first adds it and the second adds nothing.
    if (IsDoing(source, "observatoryPolishMirror") && GetMirrorPolishNeeded() > 0)
        ++save->mirrorPolish;
    Change();
    return true;
}

bool Observatory::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    const int master = GameSettings::masterSkillLevel;
    // Without a villager the skills count as met, but the tests of the research state still apply.
    const bool canBuild = !villager || SkillOf(villager, SkillType::construction) >= master;
    const bool canResearch = !villager || SkillOf(villager, SkillType::research) >= master;
    const bool knowsBuilding = GameSave::GetResearchState(SkillType::construction) > 3;
    const auto noBuilder = [&] { return Refuse(villager, failure, "constructionSkill", "eSayNotEnoughConstructionSkill"); };
    const auto noResearcher = [&] { return Refuse(villager, failure, "researchSkill", "eSayNotEnoughResearchSkill"); };
    const auto noBuildingTech = [&] { return Refuse(villager, failure, "constructionTech", "eSayNotEnoughConstructionTech"); };

    const Trunk trunk = GetTreeTrunkState();
    // The first branch that fits decides who may work. While the frame is unfinished at moved, a
    // builder is asked for even if a mirror is waiting to be polished.
    if (GetFramingNeeded() > 0 && trunk == Trunk::moved)
    {
        if (!knowsBuilding)
            return noBuildingTech();
        if (!canBuild)
            return noBuilder();
    }
    else if (trunk == Trunk::cogPlaced && GetMirrorPlaced())
    {
        if (!canBuild)
            return noBuilder();
    }
    else if (GetHasUnpolishedMirror())
    {
        if (GetMirrorPolishNeeded() > 0 && !canResearch)
            return noResearcher();
        // The counterpart of knowsBuilding for the other field: a state of 3 is refused and 4 is
        // enough. It applies once the polishing is done.
        if (GetMirrorPolishNeeded() == 0 && GameSave::GetResearchState(SkillType::research) <= 3)
            return Refuse(villager, failure, "researchTech", "eSayNotEnoughResearchTech");
    }
    else if (trunk >= Trunk::moved)
    {
        // The frame is complete but there is no mirror yet: this takes a master researcher and the
        // building technology together.
        if (!canResearch)
            return noResearcher();
        if (!knowsBuilding)
            return noBuildingTech();
    }
    return InteractiveObject::MeetsRequirement(villager, failure, defaultTrue);
}

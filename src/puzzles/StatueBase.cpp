// What the three statues have in common; StatueColours.cpp has what each does by itself.
#include "puzzles/StatueBase.h"

#include "engine/core/SceneObject.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/BoxCollider.h"
#include "engine/time/Time.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/GameInputControl.h"
#include "foundation/GameSystem.h"
#include "foundation/Utils.h"
#include "nature/Growth.h"
#include "persistence/QuestSaves.h"
#include "presentation/EffectsController.h"
#include "villagers/People.h"
#include "villagers/PeopleAtWork.h"
#include "world/CameraScene.h"
#include "world/CollisionPrintShape.h"
#include "world/Island.h"

namespace
{
constexpr float depth = 116; // out of which a part rises
constexpr float dust = 26;   // from the lower edge of the mask's picture to its middle
}

std::span<const Field> StatueBase::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(StatueBase, "partA", partA),
        FIELD(StatueBase, "partB", partB),
        FIELD(StatueBase, "partC", partC),
        FIELD(StatueBase, "mask", mask),
        FIELD(StatueBase, "glass", glass),
        FIELD(StatueBase, "kraken", kraken),
        FIELD(StatueBase, "chargingGlow", chargingGlow),
        FIELD(StatueBase, "lightningColor", lightningColor),
    };
    return fields;
}

std::span<const Reading> StatueBase::Readings()
{
    static constexpr Reading readings[] = {
        READING(StatueBase, "revealed", GetRevealed),
        READING(StatueBase, "has glass", GetHasGlass),
        READING(StatueBase, "part a", GetPartA),
        READING(StatueBase, "part b", GetPartB),
        READING(StatueBase, "part c", GetPartC),
        READING(StatueBase, "part a revealed for", GetPartARevealedFor),
        READING(StatueBase, "part b revealed for", GetPartBRevealedFor),
        READING(StatueBase, "part c revealed for", GetPartCRevealedFor),
    };
    return readings;
}

void StatueBase::OnSetup()
{
    AwaitVillagers();
}

void StatueBase::OnSaveLoaded()
{
    // Takes over the saved state before UpdateState compares the two, so a statue revealed in an
    // earlier session does not rise again on loading.
    revealed = save->revealed;
    // The shape is printed here only for a statue on the island that already has some part.
    if (IsOnTheIsland() && (GetPartA() || GetPartB() || GetPartC()) && collisionPrintShape)
        collisionPrintShape->PrintShape();
    UpdateState();
}

bool StatueBase::GetRevealed() const { return save->revealed; }
bool StatueBase::HasPart(Part part) const { return part == partOfA ? save->partA : part == partOfB ? save->partB : save->partC; }
bool StatueBase::GetHasGlass() const { return save->hasGlass; }
bool StatueBase::GetPartA() const { return save->partA; }
bool StatueBase::GetPartB() const { return save->partB; }
bool StatueBase::GetPartC() const { return save->partC; }
// Zero for a part that has not been placed; otherwise the time passed since it was. The other two
// work alike.
float StatueBase::GetPartARevealedFor() const { return GetPartA() ? Growth{save->partARevealed}.Passed() : 0; }
float StatueBase::GetPartBRevealedFor() const { return GetPartB() ? Growth{save->partBRevealed}.Passed() : 0; }
float StatueBase::GetPartCRevealedFor() const { return GetPartC() ? Growth{save->partCRevealed}.Passed() : 0; }

// ---- Looks

const Ref<SceneObject>& StatueBase::Piece(Part part) const
{
    return part == partOfA ? partA : part == partOfB ? partB : partC;
}

// The parts come in any order; each stands on those below it that are there already. One that comes out of the ground
// between others lifts what stands on it.
void StatueBase::StackParts()
{
    // Heights are read from the scene only on the first call. Afterwards the pieces have been
    // moved by this very method, so reading them again would add up the shifts.
    if (m_heights.empty())
        for (const Part part : allParts)
            m_heights.push_back(Piece(part) ? Piece(part)->LocalPosition().y : 0);
    // What the loop carries upwards: the thickness of absent parts, how far a rising part still
    // lets down those above it, and the level from which a part comes out.
    float missing = 0, lowered = 0, ground = m_heights.front();
    for (const Part part : allParts)
    {
        // A part's thickness is the distance to the next one's height; the topmost has nothing
        // above it and counts as 0.
        const float size = part + 1u < m_heights.size() ? m_heights[part + 1u] - m_heights[part] : 0;
        if (!HasPart(part))
        {
            missing += size;
            continue;
        }
        // With heights 40, 100 and 170 and the lowest part absent, the middle one belongs at 100 -
        // 60 = 40 and the top one at 170 - 60 = 110.
        const float place = m_heights[part] - missing, below = m_below[part];
        if (const Ref<SceneObject>& piece = Piece(part))
        {
            // A part sinks by its own remaining depth or with what carries it, whichever is more.
            // In the example above, a middle part still 116 deep stands at 40 - 116 = -76, and the
            // top one at 110 - 70 = 40, just where it stood without the middle part.
            const float height = place - std::max(below, lowered);
            piece->SetLocalPosition({piece->LocalPosition().x, height, piece->LocalPosition().z});
            HideFoot(*piece, below > 0 ? ground - height : 0);
            if (below > 0 && mask)
                mask->SetLocalPosition({0, ground - dust, mask->LocalPosition().z});
        }
        // Capped at the thickness, so the parts above wait where they were until the rising one
        // reaches them, and only then are lifted.
        lowered = std::max(lowered, std::min(below, size));
        // Only a settled part raises the level; one that is still rising is not yet something to
        // come out of.
        if (below == 0)
            ground = place + size;
    }
}

// What is still in the ground, or in what it comes out of.
void StatueBase::HideFoot(SceneObject& piece, float height)
{
    constexpr const char* rising = "Effects/Rising";
    auto* picture = piece.Get<SpriteRenderer>();
    if (!picture || !picture->Shown())
        return;
    // The shader takes a share of the drawn height: 58 hidden out of 116 gives 0.5. At 0 only the
    // rising material is removed, so any other material stays.
    if (height > 0)
    {
        picture->OwnMaterial().shader = rising;
        picture->material->numbers["_Hidden"] = height / picture->DrawnSize().y;
    }
    else if (picture->material && picture->material->shader == rising)
        picture->material = nullptr;
}

void StatueBase::UpdateState()
{
    const bool isRisen = GetRevealed();
    // The exchange is true only on the first update after the reveal, so the rising starts once,
    // for the foot and for the parts placed beforehand.
    if (isRisen && !std::exchange(revealed, isRisen))
    {
        StartRoutine(RiseFoot());
        for (const Part part : allParts)
            if (HasPart(part))
                StartRoutine(Rise(part));
    }
    StackParts();
    if (mySprite)
        mySprite->SetEnabled(isRisen);
    // A part placed before the reveal stays hidden until the statue has risen.
    for (const Part part : allParts)
        SetShown(Piece(part), isRisen && HasPart(part));
    SetShown(glass, isRisen && GetHasGlass());
    // Has to follow the lines that show the pieces, because the box counts active pieces only.
    FitBox();
    SetUsable(isRisen);
}

// It answers wherever something of it is drawn.
void StatueBase::FitBox()
{
    BoxCollider* box = Object().Get<BoxCollider>();
    if (!box || !mySprite)
        return;
    float top = mySprite->DrawnSize().y;
    for (const Ref<SceneObject>& piece : {partA, partB, partC, glass})
        if (const SpriteRenderer* picture = piece && piece->IsActiveSelf() ? piece->Get<SpriteRenderer>() : nullptr)
            top = std::max(top, piece->LocalPosition().y + picture->DrawnSize().y);
    // The box reaches from the foot to the highest visible edge. For a top of 200 it is 200 high
    // with its centre at 100.
    box->size.y = top;
    box->center.y = top / 2;
}

void StatueBase::Reveal()
{
    // Only the save changes here. The next UpdateState notices the difference from its own copy
    // and starts the rising.
    save->revealed = true;
    Save();
}

Routine StatueBase::ShowRising(Part part)
{
    Turn turn(Act::Scene);
    co_await turn.Comes();
    // The scene has to live until Rise is finished, which is why Rise is awaited here and not
    // started by itself.
    const CameraScene scene(turn);
    scene.LookAt(Object().Position());
    co_await UntilCameraArrives();
    co_await Rise(part);
}

// What the parts stand on. The object stays where it is: only its picture comes up.
Routine StatueBase::RiseFoot()
{
    constexpr float length = 1.5f;
    for (float passed = 0; mySprite; passed += Time::DeltaTime())
    {
        const float hidden = 1 - Utils::Pinch01(std::min(passed / length, 1.0f), 1.5f);
        // Raising the pivot by the hidden share pushes the picture down by the same share of its
        // height, and HideFoot cuts off just that much. At 0.25 a quarter lies below the object's
        // place and is not drawn.
        mySprite->pivot = Vector2{0.5f, hidden};
        HideFoot(Object(), hidden * mySprite->DrawnSize().y);
        if (hidden == 0)
            co_return;
        co_await NextFrame();
    }
}

Routine StatueBase::Rise(Part part)
{
    if (!Piece(part))
        co_return;
    // The full depth is set and the stack laid out before the part is shown, so it does not flash
    // up at its final height.
    m_below[part] = depth;
    StackParts();
    SetShown(Piece(part), GetRevealed());
    SetShown(mask, GetRevealed());
    CameraController::CameraShakeRolloff(8, 0.92f);
    EffectsController::Spawn("RockTopple", Object().Position());
    constexpr double length = 3;
    // Timed by the real clock and not by adding up frame times, so the rise takes three real
    // seconds.
    const double begins = Utils::realtimeSinceStartup();
    for (double passed = 0; passed < length; passed = Utils::realtimeSinceStartup() - begins)
    {
        const float share = std::clamp(Utils::Pinch01(static_cast<float>(passed / length), 1.5f), 0.0f, 1.0f);
        m_below[part] = depth * (1 - share);
        StackParts();
        constexpr double settles = 0.6;
        // The cloud stays opaque until the last 0.6 seconds and then fades: with 0.3 seconds left
        // its alpha is 0.5.
        if (SpriteRenderer* cloud = mask ? mask->Get<SpriteRenderer>() : nullptr)
            cloud->colour.a = static_cast<float>(std::min(1.0, (length - passed) / settles));
        co_await NextFrame();
    }
    // Set to exactly 0, since the loop may end with a small rest and StackParts takes a part as
    // settled only at 0. UpdateState then lays out the stack and fits the box a last time.
    m_below[part] = 0;
    SetShown(mask, false);
    UpdateState();
}

// ---- Parts and glass

void StatueBase::Place(Part part, bool& placed, VillageTime& placedAt)
{
    // A repeated call changes nothing, so the time of the first placing is kept. The two
    // references point into the save, which makes this one method serve all three parts.
    if (placed)
        return;
    placed = true;
    m_below[part] = depth; // until the view is there
    placedAt = GameSystem::GetVillageDateTime();
    if (collisionPrintShape)
        collisionPrintShape->PrintShape();
    Save();
    StartRoutine(ShowRising(part));
}

void StatueBase::ActivatePartA()
{
    Place(partOfA, save->partA, save->partARevealed);
}

void StatueBase::ActivatePartB()
{
    Place(partOfB, save->partB, save->partBRevealed);
}

void StatueBase::ActivatePartC()
{
    Place(partOfC, save->partC, save->partCRevealed);
}

void StatueBase::ActivateGlass()
{
    // The glass comes last and only once; without all parts the call is ignored.
    if (save->hasGlass || !GetAllPartsRevealed())
        return;
    save->hasGlass = true;
    Save();
    UpdateState();
    Island::CheckForStatueGlass();
}

// ---- Villagers

bool StatueBase::Welcomes(Villager* villager)
{
    if (TakesBuilders())
        return InteractiveObject::Welcomes(villager);
    // No value means that there is no answer at all, an empty one an answer without words.
    // InteractWithObject tells them apart: the villager shakes the head for either kind of answer,
    // but thinks only when there is text.
    if (const std::optional<std::string> hint = Answer(); hint && !hint->empty())
        Think(villager, *hint);
    return false;
}

bool StatueBase::InteractWithObject(Vector3 source, InteractiveObject* other, bool userInteraction)
{
    Villager* villager = AsVillager(other);
    if (villager && TakesBuilders())
        return InteractiveObject::InteractWithObject(source, other, userInteraction);
    const std::optional<std::string> hint = villager ? Answer() : std::nullopt;
    // Without an answer, or if the visitor is no villager, nothing happens at all.
    if (!hint)
        return false;
    TakeUp(villager, "shake_head");
    if (!hint->empty())
        Think(villager, *hint);
    return false;
}

// A statue waiting for its glass says so first; otherwise the hint is asked for.
std::optional<std::string> StatueBase::Answer() const { return WantsGlass() ? "statueStatusDone" : Hint(); }

std::string StatueBase::Introduction() const
{
    if (GetHasGlass())
        return InteractiveObject::Introduction();
    if (GetAllPartsRevealed())
        return Utils::Localize("statueStatusDone");
    // The three flags add up as numbers, so two placed parts give the text a 2.
    const std::string status = Utils::Localize("statueStatus", {std::to_string(GetPartA() + GetPartB() + GetPartC())});
    const std::optional<std::string> hint = Hint();
    return hint && !hint->empty() ? status + " " + Utils::Localize(*hint) : status;
}

// ---- Lightning

void StatueBase::ChargeUp()
{
    if (!chargingGlow)
        return;
    SetShown(chargingGlow, true);
    for (ParticleSystem* system : chargingGlow->Object().GetAllInChildren<ParticleSystem>(true))
        system->SetEmits(true);
}

void StatueBase::StopCharging()
{
    if (!chargingGlow)
        return;
    // Ends only the emission and leaves the glow shown, so particles already in the air can live
    // out their time.
    for (ParticleSystem* system : chargingGlow->Object().GetAllInChildren<ParticleSystem>(true))
        system->SetEmits(false);
}

void StatueBase::StrikeKraken()
{
    if (!glass || !kraken)
        return;
    // Removes the previous bolt first, so the statue never holds more than one and none is left
    // behind without a reference.
    StopBolt();
    lightningBolt = EffectsController::SpawnLightning(glass->Position(), kraken->Position() + Vector3{0, 150, 0}, lightningColor,
        {.intensity = 0.1f, .branchingChance = 0.4f, .lineSize = 20, .splitDepth = 5});
}

void StatueBase::StopBolt()
{
    // May be called with no bolt present. The reference is cleared afterwards so that nothing
    // points to the destroyed object.
    if (lightningBolt)
        lightningBolt->Object().Destroy();
    lightningBolt.Clear();
}

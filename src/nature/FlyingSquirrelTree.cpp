/*
 * Runs a tree in two conditions, decided by whether its catalogue item has been acquired. Before
 * that, a hidden squirrel peeks out and may react to food; after that, the nests show and
 * villagers can have a squirrel come down to be petted. UpdateActive brings the looks in line with
 * the inventory, while UpdateState handles just the food bowl. During a petting visit m_called
 * carries the chosen squirrel from one AdvanceState call to the next.
 */
#include "nature/FlyingSquirrelTree.h"

#include "engine/animation/StateMachine.h"
#include "engine/figure/FigureRenderer.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/RandomController.h"
#include "liveops/GameSwrveBridge.h"
#include "nature/FlyingSquirrel.h"
#include "persistence/GameSaveInventory.h"
#include "villagers/PeopleAtWork.h"
#include "world/Taking.h"

REGISTER_COMPONENT(FlyingSquirrelTree);

std::span<const Field> FlyingSquirrelTree::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(FlyingSquirrelTree, "m_catalogueItemID", m_catalogueItemID),
        FIELD(FlyingSquirrelTree, "m_squirrels", m_squirrels),
        FIELD(FlyingSquirrelTree, "m_huts", m_huts),
        FIELD(FlyingSquirrelTree, "m_foodBowl", m_foodBowl),
        FIELD(FlyingSquirrelTree, "m_hiddenSquirrel", m_hiddenSquirrel),
        FIELD(FlyingSquirrelTree, "m_treeTop", m_treeTop),
    };
    return fields;
}

bool FlyingSquirrelTree::GetIsActive() const { return GameSave::IsServerInventoryItemAcquired(m_catalogueItemID); }
Vector2 FlyingSquirrelTree::GetTreeTop() const { return Vector2(Object().Position()) + m_treeTop; }

void FlyingSquirrelTree::UpdateActive()
{
    const Colour inTheDark{0.66f, 0.58f, 0.55f, 1};
    SetShown(m_huts, GetIsActive());
    SetShown(m_hiddenSquirrel, IsHiding());
    if (FigureRenderer* figure = m_hiddenSquirrel ? m_hiddenSquirrel->Object().GetInChildren<FigureRenderer>(true) : nullptr)
        figure->colour = GameSwrveBridge::squirrelRes.faceVisible ? Colour::White() : inTheDark;
    UpdateState();
}

void FlyingSquirrelTree::UpdateState()
{
    // One squirrel on its way to food is enough to show the bowl. Entries may be empty, hence the
    // test before each call.
    SetShown(m_foodBowl, std::ranges::any_of(m_squirrels, [](const auto& squirrel) { return squirrel && squirrel->GetGoingToFood(); }));
}

void FlyingSquirrelTree::SubUpdate()
{
    // The draw has to exceed 70, so the squirrel peeks out at irregular times and not on each
    // call.
    if (IsHiding() && RandomController::GetInt(100) > 70)
        m_hiddenSquirrel->SetTrigger("Peak");
}

std::span<const Taking> FlyingSquirrelTree::Takings() const
{
    static constexpr Taking rows[] = {Takes<&FlyingSquirrelTree::IsTempted, &FlyingSquirrelTree::Nibble>("squirrelfood_resource", "feedFirstSquirrel")};
    return rows;
}

bool FlyingSquirrelTree::IsTempted() const { return IsHiding() && Identifier() == "flyingsquirreltree1"; }

void FlyingSquirrelTree::Nibble()
{
    if (IsHiding())
        m_hiddenSquirrel->SetTrigger("Eat");
}

// ---- Villagers

Vector2 FlyingSquirrelTree::GetStandPoint(Villager*)
{
    // The order of standPoints matters: the first is for an acquired tree, the second for one
    // where somebody still hides.
    const size_t place = GetIsActive() ? 0 : 1;
    return place < standPoints.size() ? standPoints[place] : Vector2{};
}

// A tree not yet acquired gives neither plan nor refusal. Otherwise one squirrel that would come
// is enough for the plan; failing that, the refusal depends on whether one is at least active.
std::string FlyingSquirrelTree::DecidePlan(const Villager*, Refusal& refusal) const
{
    refusal = {};
    if (!GetIsActive())
        return {};
    if (std::ranges::any_of(m_squirrels, [](const auto& squirrel) { return squirrel && squirrel->WouldCome(); }))
        return "petsquirrelWait";
    const bool isBabyThere = std::ranges::any_of(m_squirrels, [](const auto& squirrel) { return squirrel && squirrel->GetIsActive(); });
    refusal = {isBabyThere ? "squirrelTooSmall" : "cantReachSquirrel", "bad_action"};
    return {};
}

bool FlyingSquirrelTree::AdvanceState(Villager* villager)
{
    if (!villager)
        return true;
    if (!m_called)
    {
        // GoGetPet is asked of one squirrel after another and the search stops at the first that
        // agrees, so a single squirrel is called. If none agrees, the step ends without petting.
        const auto comes = std::ranges::find_if(m_squirrels, [villager](const auto& squirrel) { return squirrel && squirrel->GoGetPet(villager); });
        if (comes == m_squirrels.end())
            return true;
        m_called = *comes;
    }
    // False keeps the villager at this step. As m_called stays set, the next call waits for the
    // same squirrel and does not call another.
    if (m_called->GettingPet())
        return false;
    // The rest of the plan is about the squirrel.
    const Ref<FlyingSquirrel> squirrel = std::exchange(m_called, {});
    // m_called has been emptied before the villager is sent on, so the next visit begins with a
    // new search. The villager keeps what is carried and goes on with the present plan.
    SendTo(villager, squirrel.Get(), {.byPlayer = true, .forgetPlans = false, .triggerAbort = false, .doPlan = false, .keepCarrying = true});
    return true;
}

/*
 * Keeps a tree's stock of coconuts, with the saved count as the only source for its picture, its
 * refusals and the number told to the player. Changes go through SetCoconutsRemaining, which saves
 * and redraws. Villagers are turned away when the tree is empty or disabled, before the general
 * rules of InteractiveObject are asked.
 */
#include "nature/CoconutTree.h"

#include "engine/draw/SpriteRenderer.h"
#include "foundation/Utils.h"
#include "persistence/GameSaveResearch.h"
#include "persistence/NatureSaves.h"
#include "world/IslandWork.h"

REGISTER_COMPONENT(CoconutTree);
REGISTER_COMPONENT(Coconut);

std::span<const Field> CoconutTree::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(CoconutTree, "spriteList", spriteList),
    };
    return fields;
}

std::span<const Reading> CoconutTree::Readings()
{
    static constexpr Reading readings[] = {
        READING(CoconutTree, "count", CoconutsRemaining),
    };
    return readings;
}

void CoconutTree::OnSaveLoaded()
{
    UpdateState();
    SetZ(0);
}

int CoconutTree::CoconutsRemaining() const
{
    return save->coconutCount;
}

// The same as with the field.
int CoconutTree::Holds(const std::string& thing) const
{
    // Loads already being fetched are set aside. If a load is 5 and 2 are away, 10 coconuts are
    // spoken for: with 10 left the tree holds nothing more, with 11 it does.
    return CoconutsRemaining() > Away(thing) * IslandSteps::CoconutsInALoad(CoconutsRemaining()) ? InteractiveObject::Holds(thing) : 0;
}

void CoconutTree::SetCoconutsRemaining(int value)
{
    // Taking more than is left ends at 0: 3 less 5 is stored as 0, not -2.
    save->coconutCount = std::max(value, 0);
    Save();
    UpdateState();
}

void CoconutTree::UpdateState()
{
    // At least a bare and a full picture are needed; with fewer, size() - 2 below would wrap
    // round, being unsigned.
    if (spriteList.size() < 2 || !mySprite)
        return;
    size_t shown = 0;
    if (const int coconuts = CoconutsRemaining(); coconuts > 0)
    {
        // With five sprites, half the starting amount gives 0.5 * 3 + 1 = 2.5, so sprite 2, and a
        // single coconut gives sprite 1. A count above the starting amount still shows the last
        // one.
        const float part = static_cast<float>(coconuts) / GameSettings::coconutStartingAmount;
        // A tree that is nearly full looks full, and one with a single coconut not bare.
        shown = part > 0.8f ? spriteList.size() - 1 : static_cast<size_t>(part * (spriteList.size() - 2) + 1);
    }
    mySprite->sprite = spriteList[shown];
}

// One tree feeds half a dozen people, and a bigger village hungers until it has learnt something else.
const char* CoconutTree::BareThought()
{
    return GameSave::GetResearchState(SkillType::farming) > 0 ? "eSayNoCoconuts" : "eSayLearnFarming";
}

bool CoconutTree::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    // Disabled comes first in the choice of thought, so a disabled tree gives its own reason even
    // when it is empty as well.
    if (CoconutsRemaining() <= 0 || Disabled)
        return Refuse(villager, failure, "noCoco", Disabled ? DisabledThought() : BareThought());
    return InteractiveObject::MeetsRequirement(villager, failure, defaultTrue);
}

bool CoconutTree::InteractWithObject(Vector3 sourcePosition, InteractiveObject* other, bool userInteraction)
{
    if (!InteractiveObject::InteractWithObject(sourcePosition, other, userInteraction))
        return false;
    // Only an accepted interaction may set off what waits for the gathering.
    TriggerAwaited({"CoconutGather", "CoconutGather2"});
    return true;
}

void CoconutTree::TouchStart(GameInputControl* handler)
{
    // A disabled tree reports 0, though its saved count remains.
    Report(Utils::Localize("Coconuts_Remaining", {Utils::NumberFormat(Disabled ? 0 : CoconutsRemaining())}));
    InteractiveObject::TouchStart(handler);
}

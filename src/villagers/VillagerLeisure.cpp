// What villagers do when they don't work: children's games, mothers' errands, chores, sights, leisure.
#include "buildings/RepairableHut.h"
#include "data/GameSettings.h"
#include "persistence/GameSaveCurrencies.h"
#include "survival/DisableInteractionEffect.h"
#include "villagers/Villager.h"
#include "villagers/VillagerChoices.h"
#include "villagers/VillagerManager.h"
#include "world/Island.h"

using namespace Choices;

namespace
{
// A row of a list from which one is drawn. Where it doesn't suit the villager, the draw was in vain.
struct Activity
{
    // It comes first so that a row can be written as just {"laundry"}. Null means that act does
    // all the work.
    const char* plan = nullptr;
    const char* label = nullptr; // of the decision
    // Null suits everyone.
    bool (*suits)(Villager&) = nullptr;
    const char* planWithoutReservoir = nullptr; // clean water is farther away then
    // Returning false makes the draw vain, just as an unsuitable row does.
    bool (*act)(Villager&) = nullptr;           // in place of a plan
};

// Checks run before anything is taken up, so a refused row leaves neither plan nor label behind.
// The label is set last and therefore outlasts a decision that act may have recorded.
bool DoActivity(Villager& villager, const Activity& activity)
{
    if (activity.suits && !activity.suits(villager))
        return false;
    if (activity.act && !activity.act(villager))
        return false;
    // With the reservoir missing, "washfeet" gives way to "washfeetC2". Rows that name no second
    // plan keep their first one.
    if (activity.plan)
        TakeUp(&villager, activity.planWithoutReservoir && IsReservoirMissing() ? activity.planWithoutReservoir : activity.plan);
    if (activity.label)
        villager.SetLastDecision(activity.label);
    return true;
}

// Each row has the same chance, one in eight for a table of eight. An unsuitable row is not drawn
// again but returns false, so adding a row makes the others rarer.
template <size_t count>
bool DoOneOf(Villager& villager, const Activity (&activities)[count])
{
    return DoActivity(villager, activities[Roll(static_cast<int>(count))]);
}

// Having no opinion on swimming is enough here, only a dislike rules it out.
bool LikesWater(Villager& villager) { return !villager.Dislikes(VillagerLikes::swimming); }
bool LikesDancing(Villager& villager) { return !villager.Dislikes(VillagerLikes::dance); }
// The villager is unused but needed to fit the signature of suits. A rain of 0.05 already spoils
// sunbathing, while seeking shelter starts only above 0.1.
bool IsDry(Villager&) { return Rain() <= 0.01f; }
}

// ---- The sick

bool Villager::DecideOnSickBehavior(int chanceOfDoing)
{
    // The chance itself still passes, so 30 lets the draws 0 to 30 through, 31 of 100.
    if (Roll(100) > chanceOfDoing)
        return false;
    static constexpr Activity complaints[] = {{"not_feeling_well"}, {"sickBentOver"}, {"sickCough"}, {"sickFetalPosition"}};
    return DoOneOf(*this, complaints);
}

// ---- Children

namespace
{
bool ChaseAnotherChild(Villager& villager)
{
    VillagerManager* roster = VillagerManager::Instance();
    Villager* other = roster ? roster->GetRandomChildVillager(&villager) : nullptr;
    // A child with something in its hands is not called away to play, and the draw is then in
    // vain.
    if (!other || other->IsCarryingObjects())
        return false;
    // The two are sent to each other, one to wait and the other to chase. Giving plans to only one
    // of them would leave the game without a partner.
    SendTo(other, &villager);
    DoFirst(other, "waiting_contact");
    SendTo(&villager, other);
    DoFirst(&villager, "chaseSomeone");
    return true;
}
}

bool Villager::DecideOnChildBehavior()
{
    // 16 of 100 draws end here without a game.
    if (Roll(100) < 16)
        return false;
    static constexpr Activity games[] = {
        {"wander", "child behavior wander"},
        {"waiting", "child behavior wait"},
        {"walk_center", "child behavior center"},
        {"childFishing", "child behavior fish", [](Villager&) { return !DisableInteractionEffect::fishingDisabled; }},
        {"dancing", "child behavior dance"},
        {.label = "child behavior curious",
            .act = [](Villager& villager) {
                // The result of the curious decision is dropped. The child counts as busy even
                // when no sight was chosen.
                villager.DecideOnCuriousBehavior();
                return true;
            }},
        {"cannonball", "child behavior cannonball", [](Villager&) { return !IsReservoirMissing(); }},
        {.label = "child behavior chase", .act = ChaseAnotherChild},
    };
    return DoOneOf(*this, games);
}

// ---- Mothers with a baby in their arms

void Villager::DecideOnNursingBehavior()
{
    // The sound has a draw of its own and says nothing about what she does next.
    if (Roll(100) < 20)
        PlaySound("babygurgle");
    const auto does = [this](const char* plan, const char* label) {
        TakeUp(this, plan);
        SetLastDecision(label);
    };
    // Shelter comes before all other errands, but only in the first chapter. Later the rain makes
    // no difference here.
    if (Rain() > 0.1f && IsFirstChapter())
        return does("hidefromrain", "nursing get out of rain behavior");
    static constexpr const char* showing = "nursing show baby behavior";
    const auto idle = [&] { does("idle", "pregnant idle behavior"); };
    const auto showInFirstChapter = [&](const char* plan) { IsFirstChapter() ? does(plan, showing) : idle(); };
    // One draw in five is idle. The other four fifths are shared by eight errands, about 10 of 100
    // for each.
    if (Roll(100) >= 80)
        return idle();
    switch (Roll(8))
    {
    case 0:
        // The baby is changed only in a hut that has been repaired. One that still lies in ruins
        // leaves her idle.
        if (InteractiveObject* hut = Island::GetTarget("huta"))
            dynamic_cast<RepairableHut*>(hut) && hut->IsFixed() ? does("changebaby", "nursing change baby behavior") : idle();
        break;
    case 1: return does(IsFirstChapter() ? "washbaby" : "washbabyC2", "nursing wash baby behavior");
    case 2: return does("showbabyfood", showing);
    // The tree and the statue are shown only in the first chapter. Later these draws turn into
    // idling.
    case 3: return showInFirstChapter("showbabytree");
    case 4: return does("showbabycoconut", showing);
    case 5: return showInFirstChapter("showbabystatue");
    case 6: return does("showbabypond", showing);
    default: return does("showbabybeach", showing);
    }
}

// ---- Idling about, with worries of the village's own

bool Villager::DecideOnIdle(int chanceOfBeingIdle)
{
    // Returns false on every path, even after a plan was taken up, so a caller can't learn from
    // the result whether the villager idles.
    if (Roll(100) > chanceOfBeingIdle)
        return false;
    const int food = GameSave::GetCurrency("FD");
    const auto worryOr = [&](const char* otherwise) {
        const VillagerManager* roster = VillagerManager::Instance();
        // The first worry that applies wins: a pregnancy, then food, then housing. With too little
        // food and no room left, the villager thinks of food. Without a roster housing is no
        // worry.
        Think(this, IsPregnant()                                ? "caringBabyMessage"
                : food < GameSettings::foodOkLevel              ? "worriedFoodMessage"
                : roster && roster->RoomForVillagers() <= 0     ? "worriedHousingMessage"
                                                                : otherwise);
    };
    if (Rain() > 0.1f && Roll(100) > GameSettings::chanceOfRainBehavior)
    {
        TakeUp(this, "rainy");
        worryOr("rainyMessage");
        return false;
    }
    switch (Roll(4))
    {
    case 0: TakeUp(this, "wander"); break;
    case 1:
        TakeUp(this, "worry");
        worryOr("thinkingMessage");
        break;
    case 2:
        TakeUp(this, "idle");
        // Housing is left out of this one, so a full village with enough food gives
        // "unsureMessage".
        Think(this, IsPregnant() ? "caringBabyMessage" : food >= GameSettings::foodOkLevel ? "unsureMessage" : "worriedFoodMessage");
        break;
    default:
        TakeUp(this, "walk_circle");
        worryOr("thinkingMessage");
        break;
    }
    return false;
}

// ---- Chores

bool Villager::DecideOnDayToDayBehavior()
{
    // 36 of 100 draws bring no chore.
    if (Roll(100) < 36)
        return false;
    static constexpr Activity chores[] = {
        {"laundry"},
        {.plan = "washfeet", .planWithoutReservoir = "washfeetC2"},
        {.plan = "drinkwater", .planWithoutReservoir = "drinkwaterC2"},
        {.plan = "washface", .planWithoutReservoir = "washfaceC2"},
        {.plan = "swim", .suits = LikesWater},
        {.act = [](Villager& villager) {
            // The chapter decides here and not the reservoir, which is why this row can't use
            // planWithoutReservoir.
            TakeUp(&villager, IsFirstChapter() ? "bathe" : "batheC2");
            return true;
        }},
        {.act = [](Villager& villager) {
            // With no food left the hut isn't even looked up, and the draw is in vain, as it is
            // when there is no hut.
            InteractiveObject* larder = GameSave::GetCurrency("FD") > 0 ? Island::GetTarget("foodhut") : nullptr;
            if (larder)
                SendTo(&villager, larder);
            return larder != nullptr;
        }},
        {.plan = "washhands", .planWithoutReservoir = "washhandsC2"},
        {"check_fire"},
        {"pokeStuff"},
    };
    return DoOneOf(*this, chores);
}

// ---- Sights

// Who looks at a thing of the island goes on deciding, and may find something better to do.
bool Villager::DecideOnCuriousBehavior()
{
    if (Roll(100) <= 30)
        return false;
    // Draws 0 to 10 count, 11 of 100 for an adult. This is the one outcome that returns true, and
    // it doesn't depend on the chapter.
    if (IsAdult() && Roll(100) <= 10)
    {
        TakeUp(this, "pushBoulder");
        return true;
    }
    if (!IsFirstChapter())
        return false;
    static constexpr struct
    {
        const char* object;
        const char* plan;
    } sights[] = {{"appletreecraft", "curiousAppleTreeCraft"}, {"garden", "curiousGarden"}, {"krakenstatue", "curiousKrakenStatue"},
        {"whalebones", "curiousWhaleBones"}, {"stonepedestal1", "curiousStonePedestal"}, {"metalpedestal1", "curiousMetalPedestal"},
        {"supportrock", "curiousSupportRock"}, {nullptr, "curiousTreeOfLife"}};
    // Row 3, the whale bones, has a check of its own and is known only by its position. Moving
    // rows about means changing the 3 below as well.
    const int drawn = Roll(static_cast<int>(std::size(sights)));
    const auto& [object, plan] = sights[drawn];
    // The row without an object needs no check. For the others a sight that fails its check is
    // passed over without another draw.
    if (!object || (drawn == 3 ? Island::IsObjectPointOfInterest(object) : Island::IsValidCuriousObject(object)))
        TakeUp(this, plan);
    return false;
}

bool Villager::DecideOnEnlightenedBehavior()
{
    // 51 of 100 draws end here.
    if (Roll(100) <= 50)
        return false;
    // The statue stands in the list twice and so gets two draws of four. The 4 below is written
    // out and has to follow the length of this list.
    static constexpr const char* visits[] = {"spiritiualKrakenStatue", "spiritiualMasoleum", "spiritiualTreeOfLife", "spiritiualKrakenStatue"};
    TakeUp(this, IsFirstChapter() ? visits[Roll(4)] : "spiritiualMasoleum");
    return true;
}

// ---- Leisure of a village that has enough

bool Villager::DecideOnRecreation()
{
    if (Roll(100) <= 30)
        return false;
    static constexpr Activity pastimes[] = {
        {.plan = "swim", .suits = LikesWater},
        {.plan = "dancing", .suits = LikesDancing},
        {.act = [](Villager& villager) { return villager.DecideOnInteraction(nullptr); }},
        {"beachstroll"},
        {.plan = "sunTanning", .suits = IsDry},
        {.plan = "exercise", .suits = IsDry},
        {"waterhangout"},
        {"beachhangout"},
        {"watchclouds"},
    };
    // In rain the two dry pastimes fail, so at least two draws of nine are in vain.
    return DoOneOf(*this, pastimes);
}

bool Villager::DecideOnExoticBehavior()
{
    if (Roll(100) < 50)
        return false;
    // In rain a real liking for swimming is asked for, whereas LikesWater is content with no
    // dislike. It captures nothing, so it can serve as the plain function pointer in the table.
    constexpr auto standsRain = [](Villager& villager) { return IsDry(villager) || villager.Likes(VillagerLikes::swimming); };
    static constexpr Activity moves[] = {{"dancing"}, {.plan = "sunTanning", .suits = standsRain}, {.plan = "exercise", .suits = standsRain}};
    return DoOneOf(*this, moves);
}

bool Villager::DecideOnInteraction(Villager* target)
{
    // Only a missing target is drawn from the roster. One that the caller names is used as it is.
    if (!target && VillagerManager::Exists())
        target = VillagerManager::Instance()->GetRandomAdultVillager(this);
    if (!target)
        return false;
    TakeUp(target, "waiting_contact");
    // Two who aren't adults play chase. As soon as one of them is grown, they talk.
    if (IsNotAdult() && target->IsNotAdult())
    {
        SendTo(this, target);
        DoFirst(this, "chaseSomeone");
        return true;
    }
    // Old plans go before the new ones are given, since clearing them later would throw away the
    // meeting too.
    ForgetPlans();
    SendTo(this, target);
    DoFirst(this, "goto_interaction");
    static constexpr const char* topics[] = {"chattingMessage", "tellingJokeMessage", "arguingMessage", "complainingMessage",
        "praisingMessage", "teachingMessage", "tellingStoryMessage"};
    Think(this, topics[Roll(static_cast<int>(std::size(topics)))], target->Identifier());
    return true;
}

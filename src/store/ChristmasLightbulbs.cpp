/*
 * Keeps the tree through a winter, from its first dark day until it is taken down. OnSaveLoaded
 * decides whether it stands, and SubUpdate loads the save again when the season begins or ends.
 * Each light that a villager hangs raises the saved count, and from that count follow the lamps
 * shown, the place where villagers stand and the presents that wait. Rewards aren't given here but
 * handed to Deeds as owed. Apart from the tree, each change of the server inventory may turn a
 * holiday squirrel into one of the village's own.
 */
#include "store/ChristmasLightbulbs.h"

#include "data/DataStorage.h"
#include "engine/core/Scenes.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/time/Time.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/events/InventoryEvents.h"
#include "foundation/GameSystem.h"
#include "foundation/Utils.h"
#include "liveops/AnalyticSystem.h"
#include "nature/FlyingSquirrel.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSaveObjects.h"
#include "persistence/GameSaveSales.h"
#include "store/ChristmasEventMenu.h"
#include "store/ChristmasSeason.h"
#include "store/Deeds.h"
#include "villagers/PeopleAtWork.h"
#include "world/Island.h"
#include "world/NightLight.h"
#include "world/Taking.h"

REGISTER_COMPONENT(ChristmasLightbulbs);

namespace
{
using Lights = ChristmasLightbulbs;

constexpr const char* light = "lightbulb_resource";
constexpr const char* holidaySquirrel = "HolidayFlyingSquirrel";

constexpr Lights::Prize prizes[] = {
    {"ChristmasEvent_FirstPrize", "Store-Icon.Clothes.Elf", "christmasEvent_firstReward", 20, &ChristmasLightbulbSave::firstPrizeCollected, "FIRST"},
    {"ChristmasEvent_SecondPrize", "Totems-TotemXmas17", "christmasEvent_secondReward", 40, &ChristmasLightbulbSave::secondPrizeCollected, "SECOND"},
    {"ChristmasEvent_ThirdPrize", "Store-Icon.FlyingSquirrel7", "christmasEvent_thirdReward", 80, &ChristmasLightbulbSave::thirdPrizeCollected, "THIRD"},
};

// Winters are a year apart, wherever the makers set their days.
bool IsOfThisWinter(DateTime begun)
{
    // A tree begun 20 days ago is this winter's, one begun 350 days ago the last one's. A tree
    // without a date counts as this winter's, so it isn't taken down for lack of one.
    constexpr double halfYear = 183;
    return !begun.IsSet() || (GameSystem::GetRealServerDateTime() - begun).TotalDays() < halfYear;
}

void ReportPrize(const Lights::Prize& prize, const char* what) { AnalyticSystem::ReportEvent(fmt::format("HFSG.HOLIDAY.{}_PRIZE_{}", prize.reported, what)); }
}

std::span<const Lights::Prize> ChristmasLightbulbs::Prizes() { return prizes; }

int ChristmasLightbulbs::GetRequirement(const Prize& prize)
{
    // The title data can move a present's threshold, so compare with this and not with the field.
    return GameSave::HasTitleFlag(prize.requirementFlag) ? GameSave::TitleFlagInt(prize.requirementFlag, 0) : prize.requirement;
}

// ---- The tree

void ChristmasLightbulbs::OnSaveLoaded()
{
    // Loaded again, it must not answer twice.
    EventManager::Cloud::ServerInventoryUpdated.Unsubscribe(this, &ChristmasLightbulbs::HandleInventoryUpdated);
    EventManager::Cloud::ServerInventoryUpdated.Subscribe(this, &ChristmasLightbulbs::HandleInventoryUpdated);
    // A squirrel that was won on the last evening moves in all the same.
    HandleInventoryUpdated();
    // The season alone doesn't decide: a stored tree of last winter must go even if the new season
    // has already begun.
    const bool isWinter = ChristmasSeason::GetChristmasEventActive();
    // Without the time nobody knows whether the winter is over.
    if (IsStored() && ChristmasSeason::IsTimeKnown() && !(isWinter && IsOfThisWinter(save->begun)))
        return TakeDown();
    // Out of season this is null, which keeps menu and button away; SubUpdate compares it with the
    // season.
    s_instance = isWinter ? this : nullptr;
    Object().SetActive(isWinter);
    if (!isWinter)
        return;
    // Saving fills in the missing date, without which the tree could never be told from next
    // winter's.
    if (IsStored() && !save->begun.IsSet())
        Save(); // of an older version
    // The lamps must exist before UpdateState can show the lit ones.
    HangLamps();
    UpdateState();
}

// What was won stays won, and the next tree begins dark.
void ChristmasLightbulbs::TakeDown()
{
    // Must come before the record is removed, since the count and the marks of collected presents
    // are in it. Collect passes over presents that aren't waiting.
    for (const Prize& prize : prizes)
        Collect(prize);
    GameSave::InteractiveObjects().RemoveObjectByKey(Identifier());
    LoadInteractiveObjectSave(Identifier());
}

void ChristmasLightbulbs::Save()
{
    // Set by the first save and then kept, so later lights don't make the tree younger.
    if (!save->begun.IsSet())
        save->begun = GameSystem::GetRealServerDateTime();
    InteractiveObject::Save();
}

void ChristmasLightbulbs::SubUpdate()
{
    // Season and standing tree agree nearly all the time; only a change between them gets past
    // here.
    if (ChristmasSeason::GetChristmasEventActive() == (Instance() == this))
        return;
    ChristmasEventMenu::DoHide();
    for (Villager* villager : InteractingVillagers())
        ForgetPlans(villager); // the crafting hut has their lights again
    LoadInteractiveObjectSave(Identifier());
}

// In eight garlands, from below to the top.
void ChristmasLightbulbs::HangLamps()
{
    // The lamps add up to 80, the same as GetMaxLightCount. Change both together, or some lights
    // would have no lamp.
    constexpr struct
    {
        int lamps;
        float height, halfWidth;
    } garlands[] = {{15, 44, 78}, {14, 66, 70}, {12, 88, 60}, {11, 110, 51}, {9, 132, 42}, {8, 154, 33}, {6, 176, 24}, {5, 198, 14}};
    constexpr struct
    {
        const char* picture;
        Colour shine;
    } colours[] = {{"lamp_red", {0.75f, 0.2f, 0.14f, 0}}, {"lamp_yellow", {0.75f, 0.54f, 0.14f, 0}}, {"lamp_green", {0.22f, 0.6f, 0.18f, 0}}, {"lamp_blue", {0.2f, 0.4f, 0.75f, 0}},
        {"lamp_pink", {0.75f, 0.32f, 0.52f, 0}}};
    // The save can be loaded several times, but the lamps are made once.
    if (!m_lamps.empty())
        return;
    for (const auto& garland : garlands)
        for (int i = 0; i < garland.lamps; ++i)
        {
            SceneObject* lamp = Scenes::Instantiate("TreeLamp", &Object());
            if (!lamp)
                return;
            // Runs from -1 at the left end to 1 at the right, so a garland needs at least two
            // lamps. The sag is 0 at the ends and 9 in the middle: the middle lamp of the lowest
            // garland hangs at 44 - 9 = 35.
            const float side = 2 * static_cast<float>(i) / static_cast<float>(garland.lamps - 1) - 1;
            const float sag = 9 * (1 - side * side);
            // Each lamp gets a depth of its own, so that no two share one.
            lamp->SetLocalPosition({side * garland.halfWidth, garland.height - sag, -0.0002f * static_cast<float>(m_lamps.size() + 1)});
            const auto& colour = colours[m_lamps.size() % std::size(colours)];
            if (auto* picture = lamp->Get<SpriteRenderer>())
                picture->sprite = colour.picture;
            if (const SceneObject* shine = lamp->FindChild("Shine"))
                if (auto* light = shine->Get<SpriteRenderer>())
                    light->colour = colour.shine;
            m_lamps.push_back(lamp);
        }
    Object().Add<NightLight>();
}

void ChristmasLightbulbs::UpdateState()
{
    // Lamps are lit in the order they were made, from below: 20 lights fill the lowest garland of
    // 15 and 5 places of the next.
    for (size_t i = 0; i < m_lamps.size(); ++i)
        SetShown(m_lamps[i], static_cast<int>(i) < GetLightCount());
}

void ChristmasLightbulbs::Update()
{
    constexpr float turn = 2 * std::numbers::pi_v<float>;
    // Wrapped to keep the float precise. At the wrap the phase drops by 100, which is 100 whole
    // turns of the sine and 125 of the cosine, so the lamps don't jump.
    const float time = static_cast<float>(std::fmod(Time::Running(), 1000.0)) * 0.1f;
    for (const Ref<SceneObject>& lamp : m_lamps)
        if (lamp && lamp->IsActiveSelf())
        {
            // The place shifts the phase, so lamps side by side don't swing in step. The two waves
            // together stay within 20 either way.
            const float phase = time + lamp->Position().x * 0.001f;
            lamp->SetLocalRotation(10 * (std::sin(turn * phase) + std::cos(1.25f * turn * phase)));
        }
}

// ---- Lights

std::span<const Taking> ChristmasLightbulbs::Takings() const
{
    static constexpr Taking rows[] = {Takes<&ChristmasLightbulbs::LightsWanted, &ChristmasLightbulbs::HangLight>(light, "lightbulb_place")};
    return rows;
}

// A hidden tree asks for nothing, and neither does a full one; with 75 lights it still wants 5.
int ChristmasLightbulbs::LightsWanted() const { return Object().IsActiveSelf() ? GetMaxLightCount() - GetLightCount() : 0; }

void ChristmasLightbulbs::HangLight()
{
    ++save->lightCount;
    UpdateState();
    Save();
    // Equal, not at least: the 20th light reports the first present, and the 21st doesn't report
    // it again.
    for (const Prize& prize : prizes)
        if (GetRequirement(prize) == save->lightCount)
            ReportPrize(prize, "AWARD");
}

// Along the tree, as far as it is lit.
Vector2 ChristmasLightbulbs::GetStandPoint(Villager*)
{
    // Without this the size less one would wrap round to a huge index.
    if (standPoints.empty())
        return {};
    // Villagers at work count as if their lights hung already: 38 lights and 2 villagers give 0.5,
    // the middle one of five points. The sum can pass 80, hence the limit below.
    const float lit = static_cast<float>(GetLightCount() + VillagerInteractingCount()) / static_cast<float>(GetMaxLightCount());
    return standPoints[static_cast<size_t>(std::nearbyint(std::min(lit, 1.0f) * static_cast<float>(standPoints.size() - 1)))];
}

void ChristmasLightbulbs::TouchStart(GameInputControl* handler)
{
    WhenTapped(ChristmasEventMenu::ShowMenu);
    InteractiveObject::TouchStart(handler);
}

// ---- Presents

bool ChristmasLightbulbs::IsWaiting(const Prize& prize) const
{
    return GetLightCount() >= GetRequirement(prize) && !IsCollected(prize);
}

void ChristmasLightbulbs::Collect(const Prize& prize)
{
    // Makes repeated calls harmless: the mark is set before the reward is owed, so a second call
    // ends here.
    if (!IsWaiting(prize))
        return;
    (*save).*prize.collected = true;
    Save();
    Deeds::Owe({.kind = "lights", .name = Deeds::Dated(std::string("lights ") + prize.reported), .gives = {prize.item}});
    ReportPrize(prize, "COLLECTED");
    ChristmasEventMenu::DoHide();
}

// The squirrel of the season becomes the next one that the village doesn't have.
void ChristmasLightbulbs::HandleInventoryUpdated()
{
    // Goes on only if there are more of them than were spent; with one owned and one spent nothing
    // is left to exchange.
    if (GameSave::GetServerInventoryItemCount(holidaySquirrel) <= Deeds::Spent(holidaySquirrel))
        return;
    std::string next = "1";
    // Later rows overwrite earlier ones, so the order matters: with 1 and 2 owned the next is 3,
    // after 4 comes 7, and with none it stays 1.
    for (const auto& [owned, following] : {std::pair{"1", "2"}, {"2", "3"}, {"3", "4"}, {"4", "7"}})
        if (GameSave::IsServerInventoryItemAcquired(std::string("FlyingSquirrel") + owned))
            next = following;
    // The cast gives null if the island has no such target or it is something else; the squirrel
    // is owed all the same.
    if (auto* squirrel = dynamic_cast<FlyingSquirrel*>(Island::GetTarget("flyingsquirrel" + next)))
        squirrel->SetHolidaySquirrel();
    Deeds::Owe({.kind = "squirrel", .name = Deeds::Dated("winter squirrel"), .gives = {"FlyingSquirrel" + next}, .takes = {holidaySquirrel}});
}

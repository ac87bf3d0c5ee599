#include "puzzles/MagicalCrack.h"

#include "data/ObjectProperties.h"
#include "engine/core/SceneObject.h"
#include "foundation/GameSystem.h"
#include "foundation/RandomExtensions.h"
#include "liveops/AnalyticSystem.h"
#include "nature/LemurEntity.h"
#include "persistence/QuestSaves.h"
#include "survival/AfflictionController.h"
#include "villagers/People.h"
#include "world/Taking.h"

REGISTER_COMPONENT(MagicalCrack);

void MagicalCrack::SetMagicCrack(std::shared_ptr<AfflictionWorldResources> resources)
{
    m_resources = std::move(resources);
    // What somebody needs to climb in is the same for every crack.
    const auto own = m_resources->CreateDefinition();
    if (properties)
        own->requirements = properties->requirements;
    properties = own;
}

// The record has the end of the open time; once that has passed, the crack has been closed since.
bool MagicalCrack::CanCollect() const
{
    return m_resources && save->lastShown > GameSystem::GetVillageDateTime();
}

void MagicalCrack::SetOpen(bool open)
{
    if (!m_resources)
        return;
    save->lastShown = GameSystem::GetVillageDateTime().AddSeconds(open ? m_resources->activeDuration : 0);
    m_hasPrize = open;
    Save();
    UpdateState();
}

void MagicalCrack::ShowMagical()
{
    if (!m_resources)
        return;
    if (!save->lastShown.IsSet())
        SetOpen(true);
    if (CanCollect())
        PerformEffect(true);
    else
        UpdateState();
}

void MagicalCrack::SubUpdate()
{
    if (!m_resources)
        return Object().SetActive(false);
    const bool isRested = save->lastShown.AddSeconds(m_resources->rechargeTime) < GameSystem::GetVillageDateTime();
    if (!CanCollect() && isRested && VillagerInteractingCount() == 0)
        SetOpen(true);
    GroundCrack::SubUpdate();
}

void MagicalCrack::TriggerCheat()
{
    SetOpen(!CanCollect());
    if (CanCollect())
        PerformEffect(true);
}

void MagicalCrack::SearchBy(InteractiveObject& finder, const char* report)
{
    const std::string id = RandomExtensions::GetRandomWeighted(m_resources->rechargeItems, m_resources->rechargeWeights);
    const int amount = m_resources->rechargeAmount + RandomController::GetInt(m_resources->rechargeAmountRand);
    std::string reward = "none";
    if (id.empty() || id == "fail" || amount <= 0)
        ShowRefusal(AsVillager(&finder), "bad_action", "crackEmptyMessage");
    else
        reward = Give(finder, id, amount);
    AnalyticSystem::ReportEvent(report, {{"reward", reward}, {"crackID", identifier}});
    SetOpen(false);
    // Last, since this may end the affliction.
    for (int i = 0; i < amount && reward != "none"; ++i)
        AfflictionController::HandleItemGathered(id);
}

// What seeps out of it ends with what lies in it: a rope goes here before it goes into any other crack.
std::span<const Taking> MagicalCrack::Takings() const
{
    static constexpr Taking rows[] = {Takes<&MagicalCrack::HasPrize, &MagicalCrack::Search>("rope_resource", "crackFinish")};
    return rows;
}

void MagicalCrack::Search(Villager* villager)
{
    if (villager && m_resources)
        SearchBy(*AsObject(villager), "HFSG.ECONOMY.VOLCANO_CRACK_VILLAGER");
}

void MagicalCrack::LemurAdvanceState(LemurEntity* lemur)
{
    if (lemur && m_resources)
        SearchBy(*lemur, "HFSG.ECONOMY.VOLCANO_CRACK_LEMUR");
}

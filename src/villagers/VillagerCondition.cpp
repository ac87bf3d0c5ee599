// Who a villager is, how old and how well. Without a record every answer is neutral.
#include "villagers/Villager.h"

#include "data/GameSettings.h"
#include "engine/core/SceneObject.h"
#include "foundation/DebugTool.h"
#include "foundation/events/VillagerEvents.h"
#include "foundation/GameSystem.h"
#include "liveops/GameSwrveBridge.h"
#include "persistence/NatureSaves.h"
#include "presentation/EffectsController.h"
#include "survival/AfflictionController.h"
#include "villagers/VillagerAnimationController.h"
#include "villagers/VillagerManager.h"

// ---- Identity

std::string Villager::Identifier() const { return fmt::format("Villager_{:03}", m_id); }
std::string Villager::Name() const { return m_status ? m_status->name : ""; }
std::string Villager::FirstName() const { return m_status ? m_status->firstName() : ""; }
std::string Villager::LastName() const { return m_status ? m_status->lastName() : ""; }
int Villager::Reincarnation() const { return m_status ? m_status->reincarnation : 0; }
// Without a record this is -1, which matches neither gender.
int Villager::Gender() const { return m_status ? static_cast<int>(m_status->gender) : -1; }
std::string Villager::Necklace() const { return m_status ? m_status->necklace : ""; }

void Villager::SetName(const std::string& name)
{
    if (!m_status)
        return;
    const size_t first = name.find_first_not_of(' ');
    // Cuts spaces at both ends and keeps those inside. In "  Ana " the first letter is at 2 and
    // the last at 4, so 4 + 1 - 2 = 3 characters remain. A name of spaces alone becomes empty.
    m_status->name = first == std::string::npos ? "" : name.substr(first, name.find_last_not_of(' ') + 1 - first);
    Save();
}

// ---- Age

int Villager::Age() const { return static_cast<int>(std::floor(PreciseAge())); }
int Villager::LastAge() const { return m_status ? m_status->lastAge() : 0; }
float Villager::PreciseLastAge() const { return m_status ? m_status->preciseLastAge() : 0; }

// A negative foreverAge means that no age is being kept. A villager with m_sleep set doesn't count
// as alive and shows its real age too.
float Villager::PreciseAge() const
{
    if (!m_status)
        return 0;
    // Some necklaces keep their owner at one age, but not beyond death.
    return m_modifiers.foreverAge >= 0 && IsAlive() ? m_modifiers.foreverAge : m_status->preciseAge();
}

bool Villager::IsAdult() const { return m_status && Age() >= GameSettings::ageAdult; }
// Not the plain opposite of IsAdult: without a record both are false.
bool Villager::IsNotAdult() const { return m_status && Age() < GameSettings::ageAdult; }
bool Villager::IsBreedableAdult() const { return m_status && Age() >= GameSettings::ageCanBreed; }

bool Villager::AgingPotionUsed()
{
    // Whole years, as Age rounds down. If breeding began at 18, a villager of 14.5 would have 18 -
    // 14 = 4 years to go and end up at 18.5.
    const int yearsToGo = GameSettings::ageCanBreed - Age();
    if (!IsAlive() || yearsToGo <= 0)
        return false;
    // Age follows from the birthday, so growing older means being born earlier.
    m_status->birthDay = m_status->birthDay.AddSeconds(-GameSettings::gameYearToRealSeconds * static_cast<float>(yearsToGo));
    Save();
    SetScale();
    return true;
}

// ---- What it is able to do

bool Villager::IsAlive() const { return m_status && !m_sleep && m_status->health > 0; }
// With m_sleep set a villager is neither alive nor dead, so a false IsAlive doesn't prove death.
bool Villager::IsDead() const { return m_status && !m_sleep && m_status->health <= 0; }
bool Villager::IsHealthy() const { return m_status && m_status->health >= GameSettings::healthyHealth; }
bool Villager::IsPregnant() const { return m_status && m_status->gender == VillagerGender::female && m_status->isPregnant; }
VillageTime Villager::ImpregnatedAt() const { return m_status ? m_status->impregnated : VillageTime(); }

// Holds for both genders and asks nothing about room in the village, which CanBreed adds.
bool Villager::IsFertile() const
{
    return m_status && m_status->health > 0 && !m_status->isPregnant && !m_status->disease && IsBreedableAdult();
}

bool Villager::IsPastMotherhood() const { return Gender() == 1 && Age() >= GameSettings::ageElderly; }

bool Villager::CanBreed() const
{
    const VillagerManager* roster = VillagerManager::Instance();
    const bool can = IsFertile() && roster && roster->RoomForChildren() > 0;
    if (m_showDebug)
        DebugTool::Log("Can I breed {} {}", Object().name, can ? "True" : "False");
    return can;
}

bool Villager::CanWork() const
{
    return m_status && !m_sleep && !m_status->disease && IsHealthy() && !IsPregnant() && IsAdult();
}

// ---- Health

int Villager::Health() const { return m_status ? m_status->health : 0; }

void Villager::SetHealth(int value)
{
    if (!m_status)
        return;
    int& health = m_status->health;
    // A small village does not lose its last people to hunger and illness.
    const VillagerDeathControlResource& mercy = GameSwrveBridge::villagerDeathRes;
    const VillagerManager* roster = VillagerManager::Instance();
    // Stops a fall at the minimum but heals nobody. With a minimum of 10, a drop from 30 to 3 ends
    // at 10, while somebody at 6 stays at 6 and the dead stay at 0.
    if (value < mercy.minimumHealth && roster && roster->VillagersCount() <= mercy.activeUnder)
        value = std::min(mercy.minimumHealth, health);
    // Runs on the step from above zero only, so a further blow to a dead villager doesn't move its
    // day of death. It must come before the new health is written, or the step could not be seen.
    if (value <= 0 && health > 0)
        Die();
    // The upper end shrinks with the affliction: a factor of 0.5 allows 50 at most.
    health = std::clamp(value, 0, static_cast<int>(100 * AfflictionController::MaxHealth()));
    Save();
}

bool Villager::IsSick() const { return m_status && m_status->disease; }

void Villager::SetSick(bool sick)
{
    // Leaving early on an unchanged state keeps the effect and the notice to the roster to real
    // changes.
    if (!m_status || m_status->disease == sick)
        return;
    if (!sick)
    {
        m_status->causeOfSickness.clear();
        EffectsController::SpawnOn("HealEffect", Object());
    }
    m_status->disease = sick;
    // Told after the flag has changed, so the roster can count with the new state.
    if (VillagerManager* roster = VillagerManager::Instance())
        roster->SicknessChanged();
    Save();
    SetSickness();
}

void Villager::SetSickness()
{
    if (!m_initDelayed || !m_animationController)
        return;
    // A poisoned village outranks the villager's own state, so the healthy look ill as well.
    if (SnakeNestSave::IsVillagePoisoned())
        m_animationController->SetSickness(0.4f);
    else if (IsSick())
        m_animationController->SetSickness(std::clamp(static_cast<float>(100 - m_status->health) * 0.0025f + 0.2f, 0.0f, 1.0f));
    else
        m_animationController->SetSickness(0);
}

std::string Villager::CauseOfSickness() const { return m_status ? m_status->causeOfSickness : ""; }

void Villager::SetCauseOfSickness(const std::string& cause)
{
    if (!m_status)
        return;
    m_status->causeOfSickness = cause;
    Save();
}

// ---- Back from death

namespace
{
// As old as when it was last simulated, in whole years. The old come back young, or the village that
// died of age dies again within hours.
int AgeOfReturn(int age)
{
    // Somebody of 38 returns at 38, somebody of 63 at 25.
    constexpr int oldest = 40, young = 25;
    return age <= oldest ? age : young;
}
}

void Villager::Revive()
{
    if (!IsDead())
        return;
    // LieDead reads both for the thought of the dead, so they must not outlast this death.
    KilledByAffliction = false;
    DeathHint.clear();
    DebugTool::LogWarning("revive a villager {}", Object().name);
    // Goes through SetHealth, so an affliction's upper limit applies to the revived too.
    SetHealth(100);
    m_status->deathDay = {};
    // LastAge is read before lastProcessed moves on to the present below.
    m_status->birthDay = GameSystem::GetVillageDateTimeFromYears(static_cast<float>(AgeOfReturn(LastAge())));
    m_status->lastProcessed = GameSystem::GetVillageDateTime();
    EndPregnancy();
    // For somebody who died ill this also clears the cause, plays the healing effect and tells the
    // roster.
    SetSick(false);
    SetBeingCarried(false);
    ForceSave();
    SetupSkeleton(false);
    if (m_animationController)
        m_animationController->SetGameObjectActive(true);
    // Whoever waited for this villager, or was about to bury it, is free again.
    if (Villager* other = dynamic_cast<Villager*>(m_currentObject.Get()))
    {
        // The other one lets go of this villager before the link from here is cleared.
        other->RemoveInteractingVillager(this);
        other->InteractionAborted(this);
        m_currentObject.Clear();
    }
    EventManager::Game::OnVillagerSelected(this);
}

// ---- Tastes

bool Villager::Likes(VillagerLikes type) const { return m_status && std::ranges::find(m_status->likes, type) != m_status->likes.end(); }
bool Villager::Dislikes(VillagerLikes type) const { return m_status && std::ranges::find(m_status->dislikes, type) != m_status->dislikes.end(); }

// The record's own list, so whoever changes it has to save. Without a record a shared list is
// handed out, emptied on each call so that nothing written to it stays.
std::vector<VillagerLikes>& Villager::LikesList()
{
    static std::vector<VillagerLikes> none;
    return m_status ? m_status->likes : none = {};
}

std::vector<VillagerLikes>& Villager::DislikesList()
{
    static std::vector<VillagerLikes> none;
    return m_status ? m_status->dislikes : none = {};
}

void Villager::AddDislike(VillagerLikes dislike)
{
    if (!m_status || Dislikes(dislike))
        return;
    // A taste that becomes a dislike leaves the likes, so it doesn't stand in both lists.
    std::erase(m_status->likes, dislike);
    m_status->dislikes.push_back(dislike);
    Save();
}

/*
 * Lets the player fill the places of a new village from random candidates, then founds it.
 * Accepting moves the candidate into the first free place and draws the next; once the last place
 * is filled, Confirm asks whether to start, and Proceed writes the chosen into the save and has
 * VillagerManager set them up. The places are filled from the front without gaps, so the number of
 * chosen is also the index of the next free place. A SaveGuard is held while the menu shows.
 */
#include "screen/NewVillageMenu.h"

#include "data/GameSettings.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Button.h"
#include "foundation/events/IslandEvents.h"
#include "foundation/VillageInPlay.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveSummary.h"
#include "persistence/GameSaveVillagers.h"
#include "screen/AlertPop.h"
#include "screen/GameController.h"
#include "screen/IslandEventMenu.h"
#include "screen/MenuController.h"
#include "screen/NewVillageHolders.h"
#include "screen/Owed.h"
#include "screen/Stage.h"
#include "screen/SummaryStatMenu.h"
#include "villagers/People.h"
#include "villagers/VillagerManager.h"
#include "villagers/VillagerPreview.h"
#include "world/Island.h"

REGISTER_COMPONENT(NewVillageMenu);

namespace
{
constexpr float candidateScale = 2.5f;

// The story is told first, the question comes after it.
Routine AskAfterIntro()
{
    Turn turn(Act::Scene);
    co_await turn.Comes();
    GameController::AskForTutorial();
}
}

std::span<const Field> NewVillageMenu::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(MenuBase),
        FIELD(NewVillageMenu, "places", m_holders),
        FIELD(NewVillageMenu, "candidate", m_centerHolder),
        FIELD(NewVillageMenu, "accept", m_acceptButton),
    };
    return fields;
}

std::span<const Operation> NewVillageMenu::Operations()
{
    static constexpr Operation operations[] = {
        BASE_OPERATIONS(MenuBase),
        OPERATION(NewVillageMenu, HandleAccept),
        OPERATION(NewVillageMenu, Reroll),
        OPERATION(NewVillageMenu, HandleReject),
    };
    return operations;
}

void NewVillageMenu::ShowNewVillageMenu()
{
    if (SummaryStatMenu::CheckOpen())
    {
        GameSave::ClearSummaryStat();
        SummaryStatMenu::ForceHide();
    }
    MenuController::Show("NewVillagerMenu");
}

// ---- Coming and going

void NewVillageMenu::Showing(const MenuParameters&)
{
    IslandEventMenu::ClearIslandEvent();
    GameSave::ClearSummaryStat();
    // Those left from an earlier showing must go before the draw, since GenerateCandidate looks at
    // the chosen for names and missing parents.
    DestroyChosen();
    GenerateCandidate();
    // Without anybody, dead or alive, a village would be taken for a broken one.
    const bool isSound = GameSave::Villagers().Count() > 0;
    // The forced save comes before the guard is taken. With no villagers stored nothing is
    // written, and the guard locks the whole save instead of only its timers.
    if (isSound)
        SaveController::ForceSave(true);
    m_noSaving.emplace("New village menu", isSound ? SaveLock::Timers : SaveLock::Whole);
}

void NewVillageMenu::Hiding(bool)
{
    if (m_centerHolder)
        m_centerHolder->Setup(nullptr);
    DestroyChosen();
    m_noSaving.reset();
}

void NewVillageMenu::DestroyChosen()
{
    for (const Ref<NewVillageSelectedCharacterHolder>& place : m_holders)
    {
        if (Villager* villager = place->GetVillager())
            ObjectOf(*villager).Destroy();
        // Destroying the villager doesn't touch the place itself; this clears its name and shows
        // it as empty again.
        place->Setup(nullptr);
    }
}

// ---- Picking

std::vector<Villager*> NewVillageMenu::Chosen() const
{
    std::vector<Villager*> chosen;
    for (const Ref<NewVillageSelectedCharacterHolder>& place : m_holders)
        if (Villager* villager = place->GetVillager())
            chosen.push_back(villager);
    return chosen;
}

bool NewVillageMenu::HasParent(VillagerGender gender) const
{
    const std::vector<Villager*> chosen = Chosen();
    return std::any_of(chosen.begin(), chosen.end(),
        [gender](const Villager* one) { return GenderOf(one) == gender && CanBreed(one); });
}

void NewVillageMenu::GenerateCandidate()
{
    if (!m_centerHolder || !m_centerHolder->GetHolder())
        return;
    const std::vector<Villager*> chosen = Chosen();
    const auto isNamesake = [&](const VillagerSave& one) {
        return std::ranges::any_of(chosen, [&](const Villager* other) { return RecordOf(other)->firstName() == one.firstName(); });
    };
    // The last places are for those without whom there would be no village.
    std::vector<int> missing;
    for (const VillagerGender gender : {VillagerGender::male, VillagerGender::female})
        if (!HasParent(gender))
            missing.push_back(static_cast<int>(gender));
    // With five places and three chosen, none of them a parent, 3 + 2 >= 5 forces the candidate to
    // the first missing gender, here male, and to at least breeding age. With two chosen, 2 + 2 <
    // 5 still leaves gender and age to chance.
    const bool isLastChance = !missing.empty() && chosen.size() + missing.size() >= m_holders.size();
    const auto generate = [&] {
        const int age = GameController::RandomAge();
        return isLastChance ? GameController::GenerateNewVillagerSave(missing.front(), std::max(age, GameSettings::ageCanBreed))
                            : GameController::GenerateNewVillagerSave(-1, age);
    };
    auto record = generate();
    // Only first names are compared. After 20 further draws a namesake is accepted, so that the
    // loop ends even when names run short.
    for (int tries = 0; isNamesake(*record) && tries < 20; ++tries)
        record = generate();
    m_centerHolder->Setup(VillagerPreview::Create(record, *m_centerHolder->GetHolder(), candidateScale));
}

void NewVillageMenu::HandleAccept()
{
    // Counted before the candidate moves, so it is the index of the free place. With four of five
    // taken, 4 + 1 >= 5 leads to Confirm. When the places are already full nobody is placed, but
    // the question is asked again.
    const size_t taken = Chosen().size();
    if (taken < m_holders.size())
        m_holders[taken]->Setup(m_centerHolder->PullVillager());
    GenerateCandidate();
    if (taken + 1 >= m_holders.size())
        Confirm();
}

void NewVillageMenu::Confirm()
{
    if (CanFound())
        return AlertPop::ShowYesNo("MaxedVillagerCreation", "AP_ReadyStart_Title", "AP_ReadyStart_Msg", "AP_ReadyStart_Yes",
            [menu = Ref(this)](const std::string&, int button) {
                // Button 0 starts the village. The menu is held as a Ref because it may be gone
                // before the answer comes.
                if (button == 0 && menu)
                    menu->Proceed();
            },
            false, 400);
    // Stays off until HandleReject makes room for somebody else.
    if (m_acceptButton)
        m_acceptButton->SetInteractable(false);
    // When both parents are missing, the message about the woman is the one shown.
    if (HasParent(VillagerGender::female))
        AlertPop::ShowAlert("NoAdults", "AP_NoMale_Title", "AP_NoMale_Msg", {}, false, 400);
    else
        AlertPop::ShowAlert("NoFemale", "AP_NoFemale_Title", "AP_NoFemale_Msg", {}, false, 400);
}

// The others move up.
void NewVillageMenu::HandleReject(int place)
{
    if (place < 0 || place >= static_cast<int>(m_holders.size()))
        return;
    if (Villager* villager = m_holders[place]->GetVillager())
        ObjectOf(*villager).Destroy();
    // Each place takes over its right neighbour before that one is overwritten: after rejecting
    // place 1 of five, 2, 3 and 4 move to 1, 2 and 3, and place 4 becomes empty. This works
    // because Setup only forgets the one before and doesn't destroy them.
    for (size_t i = place; i < m_holders.size(); ++i)
        m_holders[i]->Setup(i + 1 < m_holders.size() ? m_holders[i + 1]->GetVillager() : nullptr);
    if (m_acceptButton)
        m_acceptButton->SetInteractable(true);
}

// ---- Founding

void NewVillageMenu::StoreChosen() const
{
    const std::vector<int> ids = VillagerManager::Instance()->GetAvailableVillagerIDs();
    size_t next = 0;
    for (const Villager* villager : Chosen())
    {
        const std::shared_ptr<VillagerSave> record = RecordOf(villager);
        // Available ids are used up first, in their order; with two of them for five people, the
        // other three ask for a free one.
        record->id = next < ids.size() ? ids[next++] : GameSave::GetFreeVillagerID();
        record->uniqueId = GameSave::GetFreeVillagerUniqueID();
        GameSave::Villagers().SetObject(record);
        AnalyticSystem::ReportEvent("HFSG.VILLAGE.CHOOSE_NEW_VILLAGER",
            {{"villagerSex", record->gender == VillagerGender::female ? "female" : "male"}, {"villagerStatus", StatusForReports(villager)},
                {"villagerAge", AgeOf(villager)}});
    }
}

void NewVillageMenu::Proceed()
{
    VillagerManager* roster = VillagerManager::Instance();
    // Checked once more, since the choice may have changed between the question and its answer.
    if (!roster || !CanFound())
        return;
    // Must be read before the new people are stored and set up, or the first tribe would no longer
    // look like the first.
    const bool isFirstTribe = roster->TotalVillagersCount() == 0;
    StoreChosen();
    IslandEventMenu::ClearIslandEvent();
    GameSave::ClearSummaryStat();
    EventManager::Game::OnIslandEventChoicePicked("", -1, nullptr);
    Island::PanCameraTo("boat");
    // Hiding destroys the chosen previews, so their records have to be in the save by now.
    Hide();
    if (isFirstTribe && !GameSave::HasTriggeredOnce("Intro"))
    {
        GameController::LockRestart();
        Owed::Promise("story", "cs_intro");
        GameSave::TriggerOnce("Intro");
    }
    roster->SetupVillagers(isFirstTribe, false);
    // Runs on the GameController, because this menu has just been hidden.
    if (isFirstTribe && !VillageInPlay::IsSurvival() && !GameSave::HasTriggeredOnce("TutorialDisable") && GameController::Exists())
        GameController::Instance()->StartRoutine(AskAfterIntro());
    GameSave::TriggerOnce("VillageCreated");
    GameController::ResetTimerCheck();
}

/*
 * Runs the menu around the villager card: it opens for one villager, pages through the others and
 * leads to the necklace wheel. The card holds who is shown, and Shown reads it from there. Paging
 * takes camera and selection along, and closing selects whoever was shown last. Hide must read the
 * card before Hiding empties it.
 */
#include "villagers/CharacterInfoMenu.h"

#include "engine/input/BoxCollider.h"
#include "persistence/GameSaveFlags.h"
#include "screen/AlertPop.h"
#include "screen/MenuController.h"
#include "villagers/CharacterInfoHolder.h"
#include "villagers/People.h"
#include "villagers/VillagerManager.h"
#include "villagers/VillagerSelectionAndReportController.h"
#include "villagers/WheelSpinController.h"
#include "world/CameraController.h"

REGISTER_COMPONENT(CharacterInfoMenu);

std::span<const Field> CharacterInfoMenu::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(MenuBase),
        FIELD(CharacterInfoMenu, "card", m_characterHolder),
        FIELD(CharacterInfoMenu, "wheel", m_wheelSpinner),
    };
    return fields;
}

std::span<const Operation> CharacterInfoMenu::Operations()
{
    static constexpr Operation operations[] = {
        BASE_OPERATIONS(MenuBase),
        OPERATION(CharacterInfoMenu, HandleBackButton),
        OPERATION(CharacterInfoMenu, HandleNextVillager),
        OPERATION(CharacterInfoMenu, HandlePreviousVillager),
        OPERATION(CharacterInfoMenu, HandleAddLavaStone),
        OPERATION(CharacterInfoMenu, HandleAboutBreedPressed),
        OPERATION(CharacterInfoMenu, HandleAboutGathering),
    };
    return operations;
}

void CharacterInfoMenu::ShowInfoMenu(const Villager* villager)
{
    // Passes the number instead of the pointer; Showing looks the villager up in the roster when
    // the menu comes.
    if (villager)
        MenuController::Show<CharacterInfoMenu>({.villager = NumberOf(villager)});
}

Villager* CharacterInfoMenu::Shown() const
{
    return m_characterHolder ? m_characterHolder->GetVillager() : nullptr;
}

std::string CharacterInfoMenu::VillagerShowing()
{
    return IdentifierOf(s_instance ? s_instance->Shown() : nullptr);
}

void CharacterInfoMenu::ForceNextVillager()
{
    if (s_instance)
        s_instance->HandleNextVillager();
}

void CharacterInfoMenu::ForceHide()
{
    if (!s_instance)
        return;
    // The card is emptied first, so Hide finds nobody and leaves the selection alone.
    s_instance->Setup(nullptr);
    s_instance->Hide();
}

// ---- Coming and going

void CharacterInfoMenu::Showing(const MenuParameters& parameters)
{
    const VillagerManager* roster = VillagerManager::Instance();
    // Without parameters of its own kind the menu leaves the card as it is.
    if (const auto* given = Given<Parameters>(parameters))
        Setup(roster ? roster->GetVillager(given->villager) : nullptr);
}

void CharacterInfoMenu::BeingShown(const MenuParameters&)
{
    GameSave::TriggerOnce("VillagerInfo");
}

void CharacterInfoMenu::Hide()
{
    // Comes before the base call, since afterwards the card may already be empty.
    if (Villager* shown = Shown())
        VillagerSelectionAndReportController::SetSelectedVillager(shown);
    MenuBase::Hide();
}

void CharacterInfoMenu::Hiding(bool)
{
    Setup(nullptr);
    GameSave::TriggerOnce("VillagerInfoClose");
}

void CharacterInfoMenu::HandleBackButton()
{
    // While the wheel moves, the button does nothing. An open wheel is closed alone, and it takes
    // a second press to leave the menu.
    if (m_wheelSpinner && m_wheelSpinner->Transitioning())
        return;
    if (m_wheelSpinner && m_wheelSpinner->Showing())
        return m_wheelSpinner->Hide();
    Hide();
}

// ---- One villager after the other

void CharacterInfoMenu::Setup(Villager* villager)
{
    if (m_characterHolder)
        m_characterHolder->Setup(villager);
}

void CharacterInfoMenu::Page(bool forward)
{
    VillagerManager* roster = VillagerManager::Instance();
    if (!roster)
        return;
    Villager* shown = Shown();
    // With an empty card there is no place to go on from, so a random mortal is taken.
    Villager* next = !shown ? roster->GetRandomMortal() : forward ? roster->GetNextVillager(shown, false) : roster->GetPreviousVillager(shown, false);
    // If the roster finds nobody, the card is emptied, while camera and selection stay where they
    // are.
    Setup(next);
    if (!next)
        return;
    const SceneObject& object = ObjectOf(*next);
    const BoxCollider* box = object.Get<BoxCollider>();
    // Aims at the middle of the collider: a villager at (100, 50) whose box is centred on (0, 30)
    // puts the camera at (100, 80). Without a box its own position is used.
    CameraController::SetPosition(object.Position() + (box ? Vector3(box->center.x, box->center.y, 0) : Vector3()));
    VillagerSelectionAndReportController::SetSelectedVillager(next);
}

// ---- Other buttons

void CharacterInfoMenu::HandleAddLavaStone()
{
    if (m_wheelSpinner)
        m_wheelSpinner->Open();
    // Counts the tap even if the scene has no wheel.
    GameSave::TriggerOnce("NecklaceTap");
}

void CharacterInfoMenu::HandleAboutBreedPressed()
{
    AlertPop::ShowAlert("autoBreed", "AP_AutoBreedInfo_Title", "AP_AutoBreedInfo_Msg");
}

void CharacterInfoMenu::HandleAboutGathering()
{
    AlertPop::ShowAlert("gather", "AP_GatherInfo_Title", "AP_GatherInfo_Msg");
}

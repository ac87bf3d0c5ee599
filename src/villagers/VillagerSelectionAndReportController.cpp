/*
 * Shows one selected villager in the panel: a moving picture, name, age and skill, a marker in the
 * world, and a camera that follows. Events, buttons and the static call lead to
 * UpdateSelectedVillager, which stores the reference first and then rebuilds the rest from it; the
 * choice of reports reads the same reference. Update notices ageing, death and disappearance and
 * moves reports and camera on, while LateUpdate sets the marker and keeps the face in the frame.
 * Awake has to run first, as the static calls need its instance.
 */
#include "villagers/VillagerSelectionAndReportController.h"

#include "data/DataStorage.h"
#include "engine/animation/StateMachine.h"
#include "engine/draw/Camera.h"
#include "engine/figure/FigureRenderer.h"
#include "engine/input/Input.h"
#include "engine/time/Time.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/events/IslandEvents.h"
#include "foundation/events/MenuEvents.h"
#include "foundation/events/SceneEvents.h"
#include "foundation/events/VillagerEvents.h"
#include "foundation/GameSystem.h"
#include "persistence/VillagerSave.h"
#include "screen/HudDisplay.h"
#include "villagers/CharacterInfoMenu.h"
#include "villagers/People.h"
#include "villagers/PeopleAtWork.h"
#include "villagers/SkillTitle.h"
#include "villagers/VillagerAnimationController.h"
#include "villagers/VillagerManager.h"
#include "villagers/VillagerPreview.h"
#include "world/CameraController.h"

#include <cmath>

REGISTER_COMPONENT(VillagerSelectionAndReportController);

std::span<const Field> VillagerSelectionAndReportController::Fields()
{
    using Panel = VillagerSelectionAndReportController;
    static constexpr Field fields[] = {
        FIELD(Panel, "previewHolder", previewHolder),
        FIELD(Panel, "previewScale", previewScale),
        FIELD(Panel, "raisesSmall", raisesSmall),
        FIELD(Panel, "nobody", nobody),
        FIELD(Panel, "messageAnimator", messageAnimator),
        FIELD(Panel, "messageText", messageText),
        FIELD(Panel, "selectionHolder", selectionHolder),
        FIELD(Panel, "selectedSkill", selectedSkill),
        FIELD(Panel, "selectedName", selectedName),
        FIELD(Panel, "selectedAge", selectedAge),
        FIELD(Panel, "ageBackground", ageBackground),
        FIELD(Panel, "villagerBackground", villagerBackground),
        FIELD(Panel, "skill_none", skill_none),
        FIELD(Panel, "skill_farming", skill_farming),
        FIELD(Panel, "skill_breeding", skill_breeding),
        FIELD(Panel, "skill_research", skill_research),
        FIELD(Panel, "skill_construction", skill_construction),
        FIELD(Panel, "skill_healing", skill_healing),
        FIELD(Panel, "skill_crafting", skill_crafting),
        FIELD(Panel, "dragOffset", dragOffset),
        FIELD(Panel, "updateCurrentText", UpdateCurrentText),
    };
    return fields;
}

std::span<const Operation> VillagerSelectionAndReportController::Operations()
{
    using Panel = VillagerSelectionAndReportController;
    static constexpr Operation operations[] = {
        OPERATION(Panel, HandleNextVillager),
        OPERATION(Panel, HandlePreviousVillager),
        OPERATION(Panel, HandleVillagerInfo),
        OPERATION(Panel, HandleVillagerMessage),
        OPERATION(Panel, HandleCloseMessage),
    };
    return operations;
}

void VillagerSelectionAndReportController::Awake()
{
    using Panel = VillagerSelectionAndReportController;
    s_instance = this;
    EventManager::Game::VillagerSelected.Subscribe(this, &Panel::HandleVillagerSelected);
    EventManager::Game::StatusUpdate.Subscribe(this, &Panel::HandleStatusReport);
    EventManager::Game::MapTapped.Subscribe(this, &Panel::HandleMapTapped);
    EventManager::Menu::MenuOpened.Subscribe(this, &Panel::HandleMenuOpened);
    EventManager::Menu::MenuFullyClosed.Subscribe(this, &Panel::HandleMenuFullyClosed);
    EventManager::System::SceneChanged.Subscribe(this, &Panel::HandleSceneChanged);
    EventManager::System::SceneFullyChanged.Subscribe(this, &Panel::HandleSceneFullyChanged);
    // The marker lies in the world, where neither the interface's scale nor this panel's absence reaches it.
    if (selectionHolder)
        selectionHolder->SetParent(&Object().Root(), false);
    UpdateSelectedVillager(nullptr);
}

// ---- Who is selected

void VillagerSelectionAndReportController::SetSelectedVillager(Villager* villager)
{
    // Runs even for the villager already selected, which is how Villager::SetHidden has the panel
    // drawn anew. The event handler below leaves out an unchanged selection.
    if (s_instance)
        s_instance->UpdateSelectedVillager(villager);
}

void VillagerSelectionAndReportController::HandleVillagerSelected(Villager* villager)
{
    if (m_selectedVillager != villager)
        UpdateSelectedVillager(villager);
}

// A touch on the island that met nothing.
void VillagerSelectionAndReportController::HandleMapTapped(Vector3, Vector2)
{
    if (m_selectedVillager)
        UpdateSelectedVillager(nullptr);
}

void VillagerSelectionAndReportController::UpdateSelectedVillager(Villager* villager)
{
    // Comes first: the preview, the marker and the choice of the next report read
    // m_selectedVillager, not the parameter.
    m_selectedVillager = RefTo(villager);
    SetupPreview();
    ShowTexts(villager);
    PlaceMarker();
    SetCurrentStatus(nullptr); // of whoever was selected before
    // Deselecting keeps m_lastSelected, so that HandleVillagerInfo can bring that villager back.
    if (!villager)
        return;
    m_lastSelected = NumberOf(villager);
    TellThought(villager);
}

void VillagerSelectionAndReportController::SetupPreview()
{
    DestroyPreview();
    Villager* villager = m_selectedVillager.Get();
    SetShown(nobody, !villager);
    if (!previewHolder)
        return;
    // KeepUpWithSelected takes an active holder as the sign that somebody was selected.
    previewHolder->SetActive(villager);
    Villager* copy = villager ? VillagerPreview::Create(RecordOf(villager), *previewHolder, previewScale) : nullptr;
    if (!copy)
        return;
    m_previewVillager = RefTo(copy);
    m_showsDead = IsDead(copy);
    // With the holder at y -40 the remains get a local y of 40, which cancels the holder's offset.
    // They aren't mirrored, as the function returns before that.
    if (m_showsDead)
    {
        // What is left of somebody lies in the middle of the frame.
        ObjectOf(*copy).SetLocalPosition({0, -previewHolder->LocalPosition().y, 0});
        return VillagerPreview::ShowRemains(*copy);
    }
    // The raise below comes after Create, which puts the copy at zero. With a BodyScale of 0.6 and
    // raisesSmall at 50 it is (1 - 0.6) * 50 = 20 units; at a scale of 1 it is nothing.
    VillagerPreview::Mirror(*villager, *copy);
    // So that the faces of children are in the frame too.
    if (const VillagerAnimationController* original = FigureOf(villager))
        ObjectOf(*copy).SetLocalPosition({0, (1 - original->BodyScale()) * raisesSmall, 0});
}

// A villager has one mirror; the menu may have had it.
void VillagerSelectionAndReportController::HandleMenuFullyClosed(MenuBase*)
{
    if (m_selectedVillager)
        SetupPreview();
}

void VillagerSelectionAndReportController::DestroyPreview()
{
    if (m_previewVillager)
        ObjectOf(*m_previewVillager).Destroy();
    m_previewVillager.Clear();
}

void VillagerSelectionAndReportController::ShowTexts(const Villager* villager)
{
    const std::shared_ptr<VillagerSave> record = RecordOf(villager);
    SetText(selectedName, record ? DataStorage::GetNameForVillager(record->name, record->reincarnation) : "");
    SetText(selectedAge, villager ? std::to_string(AgeOf(villager)) : "");
    SetText(selectedSkill, villager ? SkillTitle(*villager) : "");

    // The order has to follow the numbers behind PreferredSkillOf: 2 picks skill_breeding. A
    // number beyond 6 falls back to the first, skill_none, and so would a negative one, which the
    // cast turns into a huge size_t.
    const Colour* const colours[] = {&skill_none, &skill_farming, &skill_breeding, &skill_research, &skill_construction, &skill_healing, &skill_crafting};
    const size_t skill = static_cast<size_t>(PreferredSkillOf(villager));
    const Colour colour = villager ? *colours[skill < std::size(colours) ? skill : 0] : Colour::White();
    for (const Ref<Image>& background : {ageBackground, villagerBackground})
        if (background)
            background->colour = colour;
    SetShown(ageBackground, villager);
}

// ---- The panel's buttons

void VillagerSelectionAndReportController::Step(int direction)
{
    VillagerManager* roster = VillagerManager::Instance();
    if (!roster)
        return;
    // -1 means that nobody has been selected so far. The first of the roster is noted, so
    // HandleVillagerInfo has somebody to look for even if this step finds no one.
    if (m_lastSelected == -1 && !roster->villagers.empty() && roster->villagers.front())
        m_lastSelected = NumberOf(roster->villagers.front().Get());
    Villager* from = m_selectedVillager.Get();
    UpdateSelectedVillager(direction > 0 ? roster->GetNextVillager(from, false) : roster->GetPreviousVillager(from, false));
}

void VillagerSelectionAndReportController::HandleVillagerInfo()
{
    if (m_selectedVillager)
        CharacterInfoMenu::ShowInfoMenu(m_selectedVillager.Get());
    else if (VillagerManager* roster = VillagerManager::Instance())
        UpdateSelectedVillager(roster->GetValidVillager(m_lastSelected));
}

// ---- Screens come and go

void VillagerSelectionAndReportController::HandleSceneChanged(GameScenes, GameScenes before)
{
    if (before != GameScenes::GAME)
        return;
    // The selection itself is kept, so HandleSceneFullyChanged can build the picture again on the
    // return.
    DestroyPreview();
    m_coveredNews.reset();
    SetShown(selectionHolder, false);
}

void VillagerSelectionAndReportController::HandleSceneFullyChanged(GameScenes now, GameScenes)
{
    if (now != GameScenes::GAME)
        return;
    UpdateSelectedVillager(m_selectedVillager.Get());
}

// ---- Each frame

void VillagerSelectionAndReportController::Update()
{
    // LateUpdate has no such check, so marker and face are still kept in place meanwhile.
    if (GameSystem::TimeRequested())
        return;
    // Goes before the others, so that a villager who is gone is deselected before reports and
    // camera ask for it.
    KeepUpWithSelected();
    UpdateReports();
    FollowSelected();
    if (messageAnimator)
        messageAnimator->SetBool("Away", HudDisplay::IsHidden());
}

// It grows older, learns, dies, comes back to life, and may leave the island.
void VillagerSelectionAndReportController::KeepUpWithSelected()
{
    constexpr float secondsBetweenLooks = 1;
    const Villager* villager = m_selectedVillager.Get();
    // The reference yields null once the villager is gone, while the holder is still active.
    // Deselecting switches the holder off, so this isn't repeated in the next frame.
    if (!villager && previewHolder && previewHolder->IsActiveSelf())
        return UpdateSelectedVillager(nullptr);
    // Counts on while nobody is selected, so after a second or more without a selection the next
    // look comes at once. Unscaled time keeps it independent of the game's speed.
    m_untilNextLook -= Time::UnscaledDeltaTime();
    if (!villager || m_untilNextLook > 0)
        return;
    m_untilNextLook = secondsBetweenLooks;
    ShowTexts(villager);
    // Death and revival need another figure, not just other texts.
    if (IsDead(villager) != m_showsDead)
        SetupPreview();
}

// The camera glides to the selected villager, the faster the farther it is, unless a finger is on the screen.
void VillagerSelectionAndReportController::FollowSelected()
{
    const Camera* camera = CameraController::MainCamera();
    if (!m_selectedVillager || !camera || !Input::Touches().empty())
        return;
    const Vector2 from = camera->Object().Position(), to = CameraController::ViewOf(ObjectOf(*m_selectedVillager).Position());
    // The pull per axis is part * 4^|part| * 300 units a second, where part is the distance in
    // half screens. Half way to the edge, 0.5, gives 0.5 * 2 * 300 = 300; the edge, 1, gives 1200;
    // from 2 on it stays at 9600.
    const auto pull = [](float distance, float halfSize) {
        const float part = std::clamp(distance / halfSize, -2.0f, 2.0f);
        return part * std::pow(4.0f, std::abs(part)) * 300 * Time::UnscaledDeltaTime();
    };
    const Vector2 delta{pull(from.x - to.x, camera->halfHeight * camera->Aspect()), pull(from.y - to.y, camera->halfHeight)};
    if (delta != Vector2())
        CameraController::WorldMove(delta, false);
}

void VillagerSelectionAndReportController::LateUpdate()
{
    PlaceMarker();
    KeepFaceInFrame();
}

// Whoever bends over a field or leans back would leave the little picture.
void VillagerSelectionAndReportController::KeepFaceInFrame()
{
    if (!m_previewVillager || m_showsDead || !previewHolder)
        return;
    SceneObject& preview = ObjectOf(*m_previewVillager);
    FigureRenderer* figure = preview.GetInChildren<FigureRenderer>();
    const std::optional<Transform2> head = figure ? figure->BonePlace("Head") : std::nullopt;
    if (!head)
        return;
    constexpr float sideways = 7, lowest = 44, highest = 62; // of the neck, from the holder
    // The head is taken into the holder's space, where the limits apply. At x 10 and y 40 the
    // shift is -3 and 4, which brings it to 7 and 44; at x 3 and y 50 it is zero.
    const Transform2 place = previewHolder->ToWorld().Inverse() * *head;
    const Vector3 shift{std::clamp(place.x, -sideways, sideways) - place.x, std::clamp(place.y, lowest, highest) - place.y, 0};
    // The shift adds to the place the copy has and isn't taken back, so the picture rests until
    // the head leaves the limits again.
    if (shift != Vector3())
        preview.SetLocalPosition(preview.LocalPosition() + shift);
}

Vector3 VillagerSelectionAndReportController::DragOffset()
{
    constexpr float atPointer = -8;
    if (!s_instance)
        return {};
    // With a mouse, y is fixed at -8; on a touch screen it is what PlaceMarker last wrote, or the
    // field's own value before that. x comes from dragOffset either way.
    return Input::IsTouchScreen() ? s_instance->dragOffset : Vector3{s_instance->dragOffset.x, atPointer, 0};
}

void VillagerSelectionAndReportController::PlaceMarker()
{
    if (!selectionHolder)
        return;
    const Villager* villager = m_selectedVillager.Get();
    const bool isSeen = villager && !IsHidden(villager) && ObjectOf(*villager).IsActive();
    if (selectionHolder->IsActiveSelf() != isSeen)
        selectionHolder->SetActive(isSeen);
    if (!isSeen)
        return;
    if (const Vector3 place = ObjectOf(*villager).Position() + Vector3(0, 0, 1); selectionHolder->Position() != place)
        selectionHolder->SetPosition(place);
    // Whoever hangs at a mouse pointer nearly touches the ground, a finger holds people higher up.
    constexpr float atPointer = -8, atFinger = -48;
    // Written anew whenever the marker is shown, so a y from the fields doesn't last. x goes back
    // to 0 once the villager isn't dragged.
    dragOffset.y = Input::IsTouchScreen() ? atFinger : atPointer;
    if (!IsDragged(villager))
        dragOffset.x = 0;
}

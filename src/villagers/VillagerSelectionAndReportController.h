#pragma once
#include "engine/core/Component.h"
#include "engine/math/Vector.h"
#include "foundation/GameScenes.h"
#include "persistence/StatusReport.h"
#include "screen/MenuParameters.h"

class Image;
class Label;
class MenuBase;
class StateMachine;

// The panel in the corner of the village: who is selected, and a bubble with what villagers think and
// what objects have to say. It outlives the village screen. Without one nobody is selected.
//
// Selection is in VillagerSelectionAndReportController.cpp, the bubble in VillagerReportBubble.cpp.
class VillagerSelectionAndReportController final : public Component
{
public:
    static Villager* SelectedVillager() { return s_instance ? s_instance->m_selectedVillager.Get() : nullptr; }
    static void SetSelectedVillager(Villager* villager);
    // From the finger to the feet of a villager that is dragged.
    // From who is held to the ground below. Whoever hangs at a mouse pointer nearly touches it.
    static Vector3 DragOffset();
    static void CloseMessage();
    static std::string Said(); // what the bubble says; empty while it is closed

    // Its bubble sets this whenever it opens: the text is then written anew.
    bool UpdateCurrentText = false;

    void Awake() override;
    void Update() override;
    void LateUpdate() override;
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    using Report = std::shared_ptr<StatusReport>;

    // ---- Selection
    void HandleVillagerSelected(Villager* villager);
    void HandleMapTapped(Vector3 worldPos, Vector2 screenPos);
    void HandleSceneChanged(GameScenes now, GameScenes before);
    void HandleSceneFullyChanged(GameScenes now, GameScenes before);
    void HandleMenuFullyClosed(MenuBase* menu);
    void HandleNextVillager() { Step(1); }
    void HandlePreviousVillager() { Step(-1); }
    void HandleVillagerInfo();
    void Step(int direction);
    void UpdateSelectedVillager(Villager* villager);
    void SetupPreview();
    void DestroyPreview();
    void ShowTexts(const Villager* villager);
    void PlaceMarker();
    void KeepFaceInFrame();
    void KeepUpWithSelected();
    void FollowSelected();

    // ---- Reports
    void HandleStatusReport(const StatusReport& status);
    void HandleMenuOpened(MenuBase* menu, const MenuParameters& parameters);
    void HandleVillagerMessage();
    void HandleCloseMessage();
    void SetCurrentStatus(Report status);
    bool IsNewsBeingRead() const;
    Report NextReport(); // that the present selection admits and that was shown longest ago
    void CloseBubble();
    void TellCoveredNews();
    void UpdateReports();

    static inline Ref<VillagerSelectionAndReportController> s_instance;

    Ref<SceneObject> previewHolder;
    float previewScale = 1;
    float raisesSmall = 0;   // a preview without any height, by so much
    Ref<SceneObject> nobody; // stands in the frame while nobody is selected
    Ref<StateMachine> messageAnimator;
    Ref<Label> messageText;
    Ref<SceneObject> selectionHolder;
    Ref<Label> selectedSkill;
    Ref<Label> selectedName;
    Ref<Label> selectedAge;
    Ref<Image> ageBackground;
    Ref<Image> villagerBackground;
    Colour skill_none, skill_farming, skill_breeding, skill_research, skill_construction, skill_healing, skill_crafting;
    Vector3 dragOffset{0, -48, 0};

    Ref<Villager> m_selectedVillager;
    Ref<Villager> m_previewVillager;
    Report m_currentStatus; // the bubble shows it, or showed it last
    Report m_coveredNews;   // by a menu, before it was read
    bool m_lastUpdateCurrentText = false;
    int m_lastSelected = -1;
    bool m_showsDead = false;
    float m_untilNextLook = 0;
};

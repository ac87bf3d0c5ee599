/*
 * Declares the row and the window of the survival village list. The window fills its rows through
 * m_rows and InitHolder, and the rows call back through Instance. The methods named in Operations
 * are the ones that the buttons can reach.
 */
#pragma once
#include "screen/MenuBase.h"
#include "screen/TemplateRows.h"
#include "store/PurchaseRequest.h"
#include "survival/SurvivalSlots.h"

class Image;
class Label;
class PriceButton;

// A village of the list, or a place for one.
class SurvivalSaveHolder final : public Component
{
public:
    // Has to run before any of the button methods, since they all act on the slot stored here.
    void InitHolder(SurvivalSlot slot);
    void CreateGame();
    void LoadGame();
    void GoToLeaderboards();
    void ViewMilestones();
    void PurchaseSave();
    void DeleteSave();
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    void ShowVillage();
    void ShowPlace();
    Colour PaperColour() const;

    SurvivalSlot m_slot;
    PurchaseRequest m_purchase;

    // Set in the template.
    Ref<Label> m_title, m_number, m_description, m_playText;
    Ref<PriceButton> m_buyButton;
    Ref<Image> m_scenarioImage, m_pictureCorners, m_trophy;
    Ref<SceneObject> m_numberBadge, m_playButton, m_createButton, m_chooseButton, m_leaderboardButton, m_deleteButton, m_milestoneButton, m_catastrophe, m_new, m_locked, m_completed;
};

// The list of survival villages, three a page. Whoever comes for the first time chooses a name.
class SurvivalSaveSelectMenu final : public MenuBase
{
public:
    static void SelectSaveMenuScreen(int page);
    // Null until a menu has awoken, so callers test the result.
    static SurvivalSaveSelectMenu* Instance() { return s_instance.Get(); }
    static void UsernameSetComplete();

    // Redraws the list from the saves; call it after anything that adds or removes a village or a
    // place.
    void Init();
    void NextPage() { Turn(1); }
    void PreviousPage() { Turn(-1); }
    void LoadSave(std::string save);
    void Showing(const MenuParameters& parameters) override;
    void BeingShown(const MenuParameters& parameters) override;
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

protected:
    // The latest menu to awake is the one that Instance returns.
    void OnAwake() override { s_instance = this; }

private:
    void Turn(int pages);
    void ShowName();
    Routine AskForName();

    static inline Ref<SurvivalSaveSelectMenu> s_instance;
    // Shared by all instances and kept between showings, so the list opens again on the page last
    // seen unless SelectSaveMenuScreen sets another.
    static inline int s_page = 0;
    TemplateRows<SurvivalSaveHolder> m_rows;

    // Set in the template.
    Ref<SceneObject> m_saveHolders, m_next, m_previous, m_usernameCreation, m_blocker;
    Ref<Label> m_username;
};

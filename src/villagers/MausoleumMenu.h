#pragma once
#include "screen/LavastonePayment.h"
#include "screen/MenuBase.h"
#include "screen/TemplateRows.h"

class Button;
class DeceasedVillager;
class Image;
class Label;
class PageDots;
class Villager;
struct TombStoneSave;

// The graves of the village, page after page. A tap tells about who lies there; for lavastones the ghost
// boat brings the villager back as a child.
class MausoleumMenu : public MenuBase
{
public:
    static void ShowMausoleum();
    static void UpdateGrid(); // after a burial
    // The new villager; its grave is gone.
    static Villager* Reincarnate(const std::shared_ptr<TombStoneSave>& tomb);
    static std::string CauseOfDeath(const std::string& cause); // the text for a recorded one

    // ---- Buttons
    void ReincarnateShown();
    void HandleClose();
    void HandleVillagerTapped(const std::shared_ptr<TombStoneSave>& tomb);

    void Showing(const MenuParameters& parameters) override;
    void Hiding(bool stillQueued) override;
    void HandleBackButton() override { HandleClose(); }
    void Update() override;
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

protected:
    void OnAwake() override;

private:
    void TakeGraves();
    void SetupPages();
    void ShowPage();
    void UpdateDeceasedInfo(const std::shared_ptr<TombStoneSave>& tomb);

    static inline Ref<MausoleumMenu> s_instance;
    int m_xCount = 4, m_yCount = 2;
    std::vector<std::shared_ptr<TombStoneSave>> m_tombStones; // the latest first
    TemplateRows<DeceasedVillager> m_entries;                 // of the page
    LavastonePayment m_payment;

    // Set in the template.
    Ref<SceneObject> m_gridHolder, m_noGraves;
    Ref<PageDots> m_pages;
    Ref<DeceasedVillager> m_deceasedPreview;
    Ref<Label> m_deceasedPreferredSkill, m_deceasedHighestSkill, m_deceasedAge, m_deceasedDeath;
    Ref<SceneObject> m_reincarnateButton, m_reincarnationInfo;
    std::vector<Ref<Image>> m_candleLights;
    float m_flickerTime = 0;
};

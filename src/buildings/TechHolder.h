#pragma once
#include "data/SkillType.h"
#include "engine/core/Component.h"
#include "screen/LavastonePayment.h"

class Button;
class Image;
class Label;
class LayoutRect;
class ProgressBar;
class TechInfoPopup;
class TechStepsPopup;

// The card of one skill in the tech menu: how much the village knows, what the next level brings, and what it costs.
class TechHolder : public Component
{
public:
    // In tech points; without a level the one that comes next.
    static int GetTechCost(SkillType tech, int level = -1);

    void Awake() override;
    void OnEnable() override { UpdateCurrentState(); }
    void UpdateCurrentState();
    void HandleUpgradePressed();
    void HandleUpgradeLSPressed();
    void HandleAboutPressed();
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    int Level() const;
    int LavastoneCost() const;
    bool TakesLavastones() const;
    std::optional<int> ChapterOfNextLevel() const; // from which on it can be learnt; none: there is no next level
    bool IsMaxed() const;                          // for now: some levels wait for a later chapter
    std::string PictureOfNextLevel() const;        // of the last one when there is no other
    void ShowPrice(bool isOpen);
    void HandleCurrencyUpdated(const std::string& currency, int balance);
    void RaiseLevel(const std::string& currency);
    void ReportLevel(const std::string& currency, int price) const;
    void HandleUpgradePurchased();

    LavastonePayment m_payment;

    // Set in the template.
    SkillType skillType = SkillType::research;
    float maxLevel = 5;
    Ref<ProgressBar> progressFill;
    Ref<Label> currentLevelText;
    Ref<Image> brings; // what the next level does for the village
    Ref<Button> upgradeButton, lavaUpgradeButton;
    Ref<Label> upgradeButtonCostText, lavaUpgradeCostText;
    Ref<LayoutRect> upgradeButtonTextActive;  // the price
    Ref<LayoutRect> upgradeButtonTextDisable; // that there is nothing to buy
    Ref<TechInfoPopup> infoPop;               // what has just been learnt
    Ref<TechStepsPopup> steps;                // all levels
};

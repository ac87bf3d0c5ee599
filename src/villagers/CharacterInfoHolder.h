#pragma once
#include "villagers/VillagerCard.h"

class Button;
class Image;

// The card of a villager that lives on the island: the copy on it does what the villager does, and what
// the player changes counts at once.
class CharacterInfoHolder final : public VillagerCard
{
public:
    void Setup(Villager* villager);
    Villager* GetVillager() const { return m_villager.Get(); }
    void UpdateInfo();
    void HandleBreedingToggle(bool isOn);

    void Update() override;
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    Villager* Shown() const override { return m_villager.Get(); }
    void PreferenceChosen(Villager& shown, SkillType chosen, bool isOn) override;
    // What changes on the card by itself.
    struct Condition
    {
        int health = 0;
        bool isSick = false, isNursing = false;
        bool operator==(const Condition&) const = default;
    };
    Condition ConditionNow() const;
    void ShowCondition();
    void ShowNecklace(const std::string& necklace);

    Ref<Villager> m_villager;
    Condition m_condition; // as the card says it

    // Set in the template.
    Ref<SceneObject> m_generationHolder;
    Ref<Label> m_generation, m_healthStatus, m_necklaceText;
    Colour m_usualText, m_sickText;
    Ref<ProgressBar> m_healthBar;
    Ref<Image> m_necklaceStone, m_noNecklace;
    Ref<Toggle> m_autoBreed;
    Ref<Button> m_winsNecklace;
};

#pragma once
#include "villagers/VillagerCard.h"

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
    void ShowCondition();
    void ShowNecklace(const std::string& necklace);

    Ref<Villager> m_villager;
    bool m_wasNursing = false;

    // Set in the template.
    Ref<SceneObject> m_generationHolder;
    Ref<Label> m_generation, m_healthStatus, m_necklaceText;
    Colour m_usualText, m_sickText;
    Ref<ProgressBar> m_healthBar;
    Ref<Image> m_necklaceStone, m_noNecklace;
    Ref<Toggle> m_autoBreed;
};

#pragma once
#include "villagers/VillagerCard.h"

class Button;

// The candidate of the new village's popup.
class NewVillageCharacterHolder final : public VillagerCard
{
public:
    void Setup(Villager* villager); // the one before goes
    Villager* PullVillager();       // hands the candidate over
    SceneObject* GetHolder() const { return Holder(); }

private:
    Villager* Shown() const override { return Preview(); }
};

// The place of somebody who was chosen.
class NewVillageSelectedCharacterHolder final : public Component
{
public:
    void Setup(Villager* villager); // the one before is only forgotten
    Villager* GetVillager() const { return m_villager.Get(); }

    void Awake() override { Setup(nullptr); }
    static std::span<const Field> Fields();

private:
    Ref<Villager> m_villager;
    Ref<SceneObject> m_holder;
    Ref<Label> m_name;
    Ref<Button> m_rejectButton;
    Ref<SceneObject> m_empty; // seen while nobody sits here
};

#pragma once
#include "engine/core/Component.h"
#include "engine/math/Colour.h"

#include <memory>

class Image;
class Label;
class MausoleumMenu;
class Villager;
struct TombStoneSave;

// A grave in the mausoleum, with the villager as it was; or a free place.
class DeceasedVillager final : public Component
{
public:
    const std::shared_ptr<TombStoneSave>& Tomb() const { return m_status; }
    void Setup(std::shared_ptr<TombStoneSave> status, MausoleumMenu* menu);
    void HandleTap();

    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    const Colour& SkillColour() const;
    void ShowSigns();

    std::shared_ptr<TombStoneSave> m_status;
    Ref<MausoleumMenu> m_menu;
    Ref<Villager> m_previewVillager;

    // Set in the template.
    Ref<SceneObject> m_villagerHolder, m_occupied;
    Ref<Image> m_genderIndicator, m_skillIndicator; // discs, with a sign on each
    Ref<Image> m_genderSign, m_skillSign;
    Ref<Label> m_name;
    float m_scale = 2.5f;
    Colour m_skillNone, m_skillFarming, m_skillBreeding, m_skillResearch, m_skillConstruction, m_skillHealing, m_skillCrafting;
    Colour m_genderMale, m_genderFemale;
};

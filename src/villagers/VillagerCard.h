#pragma once
#include "data/SkillType.h"
#include "engine/core/Component.h"

#include <array>
#include <string>

class Label;
class ProgressBar;
class TextField;
class Toggle;
class Villager;

// What every large panel about one villager has: its copy, its name to write, its skills, the work it
// shall prefer and its tastes.
class VillagerCard : public Component
{
public:
    // ---- The controls
    void HandleToggle(bool isOn); // of any of the five kinds of work
    void OnNameInput(const std::string& text);
    void UpdateToggles();

    void OnDestroy() override;
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

protected:
    virtual Villager* Shown() const = 0; // the one whose name and wishes are changed
    virtual void PreferenceChosen(Villager& shown, SkillType chosen, bool isOn);

    // Takes the place of the copy before; without a new one nobody is seen.
    void ShowPreview(Villager* preview);
    Villager* ReleasePreview() { return std::exchange(m_preview, Ref<Villager>()).Get(); } // to another holder
    void ShowPerson(Villager& shown);                                                      // all but title, likes and dislikes
    Villager* Preview() const { return m_preview.Get(); }
    SceneObject* Holder() const { return m_holder.Get(); }
    void ShowTastes(Villager& shown, std::string_view separator); // a line without any goes

    // Set while code moves the controls.
    bool m_toggleLock = false;
    bool m_inputLock = false;
    Ref<Label> m_title;

private:
    struct Work
    {
        Ref<Toggle> toggle;
        SkillType skill;
    };
    std::array<Work, 5> Works() const; // the first that is on counts

    Ref<Villager> m_preview;
    Ref<SceneObject> m_holder;
    Ref<TextField> m_name;
    Ref<Label> m_age;
    Ref<Label> m_likes, m_dislikes; // each in a line of its own, with a sign
    Ref<SceneObject> m_female;
    Ref<ProgressBar> m_parenting, m_farming, m_healing, m_building, m_research, m_crafting;
    Ref<Toggle> m_prefersParenting, m_prefersFarming, m_prefersHealing, m_prefersBuilding, m_prefersResearch;
};

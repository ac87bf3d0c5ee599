#pragma once
#include "devtools/toolkit/FloatingWindow.h"
#include "devtools/toolkit/MultiSelectDropdown.h"
#include "devtools/windows/OpenVillage.h"

struct VillagerSave;

// The record of one villager, to be changed or to make another one from. People who are on the island go on as they
// are until the village is entered again.
class CharacterEditor final : public Scopix::FloatingWindow
{
public:
    void Refresh();
    void Apply();
    void HandleCreationMode(bool on);
    void HandleNext();
    void HandlePrevious();
    void MakePerfect();

protected:
    void HandleOpening() override;
    void DrawContent() override;

private:
    // Shown as years; written back only when it was edited.
    struct Years
    {
        std::string text;
        bool updated = false;
        float Value() const { return static_cast<float>(std::atof(text.c_str())); }
    };
    void ShowRecord(size_t index);
    void WriteTo(VillagerSave& save);
    void Create();
    void Change();
    void DrawYears(const char* label, Years& years);

    OpenVillage m_village;
    std::shared_ptr<VillagerSave> m_currentSave; // the village's own, or the one to come
    std::shared_ptr<VillagerSave> m_shown;       // as it was when the window showed it
    bool m_creationMode = false;
    std::string m_firstName, m_lastName, m_health, m_predisposed, m_childCount, m_fathersLastName, m_fathersSkillValue, m_necklace;
    Years m_age, m_died, m_lastSaved, m_impregnated;
    bool m_isMale = true, m_isSick = false, m_isPregnant = false;
    int m_fathersSkill = 0;
    int m_prefers = 0;
    std::string m_skills[6];
    MultiSelectDropdown m_likes, m_dislikes;
};

/*
 * Lists all levels of one skill, a row for each, and opens the window over them. Show reads the
 * skill's levels, their chapters and the known level, and hands each row the finished result, so
 * that a row looks up nothing but its texts and picture.
 */
#include "buildings/TechStepsPopup.h"

#include "data/DataStorage.h"
#include "data/EnumConvert.h"
#include "data/TechSet.h"
#include "engine/ui/Image.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/Utils.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/GameSaveResearch.h"

REGISTER_COMPONENT(TechStep);
REGISTER_COMPONENT(TechStepsPopup);

std::span<const Field> TechStep::Fields()
{
    static constexpr Field fields[] = {
        FIELD(TechStep, "picture", m_picture),
        FIELD(TechStep, "text", m_text),
        FIELD(TechStep, "known", m_known),
        FIELD(TechStep, "later", m_later),
    };
    return fields;
}

std::span<const Field> TechStepsPopup::Fields()
{
    static constexpr Field fields[] = {
        FIELD(TechStepsPopup, "title", m_title),
        FIELD(TechStepsPopup, "list", m_list),
    };
    return fields;
}

std::string TechStepsPopup::PictureOf(SkillType skill, int level)
{
    return fmt::format("Tech-{}-{}", EnumConvert::ToStringName(skill), level);
}

void TechStep::Setup(SkillType skill, int level, bool isKnown, int waitsForChapter)
{
    if (m_picture)
        m_picture->SetSprite(TechStepsPopup::PictureOf(skill, level));
    SetText(m_text, Utils::Localize(fmt::format("tech_{}_lvl_{}", EnumConvert::ToStringName(skill), level)));
    SetShown(m_known, isKnown);
    // A chapter of 0 means no waiting, and a known level hides the note even if its chapter is
    // still to come.
    SetShown(m_later, !isKnown && waitsForChapter > 0);
    SetText(m_later, Utils::Localize("Tech_Later", {std::to_string(waitsForChapter)}));
}

void TechStepsPopup::Show(SkillType skill)
{
    SetText(m_title, Utils::Localize("Skill_" + EnumConvert::ToStringName(skill)));
    const std::vector<int>& chapters = DataStorage::TechChapters().Get(skill);
    const int known = GameSave::GetResearchState(skill);
    m_steps.Show(m_list, "TechStep", DataStorage::Technologies().Get(skill).size(), [&](TechStep& step, size_t i) {
        // Index 0 is level 1, so with 2 known levels the indexes 0 and 1 count as known and level
        // 3 is the next. A level without an entry in the chapter list doesn't wait, nor does one
        // in survival.
        const bool waits = !VillageInPlay::IsSurvival() && i < chapters.size() && GameSave::IslandGeneric().chapter < chapters[i];
        step.Setup(skill, static_cast<int>(i) + 1, static_cast<int>(i) < known, waits ? chapters[i] : 0);
    });
    Open();
}

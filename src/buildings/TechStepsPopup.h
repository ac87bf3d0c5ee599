#pragma once
#include "data/SkillType.h"
#include "screen/MenuWindow.h"
#include "screen/TemplateRows.h"

class Image;
class Label;

// One level of a skill: what it brings, and whether the village knows it or has to wait for a later chapter.
class TechStep final : public Component
{
public:
    void Setup(SkillType skill, int level, bool isKnown, int waitsForChapter); // 0: it needn't wait
    static std::span<const Field> Fields();

private:
    Ref<Image> m_picture;
    Ref<Label> m_text, m_later;
    Ref<SceneObject> m_known;
};

// All that a skill has to offer, one level below the other. Lies over the tech menu.
class TechStepsPopup final : public MenuWindow
{
public:
    void Show(SkillType skill);
    // The picture of what that level brings; there is one for each.
    static std::string PictureOf(SkillType skill, int level);
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations() { return MenuWindow::Operations(); }

private:
    TemplateRows<TechStep> m_steps;
    Ref<Label> m_title;
    Ref<SceneObject> m_list;
};

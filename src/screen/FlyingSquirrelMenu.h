#pragma once
#include "screen/MenuBase.h"

class FigureRenderer;
class FlyingSquirrel;
class Label;
class ProgressBar;
class TextField;

// All about one flying squirrel, with its name to change and buttons to the next ones.
class FlyingSquirrelMenu : public MenuBase
{
public:
    static constexpr const char* menuId = "FlyingSquirrelMenu";
    struct Parameters
    {
        std::string squirrel; // its identifier
    };

    static void ShowInfoMenu(const FlyingSquirrel& squirrel);

    void HandleNextSquirrel() { Page(1); }
    void HandlePreviousSquirrel() { Page(-1); }
    void OnNameInput(const std::string& text);

    void Showing(const MenuParameters& parameters) override;
    void Hiding(bool) override { m_selected = {}; }
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    void Page(int step);
    void Setup(FlyingSquirrel* squirrel);
    void ShowName();
    void ShowGrowth();

    Ref<FlyingSquirrel> m_selected;
    bool m_inputLock = false; // the menu itself writes the name
    // Set in the template.
    Ref<FigureRenderer> m_figure;
    Ref<TextField> m_nameInput;
    Ref<Label> m_health, m_status, m_type, m_food, m_tips;
    Ref<ProgressBar> m_growth;
    Ref<SceneObject> m_characterGender, m_fullyGrown;
};

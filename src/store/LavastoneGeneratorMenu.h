#pragma once
#include "screen/MenuBase.h"

class Image;
class Label;
class LavastoneGenerator;
class ProgressBar;

// How long the little volcano still needs, and the button that picks the lavastones up.
class LavastoneGeneratorMenu : public MenuBase
{
public:
    static constexpr const char* menuId = "LavastoneGeneratorMenu";
    struct Parameters
    {
        std::string generator; // its identifier
    };

    static void ShowGeneratorMenu(const LavastoneGenerator& generator);
    static void ForceHide();
    void HandleTap();

    void Showing(const MenuParameters& parameters) override;
    void Update() override;
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

protected:
    void OnAwake() override { s_instance = this; }

private:
    static inline Ref<LavastoneGeneratorMenu> s_instance;
    Ref<LavastoneGenerator> m_generator;
    Ref<Image> m_picture; // as it stands on the island
    Ref<ProgressBar> m_progress;
    Ref<Label> m_progressText, m_daysLeft;
    Ref<SceneObject> m_tap;
};

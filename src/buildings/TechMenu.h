#pragma once
#include "screen/MenuBase.h"

class MenuWindow;

// Where the village's knowledge grows: a card for each skill, whose next level costs tech points.
class TechMenu : public MenuBase
{
public:
    static void ShowTech();
    static bool CheckOpen() { return s_instance && s_instance->Open(); }

    void OnAwake() override { s_instance = this; }
    void BeingShown(const MenuParameters& parameters) override;
    void Hiding(bool stillQueued) override;
    void HandleBackButton() override;
    static std::span<const Field> Fields();

private:
    static inline Ref<TechMenu> s_instance;
    std::vector<Ref<MenuWindow>> m_windows; // that lie over it
};

#pragma once
#include "screen/MenuBase.h"

// Covers the screen while a village is being paused. Only the game closes it.
class PausingMenu : public MenuBase
{
public:
    static void DoShow();
    static void DoHide();

    void HandleBackButton() override {}

protected:
    void OnAwake() override { s_instance = this; }

private:
    static inline Ref<PausingMenu> s_instance;
};

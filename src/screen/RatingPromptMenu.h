#pragma once
#include "screen/MenuBase.h"

// Asks whether the player enjoys the game: who does is asked for a review, who doesn't for advice.
class RatingPromptMenu : public MenuBase
{
public:
    static void DoShow();
    static void DoHide();

    void ShowPrompt();
    void AskForFeedBack();

    void HandleBackButton() override {}
    static std::span<const Operation> Operations();

protected:
    void OnAwake() override { s_instance = this; }

private:
    static inline Ref<RatingPromptMenu> s_instance;
};

/*
 * Both answers to the question lead out of the menu: each calls its service, reports the choice
 * and hides. The static DoShow and DoHide reach the menu through the instance noted in OnAwake and
 * do nothing while there is none.
 */
#include "screen/RatingPromptMenu.h"

#include "liveops/AnalyticSystem.h"
#include "screen/SupportMail.h"
#include "services/StoreReview.h"

REGISTER_COMPONENT(RatingPromptMenu);

namespace
{
// Shared by both answers; only the "enjoying" value, true or false, tells them apart.
constexpr const char* ratingEvent = "HFSG.RATING.PUZZLE_COMPLETE";
}

std::span<const Operation> RatingPromptMenu::Operations()
{
    static constexpr Operation operations[] = {
        BASE_OPERATIONS(MenuBase),
        OPERATION(RatingPromptMenu, ShowPrompt),
        OPERATION(RatingPromptMenu, AskForFeedBack),
    };
    return operations;
}

void RatingPromptMenu::DoShow()
{
    if (s_instance)
        s_instance->Show();
}

void RatingPromptMenu::DoHide()
{
    if (s_instance)
        s_instance->Hide();
}

void RatingPromptMenu::ShowPrompt()
{
    StoreReview::Get().Ask("Enjoying the game?", "If you like our game let us know!");
    AnalyticSystem::ReportEvent(ratingEvent, "enjoying", true);
    Hide();
}

void RatingPromptMenu::AskForFeedBack()
{
    SupportMail::SendFeedback();
    AnalyticSystem::ReportEvent(ratingEvent, "enjoying", false);
    Hide();
}

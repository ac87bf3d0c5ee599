#pragma once
#include "presentation/tutorial/TutorialMessageBox.h"

struct TutorialDefinition;
struct TutorialStepDefinition;

namespace Tutorial
{
// The step is over when its message has been closed.
bool IsClosedByPlayer(const TutorialStepDefinition& step);
// What a step says. Who has been through it in an earlier village hears other words, if there are any.
TutorialMessageBox::Message MessageOf(const TutorialDefinition& definition, int step);
// What a tutorial has told about a menu, so that it can be read again whenever that one is open; an empty text
// when there is nothing, or the player hasn't heard it yet.
TutorialMessageBox::Message AdviceAbout(const std::string& menu);
}

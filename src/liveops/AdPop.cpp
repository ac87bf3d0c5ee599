#include "liveops/AdPop.h"

#include "screen/AlertPop.h"

void AdPop::Show(const std::string& message) { AlertPop::ShowBlocker("adpop", "", message); }
void AdPop::Hide() { AlertPop::Hide("adpop"); }

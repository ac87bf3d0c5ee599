#pragma once
#include "screen/MenuBase.h"

class SummaryStatMenu : public MenuBase
{
public:
    static void RequestStats() {}
};

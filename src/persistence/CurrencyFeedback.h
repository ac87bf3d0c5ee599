#pragma once
#include "engine/core/Event.h"

#include <functional>
#include <string>

class SceneObject;

struct CurrencyChange
{
    std::string currency;
    int amount = 0;
    bool spending = false;
    Ref<SceneObject> source; // the thing on the island that it comes from or goes to
    bool convertForHolder = false;
};

// Between the balances and what the player sees of them: the interface shows each change, and says
// whether one of its displays will tell when its counter has stopped.
struct CurrencyFeedback
{
    static inline Event<const CurrencyChange&> Changed;
    static inline std::function<bool(const std::string& currency)> displayTellsEnd;
};

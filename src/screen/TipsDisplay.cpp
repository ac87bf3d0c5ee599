/*
 * Shows random tips by number, with no repeats until OnEnable clears the list. The numbers are
 * made once the definitions are loaded, be that before or after Awake; until then HasMore() is
 * false and no tip is shown.
 */
#include "screen/TipsDisplay.h"

#include "data/DataStorage.h"
#include "data/GameSettings.h"
#include "engine/time/Time.h"
#include "engine/ui/Label.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/events/LoadEvents.h"
#include "foundation/RandomExtensions.h"
#include "foundation/Utils.h"

REGISTER_COMPONENT(TipsDisplay);

namespace
{
constexpr double secondsToRead = 5;
}

std::span<const Field> TipsDisplay::Fields()
{
    static constexpr Field fields[] = {FIELD(TipsDisplay, "text", text)};
    return fields;
}

void TipsDisplay::Awake()
{
    if (DataStorage::Loaded())
        return HandleDefinitionLoaded();
    EventManager::Load::DefinitionLoaded.Subscribe(this, &TipsDisplay::HandleDefinitionLoaded);
}

void TipsDisplay::HandleDefinitionLoaded()
{
    EventManager::Load::DefinitionLoaded.Unsubscribe(this, &TipsDisplay::HandleDefinitionLoaded);
    tips.resize(static_cast<size_t>(std::max(GameSettings::tipsCount, 0)));
    // A count of 3 gives 0, 1 and 2, shown as Tips_0 to Tips_2; a negative count gives no tips.
    std::iota(tips.begin(), tips.end(), 0);
}

void TipsDisplay::OnEnable()
{
    shownTips.clear();
    ShowTip();
}

void TipsDisplay::Update()
{
    // Also brings the first tip if OnEnable ran before the numbers were there: lastTipShown is
    // then still -1, so the wait is over from second 4 on.
    if (HasMore() && Time::Running() - lastTipShown >= secondsToRead)
        ShowTip();
}

void TipsDisplay::ShowTip()
{
    if (!HasMore())
        return;
    const int tip = RandomExtensions::GetRandomNot(tips, shownTips);
    shownTips.push_back(tip);
    lastTipShown = Time::Running();
    SetText(text, Utils::Localize("Tips_" + std::to_string(tip)));
}

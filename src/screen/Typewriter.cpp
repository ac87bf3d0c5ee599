/*
 * Turns the time passed into a number of visible characters, ten a second, and begins anew after
 * the last.
 */
#include "screen/Typewriter.h"

#include "engine/time/Time.h"
#include "engine/ui/Label.h"
#include "screen/LimitVisibleCharacters.h"

REGISTER_COMPONENT(Typewriter);

void Typewriter::Update()
{
    Label* label = Object().Get<Label>();
    if (!label)
        return;
    _timer += Time::DeltaTime();
    // At 0.35 seconds this is 3. A text of 20 characters is complete at 2.0 and starts over at
    // 2.1.
    const int shown = static_cast<int>(_timer * 10);
    if (shown <= label->Layout().CharacterCount())
        Object().GetOrAdd<LimitVisibleCharacters>().SetVisibleCharacterCount(shown);
    else
        _timer = 0;
}

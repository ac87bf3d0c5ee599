/*
 * Shows the running affliction on screen with its progress and the time left. Update looks at the
 * controller at short intervals, builds both texts and touches the interface when they differ from
 * what was last shown. TellAgain lets the player call up the affliction's message once more.
 */
#include "survival/AfflictionDisplay.h"

#include "engine/time/Time.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/GameSystem.h"
#include "foundation/Utils.h"
#include "persistence/SurvivalRecords.h"
#include "survival/AfflictionController.h"
#include "survival/BaseAffliction.h"

REGISTER_COMPONENT(AfflictionDisplay);

std::span<const Field> AfflictionDisplay::Fields()
{
    static constexpr Field fields[] = {FIELD(AfflictionDisplay, "holder", m_holder), FIELD(AfflictionDisplay, "text", m_text),
        FIELD(AfflictionDisplay, "timeLeft", m_timeLeft)};
    return fields;
}

std::span<const Operation> AfflictionDisplay::Operations()
{
    static constexpr Operation operations[] = {OPERATION(AfflictionDisplay, TellAgain)};
    return operations;
}

namespace
{
std::string TimeLeft(const SurvivalGameSave& scenario)
{
    // Rounded up and never below 1: 12 seconds left read as 1 minute, and so does an end time that
    // has just passed.
    const int minutes = std::max(static_cast<int>(std::ceil((scenario.endTime - GameSystem::GetVillageDateTime()).TotalMinutes())), 1);
    const std::string hours = std::to_string(minutes / 60), rest = std::to_string(minutes % 60);
    // Three wordings: 45 minutes give "45" alone, 120 give "2" full hours, and 135 give "2" and
    // "15".
    if (minutes < 60)
        return Utils::Localize("Survival_MinutesLeft", {rest});
    return minutes % 60 == 0 ? Utils::Localize("Survival_FullHoursLeft", {hours}) : Utils::Localize("Survival_HoursLeft", {hours, rest});
}

std::string Describe(const BaseAffliction& affliction)
{
    const std::string name = Utils::Localize(affliction.AfflictionID + "_name");
    // An affliction whose next work needs nothing shows its bare name, without a count such as 0
    // of 0.
    const auto [done, needed] = affliction.NextWork();
    return needed == 0 ? name : Utils::Localize("Survival_AfflictionWork", {name, std::to_string(done), std::to_string(needed)});
}
}

void AfflictionDisplay::Update()
{
    constexpr float secondsBetweenLooks = 0.3f;
    // Counts down by frame time, so the texts are built about three times a second and not in each
    // frame.
    m_untilNextLook -= Time::DeltaTime();
    if (m_untilNextLook > 0)
        return;
    m_untilNextLook = secondsBetweenLooks;
    const AfflictionController* scenario = AfflictionController::Instance();
    const BaseAffliction* running = scenario ? scenario->ActiveAffliction() : nullptr;
    const std::string left = running ? TimeLeft(scenario->Record()) : "";
    const std::string now = running ? Describe(*running) : "";
    // Both texts together serve as the key, so a new minute or a step of progress is enough to
    // refresh the display.
    if (now + left == m_shown)
        return;
    m_shown = now + left;
    // Without a running affliction both texts are empty, which hides the holder.
    SetShown(m_holder, !now.empty());
    SetText(m_text, now);
    SetText(m_timeLeft, left);
}

void AfflictionDisplay::TellAgain()
{
    AfflictionController* scenario = AfflictionController::Instance();
    // Does nothing when no affliction is under way or the village has no scenario.
    if (const BaseAffliction* running = scenario ? scenario->ActiveAffliction() : nullptr)
        scenario->Tell(*running);
}

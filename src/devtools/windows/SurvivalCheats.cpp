/*
 * Three windows that act on the survival scenario through AfflictionController. The first builds
 * its list of afflictions when it opens and starts the picked one; the second shows and triggers
 * the crack; the third steps the row of afflictions. The first two read the game's state on
 * opening, so what they show is a snapshot, while the third asks for the current affliction each
 * time it draws.
 */
#include "devtools/windows/SurvivalCheats.h"

#include "data/DataStorage.h"
#include "devtools/toolkit/Controls.h"
#include "foundation/DebugTool.h"
#include "survival/AfflictionController.h"

REGISTER_COMPONENT(AfflictionControllerCheat);
REGISTER_COMPONENT(MagicalCrackCheat);
REGISTER_COMPONENT(SurvivalControllerCheat);

// ---- One affliction

// Kinds stand for all that belong to them, behind those that are named.
void AfflictionControllerCheat::HandleOpening()
{
    // The list is rebuilt at each opening, since the scenario can differ. With no controller or no
    // scenario it stays empty.
    m_ids.clear();
    m_picked = 0;
    const auto scenario = AfflictionController::Exists() ? DataStorage::GetScenario(AfflictionController::MapScenario()) : nullptr;
    const auto add = [this](const std::string& id) {
        // An affliction can be named itself and also belong to a listed kind. If the entries are a
        // kind holding A and B, then B, the list becomes B, A.
        if (std::ranges::find(m_ids, id) == m_ids.end())
            m_ids.push_back(id);
    };
    for (const bool kinds : {false, true})
        for (const std::string& entry : scenario ? scenario->possibleAfflictions : std::vector<std::string>())
            if (DataStorage::IsAfflictionType(entry) != kinds)
                continue;
            else if (!kinds)
                add(entry);
            else
                for (const std::string& id : DataStorage::GetAllAfflictionsIDsFromType(entry))
                    add(id);
}

void AfflictionControllerCheat::TriggerAffliction()
{
    AfflictionController* scenario = AfflictionController::Instance();
    // This also covers the empty list: m_picked is 0 and so is the size, so nothing is indexed.
    if (!scenario || m_picked >= static_cast<int>(m_ids.size()))
        return;
    if (scenario->ThereIsActiveAffliction())
        return DebugTool::Log("Can't be used when affliction is active!");
    const std::string& id = m_ids[static_cast<size_t>(m_picked)];
    DebugTool::Log("Toggled {}", id);
    scenario->ActivateAfflictionCheat(id);
}

void AfflictionControllerCheat::DrawContent()
{
    Controls::Choice("Affliction", m_picked, m_ids);
    if (Controls::Button("Trigger"))
        TriggerAffliction();
}

// ---- The magical crack

void MagicalCrackCheat::HandleOpening() { m_isActive = AfflictionController::MagicalCrackIsActive(); }

void MagicalCrackCheat::DrawContent()
{
    Controls::Text(m_isActive ? "Crack is active!" : "Trigger to activate crack (if defined)");
    if (!Controls::Button("Trigger"))
        return;
    AfflictionController::TriggerMagicalCrack();
    // The flag is read again rather than set to true, so the text changes only if a crack really
    // became active.
    HandleOpening();
}

// ---- The row of afflictions

void SurvivalControllerCheat::DrawContent()
{
    Controls::Text(AfflictionController::GetCurrentAffliction());
    Controls::Check("Punishment", m_punishment);
    if (Controls::Button("Next step"))
        AfflictionController::NextStep(m_punishment);
}

/*
 * Gives other code the places where the coins of a currency start or land, and switches the bar
 * between the survival game and the normal one. An enabled bar enters itself in s_instance, which
 * GetHolder reads, so without one there is no holder. The mode's parts are shown or hidden on
 * enabling; after that, Update keeps the day counter current.
 */
#include "screen/CurrencyTopBar.h"

#include "engine/ui/Label.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/Utils.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSaveSurvival.h"

REGISTER_COMPONENT(CurrencyTopBar);

std::span<const Field> CurrencyTopBar::Fields()
{
    static constexpr Field fields[] = {
        FIELD(CurrencyTopBar, "holderFood", m_holderFood),
        FIELD(CurrencyTopBar, "holderLavastone", m_holderLavastone),
        FIELD(CurrencyTopBar, "holderTechpoints", m_holderTechpoints),
        FIELD(CurrencyTopBar, "survivalModeHolder", m_SurvivalModeHolder),
        FIELD(CurrencyTopBar, "survivalDayHolder", m_SurvivalDayHolder),
        FIELD(CurrencyTopBar, "milestoneButton", m_milestoneButton),
        FIELD(CurrencyTopBar, "puzzlesButton", m_puzzlesButton),
        FIELD(CurrencyTopBar, "survivalModeDescription", m_SurvivalModeDescription),
        FIELD(CurrencyTopBar, "survivalDayText", m_SurvivalDayText),
    };
    return fields;
}

SceneObject* CurrencyTopBar::GetHolder(const std::string& code)
{
    const CurrencyTopBar* bar = s_instance.Get();
    if (!bar)
        return nullptr;
    if (code == "FD")
        return bar->m_holderFood.Get();
    if (code == "LS")
        return bar->m_holderLavastone.Get();
    return code == "TP" ? bar->m_holderTechpoints.Get() : nullptr;
}

void CurrencyTopBar::OnEnable()
{
    s_instance = this;
    SetGamemodeDesc();
}

// Nothing flies to a bar that doesn't show.
void CurrencyTopBar::OnDisable()
{
    // Another bar may have been enabled before this one goes, and its entry must stay.
    if (s_instance.Names(this))
        s_instance.Clear();
}

void CurrencyTopBar::SetGamemodeDesc()
{
    const bool survival = VillageInPlay::IsSurvival();
    SetShown(m_SurvivalModeHolder, survival);
    SetShown(m_SurvivalDayHolder, survival);
    SetShown(m_milestoneButton, survival);
    SetShown(m_puzzlesButton, !survival);
    if (!survival)
        return;
    const std::string& scenario = GameSave::SurvivalSave().scenario;
    SetText(m_SurvivalModeDescription, Utils::TryLocalize(scenario + "_name", scenario));
    // Update never computes a day below 1, so 0 makes it write the label on its next run in
    // survival.
    m_days = 0;
}

void CurrencyTopBar::Update()
{
    if (!VillageInPlay::IsSurvival())
        return;
    // The exchange stores the new day and yields the old one, so the text is built only when the
    // day changes. A day of 0 shows as 1.
    if (const int days = std::max(GameSave::GetDays(VillageInPlay::prefix), 1); std::exchange(m_days, days) != days)
        SetText(m_SurvivalDayText, Utils::Localize("Survival_DayCounter", {std::to_string(days)}));
}

/*
 * Fills one row of the summary and lets its number climb from zero to its goal. Setup stores the
 * goals and starts the timer; Update then steps it and has ShowCount redraw the texts, scaled by
 * the part reached. ShowNames must follow Setup, because it appends to the text that Setup puts
 * into the name label.
 */
#include "screen/SummaryStatHolder.h"

#include "engine/core/Log.h"
#include "engine/time/Time.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/Utils.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSaveInventory.h"

REGISTER_COMPONENT(SummaryStatHolder);

// Totems add to some statistics; the simulation then counts both parts.
struct SummaryStatHolder::Bonus
{
    const char* stat;
    const char* simulated;
    const char* simulatedBonus;
    const char* totem;
    const char* secondTotem; // may be none
};

namespace
{
std::string TotemSprite(const char* totem) { return std::string("Totems-") + totem; }
}

std::span<const Field> SummaryStatHolder::Fields()
{
    static constexpr Field fields[] = {
        FIELD(SummaryStatHolder, "count", m_statCount),
        FIELD(SummaryStatHolder, "name", m_statName),
        FIELD(SummaryStatHolder, "bonusCount", m_bonusCount),
        FIELD(SummaryStatHolder, "bonus", m_bonusHolder),
        FIELD(SummaryStatHolder, "totems", m_totemImages),
    };
    return fields;
}

void SummaryStatHolder::Setup(float animateIn, float animationTime, const std::string& name, float count, bool isInt)
{
    static constexpr Bonus bonuses[] = {
        {"Stat_TP", "tech", "bonustech", "Totem2", "TotemXmas17"},
        {"Stat_FoodGain", "food", "bonusfood", "Totem4", nullptr},
    };
    m_destination = count;
    // ShowBonus may return without touching these, so a row that is set up again would otherwise
    // keep its former bonus.
    m_bonusDestination = 0;
    m_isInt = isInt;
    m_hasTotemBonus = false;
    m_countUp.Begin(animateIn, animationTime);
    SetText(m_statName, Utils::Localize(name));
    for (const Bonus& bonus : bonuses)
        if (name == bonus.stat)
            ShowBonus(bonus);
    SetShown(m_bonusHolder, m_hasTotemBonus);
    if (!isInt && !m_statCount)
        Log::Error("busted stats {}", name);
    ShowCount(0);
}

size_t SummaryStatHolder::ShowNames(std::span<const std::string> names)
{
    // Tries the whole list first and drops a name from the end until the text fits, setting it
    // each time because the label measures its own text. Of A, B and C it may thus show "A, B …"
    // and return 2. If not even one name fits, the plain text returns.
    if (!m_statName || names.empty())
        return 0;
    const std::string text = m_statName->Text();
    for (size_t shown = names.size(); shown > 0; --shown)
    {
        m_statName->SetText(fmt::format("{}: {}{}", text, fmt::join(names.first(shown), ", "), shown < names.size() ? " …" : ""));
        if (m_statName->PreferredWidth() <= m_statName->Rectangle().Size().x)
            return shown;
    }
    m_statName->SetText(text);
    return 0;
}

void SummaryStatHolder::ShowBonus(const Bonus& bonus)
{
    const int first = GameSave::GetServerInventoryItemCount(bonus.totem);
    const int second = bonus.secondTotem ? GameSave::GetServerInventoryItemCount(bonus.secondTotem) : 0;
    // Without a totem the caller's count stands. With one, the simulation's count replaces it,
    // even if the bonus turns out to be 0.
    if (first + second <= 0)
        return;
    m_destination = static_cast<float>(VillageInPlay::Counted(bonus.simulated));
    m_bonusDestination = static_cast<float>(VillageInPlay::Counted(bonus.simulatedBonus));
    m_hasTotemBonus = m_bonusDestination > 0;
    if (m_hasTotemBonus)
        ShowTotems(first, bonus.totem, second, bonus.secondTotem);
}

// When not all have room, one place is kept for the second kind.
void SummaryStatHolder::ShowTotems(int first, const char* firstTotem, int second, const char* secondTotem)
{
    const int places = static_cast<int>(m_totemImages.size());
    // With 4 places, 5 of the first kind and 2 of the second, this leaves 3 and 1. A single kind
    // needs no such split, as the loop below stops at the last place.
    if (secondTotem && places < first + second)
    {
        first = std::min(first, places - 1);
        second = std::min(second, 1);
    }
    for (int i = 0; i < places; ++i)
    {
        const bool isShown = i < first + second;
        m_totemImages[i]->Object().SetActive(isShown);
        // A null secondTotem is not reached here: ShowBonus then passes 0 as second, so each shown
        // i is below first.
        if (isShown)
            m_totemImages[i]->SetSprite(TotemSprite(i < first ? firstTotem : secondTotem));
    }
}

void SummaryStatHolder::ShowCount(float part)
{
    const auto text = [this, part](float destination) {
        return m_isInt ? Utils::NumberFormat(destination * part) : fmt::format("{:.1f}", destination * part);
    };
    SetText(m_statCount, text(m_destination));
    if (m_hasTotemBonus && m_bonusCount)
        m_bonusCount->SetText(text(m_bonusDestination));
}

void SummaryStatHolder::Update()
{
    if (!m_countUp.Step(Time::UnscaledDeltaTime()))
        return;
    ShowCount(m_countUp.Part());
    if (m_statCount)
        m_statCount->Object().SetLocalScale({m_countUp.Scale(), m_countUp.Scale(), 1});
}

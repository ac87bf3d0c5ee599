/*
 * Keeps a row of toggles in step with the current page of a menu. Code sets the page through
 * SetPage in silence, while Turn and a tapped dot also raise Turned. SetPages builds the row and
 * has to run before a page other than 0 can be held.
 */
#include "screen/PageDots.h"

#include "engine/ui/OptionalParts.h"
#include "engine/ui/Toggle.h"
#include "foundation/Utils.h"

REGISTER_COMPONENT(PageDots);

std::span<const Field> PageDots::Fields()
{
    static constexpr Field fields[] = {FIELD(PageDots, "turning", m_turning)};
    return fields;
}

std::span<const Operation> PageDots::Operations()
{
    static constexpr Operation operations[] = {OPERATION(PageDots, TurnLeft), OPERATION(PageDots, TurnRight)};
    return operations;
}

void PageDots::SetPages(int count)
{
    // Only dots added by this call are named and subscribed; subscribing the earlier ones again
    // would double their calls.
    const size_t before = m_dots.Count();
    m_dots.Show(Ref(&Object()), "PageDot", static_cast<size_t>(std::max(count, 1)), [&](Toggle& dot, size_t i) {
        if (i < before)
            return;
        dot.Object().name = fmt::format("Page_{:03}", i);
        dot.SetGroup(Object().Get<ToggleGroup>());
        dot.Changed.Subscribe(this, &PageDots::HandleToggled);
    });
    // A single dot would turn nothing.
    if (Toggle* first = m_dots.At(0))
        first->Object().SetActive(count > 1);
    SetShown(m_turning, count > 1);
    // Clamps the page to the new row: page 4 becomes 2 when three dots are left.
    SetPage(m_page);
}

void PageDots::SetPage(int page)
{
    m_page = std::clamp(page, 0, std::max(static_cast<int>(m_dots.Count()) - 1, 0));
    // Switching a dot on can reach HandleToggled, which must not take it for a tap and raise
    // Turned.
    m_isSetting = true;
    if (Toggle* dot = m_dots.At(static_cast<size_t>(m_page)))
        dot->SetOn(true);
    m_isSetting = false;
}

void PageDots::Turn(int direction)
{
    const int pages = static_cast<int>(m_dots.Count());
    if (pages < 2)
        return;
    // Wraps around: left from page 0 of 5 gives page 4.
    SetPage(Utils::Mod(m_page + direction, pages));
    Turned();
}

void PageDots::HandleToggled(bool isOn)
{
    // A dot going off is ignored, as the one going on tells the new page.
    if (m_isSetting || !isOn)
        return;
    for (size_t i = 0; i < m_dots.Count(); ++i)
        if (const Toggle* dot = m_dots.At(i); dot && dot->IsOn())
            m_page = static_cast<int>(i);
    Turned();
}

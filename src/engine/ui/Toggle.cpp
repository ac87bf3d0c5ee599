/*
 * Switches a mark on and off and lets toggles of one group exclude each other. Enabled toggles
 * enter themselves in their group's list; turning one on calls SetOn(false) on the others, and
 * each change is told to the listeners.
 */
#include "engine/ui/Toggle.h"

REGISTER_COMPONENT(Toggle);
REGISTER_COMPONENT(ToggleGroup);

std::span<const Field> Toggle::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(Selectable),
        FIELD(Toggle, "isOn", m_isOn),
        FIELD(Toggle, "mark", mark),
        FIELD(Toggle, "group", m_group),
        FIELD(Toggle, "onChanged", onChanged),
    };
    return fields;
}

std::span<const Operation> Toggle::Operations()
{
    static constexpr Operation operations[] = {OPERATION(Toggle, SetOn)};
    return operations;
}

void Toggle::Awake()
{
    ShowMark();
}

void Toggle::OnEnable()
{
    Selectable::OnEnable();
    // Enters the list again; SetGroup removes an old entry first, so none is doubled.
    SetGroup(m_group.Get());
}

void Toggle::OnDisable()
{
    Selectable::OnDisable();
    // Leaves the list but keeps m_group, by which OnEnable finds the way back.
    if (m_group)
        std::erase(m_group->m_toggles, Ref(this));
}

void Toggle::SetGroup(ToggleGroup* group)
{
    if (m_group)
        std::erase(m_group->m_toggles, Ref(this));
    m_group = group;
    if (!group || !IsActiveAndEnabled())
        return;
    // Must come before the loop: the others may only go off if they find this one on in the list.
    group->m_toggles.emplace_back(this);
    if (m_isOn)
        for (Toggle* other : group->Toggles())
            if (other != this)
                other->SetOn(false);
}

void Toggle::Flip()
{
    if (IsActiveAndEnabled() && IsInteractable())
        SetOn(!m_isOn);
}

void Toggle::SetOn(bool on)
{
    if (on == m_isOn)
        return;
    // While disabled a toggle changes freely; SetGroup settles the matter when it is enabled.
    ToggleGroup* group = IsActiveAndEnabled() ? m_group.Get() : nullptr;
    // The last one that is on stays so.
    const auto othersAreOff = [this](const std::vector<Toggle*>& toggles) {
        return std::none_of(toggles.begin(), toggles.end(), [this](const Toggle* one) { return one != this && one->IsOn(); });
    };
    if (!on && group && !group->allowsAllOff && othersAreOff(group->Toggles()))
        return;
    // Set before the others are turned off, for they look for one that is on. Their listeners hear
    // of it before this one's do.
    m_isOn = on;
    ShowMark();
    if (on && group)
        for (Toggle* other : group->Toggles())
            if (other != this)
                other->SetOn(false);
    Changed.Raise(on);
    BoundCall::RunAll(Object(), onChanged, on);
}

void Toggle::ShowMark() const
{
    if (mark)
        mark->SetEnabled(m_isOn);
}

std::span<const Field> ToggleGroup::Fields()
{
    static constexpr Field fields[] = {FIELD(ToggleGroup, "allowsAllOff", allowsAllOff)};
    return fields;
}

std::vector<Toggle*> ToggleGroup::Toggles() const
{
    // A list of its own, so listeners may enable or disable toggles while a caller walks through
    // it.
    std::vector<Toggle*> toggles;
    for (const Ref<Toggle>& toggle : m_toggles)
        if (toggle)
            toggles.push_back(toggle.Get());
    return toggles;
}

Toggle* ToggleGroup::Active() const
{
    for (Toggle* toggle : Toggles())
        if (toggle->IsOn())
            return toggle;
    return nullptr;
}

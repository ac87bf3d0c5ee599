#pragma once
#include "engine/core/BoundCall.h"
#include "engine/core/Event.h"
#include "engine/ui/Selectable.h"

class Toggle;

// Lets one of its toggles be on at a time.
class ToggleGroup final : public Component
{
public:
    bool allowsAllOff = false;

    std::vector<Toggle*> Toggles() const; // the active ones
    Toggle* Active() const;               // the one that is on, or none
    static std::span<const Field> Fields();

private:
    friend class Toggle;
    std::vector<Ref<Toggle>> m_toggles;
};

// A switch that stays on or off.
class Toggle : public Selectable, public IPointerClick, public ISubmit
{
public:
    Ref<Graphic> mark; // shows only while the toggle is on
    // Raised by every change, from code too.
    Event<bool> Changed;
    std::vector<BoundCall> onChanged;

    bool IsOn() const { return m_isOn; }
    void SetOn(bool on);
    ToggleGroup* Group() const { return m_group.Get(); }
    void SetGroup(ToggleGroup* group);

    void OnPointerClick(PointerEvent&) override { Flip(); }
    void OnSubmit() override { Flip(); }
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnFieldsWritten() override { ShowMark(); }
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    void Flip();
    void ShowMark() const;

    bool m_isOn = false;
    Ref<ToggleGroup> m_group;
};

#pragma once
#include "screen/MenuBase.h"
#include "screen/TemplateRows.h"
#include "store/ChristmasLightbulbs.h"

class Image;
class Label;
class ProgressBar;

// A present below the tree of lights, and how many lights it takes.
class ChristmasPrize final : public Component
{
public:
    void Setup(const ChristmasLightbulbs& tree, const ChristmasLightbulbs::Prize& prize);
    void Collect();
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    const ChristmasLightbulbs::Prize* m_prize = nullptr;
    Ref<Image> m_picture;
    Ref<Label> m_requirement;
    Ref<SceneObject> m_collect, m_checkmark;
};

// How many lights the tree has, how long it still stands, and its presents.
class ChristmasEventMenu final : public MenuBase
{
public:
    static void ShowMenu();
    static void DoHide();

    bool CanShow(const MenuParameters&) override { return ChristmasLightbulbs::Instance() != nullptr; }
    void Showing(const MenuParameters& parameters) override;
    static std::span<const Field> Fields();

protected:
    void OnAwake() override { s_instance = this; }

private:
    static inline Ref<ChristmasEventMenu> s_instance;
    TemplateRows<ChristmasPrize> m_prizes;
    Ref<Label> m_lightCount, m_timeLeft, m_about;
    Ref<ProgressBar> m_progress;
    Ref<SceneObject> m_prizeHolder; // as wide as the bar
};

// On the village's screen while the tree stands: opens its menu and counts the presents that wait.
class ChristmasEventButton final : public Component
{
public:
    void HandleTap() { ChristmasEventMenu::ShowMenu(); }
    void Update() override;
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    Ref<SceneObject> m_button, m_counterHolder;
    Ref<Label> m_counter;
};

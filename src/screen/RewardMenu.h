#pragma once
#include "foundation/BackButtonController.h"
#include "screen/MenuBase.h"
#include "screen/MenuParameters.h"

#include <array>

class Label;
class MenuBase;
class MenuParameters;
class StateMachine;

// The banner that tells what was just earned. A tap, the back key or any menu dismisses it; the
// amounts then fly into the top bar. What is earned meanwhile waits for its own banner.
class RewardMenu : public Component, public IBackButtonHandler
{
public:
    // "ls", "tp" or "fd". With priority it also comes over a menu.
    static void ShowReward(bool priority, const std::string& id, int amount, bool fromLemur = false);
    static void ShowReward(bool priority, int lavastone, int techpoints, int food, bool fromLemur = false);

    static void EndWithVillage(); // what it earned has long been paid

    void Dismiss();
    void DoBackAction() override;

    void Awake() override;
    void OnDisable() override;
    void Update() override; // Enter closes it
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    // Lavastones, tech points and food, in this order everywhere.
    using Amounts = std::array<int, 3>;

    bool Show() const;
    bool Showing() const;
    void InternalShowReward(bool priority, const Amounts& amounts, bool fromLemur);
    Routine ShowSoon();
    Routine ShowWhenFree();
    void ShowCurrent();
    Routine GrowIcon(Ref<SceneObject> icon, float delay, std::string effect);
    void HandleMenuOpened(MenuBase*, const MenuParameters&) { DoBackAction(); }

    static inline Ref<RewardMenu> s_instance;
    Ref<StateMachine> m_animator;
    Ref<Label> m_title, m_text;
    Ref<SceneObject> m_lavastone, m_techpoint, m_food, m_lemur;
    Amounts m_gain{}; // on the banner, or about to show
    Amounts m_waiting{};
    RoutineHandle m_show, m_wait;
};

/*
 * Gathers rewards per currency, tells them on a banner and sends them flying when it is dismissed.
 * A request adds to m_gain if the banner may come at once, otherwise to m_waiting; ShowSoon and
 * ShowWhenFree are the two ways from there to ShowCurrent. Whether the banner is up is read from
 * the animator alone. Every way of closing it goes through Dismiss, which empties m_gain for the
 * next banner.
 */
#include "screen/RewardMenu.h"

#include "engine/animation/StateMachine.h"
#include "engine/input/Input.h"
#include "engine/time/Time.h"
#include "engine/ui/Label.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/events/MenuEvents.h"
#include "foundation/events/RewardEvents.h"
#include "foundation/Utils.h"
#include "persistence/GameSaveVillages.h"
#include "presentation/EffectsController.h"
#include "screen/CurrencyName.h"
#include "screen/CurrencyTopBar.h"
#include "screen/FlyingCurrency.h"
#include "screen/MenuController.h"

REGISTER_COMPONENT(RewardMenu);

namespace
{
struct Kind
{
    const char* code;
    const char* effect;
};
// The place in this table is also the index into Amounts and into the icon arrays below, so a
// change of order must be made in all of them.
constexpr Kind kinds[] = {{"LS", "FW_Lavastone"}, {"TP", "FW_Techpoint"}, {"FD", "FW_Food"}};
}

std::span<const Field> RewardMenu::Fields()
{
    static constexpr Field fields[] = {
        FIELD(RewardMenu, "animator", m_animator),
        FIELD(RewardMenu, "title", m_title),
        FIELD(RewardMenu, "text", m_text),
        FIELD(RewardMenu, "lavastone", m_lavastone),
        FIELD(RewardMenu, "techpoint", m_techpoint),
        FIELD(RewardMenu, "food", m_food),
        FIELD(RewardMenu, "lemur", m_lemur),
    };
    return fields;
}

std::span<const Operation> RewardMenu::Operations()
{
    static constexpr Operation operations[] = {OPERATION(RewardMenu, Dismiss)};
    return operations;
}

void RewardMenu::Awake()
{
    s_instance = this;
    EventManager::Menu::MenuOpened.Subscribe(this, &RewardMenu::HandleMenuOpened);
}

void RewardMenu::OnDisable()
{
    // The machine forgets that the banner was up.
    BackButtonController::Unregister(this);
}

bool RewardMenu::Show() const
{
    return m_animator && m_animator->GetBool("Show");
}

// Show() is the wish, this is the state: after Dismiss has cleared the flag it stays true until
// the machine reaches "Closed", and rewards that come in between have to wait.
bool RewardMenu::Showing() const
{
    return m_animator && !m_animator->IsInState("Closed");
}

// ---- Requests

void RewardMenu::ShowReward(bool priority, const std::string& id, int amount, bool fromLemur)
{
    // Case doesn't matter: "tp" with 30 becomes the amounts 0, 30, 0. A code that isn't in the
    // table shows nothing.
    const std::string code = Utils::ToUpper(id);
    for (size_t i = 0; i < std::size(kinds); ++i)
        if (code == kinds[i].code)
            ShowReward(priority, i == 0 ? amount : 0, i == 1 ? amount : 0, i == 2 ? amount : 0, fromLemur);
}

void RewardMenu::ShowReward(bool priority, int lavastone, int techpoints, int food, bool fromLemur)
{
    // Without an instance or during a simulation the request is dropped, not kept for later.
    if (s_instance && !GameSave::IsSimulating())
        s_instance->InternalShowReward(priority, {lavastone, techpoints, food}, fromLemur);
}

void RewardMenu::InternalShowReward(bool priority, const Amounts& amounts, bool fromLemur)
{
    SetShown(m_lemur, fromLemur);
    // A banner that is still up makes everyone wait; an open menu holds back only requests without
    // priority.
    const bool waits = Showing() || (!priority && MenuController::IsShowing());
    for (size_t i = 0; i < amounts.size(); ++i)
        (waits ? m_waiting : m_gain)[i] += amounts[i];
    if (!waits)
    {
        // Each further reward starts the delay anew, so the banner comes after the last of a quick
        // series. Gains of 5 and 3 lavastones are then told as 8.
        m_show.Stop();
        m_show = StartRoutine(ShowSoon());
    }
    else if (!m_wait.IsRunning())
        m_wait = StartRoutine(ShowWhenFree());
}

// What is earned in the same moment comes on one banner.
Routine RewardMenu::ShowSoon()
{
    co_await EndOfFrame();
    co_await EndOfFrame();
    co_await Seconds(0.1);
    ShowCurrent();
}

Routine RewardMenu::ShowWhenFree()
{
    // One such routine serves all waiting requests, since the amounts are read only after the wait
    // is over.
    co_await Until([this] { return !MenuController::IsShowing() && !Showing(); });
    // Taking an amount also sets it to 0, so it can't be told twice. It is added, not assigned,
    // because m_gain may already hold something that ShowSoon is about to show.
    for (size_t i = 0; i < m_gain.size(); ++i)
        m_gain[i] += std::exchange(m_waiting[i], 0);
    ShowCurrent();
}

// ---- The banner

void RewardMenu::ShowCurrent()
{
    // Both routines can arrive here; the second finds the flag set and leaves the banner as it is.
    if (Show() || !m_animator)
        return;
    const Ref<SceneObject> icons[] = {m_lavastone, m_techpoint, m_food};
    const bool fromLemur = m_lemur && m_lemur->IsActiveSelf();
    std::string text;
    int shown = 0;
    for (size_t i = 0; i < m_gain.size(); ++i)
    {
        SetShown(icons[i], m_gain[i] > 0);
        if (m_gain[i] <= 0)
            continue;
        // Looks for a later amount above 0 to choose the joint: with all three earned, a comma
        // stands before the second and "and" before the third. With only the first and third,
        // "and" joins them.
        const bool moreFollow = std::any_of(m_gain.begin() + static_cast<std::ptrdiff_t>(i) + 1, m_gain.end(), [](int amount) { return amount > 0; });
        if (shown > 0)
            text += Utils::Localize(moreFollow ? "Reward_Comma" : "Reward_And");
        text += Utils::NumberFormat(m_gain[i]) + " " + CurrencyName(kinds[i].code, m_gain[i]);
        // The delay counts the icons shown, not the table's places: lavastones and food alone
        // start after 0 and 1 seconds.
        if (icons[i])
            StartRoutine(GrowIcon(icons[i], static_cast<float>(shown), kinds[i].effect));
        ++shown;
    }
    // With nothing to tell, the banner stays down and no back button handler is registered.
    if (shown == 0)
        return;
    SetText(m_title, Utils::Localize(fromLemur ? "Reward_Lemur_Intro" : "Reward_User_Intro"));
    SetText(m_text, text);
    m_animator->SetBool("Show", true);
    BackButtonController::Register(this);
}

Routine RewardMenu::GrowIcon(Ref<SceneObject> icon, float delay, std::string effect)
{
    // Set before the delay, so that a later icon stays invisible until its turn.
    icon->SetLocalScale({0, 0, 0});
    if (delay > 0)
        co_await Seconds(delay);
    const double began = Time::Running();
    // The icon can vanish during any wait, so it is tested again before each use. The growth takes
    // one second of running time.
    for (float passed = 0; passed <= 1 && icon; passed = static_cast<float>(Time::Running() - began))
    {
        const float scale = Utils::Smooth01(passed);
        icon->SetLocalScale({scale, scale, scale});
        co_await NextFrame();
    }
    if (!icon)
        co_return;
    EffectsController::Spawn(effect, icon->Position()); // the banner hangs at the upper edge: higher up nobody would see it
    // The last pass of the loop may stop just short of full size, so the exact scale is set here.
    icon->SetLocalScale({1, 1, 1});
}

void RewardMenu::Dismiss()
{
    if (!Show())
        return;
    const MenuBase* menu = MenuController::Current();
    const Ref<SceneObject> icons[] = {m_lavastone, m_techpoint, m_food};
    for (size_t i = 0; i < m_gain.size(); ++i)
    {
        // The amount is cleared in any case; a menu that hides the HUD only prevents the flight.
        const int amount = std::exchange(m_gain[i], 0);
        if (amount > 0 && (!menu || !menu->HidesHud()))
            FlyingCurrency::Show(kinds[i].code, amount, false, CurrencyTopBar::GetHolder(kinds[i].code), icons[i].Get());
    }
    m_animator->SetBool("Show", false);
    EventManager::Game::OnRewardMenuDismissed();
    BackButtonController::Unregister(this);
}

// Who had the keyboard has already taken what was struck.
void RewardMenu::Update()
{
    if (!Input::WentDown(Key::Enter) || !Showing())
        return;
    Dismiss();
    Input::Swallow(Key::Enter);
}

void RewardMenu::EndWithVillage()
{
    if (!s_instance)
        return;
    // Both routines are stopped so that no banner follows, and the amounts are emptied before
    // Dismiss so that nothing flies.
    s_instance->m_show.Stop();
    s_instance->m_wait.Stop();
    s_instance->m_gain = s_instance->m_waiting = {};
    s_instance->Dismiss();
}

void RewardMenu::DoBackAction()
{
    if (Showing())
        Dismiss();
}

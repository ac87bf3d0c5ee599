/*
 * Separates the menu that is wanted from the one that is seen. Requests change m_current and the
 * queue at once, while m_onScreen and m_phase follow as the animations end. Each change of
 * m_current raises m_request; once that differs from m_answered, the menu on the screen closes and
 * the current one opens after it. Requests call Step directly, and Update calls it again in each
 * frame of a transition.
 */
#include "screen/MenuController.h"

#include "engine/core/Log.h"
#include "engine/driver/Driver.h"
#include "engine/ui/LayoutRect.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/DebugTool.h"
#include "foundation/events/MenuEvents.h"
#include "foundation/events/SceneEvents.h"
#include "foundation/GameInputControl.h"
#include "foundation/GameScreen.h"
#include "foundation/GameSystem.h"
#include "presentation/SoundController.h"

REGISTER_COMPONENT(MenuController);

namespace
{
// Nobody could answer another one over a story.
constexpr std::string_view storyMenu = "BlankMenu";

[[maybe_unused]] const bool toldToDriver = Driver::Answer("menu", [](std::string_view) {
    const MenuBase* menu = MenuController::Current();
    return menu ? menu->Object().name : std::string("none");
});

void CancelTouchOnVillage()
{
    const GameScreen* screen = GameSystem::ActiveGameControl();
    if (GameInputControl* input = screen ? screen->Object().Get<GameInputControl>() : nullptr)
        input->CancelInput();
}
}

std::span<const Field> MenuController::Fields()
{
    static constexpr Field fields[] = {FIELD(MenuController, "inputBlocker", m_inputBlocker)};
    return fields;
}

std::span<const Operation> MenuController::Operations()
{
    static constexpr Operation operations[] = {OPERATION(MenuController, ShowMenuFromPrefab)};
    return operations;
}

void MenuController::Awake()
{
    s_instance = this;
    SetShown(m_inputBlocker, false);
}

void MenuController::OnEnable()
{
    // The machines forget everything while the interface is off.
    if (m_onScreen && m_phase != Phase::Closing)
        m_onScreen->SetOpen(true);
}

// Ends the pause that BeginOpening started, because FinishClosing will no longer run to do it.
void MenuController::OnDestroy()
{
    // The menu on the screen goes with the interface.
    if (m_phase != Phase::None)
        EventManager::System::OnGameUnpause();
}

void MenuController::Update()
{
    // The reference is empty once the menu's object is gone. This is checked outside transitions
    // too, or the phase would stay Opened with nothing on the screen.
    const bool wasDestroyed = m_phase != Phase::None && !m_onScreen;
    if (m_animating || wasDestroyed)
        Step();
}

// ---- Requests

void MenuController::Show(MenuBase* menu, const MenuParameters& parameters, bool endOfQueue)
{
    if (!s_instance)
        return DebugTool::Log("Can't show menu without MenuController instance!");
    if (menu)
        s_instance->ShowAnim(menu, parameters, endOfQueue);
}

void MenuController::Show(const std::string& menuPrefabId, const MenuParameters& parameters, bool endOfQueue)
{
    ShowAndGet(menuPrefabId, parameters, endOfQueue);
}

MenuBase* MenuController::ShowAndGet(const std::string& menuPrefabId, const MenuParameters& parameters, bool endOfQueue)
{
    if (!s_instance)
    {
        DebugTool::Log("Can't show menu without MenuController instance!");
        return nullptr;
    }
    // Held as a Ref because Show may destroy a menu that refuses to be shown.
    const Ref<MenuBase> menu = s_instance->CreatePrefabMenu(menuPrefabId);
    Show(menu.Get(), parameters, endOfQueue);
    return menu.Get();
}

void MenuController::ShowMenuFromPrefab(const std::string& menuPrefabId)
{
    ShowAnim(CreatePrefabMenu(menuPrefabId), {}, false);
}

MenuBase* MenuController::CreatePrefabMenu(const std::string& id)
{
    // One that stays when it is closed serves again.
    const SceneObject* kept = Object().FindChild(id);
    if (MenuBase* menu = kept ? kept->Get<MenuBase>() : nullptr; menu && !menu->DestroyOnHidden())
        return menu;
    SceneObject* object = Scenes::Instantiate(id, &Object());
    if (!object)
        return nullptr;
    MenuBase* menu = object->Get<MenuBase>();
    if (!menu)
    {
        Log::Error("the template {} is no menu", id);
        object->Destroy();
        return nullptr;
    }
    // The id as name lets FindChild find a kept menu next time, and lets ShowAnim recognise the
    // story menu.
    object->name = id;
    object->SetSiblingIndex(0);
    object->GetOrAdd<LayoutRect>().Fill();
    return menu;
}

void MenuController::ShowAnim(MenuBase* requested, const MenuParameters& parameters, bool endOfQueue)
{
    // CanShow is the menu's own code and might destroy it, so the Ref is tested again afterwards.
    const Ref<MenuBase> menu = requested;
    const bool mayShow = menu && menu->CanShow(parameters);
    if (!menu)
        return;
    if (!mayShow)
    {
        // One that is on the screen stays there.
        if (m_current == menu || m_onScreen == menu)
            return;
        // A refused menu that is destroyed on hiding has no further use, unless an earlier request
        // for it still waits.
        if (menu->DestroyOnHidden() && !IsQueued(menu.Get()))
            menu->Object().Destroy();
        else if (menu->DisableGameObject())
            menu->Object().SetActive(false);
        return;
    }
    // A story is never pushed aside: the new menu goes to the back of the queue, whatever
    // endOfQueue says.
    if (m_current && m_current->Object().name == storyMenu)
        return m_queue.push_back({menu, parameters});
    if (m_current)
    {
        // With A current and B, C waiting, a request for D leaves the queue as A, B, C, or as B,
        // C, A with endOfQueue.
        m_queue.insert(endOfQueue ? m_queue.end() : m_queue.begin(), {m_current, m_parameters});
        SoundController::PlayEffect("Window Close");
        m_current->SetOpen(false);
    }
    SetCurrent(menu.Get(), parameters);
    Step();
}

void MenuController::Hide(MenuBase* menu)
{
    if (!s_instance)
        return DebugTool::Log("Can't hide menu without MenuController instance!");
    MenuController& self = *s_instance;
    const Ref<MenuBase> hidden = self.m_current;
    if (menu && hidden != menu)
        return self.Forget(menu);
    if (!hidden)
        return;
    SoundController::PlayEffect("Window Close");
    hidden->SetOpen(false);
    // The next menu becomes current first, so that ComesBack below can tell whether the hidden one
    // is still wanted.
    self.TakeNextFromQueue();
    // A menu that is hidden while its predecessor still closes never reaches FinishClosing, so it
    // has to be destroyed here.
    const bool wasNeverSeen = self.m_onScreen != hidden;
    if (wasNeverSeen && hidden->DestroyOnHidden() && !self.ComesBack(hidden.Get()))
        hidden->Object().Destroy();
    self.Step();
}

void MenuController::ClearQueue()
{
    if (!s_instance)
        return;
    while (!s_instance->m_queue.empty())
        s_instance->Forget(s_instance->m_queue.back().key.Get());
    // Comes after the queue is emptied, so that Hide finds nothing to bring back.
    if (s_instance->m_current)
        Hide();
}

// One that was pushed aside doesn't come back.
void MenuController::Forget(MenuBase* menu)
{
    // The same menu may wait several times with different parameters; all its entries go.
    const bool waited = std::erase_if(m_queue, [menu](const MenuBaseQueue& waiting) { return waiting.key == menu; }) > 0;
    // One that still closes is removed at the end of that.
    if (waited && menu && menu->DestroyOnHidden() && m_current != menu && m_onScreen != menu)
        menu->Object().Destroy();
}

void MenuController::SetCurrent(MenuBase* menu, MenuParameters parameters)
{
    m_current = menu;
    m_parameters = std::move(parameters);
    // Counts even when the same menu is asked for again, so it closes and reopens with the new
    // parameters.
    ++m_request;
}

void MenuController::TakeNextFromQueue()
{
    // Menus that were destroyed while they waited are dropped, so the front entry is one that can
    // be shown.
    std::erase_if(m_queue, [](const MenuBaseQueue& waiting) { return !waiting.key; });
    if (m_queue.empty())
        return SetCurrent(nullptr, {});
    // Copied, because the erase below would leave a reference to the front entry invalid.
    const MenuBaseQueue next = m_queue.front();
    m_queue.erase(m_queue.begin());
    SetCurrent(next.key.Get(), next.parameters);
}

bool MenuController::IsQueued(const MenuBase* menu) const
{
    return std::any_of(m_queue.begin(), m_queue.end(), [menu](const MenuBaseQueue& waiting) { return waiting.key == menu; });
}

// ---- Questions

MenuBase* MenuController::Current()
{
    MenuBase* current = s_instance ? s_instance->m_current.Get() : nullptr;
    // A current menu that still waits for its predecessor to close isn't open yet, so the answer
    // is null until then.
    return current && current->Open() ? current : nullptr;
}

bool MenuController::ShouldLockInput()
{
    return s_instance && s_instance->m_current && s_instance->m_current->LockInput();
}

int MenuController::QueueCount()
{
    // The current menu counts as well: one current and two waiting give 3.
    return s_instance ? static_cast<int>(s_instance->m_queue.size()) + (s_instance->m_current ? 1 : 0) : 0;
}

bool MenuController::IsAnimating()
{
    return s_instance && s_instance->m_animating;
}

// ---- Transitions

void MenuController::Step()
{
    // A menu's operation or an event asked for another menu: the step under way sees it.
    if (m_isStepping)
        return;
    m_isStepping = true;
    // One call can pass several phases: when a menu has closed, Closing leads to None and on to
    // the Opening of the next one in the same frame.
    while (Advance())
    {
    }
    m_isStepping = false;
}

// Does what can be done now; false while there is something to wait for.
bool MenuController::Advance()
{
    switch (m_phase)
    {
    case Phase::None:
        if (!m_current)
            return false;
        BeginOpening();
        return true;
    case Phase::Opening:
    case Phase::Opened:
        // The order matters: a destroyed menu is cleared away first, then a newer request turns
        // this one back even while it opens, and only then does the end of its opening count.
        if (!m_onScreen)
            FinishClosing();
        else if (m_answered != m_request)
            BeginClosing();
        else if (m_phase == Phase::Opening && m_onScreen->IsOpened())
            FinishOpening();
        else
            return false;
        return true;
    case Phase::Closing:
        // A destroyed menu has no animation left to wait for.
        if (m_onScreen && !m_onScreen->IsClosed())
            return false;
        FinishClosing();
        return true;
    }
    return false;
}

void MenuController::BeginOpening()
{
    // Copies, since the calls below run code of the menu and of listeners, which may request
    // another menu and so change both members.
    const Ref<MenuBase> menu = m_current;
    const MenuParameters parameters = m_parameters;
    m_onScreen = menu;
    m_phase = Phase::Opening;
    // A request made during the calls below raises m_request past this value, and the next step
    // closes this menu again.
    m_answered = m_request;
    BeginTransition(*menu);
    // Paired with the unpause in FinishClosing or OnDestroy.
    EventManager::System::OnGamePause();
    // One that was stored inactive is set up only now, and hides itself again.
    for (int i = 0; i < 2 && menu; ++i)
        menu->Object().SetActive(true);
    SoundController::PlayEffect("Window Open");
    if (menu)
        menu->Showing(parameters);
    if (menu)
        menu->SetOpen(true);
    if (menu)
        menu->BeingShown(parameters);
    // If one of these calls destroyed the menu, the next step finds m_onScreen empty and goes to
    // FinishClosing.
    if (!menu)
        return;
    if (menu->HidesHud())
        CancelTouchOnVillage();
    EventManager::Menu::OnMenuOpened(menu.Get(), parameters);
}

void MenuController::FinishOpening()
{
    const MenuParameters parameters = m_parameters;
    m_phase = Phase::Opened;
    if (m_onScreen->RegisterBackButton())
        BackButtonController::Register(m_onScreen.Get());
    EventManager::Menu::OnMenuFullyOpened(m_onScreen.Get(), parameters);
    // A listener may have asked for another menu by now; then the transition goes on and the input
    // stays blocked.
    if (m_answered == m_request)
        FinishTransition();
}

void MenuController::BeginClosing()
{
    // Only FinishOpening registers the menu, so one that turns back while opening has nothing to
    // unregister.
    if (m_phase == Phase::Opened && m_onScreen->RegisterBackButton())
        BackButtonController::Unregister(m_onScreen.Get());
    m_phase = Phase::Closing;
    m_onScreen->SetOpen(false);
    // The menu that comes up decides whether input is blocked, or the closing one if none follows.
    // A block that already stands isn't lifted here.
    BeginTransition(m_current ? *m_current : *m_onScreen);
    EventManager::Menu::OnMenuClosed(m_onScreen.Get());
}

void MenuController::FinishClosing()
{
    const Ref<MenuBase> menu = m_onScreen;
    if (menu)
        menu->Hiding(ComesBack(menu.Get()));
    if (menu)
        EventManager::Menu::OnMenuFullyClosed(menu.Get());
    if (menu)
    {
        // ComesBack is asked anew, since Hiding or a listener may have changed the requests. A
        // menu that returns is only switched off, even if it is otherwise destroyed on hiding.
        if (menu->DestroyOnHidden() && !ComesBack(menu.Get()))
            menu->Object().Destroy();
        else if (menu->DestroyOnHidden() || menu->DisableGameObject())
            menu->Object().SetActive(false);
    }
    m_onScreen.Clear();
    m_phase = Phase::None;
    // The current menu was destroyed while it showed.
    if (!m_current)
        TakeNextFromQueue();
    // With another menu current the transition runs on into its opening, so the blocker stays up
    // in between.
    if (!m_current)
        FinishTransition();
    // Also sent when another menu follows, because BeginOpening pauses again for that one.
    EventManager::System::OnGameUnpause();
}

void MenuController::BeginTransition(const MenuBase& menu)
{
    m_animating = true;
    if (m_inputBlocker && menu.LockInput())
        m_inputBlocker->SetActive(true);
}

void MenuController::FinishTransition()
{
    // From here Update no longer steps, unless the menu on the screen is destroyed or a new
    // request starts a transition.
    m_animating = false;
    SetShown(m_inputBlocker, false);
}

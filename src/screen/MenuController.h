#pragma once
#include "screen/MenuBase.h"

// Decides which menu shows. One is current; those that it pushed aside wait in a queue and come back,
// with the parameters they had, when it closes. Sits on the object that the menus stand below.
//
// Requests count at once, also during a transition: the menu on the screen then turns back, and one
// that was never seen leaves without a word. Every menu that opens pauses the game and every menu that
// has closed ends that pause.
class MenuController : public Component
{
public:
    // With `endOfQueue` the menu that is pushed aside waits behind all others.
    static void Show(MenuBase* menu, const MenuParameters& parameters = {}, bool endOfQueue = false);
    static void Show(const std::string& menuPrefabId, const MenuParameters& parameters = {}, bool endOfQueue = false);
    template <class Menu>
    static void Show(const typename Menu::Parameters& parameters, bool endOfQueue = false)
    {
        Show(std::string(Menu::menuId), MenuParameters::Of(parameters), endOfQueue);
    }
    static MenuBase* ShowAndGet(const std::string& menuPrefabId, const MenuParameters& parameters = {}, bool endOfQueue = false);
    void ShowMenuFromPrefab(const std::string& menuPrefabId); // for buttons
    static void Hide(MenuBase* menu = nullptr);               // also one that waits behind others; none: the current one
    static void ClearQueue();

    static bool IsShowing() { return Current() != nullptr; }
    static MenuBase* Current(); // only when it is open
    static bool ShouldLockInput();
    static int QueueCount();
    static bool IsAnimating();

    void Awake() override;
    void OnEnable() override;
    void OnDestroy() override;
    void Update() override;
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    enum class Phase
    {
        None, // no menu is on the screen
        Opening,
        Opened,
        Closing
    };
    struct MenuBaseQueue
    {
        Ref<MenuBase> key;
        MenuParameters parameters;
    };

    MenuBase* CreatePrefabMenu(const std::string& id);
    void ShowAnim(MenuBase* menu, const MenuParameters& parameters, bool endOfQueue);
    void SetCurrent(MenuBase* menu, MenuParameters parameters);
    void TakeNextFromQueue();
    void Forget(MenuBase* menu);
    bool IsQueued(const MenuBase* menu) const;
    bool ComesBack(const MenuBase* menu) const { return m_current == menu || IsQueued(menu); }

    void Step();
    bool Advance();
    void BeginOpening();
    void FinishOpening();
    void BeginClosing();
    void FinishClosing();
    void BeginTransition(const MenuBase& menu);
    void FinishTransition();

    static inline Ref<MenuController> s_instance;
    Ref<MenuBase> m_current; // shown or coming up
    MenuParameters m_parameters;
    std::vector<MenuBaseQueue> m_queue; // the first one comes back first
    Ref<SceneObject> m_inputBlocker;
    bool m_animating = false;

    Ref<MenuBase> m_onScreen;
    Phase m_phase = Phase::None;
    int m_request = 0;  // grows with each change of the current menu
    int m_answered = 0; // the request that brought the menu on the screen
    bool m_isStepping = false;
};

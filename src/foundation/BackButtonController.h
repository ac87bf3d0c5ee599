#pragma once
#include "engine/core/Component.h"

#include <vector>

// What the back key can close. Only components can register.
struct IBackButtonHandler
{
    virtual ~IBackButtonHandler() = default;
    virtual void DoBackAction() = 0;
};

// The back key goes to the handler that registered last: a menu, a cutscene, and below all the screen.
class BackButtonController : public Component
{
public:
    static bool Exists() { return static_cast<bool>(s_instance); }
    // The same handler may stand in the list several times; each removal takes the last of them.
    static void Register(IBackButtonHandler* handler);
    // Below everything, also below what has come up before the screen did.
    static void RegisterScreen(IBackButtonHandler* screen);
    static void Unregister(IBackButtonHandler* handler);

    void Awake() override;
    void Update() override;

private:
    static bool IsHeldOff();

    static inline Ref<BackButtonController> s_instance;
    double lastPressed = -1; // game time
    std::vector<Ref<Living>> m_queue;
};

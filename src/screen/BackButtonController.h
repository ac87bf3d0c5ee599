#pragma once

// What the back key can close.
struct IBackButtonHandler
{
    virtual ~IBackButtonHandler() = default;
    virtual void DoBackAction() = 0;
};

// The back key goes to the handler that registered last.
class BackButtonController
{
public:
    static bool Exists() { return false; }
    static void Register(IBackButtonHandler*) {}
    static void Unregister(IBackButtonHandler*) {}
};
